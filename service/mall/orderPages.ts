/*
 * Follows mall orders after payment: sends them as time passes, shows them with their parcel's
 * journey, and refunds single lines. The status of a line drives it all: 2 is paid, 3 sent, 4
 * arrived and 6 refunded. No journey is stored; timesOf works it out from the time of payment at
 * each request, and eventsOf puts words to it. sendOrders has to run for a status to move on, and
 * until then the pages show the old one.
 */
import { minuteText, readTime } from '../../rules/dates'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { giveBack } from '../ledger/entries'
import { needUser } from '../ledger/users'
import { tellOfOrder } from '../messages/messages'
import { activities } from './activities'
import { describeLine, type MallOrder, pickLines, topUps } from './orders'

const carrier = '申通快递'

/** An order is sent five steps after it was paid, since it can be refunded only until then, and arrives after ten. */
const [sentAfter, arrivedAfter] = [5, 10]

/**
 * Works on elapsed time, not on a count of calls, so it may run at any interval. With a step of 10
 * seconds, a line paid at second 0 is sent from second 50 and arrives from second 100.
 */
export function sendOrders(call: Call): void {
  const pace = Number(call.settings.orderStepSeconds) * 1000
  const isDue = ({ status, catid, paidAt }: MallOrder) => {
    // Unpaid lines have no time to count from, and top-ups need no sending.
    if (!paidAt || catid === topUps) return false
    const steps = (call.now - paidAt) / pace
    return (status === '2' && steps >= sentAfter) || (status === '3' && steps >= arrivedAfter)
  }
  for (const line of pickLines(call.store, isDue)) {
    if (line.status === '2') {
      const parcel = `您的商城订单${line.itemid}“${line.title}”已发货，${carrier} ${waybillOf(line)}。`
      tellOfOrder(call, line.buyer, parcel)
    }
    // If nobody called between steps five and ten, a line goes from 2 straight to 4; the message
    // about sending has still gone out above.
    line.status = call.now - line.paidAt! >= arrivedAfter * pace ? '4' : '3'
  }
}

/**
 * Top-ups can have these statuses too, so whatever speaks of a parcel asks hasParcel instead.
 */
const isSent = ({ status }: MallOrder) => status === '3' || status === '4'

/** A top-up goes without a parcel. */
const hasParcel = (line: MallOrder) => isSent(line) && line.catid !== topUps

export const orderPages: Endpoints = {
  /** An order by its number or by one of its lines; each line tells what the whole order costs. */
  'mall/ordershow'(call) {
    const { username } = needUser(call)
    const id = call.need('itemid')
    const isOwn = ({ buyer }: MallOrder) => buyer === username
    // The id may be that of a line or of a whole order; in both cases the line has to belong to
    // the user. A stranger's order looks the same as one that doesn't exist.
    const [found] = pickLines(
      call.store,
      (line) => isOwn(line) && (line.itemid === id || line.gid === id),
    )
    if (!found) throw new Refusal('订单不存在')
    const order = pickLines(call.store, ({ gid }) => gid === found.gid)
    // Adds up one field over all lines and gives text with two decimals: 1.5 and 2 give "3.50".
    const sum = (read: (line: MallOrder) => number) =>
      order.reduce((total, line) => total + read(line), 0).toFixed(2)
    // Refunded lines no longer count. Of three lines with the statuses 2, 3 and 6, ordercounts is
    // 2 and ordercodecounts 1.
    const kept = order.filter(({ status }) => status !== '6')
    const parcels = { ordercounts: kept.length, ordercodecounts: kept.filter(isSent).length }
    const data = order.map((line) => {
      // The newest event comes first, so this is the latest; a line not yet sent has none, and its
      // fields stay empty.
      const [latest] = eventsOf(line, call)
      return {
        ...describeLine(line, call),
        ...parcels,
        integral: sum(({ integral }) => integral),
        fee: sum(({ fee }) => fee),
        typeid: line.catid === topUps ? '6' : '1',
        discount: line.discount || '',
        use_coupon_list: line.discount ? [{ price: tenthsOf(line) }] : [],
        collage_price: line.group ? activities[line.group.activity].price.toFixed(2) : '',
        buyer_name: line.truename ?? '',
        buyer_mobile: line.mobile ?? '',
        buyer_address: line.address ?? '',
        send_no: hasParcel(line) ? waybillOf(line) : '',
        send_time: hasParcel(line) ? timesOf(line, call)[0] : '',
        wuliu_status: latest?.status ?? '',
        wuliu_time: latest?.time ?? '',
      }
    })
    return { data }
  },

  /** Gives back what one line has cost, as long as it isn't sent. */
  'mall/orderrefund'(call) {
    const user = needUser(call)
    const id = call.need('id')
    const [line] = pickLines(call.store, (one) => one.itemid === id && one.buyer === user.username)
    // Status 2 is required, so a line that waits for its group, is sent or is already refunded
    // gets the same refusal.
    if (!line || line.status !== '2' || line.catid === topUps) {
      throw new Refusal('这件商品已经发货或退款，请联系客服', 100)
    }
    // The changed status is what makes a second request fail the check above, so the price is
    // given back once.
    line.status = '6'
    giveBack(call, user, 'coins', line.price, '商城退款', line.itemid)
    const refund = `您的商城订单${line.itemid}“${line.title}”已退款，款项已原路退回。`
    tellOfOrder(call, user.username, refund)
    return { code: 200, message: '退款成功' }
  },

  /** Where the parcels of these lines are. */
  'wuliu/query'(call) {
    const { username } = needUser(call)
    const ids = call.need('ids').split(',')
    // Ids that are unknown or belong to others are left out without an error, so the answer can be
    // shorter than the question.
    const own = pickLines(call.store, (one) => one.buyer === username && ids.includes(one.itemid))
    const data = own.map((line) => ({
      status: hasParcel(line) ? 0 : 1,
      deliverystatus: hasParcel(line) ? (line.status === '3' ? '运输中' : '已签收') : '',
      thumb: `${call.settings.pictureBase}/${line.thumb}`,
      title: line.title,
      addtime: line.addtime,
      address: line.address ?? '',
      result: { expName: carrier, number: waybillOf(line), list: eventsOf(line, call) },
    }))
    return { data }
  },
}

/** The tenths of its whole price that a member paid. */
const tenthsOf = ({ price, discount = 0 }: MallOrder) =>
  Math.round((price / (price + discount)) * 100) / 10

/**
 * Made from the line's number alone, so the message and the pages show the same one without
 * storing it: 4512 gives 773000000004512.
 */
const waybillOf = ({ itemid }: MallOrder) => `773${itemid.padStart(12, '0')}`

/** When a parcel was picked up, passed the two centres, and arrived, as far as it has come. */
function timesOf({ paidAt, addtime, status }: MallOrder, { settings, now }: Call): string[] {
  // Paid lines move by steps, those without a time of payment by hours since they were added. The
  // fifth moment is held back until the status is 4, so the journey can't arrive before the order
  // does. With steps of 10 seconds, a line paid at 0 has three moments at second 85: 50, 60 and
  // 80.
  const pace = Number(settings.orderStepSeconds) * 1000
  const hour = 3_600_000
  const moments = paidAt
    ? [5, 6, 8, 9, 10].map((step) => paidAt + step * pace)
    : [20, 26, 38, 52, 57].map((hours) => readTime(addtime) + hours * hour)
  return moments
    .slice(0, status === '4' ? 5 : 4)
    .filter((moment) => moment <= now)
    .map(minuteText)
}

/** The newest comes first. */
function eventsOf(line: MallOrder, call: Call): { time: string; status: string }[] {
  if (!isSent(line)) return []
  if (!hasParcel(line)) return [{ time: line.addtime, status: `已充值到${line.recharge_mobile}` }]
  // These match the moments of timesOf by position, so both lists need the same length and order.
  const texts = [
    '【嘉兴市】青鹭鸟仓库已发货，快递员已揽收',
    '【嘉兴市】快件离开嘉兴转运中心，下一站上海转运中心',
    '【上海市】快件到达上海转运中心',
    '【上海市】快递员正在派件，请保持电话畅通',
    '【上海市】快件已签收，感谢使用申通快递',
  ]
  // The texts are paired while the oldest is still first; turning the list round earlier would mix
  // them up.
  return timesOf(line, call)
    .map((time, index) => ({ time, status: texts[index] }))
    .toReversed()
}
