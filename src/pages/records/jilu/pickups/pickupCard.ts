/*
 * Turns one pickup record into what its card shows: texts, pictures, buttons and rewards. The
 * functions keep no state and derive everything from the order, apart from the red packet check,
 * which also reads the running app's key. Status decides most of it: rewards are icons that only
 * announce while an order waits or is cancelled, and once it is collected they become footers that
 * lead into the card pack. Codes may arrive as numbers or as texts, so they are compared through
 * isCode or converted first.
 */
import { type Code, isCode, isOn } from '@rules/codes'
import { applianceName, isApplianceShipped, type OrderRecord, weightText } from '@rules/orderRecord'
import { orderStatus } from '@rules/orders'
import type { Query } from '@/platform/pages'
import { globalState } from '@/common/state'

const { booked, accepted, collecting, inTransit, signed, cancelled, deleted } = orderStatus

export function isCollected({ status }: OrderRecord): boolean {
  return isCode(status, inTransit, signed)
}

/** Whether the courier hasn't come yet. */
export function showTips(status: Code): boolean {
  return isCode(status, booked, accepted, collecting)
}

/** Whether what comes with the order still waits, so that its pictures only announce it. */
function welfareShowComputed(status: Code): boolean {
  // Cancelled belongs here but not in showTips, so a cancelled order keeps its reward icons yet
  // can't be shared.
  return showTips(status) || isCode(status, cancelled)
}

const kinds: Record<string, { title: string; picture: string }> = {
  clothes: { title: '旧衣回收', picture: 'image/ali/jilu/clothes_' },
  appliances: { title: '家电回收', picture: 'image/ali/appliances/appliances_' },
}
/**
 * Stands in for any type that kinds doesn't list, so an unknown type shows as books.
 */
const books = { title: '书籍回收', picture: 'image/ali/jilu/books_' }

/** What is collected: its name and its picture below the picture base. */
export function kindOf({ type, status }: OrderRecord): { title: string; picture: string } {
  // Object.hasOwn ignores inherited names: a type such as "constructor" would otherwise find a
  // function instead of a kind.
  const { title, picture } = Object.hasOwn(kinds, type) ? kinds[type] : books
  // Only a deleted order gets the inactive picture: clothes in any other state give
  // "image/ali/jilu/clothes_activeNew.png", deleted ones "image/ali/jilu/clothes_New.png".
  return { title, picture: `${picture}${isCode(status, deleted) ? '' : 'active'}New.png` }
}

/** About how much there is to collect, or which appliance. */
export function amountText({ type, weight, appliances_type, remarks = '' }: OrderRecord): string {
  if (type !== 'appliances') return weightText(weight)
  return appliances_type ? applianceName(appliances_type) : remarks
}

/** When the courier comes, in three lines. */
export function dateComputed({ exdate, brandweek, brandtime }: OrderRecord): string {
  // Without a date the weekday is left out too, and the time stands alone.
  if (!exdate) return brandtime ?? ''
  // Skips the year and drops one leading zero from each part: 2023-05-07 becomes 5月7日, while a
  // month of 10 stays whole.
  const [, month = '', day = ''] = exdate.split('-').map((part) => part.replace(/^0/, ''))
  return `${month}月${day}日\n(${brandweek ?? ''})\n${brandtime ?? ''}`
}

/** Yuan that Alipay's charity gets for a pickup of this weight. */
export function charityAmount(weight?: Code): number {
  const text = String(weight ?? '')
  if (text.includes('以上')) return 3
  // A range is compared as a whole text, so 5-10KG gives 2 and every other range gives 3.
  if (text.includes('-')) return text === '5-10KG' ? 2 : 3
  // Cuts off the two letters of the unit: 8KG becomes 8 and gives 2. A missing weight becomes 0
  // and gives 0.3.
  const kilograms = Number(text.slice(0, -2))
  if (kilograms <= 5) return 0.3
  return kilograms <= 10 ? 2 : 3
}

function isRenewal({ is_free, fixed_type }: OrderRecord): boolean {
  return isCode(is_free, 1) || fixed_type === 'fixed_renew'
}

/**
 * A missing renewstatus becomes NaN, which is not above 0, so it means no gift. Both 1 and 2 count
 * as one; footersOf tells them apart.
 */
function hasGift({ renewstatus }: OrderRecord): boolean {
  return Number(renewstatus) > 0
}

function hasRedPacket({ orderstatus, appkey }: OrderRecord): boolean {
  return isCode(orderstatus, 1) && appkey === globalState.appkey
}

interface Icon {
  picture: string
  name: string
  /** what a tap on it says */
  tip: string
}

/** What will come with an order that isn't collected yet. */
export function rewardIcons(order: OrderRecord): Icon[] {
  // Orders in transit, signed or deleted get no icons; for the first two footersOf takes over.
  if (!welfareShowComputed(order.status)) return []
  const folder = 'image/ali/jilu'
  const icons: Icon[] = []
  if (hasRedPacket(order) && order.channel !== 'fufei') {
    const tip = '订单运输中方可领取红包'
    icons.push({ picture: `${folder}/redPacket%20.png`, name: '红包', tip })
  }
  if (isRenewal(order) && hasGift(order)) {
    const tip = '订单运输中方可查看福利。'
    icons.push({ picture: `${folder}/welfare2.png`, name: '福利', tip })
  }
  // Needs a renewal but no gift, so this icon can appear without the one above. A weight of 5-10KG
  // puts 2 yuan into the tip.
  if (isRenewal(order) && isCode(order.gongyi, 1)) {
    const tip = `订单运输中，青鹭鸟代您向支付宝公益捐赠${charityAmount(order.weight)}元。`
    icons.push({ picture: `${folder}/publicBenefit.png`, name: '公益', tip })
  }
  return icons
}

export function isDoubled(order: OrderRecord): boolean {
  const { credit_coupon_status, status, is_normal_animal, fixed_type } = order
  const isOpen = !isCode(status, cancelled, deleted) && !is_normal_animal
  return isCode(credit_coupon_status, 1) && isOpen && fixed_type === 'fixed_credit'
}

/** How an appliance is paid for, before it is collected. */
export function applianceTip({ channel, weight }: OrderRecord): string {
  // For an appliance the weight field is shown as a sum in yuan: 80 reads 预计可得80元.
  const way = isApplianceShipped(channel) ? '在运输中发放' : '线下结算'
  return `回收收益${way}|预计可得${weight ?? ''}元`
}

/**
 * Except for showEvaluatePopup, each name is also that of a function which usePickups returns.
 */
export type Action =
  | 'modify'
  | 'cancel'
  | 'remShow'
  | 'share'
  | 'showEvaluatePopup'
  | 'deleteReal'
  | 'again'
  | 'hearts'

interface Button {
  text: string
  action: Action
  isMain?: boolean
}

/** What can be done to an order in its state. */
export function buttonsOf(order: OrderRecord): Button[] {
  const { status, type, iscomment, need_get_heart } = order
  const isAppliance = type === 'appliances'
  const isBooked = isCode(status, booked)
  // Pairs each button with its condition. Several may hold at once, and the order of the rows is
  // the order on the card: a signed order without a rating offers sharing first, then rating.
  const table: [boolean, Button][] = [
    [isBooked && !isAppliance, { text: '修改/取消订单', action: 'modify' }],
    [isCode(status, accepted) || (isBooked && isAppliance), { text: '取消订单', action: 'cancel' }],
    [isCode(status, collecting), { text: '催促一下', action: 'remShow' }],
    [showTips(status) || isCollected(order), { text: '炫耀一下', action: 'share' }],
    [
      isCode(status, signed) && !isOn(iscomment),
      { text: '立即评价', action: 'showEvaluatePopup', isMain: true },
    ],
    [isCode(status, cancelled), { text: '删除订单', action: 'deleteReal' }],
    [isCode(status, cancelled), { text: '再次预约', action: 'again', isMain: true }],
    [isCode(need_get_heart, 1), { text: '领取爱心', action: 'hearts', isMain: true }],
  ]
  return table.filter(([isShown]) => isShown).map(([, button]) => button)
}

interface Footer {
  picture: string
  text: string
  /** the place in the card pack that it leads to */
  query: Query
}

/** What waits in the card pack because of this order. */
export function footersOf(order: OrderRecord): Footer[] {
  const footers: Footer[] = []
  // Collection alone isn't enough: receive_redpacket_status must be 1 as well.
  if (hasRedPacket(order) && isCollected(order) && isCode(order.receive_redpacket_status, 1)) {
    const text = '戳我领取红包，有现金奖励~'
    footers.push({ picture: 'image/ali/jilu/redPacketBig.png', text, query: { index: '2' } })
  }
  // From here on only the gift is left, so an order without one is finished.
  if (!hasGift(order)) return footers
  // Passing undefined as the text selects the default, which the call for a heavy enough renewal
  // relies on.
  const gift = (isUsed: boolean, text = '您有福利待查看') =>
    footers.push({
      picture: 'image/ali/jilu/gift.png',
      text,
      query: { index: '1', entityTab: isUsed ? '1' : '0' },
    })
  if (!isRenewal(order)) {
    // No collection is needed here; the gift shows in every state but cancelled and deleted, and a
    // renewstatus of 2 opens tab 1 instead of 0.
    if (!isCode(order.status, cancelled, deleted)) gift(isCode(order.renewstatus, 2))
  } else if (isCollected(order)) {
    // A renewal's tab follows the weight check and not renewstatus: passed opens tab 1, otherwise
    // tab 0 with a text about the weight.
    const isHeavyEnough = isCode(order.weight_status, 1)
    gift(isHeavyEnough, isHeavyEnough ? undefined : '重量未达标，去查看')
  }
  return footers
}
