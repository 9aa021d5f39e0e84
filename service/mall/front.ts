import { dayText, later } from '../../rules/dates'
import type { Area } from '../area'
import type { Call } from '../core/endpoint'
import { person, type PersonName } from '../core/people'
import { content } from '../core/store'
import { findUser, type User } from '../ledger/users'
import { memberDiscount } from '../membership/vouchers'
import { describeCoupon, offersFor, usableCoupons } from './coupons'
import { findGoods } from './goods'
import { describeGoods } from './offers'

/** Whether the flash sale stands on the front page, or else what is new. */
const flashSale = content('flashSale', () => ({ isOn: true }))

/** What the front page of the mall tells: the same goods sell well each day. */
export function mallNotice(call: Call) {
  const user = findUser(call)
  const discount = user && memberDiscount(call, user)
  const goods = (...ids: Parameters<typeof findGoods>[0][]) =>
    describeGoods(
      ids.map((id) => findGoods(id)),
      call,
    )
  return {
    mallseckill: String(flashSale(call.store).isOn),
    mallseckillend: dayText(later(new Date(call.now), 3)),
    mallseckillcolor: 'linear-gradient(#cc4a1c, #cf3b4c)',
    mallseckillmall: goods(835, 842),
    new: goods(863, 840),
    hot: goods(837, 841),
    order: recentOrders.map(([name, title]) => ({
      buyer_name: mask(person(name).passport),
      title: `刚刚兑换了${title}`,
    })),
    mall_deduction_coupon: wholeMallCoupons(call, user),
    points_discount_coupon: discount ? [{ price: discount, subscript_text: '会员' }] : [],
  }
}

/** The coupons that take yuan off all goods: 1, the user has it; 0, it can still be claimed. */
function wholeMallCoupons(call: Call, user?: User) {
  const held = user ? usableCoupons(call, user) : []
  return [...held.map((one) => describeCoupon(one, call.now)), ...offersFor(call, user)]
    .filter(({ mall_type, price_type }) => mall_type === '0' && price_type === '0')
    .map(({ price, coupon_status }) => ({ price, usable_status: coupon_status }))
}

const recentOrders: [PersonName, string][] = [
  ['xiaoman', '再生棉帆布袋'],
  ['laozhou', '不锈钢厨房刀具三件套'],
  ['yiyi', '儿童防晒帽'],
  ['chenchen', '晴雨两用折叠伞'],
  ['chengnan', '竹纤维洗碗布5条装'],
]

const mask = (name: string) => `${name[0]}**${name.at(-1)}`

export const frontAdvertisements: Area['advertisements'] = {
  /** after an order */
  19: [
    {
      aid: '1901',
      picture: 'mall/ad-group-wide.png',
      introduce: 'navt',
      url: '/pages/tgbuy/tgbuy',
    },
  ],
  /** over the drop-off stations */
  35: [{ aid: '3501', picture: 'mall/ad-bring.png', introduce: 'navt', url: '/pages/yuyue/yuyue' }],
  /** the tall pictures of the front page … */
  72: [
    { aid: '7201', picture: 'mall/ad-group.png', introduce: 'navt', url: '/pages/tgbuy/tgbuy' },
    { aid: '7202', picture: 'mall/ad-station.png', introduce: 'navt', url: '/pages/store/store' },
  ],
  /** … and the wide ones */
  73: [
    { aid: '7301', picture: 'mall/ad-coupons.png', introduce: 'navt', url: '/pages/coupon/coupon' },
    {
      aid: '7302',
      picture: 'mall/ad-renewal.png',
      introduce: 'navt',
      url: '/pages/mallyuyue/mallyuyue',
    },
  ],
}
