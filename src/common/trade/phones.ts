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

declare module '@/platform/events' {
  interface AppEvents {
    /** the quote has closed: the questionnaire below opens one of its answers again */
    remobile: { index: string }
    /** the phone is sold: the questionnaire below closes too */
    mobileindex: { msg: true }
  }
}
