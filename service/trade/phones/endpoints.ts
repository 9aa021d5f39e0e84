/*
 * Answers the requests for selling used phones: finding a model, pricing it by the seller's
 * answers, ordering, and following or cancelling the order. Assessing stores a quote for the user,
 * and ordering takes that quote out again and copies its price and condition, so the request
 * itself never brings a price. The status is asked of phoneStatusOf each time, and list, detail
 * and cancelling go by it.
 */
import { isOver, weekday, windowName } from '../../../rules/pickup'
import { phoneStatus } from '../../../rules/phoneOrders'
import { readContact, refuseBarred } from '../../booking/checks'
import { type Call, type Endpoints, forAnyone, Refusal } from '../../core/endpoint'
import { pageOf } from '../../core/paging'
import { content } from '../../core/store'
import { needUser } from '../../ledger/users'
import { brands, findModels, type PhoneModel, models, popularWords } from './catalogue'
import { newOrderNumber, type PhoneOrder, phoneOrders, phoneStatusOf } from './orders'
import { assess, questionList } from './questions'

/** What the partner offered for a phone; one order takes it up. */
interface Quote {
  /**
   * Goes to the app as assess_id and has to come back with the order.
   */
  id: string
  username: string
  model: number
  /**
   * Fixed at the assessment, so a later change in the catalogue does not alter what was offered.
   */
  price: number
  /**
   * The answers as name:value pairs with commas between them, a form that the capacity and the
   * order's detail are read from.
   */
  condition: string
}

const quotes = content<Quote[]>('phoneQuotes', () => [])

/** Here an engineer comes to the door; from everywhere else the phone is sent. */
const doorCities = new Set([
  '北京市',
  '上海市',
  '广州市',
  '深圳市',
  '杭州市',
  '南京市',
  '苏州市',
  '武汉市',
])

const pageSize = 10

/** Plays the partner who buys used phones. */
export const phones: Endpoints = {
  'ostravin/brandlist': forAnyone(() => ({ data: brands.map(({ id, name }) => ({ id, name })) })),

  'ostravin/productlist': forAnyone((call) => {
    const { text } = call
    // A keyword goes before the brand, which is looked at only when there is no keyword.
    const found = text('keyword')
      ? findModels(text('keyword'))
      : models.filter(({ brand }) => String(brand) === text('brandId'))
    const data = pageOf(found, call, pageSize).map((model) => ({
      goodsId: model.id,
      goodsName: model.name,
      originalImg: pictureOf(model, call),
      shopPrice: model.price,
    }))
    return { data }
  }),

  'ostravin/keyword': forAnyone(() => ({ data: popularWords })),

  /** The price of the phone in hand, as far as the partner knows its model. */
  'ostravin/indexshow': forAnyone((call) => {
    const [model] = findModels(call.text('keyword'))
    // An unknown phone is no error here: it gives an empty list, where a known one gives an
    // object.
    if (!model) return { data: [] }
    const { id: product_id, name: product_info, price } = model
    return {
      data: { product_id, product_info, product_img: pictureOf(model, call), price_type: 1, price },
    }
  }),

  'ostravin/show': forAnyone((call) => {
    const model = needModel(call.need('productId'))
    const product = { originalImg: pictureOf(model, call), goodsName: model.name }
    return { data: { product, options: questionList } }
  }),

  'ostravin/assess'(call) {
    const { username } = needUser(call)
    const model = needModel(call.need('productId'))
    const { price, condition } = assess(model, call.text('optionStr'))
    const quote = { id: newOrderNumber(call), username, model: model.id, price, condition }
    quotes(call.store).push(quote)
    // '存储容量:256GB' gives '256GB'. The match is taken for granted, so the condition of every model
    // must hold an answer under exactly this name.
    const capacity = /存储容量:([^,]+)/.exec(condition)![1]
    const product_info = `${model.name} ${capacity}`
    // the partner's own answer lies inside the service's
    return { data: { data: { assess_id: quote.id, assess_price: price, product_info } } }
  },

  'ostravin/city': forAnyone(({ text }) => {
    if (!doorCities.has(text('city'))) throw new Refusal('您所在的城市暂未开通上门回收')
    return {}
  }),

  'ostravin/create'(call) {
    const user = needUser(call)
    refuseBarred(user)
    const { text, store, now } = call
    const { truename, mobile, province, city, district, address } = readContact(call, 'name')
    const [date, start, end] = ['date', 'starttime', 'endtime'].map(text)
    // A missing date is refused first, so isOver gets only a date that is filled in.
    if (!date || isOver({ date, brandtime: windowName(start, end) }, new Date(now))) {
      throw new Refusal('上门时间已经过去，请重新选择')
    }
    // Anything but '1' counts as 2, the visit of an engineer, which is tied to the cities above; 1
    // sends the phone by courier from anywhere.
    const type = text('type') === '1' ? 1 : 2
    if (type === 2 && !doorCities.has(city)) {
      throw new Refusal('您所在的城市暂未开通上门回收，请选择顺丰回收')
    }
    // Looked up only after time and city have passed, so a refusal there leaves the quote in place
    // for another try. It has to be the user's own.
    const place = quotes(store).findIndex(
      (one) => one.id === text('assess_id') && one.username === user.username,
    )
    if (place < 0) throw new Refusal('估价已经失效，请重新估价')
    // Taking the quote out makes it good for one order: a second request with the same assess_id
    // finds nothing and is refused.
    const [{ model, price, condition }] = quotes(store).splice(place, 1)
    const order: PhoneOrder = {
      id: newOrderNumber(call),
      username: user.username,
      orderedAt: now,
      type,
      model,
      price,
      condition,
      truename,
      mobile,
      province,
      city,
      district,
      address,
      exdate: date,
      starttime: start,
      endtime: end,
    }
    // The newest goes first, because the list below is paged in stored order.
    phoneOrders(store).unshift(order)
    return { message: '下单成功', data: { id: order.id } }
  },

  'ostravin/recycleorder'(call) {
    const { username } = needUser(call)
    // Several states can be asked for at once, as in '1,2'; an empty text leaves no wanted state
    // and so gives all orders.
    const wanted = call.text('status').split(',').filter(Boolean)
    const found = phoneOrders(call.store).filter(
      (order) =>
        order.username === username &&
        (!wanted.length || wanted.includes(String(phoneStatusOf(order, call)))),
    )
    return { data: pageOf(found, call, pageSize).map((order) => describe(order, call)) }
  },

  'ostravin/recycleshow'(call) {
    const order = needOrder(call)
    const { truename, mobile, province, city, district, address, condition, type } = order
    const status = phoneStatusOf(order, call)
    // Only a phone that is sent has a courier number, and only once it was picked up. The
    // comparison relies on the numbers in phoneStatus: those from fetched upwards count as picked
    // up, and sold is named on its own.
    const isSent = type === 1 && (status === phoneStatus.sold || status >= phoneStatus.fetched)
    // For the seller, names are cut from the condition: '存储容量:256GB,颜色:黑色' becomes '256GB 黑色',
    // while assess_attr keeps the full pairs.
    return {
      data: {
        ...describe(order, call),
        type,
        product_img: pictureOf(needModel(order.model), call),
        assess_user_attr: condition.replaceAll(/[^:,]+:/g, '').replaceAll(',', ' '),
        assess_attr: condition,
        truename,
        mobile,
        province,
        city,
        district,
        address,
        expressno: isSent ? `SF${order.id.slice(0, 13)}` : '',
        return_expressno: '',
        note: '',
      },
    }
  },

  'ostravin/cancel'(call) {
    const order = needOrder(call)
    const status = phoneStatusOf(order, call)
    if (status === phoneStatus.cancelled) throw new Refusal('订单已经取消了')
    // Placed and reviewed are the states in which the phone is still with its owner.
    if (status !== phoneStatus.placed && status !== phoneStatus.reviewed) {
      throw new Refusal('手机已经取件，不能取消了。如不想出售，质检后可以联系客服退回。')
    }
    // The order is marked and not removed, so it stays in the user's list.
    order.isCancelled = true
    return { message: '订单已取消' }
  },
}

function needModel(id: string | number): PhoneModel {
  // Both sides are compared as text, because a request brings the id as a string and an order
  // holds it as a number.
  const model = models.find((one) => String(one.id) === String(id))
  // Stored orders come through here too, so taking a model out of the catalogue would make their
  // list and detail fail with this refusal.
  if (!model) throw new Refusal('暂不回收这个机型')
  return model
}

function needOrder(call: Call): PhoneOrder {
  const { username } = needUser(call)
  const id = call.need('id')
  // An order of somebody else is treated as if it were not there.
  const order = phoneOrders(call.store).find((one) => one.id === id && one.username === username)
  if (!order) throw new Refusal('订单不存在')
  return order
}

function pictureOf({ id }: PhoneModel, { settings }: Call): string {
  return `${settings.pictureBase}/phones/${id}.png`
}

/**
 * Shared by list and detail, so that both show the same state. The offer is there from the start
 * as assess_price, while price stays '' unless the phone is sold.
 */
function describe(order: PhoneOrder, call: Call) {
  const status = phoneStatusOf(order, call)
  const { id, exdate, starttime, endtime, price, model } = order
  return {
    id,
    status,
    product_info: needModel(model).name,
    assess_price: price,
    price: status === phoneStatus.sold ? price : '',
    exdate,
    week: weekday(exdate),
    starttime,
    endtime,
  }
}
