import type { Endpoints } from '../core/endpoint'
import { needOrder } from '../ledger/orders'
import { needUser } from '../ledger/users'

/** Old for new: a pickup of a given weight brings the user something new. */
interface Renewal {
  itemid: string
  title: string
  /** its price in yuan; without the postage where it isn't free */
  integral: number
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
    itemid: '7101',
    title: '加厚环保购物袋 两只装',
    integral: 19.9,
    isFree: true,
    weight: 5,
    hits: 28416,
    colour: '#0b8f6b',
    bgcolor: '#dcf3ea',
  },
  {
    itemid: '7102',
    title: '纯棉毛巾 吸水不掉毛',
    integral: 25,
    isFree: true,
    weight: 8,
    hits: 19302,
    colour: '#c2571b',
    bgcolor: '#ffeddc',
  },
  {
    itemid: '7103',
    title: '衣物收纳箱 66升可折叠',
    integral: 39,
    isFree: true,
    weight: 12,
    hits: 11877,
    colour: '#3a6fc4',
    bgcolor: '#e2edff',
    isBenefit: true,
  },
  {
    itemid: '7104',
    title: '竹纤维抽纸 六包',
    integral: 16.8,
    isFree: false,
    weight: 5,
    hits: 9034,
    colour: '#e0364b',
    bgcolor: '#ffe8e8',
  },
]

export function findRenewal(itemid: string): Renewal | undefined {
  return sampleRenewals.find((renewal) => renewal.itemid === itemid)
}

export const renewals: Endpoints = {
  'promotionrenew/malllist'({ text, settings }) {
    const isAsked = ({ isFree }: Renewal) =>
      !text('showfree') || isFree === (text('showfree') === '1')
    const data = sampleRenewals.filter(isAsked).map((renewal) => ({
      itemid: renewal.itemid,
      title: renewal.title,
      thumb: `${settings.pictureBase}/renewals/${renewal.itemid}.png`,
      hits: renewal.hits,
      integral: renewal.integral,
      renewweight: renewal.weight,
    }))
    return { data }
  },

  /** The activity behind a channel: a number that is none any more was one that has ended. */
  'promotionrenew/show'({ text, settings }) {
    const renewal = findRenewal(text('channel'))
    if (!renewal)
      return { data: { renew_status: 1, status: Number(!/^\d+$/.test(text('channel'))) } }
    const { itemid, title, isFree, weight, colour, bgcolor, isBenefit = false } = renewal
    const picture = (name: string) => `${settings.pictureBase}/renewals/${name}.png`
    const renew = {
      colour,
      bgcolor,
      head_thumb: picture(`head${itemid}`),
      thumb: [picture('steps')],
      content: isFree ? '预约回收，免费换新' : '预约回收，付邮换新',
      is_free: isFree ? '1' : '0',
      mid: itemid,
      weight,
      picture: picture(itemid),
      equity: title,
    }
    return { data: { renew_status: 0, status: 1, special_status: Number(isBenefit), renew } }
  },

  /** Where the new thing of an order goes. */
  'user/addrenewaddress'(call) {
    const order = needOrder(call, call.need('brandorderid'), needUser(call))
    order.giftAddress = {
      name: call.need('name'),
      mobile: call.need('mobile'),
      address: call.need('address'),
    }
    return { message: '收货地址已确认' }
  },
}
