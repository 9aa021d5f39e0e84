import type { Address } from '@rules/address'
import { isCode } from '@rules/codes'
import type { Values } from '@rules/signature'
import { type Options, type Reply, showRefusal } from '@/common/askService'
import { useClaim } from '@/common/useClaim'
import { useWish } from '@/common/useWish'
import { emit } from '@/platform/events'
import { changeBook } from './chosenAddress'

interface Book {
  ask: (options: Options) => Promise<Address[] | undefined>
  send: (way: 'add' | 'edit', values: Values, options: Options) => Promise<Reply<object>>
  /** what the buttons below a refusal say */
  words?: Parameters<typeof showRefusal>[1]
}

const quiet = { refusal: false } as const

/**
 * Adds an address to a book, or changes one there, once: when the answer gets lost, the book tells
 * whether it is done.
 */
export function useAddressChange({ ask, send, words = {} }: Book) {
  const { fulfil, follow } = useWish<Values>({
    name: 'add',
    kind: 'address',
    subject: ({ address }) => `new address ${address}`,
    describe: ({ address }) => `地址（${address}）`,
    done: '添加',
    comesOnce: true,
    send: (values) => send('add', values, quiet),
    look: async (values) =>
      (await ask(quiet))
        ?.filter((known) => isSameAddress(known, { ...values, mobile: values.telephone }))
        .map(({ itemid }) => ({ id: String(itemid) })),
  })

  /** `leave` says the text, and leaves the page. */
  async function add(values: Values, leave: (text: string) => Promise<void>, text: string) {
    const end = await fulfil(values)
    // who has gone back to the list meanwhile finds it there
    emit('addressBook', true)
    if (!end) return
    if ('id' in end) await follow(() => leave(text), text)
    else await showRefusal(end.refusal, words)
  }

  const change = useClaim<Values>({
    name: 'change',
    kind: 'address',
    subject: ({ itemid }) => `address ${itemid}`,
    send: (values) =>
      changeBook(String(values.itemid), () => send('edit', values, { refusal: words })),
    async isDone({ itemid, name: truename, area: district, ...values }) {
      const known = (await ask(quiet))?.find((one) => String(one.itemid) === itemid)
      return known && isSameAddress(known, { ...values, truename, district })
    },
  })

  return { add, change }
}

const told = ['truename', 'mobile', 'province', 'city', 'district', 'address'] as const

/** Whether an address is as somebody wanted it; `status` counts only where it was chosen. */
function isSameAddress(known: Address, { status = known.status, ...wanted }: Values): boolean {
  const isEqual = told.every((name) => String(known[name]) === String(wanted[name]))
  return isEqual && isCode(known.status, 1) === isCode(status, 1)
}
