/*
 * Lets the app ask the questions about an appliance, get a price for the answers, and book its
 * pickup. Asking and pricing are open to anyone and store nothing; a booking must carry a
 * signature over a fixed list of its values. Pricing and booking share `readAnswers` and
 * `priceOf`, so the same answers give the same price whether they come as numbers or in words.
 */
import { encodeStrictly, md5, writeQuery } from '../../../rules/signature'
import { needCourier, readContact, readTime, refuseBarred } from '../../booking/checks'
import { type Call, type Endpoints, forAnyone, Refusal } from '../../core/endpoint'
import { readJson } from '../../core/form'
import { placeOrder } from '../../ledger/orders'
import { needUser } from '../../ledger/users'
import { priceOf, questionsOf, readAnswers } from './questions'

export const appliances: Endpoints = {
  'kvt/get-category-evaluate-label': forAnyone(({ need }) => ({
    data: questionsOf(need('second_cate_id')),
  })),

  'kvt/do-category-evaluate': forAnyone(({ need, text }) => {
    // Answers are matched to questions by place. For category 83, "8311,8322,8332" leaves 1.4 *
    // 0.62 * 0.8 = 0.6944 of 180 yuan, or 124.992, which is rounded to 125. An empty text splits
    // into one empty answer and is refused.
    const category = need('second_cate_id')
    return { data: priceOf(category, readAnswers(category, text('answer_ids').split(','))) }
  }),

  'kvt/form': {
    hasOwnProof: true,
    answer: order,
  },
}

/** What stands in the address of an order, and is signed as it is written there. */
const signedNames =
  `action method version type appkey merchant_id username channel name mobile province city district
  address date brandtime brandendtime weight remarks outuid`.split(/\s+/)

/** An appliance is fetched like clothes; its price is worked out anew from the answers. */
function order(call: Call) {
  const { text, store, now, settings } = call
  // Only the listed names enter the hash, so `sign` and `options` stay out of it. Whoever signs
  // must use the same names.
  const values = Object.fromEntries(signedNames.map((name) => [name, text(name)]))
  const proof = md5(writeQuery(values, /%/, encodeStrictly) + settings.applianceSecret)
  if (text('sign') !== proof) throw new Refusal('签名有误，请求没有被接受')

  const user = needUser(call)
  refuseBarred(user)
  const contact = readContact(call, 'name')
  // The contact comes first because the courier depends on its province; the prices found here are
  // kept with the order.
  const prices = needCourier({ type: 'appliances', province: contact.province })
  const { type, category, said } = readAppliance(text('options'))
  // Incomplete answers are refused here, before anything is placed.
  const answers = readAnswers(category, said)
  // `weight` holds the price worked out here, as text; the weight that was sent counts only for
  // the signature.
  const placed = placeOrder(store, {
    username: user.username,
    bookedAt: now,
    type: 'appliances',
    appkey: settings.applianceKey,
    channel: text('channel'),
    weight: String(priceOf(category, answers)),
    ...contact,
    ...readTime(call, 'date'),
    brandnote: '',
    fixed_type: '',
    fixed_content: '',
    gongyi_heart_to_credit: '',
    prices,
    coupon: '',
    more: {
      platformicon: `${settings.pictureBase}/image/ali/jilu/comeImg/app.png`,
      appliances_type: type,
      appliances_options: {
        order_type: type,
        attr: answers.map(({ value }) => value).join(' '),
      },
      remarks: text('remarks'),
    },
  })
  return { message: '预约成功', data: { id: placed.id } }
}

interface Appliance {
  type: unknown
  second_cate_id: unknown
  whole_cate_name: { values: unknown[] }[]
}

/** What the app says of an appliance: its type and category, and the answers in words. */
function readAppliance(text: string): { type: number; category: string; said: string[] } {
  // Broken JSON, an empty list and missing fields all throw in here and end as the same refusal.
  try {
    // Only the first appliance of the list is read.
    const [{ type, second_cate_id, whole_cate_name }] = readJson(text) as Appliance[]
    if (!Number.isInteger(Number(type))) throw new TypeError('no type')
    // Of each answer only the first value counts, and its place in the list decides which question
    // it belongs to.
    const said = whole_cate_name.map(({ values }) => String(values[0]))
    return { type: Number(type), category: String(second_cate_id), said }
  } catch {
    throw new Refusal('请先选择家电')
  }
}
