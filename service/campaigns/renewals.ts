import { fill } from '../core/advertisements'
import { type Endpoints, forAnyone } from '../core/endpoint'
import { look } from '../core/store'
import { type Order, orders } from '../ledger/orders'
import { findGoods, type Goods } from '../mall/goods'

/** Old for new: a pickup of a given weight brings the user something new. */
export interface Renewal {
  goods: Goods
  /** it is sent by itself; else the user orders it, and pays the postage */
  isFree: boolean
  /** kilograms that the pickup has to reach */
  weight: number
  /** how many users took it */
  hits: number
  colour: string
  bgcolor: string
}

const sampleRenewals: Renewal[] = [
  gift(7101, true, 5, 28416, '#0b8f6b', '#dcf3ea'),
  gift(7102, true, 8, 19302, '#c2571b', '#ffeddc'),
  gift(7103, true, 12, 11877, '#3a6fc4', '#e2edff'),
  gift(7104, false, 5, 9034, '#e0364b', '#ffe8e8'),
  gift(7105, true, 10, 7620, '#7a4fc0', '#efe6ff'),
  gift(7106, true, 15, 6218, '#2f7f8f', '#def2f4'),
  gift(7107, false, 5, 8455, '#b3541e', '#ffeedd'),
  gift(7108, false, 5, 15230, '#5a8f2a', '#eaf6dc'),
  gift(7109, false, 8, 4312, '#d0741c', '#fff0d6'),
  gift(7110, false, 8, 3987, '#4a78b8', '#e3eefb'),
  gift(7111, true, 5, 9120, '#3a6fc4', '#e2edff'),
]

function gift(
  itemid: Parameters<typeof findGoods>[0],
  isFree: boolean,
  weight: number,
  hits: number,
  colour: string,
  bgcolor: string,
): Renewal {
  return { goods: findGoods(itemid), isFree, weight, hits, colour, bgcolor }
}

export function findRenewal(itemid: string): Renewal | undefined {
  return sampleRenewals.find(({ goods }) => goods.itemid === itemid)
}

/** The new thing that clothes were booked for. Only the channel tells of one that costs postage. */
export function renewalOf(order: Order): Renewal | undefined {
  const { type, fixed_type, fixed_content, channel } = order
  if (type !== 'clothes') return undefined
  if (fixed_type) return fixed_type === 'fixed_renew' ? findRenewal(fixed_content) : undefined
  const renewal = findRenewal(channel)
  return renewal?.isFree ? undefined : renewal
}

const isSoldOut = ({ stock }: Goods) => stock === 0

export const renewals: Endpoints = {
  /** With a slot the list is an object, which the slot's advertisements end. */
  'promotionrenew/malllist': forAnyone((call) => {
    const { text, settings } = call
    const isAsked = ({ isFree, goods }: Renewal) =>
      !isSoldOut(goods) && (!text('showfree') || isFree === (text('showfree') === '1'))
    const data = sampleRenewals.filter(isAsked).map(({ goods, hits, weight }) => ({
      itemid: goods.itemid,
      title: goods.title,
      thumb: `${settings.pictureBase}/${goods.picture}`,
      hits,
      integral: goods.yuan,
      renewweight: weight,
    }))
    const ad = text('adid') && fill(text('adid'), call)[text('adid')]
    return { data: ad ? { ...data, ad } : data }
  }),

  /** How many have booked through a channel. */
  'brand/channelcount': forAnyone(({ text, store }) => {
    const channel = text('channel')
    const booked = look(orders(store)).filter((order) => order.channel === channel)
    return { data: { count: 38_206 + booked.length } }
  }),

  /** The activity behind a channel: a number that is none any more was one that has ended. */
  'promotionrenew/show': forAnyone(({ text, settings }) => {
    const renewal = findRenewal(text('channel'))
    if (!renewal || isSoldOut(renewal.goods))
      return { data: { renew_status: 1, status: Number(!/^\d+$/.test(text('channel'))) } }
    const { goods, isFree, weight, colour, bgcolor } = renewal
    const picture = (name: string) => `${settings.pictureBase}/renewals/${name}.png`
    const renew = {
      colour,
      bgcolor,
      head_thumb: picture(`head${goods.itemid}`),
      thumb: [picture('steps')],
      content: isFree ? '预约回收，免费换新' : '预约回收，付邮换新',
      is_free: isFree ? '1' : '0',
      redpacket_thumb: picture(`head${goods.itemid}`),
      mid: goods.itemid,
      weight,
      picture: `${settings.pictureBase}/${goods.picture}`,
      equity: goods.title,
    }
    return { data: { renew_status: 0, status: 1, special_status: Number(isFree), renew } }
  }),
}
