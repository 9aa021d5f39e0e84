import { dayText, endOfDay, minuteText, timeText } from '../../rules/dates'
import { toCents } from '../../rules/mallPrice'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { content, type Store } from '../core/store'
import { needUser, type User } from '../ledger/users'
import { brings, memberLevel } from '../membership/member'
import type { Goods } from './goods'
import { type CouponKind, couponKinds } from './couponKinds'

/** A coupon that somebody has got. */
export interface HeldCoupon {
  id: string
  username: string
  /** its name in the table */
  kind: string
  /** in milliseconds since 1970 */
  from: number
  to: number
  /** when it was spent, and on which order */
  usedAt?: number
  order?: string
}

const day = 86_400_000

/** The newest comes first. */
const held = content<HeldCoupon[]>('coupons', (now) => {
  const sample = (kind: string, got: number, left: number, spent = {}): HeldCoupon => ({
    id: `sample-${kind}-${got}`,
    username: 'luniao',
    kind,
    from: now - got * day,
    to: endOfDay(now + left * day),
    ...spent,
  })
  return [
    sample('birthday', 1, 29),
    sample('member', 9, 22),
    sample('pickup', 13, 2),
    sample('newcomer', 40, -25, { usedAt: now - 31 * day, order: '3301985264' }),
    sample('kitchen', 60, -53, { usedAt: now - 57 * day }),
    sample('pickup', 90, -75),
    sample('winter', 120, -110),
  ]
})

/** Puts a coupon into the user's wallet. */
export function giveCoupon({ store, now }: Call, user: User, kind: string): HeldCoupon {
  const { username } = user
  const to = endOfDay(now + couponKinds[kind].days * day)
  const coupon = { id: store.chance.hex(16), username, kind, from: now, to }
  held(store).unshift(coupon)
  return coupon
}

/** What a user can spend now. */
export function usableCoupons({ store, now }: Call, { username }: User): HeldCoupon[] {
  return couponsOf(store, username).filter((one) => !one.usedAt && one.to > now)
}

/** A coupon that its owner can spend now. */
export function needCoupon({ store, now }: Call, username: string, id: string): HeldCoupon {
  const coupon = held(store).find((one) => one.id === id && one.username === username)
  if (!coupon || coupon.usedAt || coupon.to <= now) throw new Refusal('这张优惠券已经不能使用了')
  return coupon
}

/** Which goods of an order a coupon counts for: none when they cost too little. */
export function couponLines<Line extends { item: Goods; money: number }>(
  { kind }: HeldCoupon,
  user: User,
  lines: Line[],
): Line[] {
  const { category, goods, from = 0, needsPickup } = couponKinds[kind]
  const fitting = lines.filter(
    ({ item: { yuan, catid, itemid } }) =>
      yuan && (!category || category.id === catid) && (!goods || goods === itemid),
  )
  const money = fitting.reduce((sum, line) => sum + line.money, 0)
  return money && money >= toCents(from) && (!needsPickup || user.userweight) ? fitting : []
}

/** Marks a coupon as spent on an order. */
export function spendCoupon(call: Call, user: User, id: string, order: string): void {
  Object.assign(needCoupon(call, user.username, id), { usedAt: call.now, order })
}

export function couponsOf(store: Store, username: string): HeldCoupon[] {
  return held(store).filter((one) => one.username === username)
}

export const couponWallet: Endpoints = {
  'promotioncoupon/list'(call) {
    const user = needUser(call)
    const mine = couponsOf(call.store, user.username)
    const wanted = call.text('status')
    const records = [
      ...offersFor(call, user),
      ...mine.map((one) => describeCoupon(one, call.now)),
    ].filter(({ coupon_status }) => wanted.split(',').includes(coupon_status))
    return { data: pageOf(records, call, 10) }
  },

  /**
   * Several coupons may be claimed at once; older offers name theirs by `cid` alone. One that was
   * won is in the wallet already.
   */
  'promotioncoupon/get'(call) {
    const user = needUser(call)
    const isHeld = couponsOf(call.store, user.username).some(({ id }) => id === call.text('did'))
    if (isHeld) return { message: '领取成功' }
    const vip = memberLevel(call, user)
    const named = call
      .text('did')
      .split(',')
      .map((name) => kindOf(name, vip))
    const kinds = named.some(Boolean) ? named : [kindOf(call.need('cid'), vip)]
    for (const kind of kinds) {
      if (!kind) throw new Refusal('这张券已经领完了')
      if (hasGotCoupon(call, user, kind)) throw new Refusal('您已经领过这张券了')
      giveCoupon(call, user, kind)
    }
    return { message: '领取成功' }
  },
}

/** A member level names its own by the level, such as "vip3". */
function kindOf(name: string, vip: number): string | undefined {
  if (name === `vip${vip}` && brings(vip, 'coupon')) return 'member'
  return Object.hasOwn(couponKinds, name) && couponKinds[name].isOffered ? name : undefined
}

/** Whether a user has had a coupon of a kind: ever, or this month where each has its own. */
export function hasGotCoupon({ store, now }: Call, { username }: User, kind: string): boolean {
  const monthOf = (moment: number) => dayText(new Date(moment)).slice(0, 7)
  const counts = ({ from }: HeldCoupon) =>
    !couponKinds[kind].isMonthly || monthOf(from) === monthOf(now)
  return couponsOf(store, username).some((one) => one.kind === kind && counts(one))
}

/** What the user can still claim; a guest sees all offers. */
export function offersFor(call: Call, user?: User) {
  return Object.entries(couponKinds)
    .filter(([name, { isOffered }]) => isOffered && !(user && hasGotCoupon(call, user, name)))
    .map(([name, kind]) => ({
      ...describeKind(kind),
      itemid: name,
      coupon_id: name,
      coupon_status: '0',
      isget: '0',
      fromtime: timeText(call.now),
      totime: timeText(endOfDay(call.now + kind.days * day)),
      indate_time: `领取后${kind.days}天内有效`,
    }))
}

export function describeCoupon({ id, kind, from, to, usedAt, order }: HeldCoupon, now: number) {
  return {
    ...describeKind(couponKinds[kind]),
    itemid: id,
    coupon_id: id,
    coupon_status: usedAt ? '2' : to > now ? '1' : '3',
    isget: '1',
    fromtime: timeText(from),
    totime: timeText(to),
    indate_time: `有效期至${dayText(new Date(to))}`,
    usetime: usedAt ? minuteText(usedAt) : '',
    mall_order_id: order ?? '',
  }
}

function describeKind(kind: CouponKind) {
  const { title, note, price, isRate, from = 0, category, goods, needsPickup } = kind
  return {
    title,
    note,
    type: isRate ? '折扣券' : '满减券',
    price_type: isRate ? (from ? '1' : '3') : '0',
    price: String(price),
    standard: String(from),
    mall_type: category ? '2' : goods ? '1' : '0',
    mall_content: category?.id ?? '',
    catname: category?.name ?? '',
    url: goods ? `/pages/good/good?itemid=${goods}` : '',
    is_need_brand: Number(needsPickup ?? 0),
    is_need_brand_status: Boolean(needsPickup),
    subscript_text: isRate && !from ? '会员' : '',
  }
}
