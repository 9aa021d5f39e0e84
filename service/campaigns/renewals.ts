import type { Endpoints } from '../core/endpoint'
import { needOrder } from '../ledger/orders'
import { needOwner } from '../ledger/users'
import { findGoods, type Goods } from '../mall/goods'

/** Old for new: a pickup of a given weight brings the user something new. */
interface Renewal {
  goods: Goods
  /** else the user pays the postage */
  isFree: boolean
  /** kilograms that the pickup has to reach */
  weight: number
  /** how many users took it */
  hits: number
  colour: string
  bgcolor: string
  /** it comes as a benefit of the card pack */
  isBenefit?: boolean
}

const sampleRenewals: Renewal[] = [
  {
    goods: findGoods(7101),
    isFree: true,
    weight: 5,
    hits: 28416,
    colour: '#0b8f6b',
    bgcolor: '#dcf3ea',
  },
  {
    goods: findGoods(7102),
    isFree: true,
    weight: 8,
    hits: 19302,
    colour: '#c2571b',
    bgcolor: '#ffeddc',
  },
  {
    goods: findGoods(7103),
    isFree: true,
    weight: 12,
    hits: 11877,
    colour: '#3a6fc4',
    bgcolor: '#e2edff',
    isBenefit: true,
  },
  {
    goods: findGoods(7104),
    isFree: false,
    weight: 5,
    hits: 9034,
    colour: '#e0364b',
    bgcolor: '#ffe8e8',
  },
]

export function findRenewal(itemid: string): Renewal | undefined {
  return sampleRenewals.find(({ goods }) => goods.itemid === itemid)
}

export const renewals: Endpoints = {
  'promotionrenew/malllist'({ text, settings }) {
    const isAsked = ({ isFree }: Renewal) =>
      !text('showfree') || isFree === (text('showfree') === '1')
    const data = sampleRenewals.filter(isAsked).map(({ goods, hits, weight }) => ({
      itemid: goods.itemid,
      title: goods.title,
      thumb: `${settings.pictureBase}/${goods.picture}`,
      hits,
      integral: goods.yuan,
      renewweight: weight,
    }))
    return { data }
  },

  /** The activity behind a channel: a number that is none any more was one that has ended. */
  'promotionrenew/show'({ text, settings }) {
    const renewal = findRenewal(text('channel'))
    if (!renewal)
      return { data: { renew_status: 1, status: Number(!/^\d+$/.test(text('channel'))) } }
    const { goods, isFree, weight, colour, bgcolor, isBenefit = false } = renewal
    const picture = (name: string) => `${settings.pictureBase}/renewals/${name}.png`
    const renew = {
      colour,
      bgcolor,
      head_thumb: picture(`head${goods.itemid}`),
      thumb: [picture('steps')],
      content: isFree ? '预约回收，免费换新' : '预约回收，付邮换新',
      is_free: isFree ? '1' : '0',
      mid: goods.itemid,
      weight,
      picture: `${settings.pictureBase}/${goods.picture}`,
      equity: goods.title,
    }
    return { data: { renew_status: 0, status: 1, special_status: Number(isBenefit), renew } }
  },

  /** Where the new thing of an order goes. */
  'user/addrenewaddress'(call) {
    const order = needOrder(call, call.need('brandorderid'), needOwner(call))
    order.giftAddress = {
      name: call.need('name'),
      mobile: call.need('mobile'),
      address: call.need('address'),
    }
    return { message: '收货地址已确认' }
  },
}
