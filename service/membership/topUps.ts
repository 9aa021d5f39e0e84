/*
 * Sells phone credit and video memberships, lists a user's purchases of either kind and settles
 * the paid ones after a delay. Both endpoints check the goods and the number first; order then
 * splits the price into coins and cash and places a line among the mall's orders. The category
 * topUps on that line is how list and settleTopUps find it again. Settling goes by the clock of
 * the call, so a line changes when settleTopUps next runs, not at the moment it falls due.
 */
import { credits, deduct, isTopUpNumber, videoGoods } from '../../rules/topUp'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { giveBack } from '../ledger/entries'
import { needUser, users } from '../ledger/users'
import { type MallOrder, pickLines, placeLine, topUps } from '../mall/orders'

/** No credit reaches this number, so that the refund can be seen. */
const deadNumber = '13700000099'

/** The memberships that are sold, in yuan. */
const videoPlans = [
  { skuid: '91', note: 'iqy1', title: '1个月', price: '19.8', yprice: '25' },
  { skuid: '92', note: 'iqy3', title: '3个月', price: '54.9', yprice: '68' },
  { skuid: '93', note: 'iqy12', title: '12个月', price: '198', yprice: '248' },
]

const videoTitle = '爱奇艺黄金会员'
const pageSize = 10

/** The goods record of the memberships, with its plans as variants. */
export const videoShow = { show: { itemid: videoGoods, title: videoTitle }, stocks: videoPlans }

export const topUpOrders: Endpoints = {
  'liferecharge/mobilerecharge'(call) {
    // Listing shares this endpoint with ordering and has to branch off before a missing choice of
    // goods is refused.
    if (call.text('method') === 'list') return list(call)
    const credit = credits.find(({ itemid }) => itemid === call.text('mallid'))
    if (!credit) throw new Refusal('请选择充值面额')
    const number = call.text('recharge_mobile')
    if (!isTopUpNumber(number)) throw new Refusal('请检查需要充值的手机号码是否填写正确！')
    return order(call, credit.yuan, {
      mallid: credit.itemid,
      title: `话费充值 ${credit.yuan}元`,
      thumb: 'mall/phone.png',
      recharge_mobile: number,
    })
  },

  'liferecharge/videorecharge'(call) {
    const plan = videoPlans.find(({ skuid }) => skuid === call.text('skuid'))
    if (!plan) throw new Refusal('您未选择充值类型！')
    const account = call.text('recharge_account')
    if (!isTopUpNumber(account, true)) throw new Refusal('请检查需要充值的手机号码是否填写正确！')
    return order(call, Number(plan.price), {
      mallid: videoGoods,
      title: videoTitle,
      thumb: 'members/video.png',
      sku_title: plan.title,
      recharge_mobile: account,
    })
  },
}

type TopUp = Pick<MallOrder, 'mallid' | 'title' | 'thumb' | 'recharge_mobile' | 'sku_title'>

/** The service works out itself what coins take off, and refuses other sums. */
function order(call: Call, price: number, goods: TopUp) {
  const user = needUser(call)
  const { coins, cash } = deduct(user.credit, price)
  // Both sums are compared as numbers, so "5" and "5.0" agree. A balance that has changed since
  // the app worked out its sums ends here, before anything is placed.
  if (Number(call.text('amount')) !== coins || Number(call.text('integral')) !== Number(cash)) {
    throw new Refusal('鹭鸟币余额有变化，请重新提交')
  }
  // On a top-up line price holds the coins and integral the cash; the list and the refund both
  // rely on this.
  const line = { ...goods, catid: topUps, price: coins, integral: Number(cash) }
  return { data: { id: placeLine(call, user, line).gid } }
}

function list(call: Call) {
  const { username } = needUser(call)
  const isVideo = call.text('type') === 'video'
  // Comparing the two booleans picks the memberships for type "video" and all other top-ups for
  // any other type.
  const found = pickLines(
    call.store,
    ({ catid, buyer, mallid, status }) =>
      catid === topUps &&
      buyer === username &&
      (mallid === videoGoods) === isVideo &&
      status !== '0' &&
      status !== '8',
  )
  const data = pageOf(found, call, pageSize).map((line) => ({
    title: line.title,
    sku_title: line.sku_title ?? '',
    recharge_mobile: line.recharge_mobile,
    integral: line.integral.toFixed(1),
    amount: line.price,
    // what was finished long ago counts as arrived
    status: line.status === '4' ? '3' : line.status,
    addtime: line.addtime,
    thumb: `${call.settings.pictureBase}/${line.thumb}`,
  }))
  return { data }
}

/** Credit arrives after two steps, or everything goes back. */
export function settleTopUps(call: Call): void {
  const { store, now, settings } = call
  // Two steps in milliseconds: with 60 seconds a step, a line is due 120,000 ms after payment.
  const pace = Number(settings.orderStepSeconds) * 2000
  // Only status 2 is taken, and each line leaves that status below, so a repeated call doesn't
  // refund it again. A line without paidAt counts as paid in 1970 and is due at once.
  const due = pickLines(
    store,
    ({ catid, status, paidAt = 0 }) => catid === topUps && status === '2' && now - paidAt >= pace,
  )
  for (const line of due) {
    const hasFailed = line.recharge_mobile === deadNumber
    line.status = hasFailed ? '6' : '3'
    const buyer = users(store).find(({ username }) => username === line.buyer)
    if (hasFailed && buyer) giveBack(call, buyer, 'coins', line.price, '充值失败退还', line.gid)
  }
}
