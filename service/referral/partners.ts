/*
 * Serves a partner's pages: totals, joining, members, their orders and posts to share. Joining
 * sets `user.partner`, which `needPartner` then asks for before members or orders are shown.
 * Members are worked out from the friends on each request. A member or order is searched only
 * among the caller's own members, so the lookup is the access check as well.
 */
import { minuteText } from '../../rules/dates'
import { orderStatus, statusTexts } from '../../rules/orders'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { avatarOf } from '../core/people'
import { weighed } from '../ledger/earnings'
import { everGot } from '../ledger/entries'
import { type Order, statusOf, stepsOf } from '../ledger/orders'
import { needUser, type User } from '../ledger/users'
import { payoutsOf } from '../wallet/payouts'
import { friendsOf, friendsThrough, isWeighed, type Member, startReferring } from './friends'
import { materials } from './materials'
import { entriesFor, isPartner, reasons, sumOf } from './rewards'

/** The levels of partners, by how many people they have brought. */
const levels: [people: number, name: string][] = [
  [50, '高级合伙人'],
  [20, '中级合伙人'],
  [5, '初级合伙人'],
  [0, '普通合伙人'],
]

/**
 * The levels stand highest first, so the first threshold met is the right one, and the row with 0
 * makes sure there is one. For 12 people that is the row with 5 at place 2, so the level is 4 - 1
 * - 2 = 1.
 */
function levelOf(people: number) {
  const place = levels.findIndex(([least]) => people >= least)
  return { partner_level: levels.length - 1 - place, partner_name: levels[place][1] }
}

const directMembers = (call: Call, { username }: User) => friendsOf(call.store, username)

/** A partner's members: whom they have brought (level 1), and whom those have brought (2). */
function membersOf(call: Call, user: User, level: string): Member[] {
  // Any level other than the text `2` means the direct members.
  const direct = directMembers(call, user)
  if (level !== '2') return direct
  return direct.flatMap(({ username }) => friendsThrough(call.store, user.username, username))
}

/**
 * The member's level and both numbers rest on the friends found through them for this partner.
 * `order_number` counts people with at least one order, not orders.
 */
function describeMember(call: Call, user: User, member: Member) {
  const { username, passport, joinedAt, orders } = member
  const friends = friendsThrough(call.store, user.username, username)
  return {
    username,
    passport,
    avatar: avatarOf(username),
    partner_name: levelOf(friends.length).partner_name,
    brand_order_status: Number(orders.length > 0),
    created: minuteText(joinedAt),
    order_number: friends.filter((friend) => friend.orders.length).length,
    number: friends.length,
  }
}

/**
 * `weight` changes its source: until the order is weighed it is the order's own field, afterwards
 * the weighed kilograms with `kg` added.
 */
function describeOrder(order: Order, call: Call) {
  const { id, exdate, brandtime, brandendtime, prices, weight } = order
  const steps = stepsOf(order, call)
  // The time of the first step with this status, or an empty text while the order has no such
  // step.
  const at = (status: number) => {
    const step = steps.find((one) => one.status === status)
    return step ? minuteText(step.at) : ''
  }
  const status = statusOf(order, call)
  return {
    id,
    status,
    status_text: statusTexts[status],
    weight: isWeighed(order, call) ? `${weighed(order)}kg` : weight,
    created: minuteText(order.bookedAt),
    updated: at(orderStatus.accepted),
    signed: at(orderStatus.signed),
    exdate,
    brandtime,
    brandendtime,
    hhr_price: prices.price,
  }
}

export const partners: Endpoints = {
  /** Without a token it tells only whether somebody is a partner. */
  'envcash/partner_info'(call) {
    const user = needUser(call)
    const payouts = payoutsOf(call.store, user, 'env')
    const paidIn = (state: string) =>
      payouts.filter((one) => one.state === state).map(({ amount }) => amount)
    // Rounded to whole cents after adding, so 0.1 + 0.2 gives 0.3 without a floating-point tail.
    // No payouts give 0.
    const total = (amounts: number[]) => Math.round(amounts.reduce((a, b) => a + b, 0) * 100) / 100
    return {
      data: {
        is_hhr: user.partner ? '1' : '0',
        hhr_status: user.partner === 'barred' ? '1' : '0',
        ...levelOf(directMembers(call, user).length),
        commission: user.gold,
        total_commission: everGot(call, user, 'gold'),
        commission_total: total(paidIn('paid')),
        commission_check: total(paidIn('review')),
        promotion_amount: sumOf(entriesFor(call, user, [reasons.share])),
        qrcode: `${call.settings.pictureBase}/image/ali/hhrCenter/mentor.png`,
      },
    }
  },

  'envcash/qln_partner'(call) {
    const user = needUser(call)
    // This has to come before the assignment below, which would otherwise lift the bar.
    if (user.partner === 'barred')
      throw new Refusal('因违反合伙人协议，您的账户处于禁用状态。如有疑问请联系客服')
    user.partner = 'active'
    startReferring(call, user)
    return { message: '恭喜您成为合伙人' }
  },

  'envcash/partner_inviter'(call) {
    const user = needPartner(call)
    const all = membersOf(call, user, call.text('level'))
    const ordered = all.filter(({ orders }) => orders.length > 0)
    const others = all.filter(({ orders }) => !orders.length)
    // `order_status` is an index: 0 everybody, 1 those with orders, 2 those without. `Number`
    // turns a text like `__proto__` into NaN, which finds no entry and falls back to everybody;
    // the bare text would reach the array's prototype. The numbers in the reply cover all members
    // whichever list is chosen.
    const list = [all, ordered, others][Number(call.text('order_status'))] ?? all
    return {
      data: {
        list: list.map((member) => describeMember(call, user, member)),
        inviter_number: all.length,
        order_number: ordered.length,
        noorder_number: others.length,
      },
    }
  },

  /** `username` names the member here, and the token the partner. */
  'envcash/partner_order'(call) {
    const partner = needPartner(call)
    const isMember = ({ username }: Member) => username === call.text('username')
    // Only the level asked for is searched, so a direct member is not found under level 2 unless
    // they belong there too.
    const member = membersOf(call, partner, call.text('level')).find(isMember)
    if (!member) throw new Refusal('TA不是您的成员')
    const { avatar, passport, partner_name } = describeMember(call, partner, member)
    // `toSorted` makes a copy, so the member's own list keeps its order while the reply runs from
    // the latest booking.
    const list = member.orders
      .toSorted((one, other) => other.bookedAt - one.bookedAt)
      .map((order) => describeOrder(order, call))
    return { data: { avatar, passport, partner_name, list } }
  },

  /** The region alone: where somebody lives is no business of a partner's. */
  'envcash/get_order_address'(call) {
    const partner = needPartner(call)
    const members = ['1', '2'].flatMap((level) => membersOf(call, partner, level))
    // An order of somebody else's member gets the same refusal as an unknown id, so the reply does
    // not tell that it exists.
    const order = members.flatMap(({ orders }) => orders).find(({ id }) => id === call.need('id'))
    if (!order) throw new Refusal('订单不存在')
    return { data: { address: [order.province, order.city, order.district].join(' ') } }
  },

  'envcash/material_list': (call) => ({
    data: pageOf(materials(call), call, Number(call.text('pagesize')) || 10),
  }),
}

/**
 * Only `active` passes, so a barred partner is refused here too.
 */
function needPartner(call: Call): User {
  const user = needUser(call)
  if (!isPartner(user)) throw new Refusal('您还不是合伙人')
  return user
}
