/*
 * Offers services for the home, takes orders for them, and tells the payments what an order costs.
 * Orders lie in the store, newest first, and keep only what was asked plus the times of payment
 * and cancelling. State, merchant and price are worked out from these at each reading, through
 * `read` and `serviceStatusOf`. An order can be paid only once it is accepted, and cancelled only
 * until it is paid.
 */
import { isMobile } from '../../../rules/address'
import { dayText, isStillOpen, later, timeText } from '../../../rules/dates'
import { serviceStatus } from '../../../rules/homeServices'
import { weekday } from '../../../rules/pickup'
import type { Payments } from '../../area'
import { type Call, type Endpoints, forAnyone, Refusal } from '../../core/endpoint'
import { pageOf } from '../../core/paging'
import { needUser } from '../../ledger/users'
import { newOrderNumber } from '../phones/orders'
import {
  distanceTo,
  merchantPlace,
  merchants,
  quoteOf,
  serviceGroups,
  serviceItems,
} from './catalogue'
import { type ServiceOrder, serviceOrders, serviceStatusOf } from './orders'

/**
 * `openDays` compares the first five characters with the clock as text, so hours need two digits.
 * An order's time is matched against full hours only.
 */
const windows = ['09:00-11:00', '11:00-13:00', '13:00-15:00', '15:00-17:00', '17:00-19:00']
const pageSize = 10

/**
 * The keys are the states of an order as numbers; -1 needs brackets to be a key.
 */
const statusTexts = { 1: '待接单', 2: '待付款', 3: '已完成', [-1]: '已取消' }
/** What stands before the price until it is paid. */
const priceLabels = { 1: '预计支付', 2: '需支付', 3: '需支付', [-1]: '未支付' }

/** Plays the marketplace of services for the home, and its merchants. */
export const homeServices: Endpoints = {
  'housekeep/spu_list': forAnyone(({ settings }) => ({
    data: serviceGroups.map(({ id, name, categories }) => ({
      id,
      spu_title: name,
      _child: categories.map((category) => ({
        id: category.id,
        spu_title: category.name,
        spu_cover: `${settings.pictureBase}/homeServices/${category.id}.png`,
        spu_desc: category.about,
      })),
    })),
  })),

  'housekeep/sku_list': forAnyone(({ need }) => ({
    data: serviceItems
      .filter(({ category }) => String(category.id) === need('spu_id'))
      .map(({ id, name }) => ({ id, spu_title: name })),
  })),

  'housekeep/reserve_time': forAnyone(({ now }) => ({ data: openDays(new Date(now)) })),

  'housekeep/pre_order': forAnyone((call) => {
    const item = needItem(call)
    // Called only for its refusal: merchants lie at fixed distances from whoever asks, so the
    // position itself changes nothing in the list.
    readPosition(call)
    // `toSorted` leaves the shared list as it is. For item 1301 at 79 yuan, merchant 501 comes
    // first with 79.00 at 1.14 km, then 502 with 71.10 at 2.58 km.
    const list = merchants
      .toSorted((one, other) => distanceTo(one) - distanceTo(other))
      .map((merchant) => ({
        poi_id: merchant.id,
        poi_cover: `${call.settings.pictureBase}/homeServices/merchant${merchant.id}.png`,
        poi_title: merchant.name,
        total_price: quoteOf(merchant, item.price).toFixed(2),
        distance: distanceTo(merchant).toFixed(2),
      }))
    return { data: { list } }
  }),

  'housekeep/make_order'(call) {
    const { username } = needUser(call)
    const { text, store, now } = call
    const item = needItem(call)
    // An empty text becomes [0], which no merchant has as its number.
    const asked = text('poi_set').split(',').map(Number)
    const known = merchants.filter(({ id }) => asked.includes(id))
    // Equal lengths mean that every number is known and none comes twice: "501,501" finds one
    // merchant for two numbers and is refused.
    if (!known.length || known.length !== asked.length) throw new Refusal('请选择商家')
    if (!isMobile(text('mobile'))) throw new Refusal('手机号码有误，请填写正确的手机号码')
    // Takes "2026-12-24星期四09:00-11:00" apart; `\D+` skips the weekday. Where nothing matches, both
    // parts stay empty and the next line refuses.
    const [, date = '', window = ''] =
      /^(\d{4}-\d\d-\d\d)\D+(\d\d:00-\d\d:00)$/.exec(text('reserve_time')) ?? []
    if (!window) throw new Refusal('请选择上门时间')
    // Judges the window by the same list the app was offered, for the moment it is given. A day
    // that isn't in the list has no windows, so the answer is no.
    const isOpen = (moment: Date) => {
      const day = openDays(moment).find((one) => one.date === date)
      return Object.values(day?.time ?? {}).includes(window)
    }
    if (!isStillOpen(isOpen, new Date(now))) {
      throw new Refusal('上门时间已过，请重新选择')
    }
    if (!text('address').trim()) throw new Refusal('请填写详细地址')
    // `readPosition` may still refuse while this is being built, so the order joins the store only
    // afterwards. The price isn't kept: a later change in the catalogue also changes what an
    // unpaid order costs.
    const order: ServiceOrder = {
      id: newOrderNumber(call),
      username,
      orderedAt: now,
      item: item.id,
      merchants: asked,
      position: readPosition(call),
      address: text('address'),
      mobile: text('mobile'),
      remark: text('remark').slice(0, 100),
      time: `${date} ${window}`,
    }
    // Added at the front, so that lists show the newest order first.
    serviceOrders(store).unshift(order)
    return { message: '下单成功', data: order.id }
  },

  'housekeep/order_list'(call) {
    const { username } = needUser(call)
    const status = call.text('status')
    // "0" asks for orders in any state. The state is worked out for each order at this moment, and
    // before paging, so that pages are cut from matching orders only.
    const found = serviceOrders(call.store).filter(
      (order) =>
        order.username === username &&
        (status === '0' || String(serviceStatusOf(order, call)) === status),
    )
    const data = pageOf(found, call, pageSize).map((order) => {
      const { item, cover, status: order_status, price } = read(order, call)
      return {
        out_trade_no: order.id,
        order_status,
        status_txt: textOf(order, order_status),
        qln_pay_status: order.paidAt ? 1 : '0',
        sku_cover: cover,
        sku_title: item.name,
        reserve_date: order.time,
        address: order.address,
        mobile: order.mobile,
        true_price: price,
      }
    })
    return { data }
  },

  'housekeep/order_detail'(call) {
    const order = needOrder(call)
    const { item, status, price, merchant } = read(order, call)
    // The merchant's name, address and number are shown only in these two states; otherwise
    // `poiInfo` stays empty.
    const isTaken = status === serviceStatus.accepted || status === serviceStatus.done
    const orderInfo = {
      order_status: status,
      status_txt: textOf(order, status),
      qln_pay_status: order.paidAt ? 1 : '0',
      sku_title: item.name,
      reserve_time: order.time,
      user_address: order.address,
      user_mobile: order.mobile,
      user_order_remark: order.remark,
      show_pay_status_txt: order.paidAt ? '已支付' : priceLabels[status],
      show_pay_price: price,
      true_price: price,
      order_trade_no: order.id,
      created_at: timeText(order.orderedAt),
    }
    const poiInfo = isTaken
      ? {
          poi_cover: `${call.settings.pictureBase}/homeServices/merchant${merchant.id}.png`,
          poi_title: merchant.name,
          poi_address: merchantPlace(merchant, order.position),
          store_mobile: merchant.mobile,
        }
      : {}
    return { data: { orderInfo, poiInfo, orderLog: logOf(order, status, call) } }
  },

  'housekeep/cancel_order'(call) {
    const order = needOrder(call)
    if (order.cancelledAt) throw new Refusal('订单已经取消了')
    if (order.paidAt) throw new Refusal('订单已经付款，不能取消。如有问题请联系平台客服。')
    // Changes the stored order itself. The checks above keep the first time of cancelling and
    // leave paid orders alone.
    order.cancelledAt = call.now
    return { message: '订单已取消' }
  },
}

/** A service costs what its merchant quoted, once it was accepted. */
export const servicePayments: Payments = {
  // Gives `undefined` for a number that belongs to no service order.
  buyer: ({ store }, id) => serviceOrders(store).find((one) => one.id === id)?.username,
  // Has four outcomes: `undefined` for an unknown order, 0 for a paid one, a refusal while it
  // isn't accepted, and otherwise the price.
  due(call, id) {
    const order = serviceOrders(call.store).find((one) => one.id === id)
    if (!order) return undefined
    // Must come before the check of the state, or a paid order that is already done would be
    // refused instead of costing 0.
    if (order.paidAt) return 0
    if (serviceStatusOf(order, call) !== serviceStatus.accepted) {
      throw new Refusal('订单现在不能付款，请刷新后再试')
    }
    return read(order, call).price
  },
  paid(call, id) {
    const order = serviceOrders(call.store).find((one) => one.id === id)
    // `??=` keeps the time of the first payment if the same one is reported again.
    if (order) order.paidAt ??= call.now
  },
}

/** The next days with their windows, today's as far as they haven't begun. */
function openDays(now: Date) {
  // The local time as "12:30", which compares with the start of a window as text. A window that
  // starts this very minute counts as begun.
  const clock = now.toTimeString().slice(0, 5)
  // Index 0 is today; later days keep all windows. Spreading the filtered list into an object
  // numbers it anew: at 12:30 today has 0: "13:00-15:00", 1: "15:00-17:00" and 2: "17:00-19:00".
  // From 17:00 on today has none left and drops out, leaving four days.
  return Array.from({ length: 5 }, (_, index) => dayText(later(now, index)))
    .map((date, index) => ({
      date,
      week: weekday(date),
      time: { ...windows.filter((window) => index || window.slice(0, 5) > clock) },
    }))
    .filter(({ time }) => Object.keys(time).length)
}

function needItem({ need }: Call) {
  const item = serviceItems.find(({ id }) => String(id) === need('sku_id'))
  if (!item) throw new Refusal('请选择服务内容')
  return item
}

function readPosition({ text }: Call) {
  const position = { latitude: Number(text('latitude')), longitude: Number(text('longitude')) }
  // An empty text turns into 0 and other words into NaN, and both count as missing.
  if (!position.latitude || !position.longitude) throw new Refusal('请先获取定位')
  return position
}

function needOrder(call: Call): ServiceOrder {
  const { username } = needUser(call)
  const id = call.need('out_trade_no')
  // Another user's order gets the same refusal as one that doesn't exist.
  const order = serviceOrders(call.store).find((one) => one.id === id && one.username === username)
  if (!order) throw new Refusal('订单不存在')
  return order
}

/** What follows from an order: its item, its state, and the nearest of its merchants with the price. */
function read(order: ServiceOrder, call: Call) {
  // An item's number comes from its place in its category, so putting a new item before others in
  // the catalogue would make stored orders point to the wrong one. Removing an item or a merchant
  // that stored orders name would make this fail.
  const item = serviceItems.find(({ id }) => id === order.item)!
  // The nearest of the chosen merchants takes the order, in whatever order they were sent:
  // "502,501" goes to 501, and item 1301 then costs 79 yuan.
  const [merchant] = merchants
    .filter(({ id }) => order.merchants.includes(id))
    .toSorted((one, other) => distanceTo(one) - distanceTo(other))
  return {
    item,
    merchant,
    status: serviceStatusOf(order, call),
    price: quoteOf(merchant, item.price),
    cover: `${call.settings.pictureBase}/homeServices/${item.category.id}.png`,
  }
}

function textOf({ paidAt }: ServiceOrder, status: keyof typeof statusTexts): string {
  // The text of this state alone would still ask for payment, so a paid order gets its own.
  return paidAt && status === serviceStatus.accepted ? '已付款' : statusTexts[status]
}

function logOf(order: ServiceOrder, status: number, { settings }: Call) {
  // The time of acceptance isn't stored but reckoned as one step after the order: with 60 seconds,
  // 60,000 ms later.
  const accepted = order.orderedAt + Number(settings.orderStepSeconds) * 1000
  // Entries without a time are dropped below. A cancelled order, at -1, shows no acceptance, and
  // completion bears the time of payment, as it has none of its own.
  const entries: [title: string, at: number | undefined][] = [
    ['提交订单', order.orderedAt],
    ['商家已接单', status > serviceStatus.sent ? accepted : undefined],
    ['已付款', order.paidAt],
    ['服务完成', status === serviceStatus.done ? order.paidAt : undefined],
    ['订单已取消', order.cancelledAt],
  ]
  return entries.flatMap(([log_title, at]) => (at ? [{ log_title, updated_at: timeText(at) }] : []))
}
