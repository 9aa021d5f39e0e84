import type { UnreadList } from '@rules/codes'
import { askPart, askService } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { useClaim } from '@/common/useClaim'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import type { Recipient } from './recipient'

type Waiting = Partial<Record<'itemid' | 'mall_order_id' | 'brandorderid', string>>

/** Whether goods in the card pack wait no more for their owner; nothing when that can't be told. */
export async function isClaimed(name: keyof Waiting, id: unknown): Promise<boolean | undefined> {
  const request = { ...signed('username', 'auth', 'app'), merchant_id: 1 }
  const found = await askPart<{ list1?: UnreadList<Waiting> }>('cardpack/mall', request)
  return found && !readList(found.list1).some((one) => String(one[name]) === String(id))
}

interface WonGoods {
  /** what the service calls the order that waits for an address */
  itemid: string | number
  to: Recipient
}

/** Has goods that were won sent to somebody, and tells whether they will be. */
export function useWonGoods() {
  const claim = useClaim<WonGoods>({
    name: 'goods',
    subject: ({ itemid }) => `won goods ${itemid}`,
    send({ itemid, to: { name: buyer_name, phone: mobile, address = '' } }) {
      const request = {
        ...signed('username', 'auth'),
        buyer_name,
        mobile,
        itemid,
        timestamp: Math.floor(Date.now() / 1000),
        version: 2,
        extra: `address=${encodeURIComponent(address)}`,
      }
      return askService('promotion/updateorder', request, { loading: '' })
    },
    isDone: ({ itemid }) => isClaimed('mall_order_id', itemid),
  })

  return async (goods: WonGoods): Promise<boolean> => {
    const isSent = Boolean(await claim(goods))
    if (isSent) showToast('提交成功', 'success')
    return isSent
  }
}
