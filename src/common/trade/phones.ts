import { type Code, isCode } from '@rules/codes'
import { phoneStatus } from '@rules/phoneOrders'
import type { Values } from '@rules/signature'
import { askList } from '@/common/askService'
import { type Entry, toEntry } from '@/common/useWish'
import { signed } from '@/common/who'

/** What every question about phones carries. */
export const phoneValues = () => ({ ...signed(), merchant_id: 1 })

/** A phone model as the partner lists it. */
export interface PhoneModel {
  goodsId: string | number
  goodsName: string
  originalImg?: string
  /** the average price in yuan */
  shopPrice: string | number
}

/** A phone that the user sells or has sold. */
export interface PhoneOrder {
  id: Code
  status: Code
  product_info: string
  /** in yuan: as estimated, and what was paid in the end */
  assess_price: Code
  price: Code
  exdate: string
  week: string
  starttime: string
  endtime: string
}

/** What goes out when a phone is sold, and the price that was offered for it. */
export interface Sale {
  values: Values
  price?: Code
}

/** The user's orders that may be this sale. */
export async function findSold({ values, price }: Sale): Promise<Entry[] | undefined> {
  const { username, date, starttime, endtime } = values
  const request = { username, status: '', ...phoneValues() }
  const orders = await askList<PhoneOrder>('ostravin/recycleorder', request)
  const wanted = [date, starttime, endtime, Number(price)].join()
  return orders
    ?.filter((order) => {
      const told = [order.exdate, order.starttime, order.endtime, Number(order.assess_price)]
      return told.join() === wanted
    })
    .map(({ id, status }) => toEntry(id, isCode(status, phoneStatus.cancelled)))
}

declare module '@/platform/events' {
  interface AppEvents {
    /** the quote has closed: the questionnaire below opens one of its answers again */
    remobile: { index: string }
    /** the phone is sold: the questionnaire below closes too */
    mobileindex: { msg: true }
  }
}
