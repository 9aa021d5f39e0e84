import { type Code, isCode } from '@rules/codes'
import { showToast } from '@/platform/dialogs'
import { askService } from '../askService'
import { mall, open, openLink } from '../routes'
import { signed } from '../who'

/** Takes something off an order of the mall. */
export interface Coupon {
  /** the row of the list, and the coupon itself */
  itemid: Code
  coupon_id: Code
  title: string
  note: string
  /** "1" and "3": `price` is what is left, in tenths; "0": it is taken off, in yuan */
  price_type: Code
  price: Code
  /** yuan from which an order takes it */
  standard?: Code
  /** "0": for all goods, "1": for those at `url`, "2": for the category `mall_content` */
  mall_type: Code
  mall_content?: Code
  catname?: string
  url?: string
  /** how long it counts, in words, and until when */
  indate_time: string
  fromtime?: string
  totime?: string
  usetime?: string
  /** "0": it can be claimed, "1": it can be used, "2": it was, "3": it is too late */
  coupon_status: Code
  /** "1": the user has claimed it already */
  isget?: Code
  /** 1: it counts after a first pickup only */
  is_need_brand?: Code
}

export function isRate({ price_type: type }: Pick<Coupon, 'price_type'>): boolean {
  return isCode(type, 1, 3)
}

/** What it is for, where that isn't everything. */
export function scopeOf({ mall_type: type, catname }: Coupon): string {
  return { '1': '限指定商品', '2': `限${catname || '分'}类商品` }[String(type)] ?? ''
}

/** Takes an offered coupon into the wallet; a refusal has been shown when it didn't get there. */
export async function claimCoupon({
  itemid,
  coupon_id,
}: Pick<Coupon, 'itemid' | 'coupon_id'>): Promise<boolean> {
  const offer = { cid: itemid, did: coupon_id, type: 'promotion_coupun' }
  const refusal = { title: '提示' }
  const { ok } = await askService(
    'promotioncoupon/get',
    { ...offer, ...signed('username') },
    { refusal },
  )
  if (ok) showToast('领取成功')
  return ok
}

/** Leads to the goods that a coupon is for. */
export function useCoupon({ mall_type: type, url = '', ...coupon }: Coupon): void {
  const { mall_content: catid = '', note, indate_time: time } = coupon
  if (isCode(type, 1)) openLink(url)
  else if (isCode(type, 2))
    void open('/pages/couponshow/couponshow', { catid: String(catid), note, time })
  else mall()
}
