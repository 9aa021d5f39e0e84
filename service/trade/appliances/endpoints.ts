import { encodeStrictly, md5, writeQuery } from '../../../rules/signature'
import { needCourier, readContact, readTime, refuseBarred } from '../../booking/checks'
import { type Call, type Endpoints, forAnyone, Refusal } from '../../core/endpoint'
import { placeOrder } from '../../ledger/orders'
import { needUser } from '../../ledger/users'
import { priceOf, questionsOf } from './questions'

export const appliances: Endpoints = {
  'kvt/get-category-evaluate-label': forAnyone(({ need }) => ({
    data: questionsOf(need('second_cate_id')),
  })),

  'kvt/do-category-evaluate': forAnyone(({ need, text }) => ({
    data: priceOf(need('second_cate_id'), text('answer_ids').split(',')),
  })),

  'kvt/form': {
    hasOwnProof: true,
    answer: order,
  },
}

/** What stands in the address of an order, and is signed as it is written there. */
const signedNames =
  `action method version type appkey merchant_id username channel name mobile province city district
  address date brandtime brandendtime weight remarks outuid`.split(/\s+/)

interface Appliance {
  type: number
  second_cate_id: string | number
  attr: string
  whole_cate_name: { values: string[] }[]
}

/** An appliance is fetched like clothes; its price is worked out anew from the answers. */
function order(call: Call) {
  const { text, store, now, settings } = call
  const values = Object.fromEntries(signedNames.map((name) => [name, text(name)]))
  const proof = md5(writeQuery(values, /%/, encodeStrictly) + settings.applianceSecret)
  if (text('sign') !== proof) throw new Refusal('签名有误，请求没有被接受')

  const user = needUser(call)
  refuseBarred(user)
  const contact = readContact(call, 'name')
  const prices = needCourier({ type: 'appliances', province: contact.province })
  const { type, second_cate_id, attr, whole_cate_name } = readAppliance(text('options'))
  const answers = whole_cate_name.map((one) => String(one.values[0]))
  const placed = placeOrder(store, {
    username: user.username,
    bookedAt: now,
    type: 'appliances',
    appkey: settings.applianceKey,
    channel: text('channel'),
    weight: String(priceOf(String(second_cate_id), answers)),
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
      appliances_options: { order_type: type, attr },
      remarks: text('remarks'),
    },
  })
  return { message: '预约成功', data: { id: placed.id } }
}

function readAppliance(text: string): Appliance {
  try {
    const [appliance] = JSON.parse(text)
    if (Array.isArray(appliance.whole_cate_name)) return appliance
  } catch {
    // what can't be read is refused below
  }
  throw new Refusal('请先选择家电')
}
