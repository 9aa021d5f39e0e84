import { reactive, toRefs, watch } from 'vue'
import type { Address } from '@rules/address'
import { isCode } from '@rules/codes'
import type { Values } from '@rules/signature'
import { askList, askService, type Options } from '@/common/askService'
import { applianceValues, get } from '@/common/jdRequest'
import { bareName, characterFault, contactFault, incomplete } from '@/common/pickup/addressChecks'
import type { FormRegion } from '@/common/pickup/region'
import { useAddressChange } from '@/common/pickup/useAddressChange'
import { useBusy } from '@/common/useBusy'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { who } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { back } from '@/platform/pages'

/** what the button of every message here says */
const confirm = '我知道了'

/** What the address book of the appliances says in each call. */
export const bookValues = () => ({ ...who('username', 'auth'), ...applianceValues(), version: 2 })

export const askBook = (options?: Options) =>
  askList<Address>('user/listaddress', bookValues(), { send: get, refusal: 'login', ...options })

interface Manner {
  /** the address that is changed; without one it is a new one */
  areaid?: string
  /** the service expects the texts of this form to be signed percent-encoded */
  isEncoded?: boolean
}

/** A form that adds an address for appliances, or changes one. */
export function useApplianceAddress(
  region: FormRegion,
  { areaid = '', isEncoded = false }: Manner = {},
) {
  const blank = {
    name: '',
    phone: '',
    adres: '',
    region,
    /** whether a region was taken, and not just words that ask for one */
    address: false,
    /** 1: it is the default address */
    isDef: 0,
  }
  const state = reactive({ ...blank })
  const { answer: book, ...asked } = useOwnAnswer(async () => (areaid ? askBook() : null))
  watch(book, (addresses, before) => {
    // what was changed stays when the book comes again, but not for another user
    if (!addresses || !before) prefill(addresses)
  })

  function prefill(addresses: Address[] = []): void {
    Object.assign(state, blank)
    const known = addresses.find(({ itemid }) => String(itemid) === areaid)
    if (!known) return
    const { truename: name, mobile: phone, address: adres, province, city, district } = known
    const isDef = Number(isCode(known.status, 1))
    Object.assign(state, { name, phone, adres, isDef, address: true })
    state.region = { province, city, district }
  }

  function bindChange(chosen: FormRegion): void {
    state.region = chosen
    state.address = true
  }

  function findFault(): string | undefined {
    const { name, phone, adres: street, address } = state
    const contact = { name, phone, street }
    return address ? (contactFault(contact) ?? characterFault(contact)) : incomplete
  }

  const { isBusy, once } = useBusy()
  const { add, change } = useAddressChange({
    ask: askBook,
    send(way, values, options) {
      const sent = { ...bookValues(), ...(isEncoded ? encodeTexts(values) : values) }
      return askService(`user/${way}address`, sent, { send: get, ...options })
    },
    words: { cancel: '取消', confirm },
  })
  const addSubmit = once(async () => {
    const fault = findFault()
    if (fault) return tell(fault, { confirm })
    const { phone: mobile, adres: address } = state
    const { province, city, district, code: postcode = '' } = state.region
    const place = { mobile, province, city, address }
    const name = bareName(state.name)
    if (areaid) {
      const values = { ...place, itemid: areaid, name, area: district, status: state.isDef }
      return (await change(values)) && leave('修改成功')
    }
    const values = { ...place, truename: name, telephone: mobile, district, postcode }
    return add(values, leave, '添加成功')
  })

  async function leave(text: string): Promise<void> {
    await tell(text, { title: '', confirm })
    await back()
  }

  return { ...toRefs(state), ...asked, isBusy, bindChange, addSubmit }
}

const encodeTexts = (values: Values): Values =>
  Object.fromEntries(
    Object.entries(values).map(([name, value]) => [name, encodeURI(String(value).toWellFormed())]),
  )
