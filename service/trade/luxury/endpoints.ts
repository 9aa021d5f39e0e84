/*
 * Answers the requests for selling luxury goods, from choosing a brand to being paid or getting
 * the thing back. An order holds no status: luxuryStatusOf works it out from the last decision and
 * the time gone since. A step that changes an order therefore first has needOrder check that the
 * order has reached the right state, and then records the next decision with decide, which starts
 * the clock anew. List and detail both turn orders into answers through describe.
 */
import { isStillOpen, timeText } from '../../../rules/dates'
import {
  isLuxuryTime,
  luxuryCategories,
  luxuryOrderName,
  luxuryStatus,
  type LuxuryStatus,
} from '../../../rules/luxury'
import { readContact } from '../../booking/checks'
import { type Call, type Endpoints, forAnyone, Refusal } from '../../core/endpoint'
import { readJson } from '../../core/form'
import { pageOf } from '../../core/paging'
import { needUser } from '../../ledger/users'
import { newOrderNumber } from '../phones/orders'
import { luxuryBrands, luxuryGroups } from './brands'
import { decide, type LuxuryOrder, luxuryOrders, luxuryStatusOf } from './orders'
import { luxuryViews } from './views'

const { asked, quoted, booked, cancelled, agreed, paid, returning, returned, received, appraised } =
  luxuryStatus

/** The states that each part of the order list holds, but the first, which holds all. */
const parts: Record<string, LuxuryStatus[]> = {
  1: [asked, quoted],
  2: [booked, received],
  3: [appraised],
  4: [agreed, paid, returning, returned],
  5: [cancelled],
}

/**
 * The full Record type makes a status without texts a compile error, which describe relies on when
 * it takes both apart.
 */
const texts: Record<LuxuryStatus, [text: string, description: string]> = {
  [asked]: ['估价中', '通常几分钟内给出报价，请稍等。'],
  [quoted]: [
    '待确认报价',
    '这是按品牌和类别给出的参考价，还没有人看过照片；最终价格以实物鉴定为准。',
  ],
  [booked]: ['待取件', '快递会在约定的时间上门，请把附件一起交给快递员。'],
  [cancelled]: ['已取消', '订单已经取消，欢迎随时再来估价。'],
  [agreed]: ['放款中', '价格已确认，款项将打到您的支付宝。'],
  [paid]: ['已完成', '款项已打到您的支付宝，感谢您让它继续被珍惜。'],
  [returning]: ['退回中', '物品正在按取件地址寄回。'],
  [returned]: ['已退回', '物品已经寄回，请注意查收。'],
  [received]: ['鉴定中', '鉴定中心已收到物品，鉴定师正在检查。'],
  [appraised]: ['待确认价格', '实物鉴定已完成，请确认是否按鉴定价出售。'],
}

const pageSize = 10
const photosMissing = '请按要求上传照片'

/** Plays the partner who appraises and buys luxury goods. */
export const luxury: Endpoints = {
  'luxury/brand_list': forAnyone(({ text }) => ({
    data: luxuryGroups(text('category_id'), text('keyword')),
  })),

  'luxury/picture_spec': forAnyone(({ text, settings }) => {
    const chosen = text('category_id')
    // An unknown category falls back to 1003 instead of being refused. Object.hasOwn keeps
    // inherited names such as 'toString' from passing as a category.
    const category = Object.hasOwn(luxuryViews, chosen) ? chosen : '1003'
    const { needed, views } = luxuryViews[category]
    // Picture names count from 1, indexes from 0: the first view of 1002 is 1002-1.png. With 3
    // needed there, indexes 0 to 2 are required and the other three are optional.
    const data = views.map((partName, index) => ({
      partName,
      icon: `${settings.pictureBase}/luxury/${category}-${index + 1}.png`,
      required: index < needed,
    }))
    return { data }
  }),

  'luxury/make_order'(call) {
    const { username } = needUser(call)
    const { text, store, now } = call
    const category = luxuryCategories.find(({ id }) => id === text('category_id'))
    const brand = luxuryBrands.find(({ id }) => String(id) === text('brand_id'))
    // Checked before anything is stored, because describe later takes the brand and its price in
    // this category for granted.
    if (!category || !brand?.prices[category.id]) throw new Refusal('暂不回收这个品牌')
    const order: LuxuryOrder = {
      id: newOrderNumber(call),
      username,
      orderedAt: now,
      decision: 'ask',
      decidedAt: now,
      category: category.id,
      brand: brand.id,
      remark: text('remark').slice(0, 200),
      pictures: readPictures(text('pictures'), category.id),
    }
    // The newest goes to the front, as the list is paged in stored order without sorting.
    luxuryOrders(store).unshift(order)
    return { message: '提交成功', data: { order_id: order.id } }
  },

  'luxury/order_list'(call) {
    const { username } = needUser(call)
    // Status 0, an empty one or an unknown number has no entry, and undefined then lets orders in
    // every state through.
    const wanted = parts[Number(call.text('status'))]
    const found = luxuryOrders(call.store).filter(
      (order) =>
        order.username === username && (!wanted || wanted.includes(luxuryStatusOf(order, call))),
    )
    return { data: pageOf(found, call, pageSize).map((order) => describe(order, call)) }
  },

  'luxury/order_detail': (call) => ({ data: describe(needOrder(call), call) }),

  'luxury/cancel_order'(call) {
    // Only a quote that awaits its answer can be cancelled, neither an order still being quoted
    // nor one already booked.
    decide(needOrder(call, quoted), 'cancel', call)
    return { message: '订单取消成功' }
  },

  'luxury/reservation_take'(call) {
    const order = needOrder(call, quoted)
    const contact = readContact(call, 'name')
    // '2026-12-24 13:00:00' gives the day '2026-12-24' and the time '13:00'. Text of another form
    // leaves both as '', which then go into the time check below.
    const [, day = '', time = ''] =
      /^(\d{4}-\d\d-\d\d) (\d{1,2}:00):00$/.exec(call.text('reserve_time')) ?? []
    if (!isStillOpen((when) => isLuxuryTime(day, time, when), new Date(call.now))) {
      throw new Refusal('取件时间已经过去，请重新选择')
    }
    // Nothing is written before the time check has passed, so a refused time leaves the order as
    // it was.
    Object.assign(order, { contact, takeTime: `${day} ${time}` })
    // Puts the order at booked; received follows after one step and appraised after two, where it
    // waits for the user.
    decide(order, 'send', call)
    return { message: '预约成功' }
  },

  'luxury/agree_recovery'(call) {
    const order = needOrder(call, appraised)
    const payee = { name: call.need('settlement_name'), account: call.need('settlement_account') }
    Object.assign(order, { payee })
    // From here on the state is no longer appraised, so needOrder turns down a second agreement as
    // well as a request to have the thing back.
    decide(order, 'sell', call)
    return { message: '提交成功' }
  },

  'luxury/apply_back'(call) {
    decide(needOrder(call, appraised), 'takeBack', call)
    return { message: '已申请退回' }
  },
}

/** The addresses of the photos, in the order of the views; the needed ones have to be there. */
function readPictures(text: string, category: string): string[] {
  let pictures: unknown
  try {
    pictures = readJson(text)
  } catch {
    // Text that cannot be read gets the same answer as a missing photo.
    throw new Refusal(photosMissing)
  }
  if (!Array.isArray(pictures)) throw new Refusal(photosMissing)
  // Object() lets null or a bare value be asked for picUrl, which then gives ''. Gaps are kept at
  // this point, because the index tells which view a photo belongs to.
  const addresses = pictures.map((one) => String(Object(one).picUrl ?? ''))
  const { needed, views } = luxuryViews[category]
  // Goes through the views and not the addresses, so a list that is too short fails too: for 1002,
  // a single '/a' is refused at index 1.
  if (views.some((_, index) => index < needed && !addresses[index])) {
    throw new Refusal(photosMissing)
  }
  // Closes the gaps of optional views: '/a', '/b', '/c', '', '/e' is stored as four addresses, so
  // a stored position past the needed ones no longer names a view.
  return addresses.filter(Boolean)
}

/** The user's own order, in the state where a decision can be made. */
function needOrder(call: Call, status?: LuxuryStatus): LuxuryOrder {
  const { username } = needUser(call)
  const id = call.need('id')
  // Another user's order is answered like one that does not exist.
  const order = luxuryOrders(call.store).find((one) => one.id === id && one.username === username)
  if (!order) throw new Refusal('订单不存在')
  // Compared with undefined because asked is 0, which a plain truth test would take for no status
  // given.
  if (status !== undefined && luxuryStatusOf(order, call) !== status) {
    throw new Refusal('订单状态已经变化，请刷新后再试')
  }
  return order
}

function describe(order: LuxuryOrder, call: Call) {
  const { id, category, remark, pictures, contact, takeTime, payee, orderedAt } = order
  const status = luxuryStatusOf(order, call)
  // Neither lookup can fail as long as the brand list keeps each brand and price that a stored
  // order refers to.
  const brand = luxuryBrands.find((one) => one.id === order.brand)!
  const price = brand.prices[category]!
  const [status_txt, order_desc] = texts[status]
  // Booked and received come before the appraisal, and cancelled is reached only from a quote, so
  // none of them shows a final price.
  const isAppraised = [appraised, agreed, paid, returning, returned].some((one) => one === status)
  // For brand 310 in category 1002, at 8800, the quote runs from 7040 to 9680 and the appraised
  // price is 8360. The courier numbers come from the order's id: 730218540617 gives SF730218540617
  // on the way in and SF930218540617 on the way back.
  return {
    id,
    out_trade_no: `LX${id}`,
    status,
    status_txt,
    order_desc,
    recovery_type: '寄送鉴定回收',
    category_name: luxuryOrderName(category),
    brand_name: brand.name,
    first_price_min: status === asked ? '' : Math.round(price * 0.8),
    first_price_max: status === asked ? '' : Math.round(price * 1.1),
    true_price: isAppraised ? Math.round(price * 0.95) : '',
    identify_result: Number(isAppraised),
    settlement_name: payee?.name ?? '',
    settlement_account: payee?.account ?? '',
    take_express_no: contact ? `SF${id.slice(0, 12)}` : '',
    back_express_no: order.decision === 'takeBack' ? `SF9${id.slice(1, 12)}` : '',
    take_time: takeTime ?? '',
    ...contact,
    pic_url: pictures.map((one) => absolute(one, call)),
    remark,
    created_at: timeText(orderedAt),
  }
}

/** Sample photos lie below the picture base, uploaded ones have an address already. */
function absolute(path: string, { settings }: Call): string {
  return path.startsWith('luxury/') ? `${settings.pictureBase}/${path}` : path
}
