/*
 * Follows pickup orders through the service: the courier's steps, payout, changes, cancelling,
 * sharing and rating. Orders are put straight into the ledger by book, while everything else is
 * asked through answerCall with a query as the app would send it. Time stands still unless a test
 * sets age, which the store's clock adds to start. After moving the time a test asks for something
 * before it reads the balances, so that the service has had a call in which to settle what is due.
 */
import { beforeEach, expect, test } from 'vitest'
import type { OrderDetail, OrderRecord } from '../../rules/orderRecord'
import { pickupPrices } from '../../rules/pickupPrices'
import { readSettings } from '../../rules/settings'
import { writeQuery } from '../../rules/signature'
import { answerCall } from '../api'
import type { Reply } from '../core/endpoint'
import { weighed } from '../ledger/earnings'
import { type Order, orders, placeOrder } from '../ledger/orders'
import type { Store } from '../core/store'
import { newUser, type User, users } from '../ledger/users'
import { openStore, stepsTo } from '../testing'

/**
 * A step lasts 10 seconds, which is why an age of 10 * stepsTo(name) is the moment when that
 * status begins.
 */
const settings = readSettings({ ORDER_STEP_SECONDS: '10' })
/**
 * Without a zone this is read as local time.
 */
const start = Date.parse('2026-12-01T10:00:00')
let store: Store
/** who asks, as they were when they registered */
let user: User
/** seconds since the order was booked */
let age = 0

beforeEach(() => {
  // The clock reads age anew at each call, so a test moves the service's time just by assigning
  // it.
  store = openStore(() => start + age * 1000)
  user = newUser(store.chance, start)
  // The store gets a copy, so user keeps the state of the registration while figures finds the one
  // that changes.
  store.change(() => users(store).push({ ...user }))
  age = 0
})

/** How the user's figures stand now. */
const figures = () => users(store).find(({ username }) => username === user.username)!

/**
 * Reads user at the time of the call: a test that assigns another user asks as that one. The
 * values come last and can replace the action or the name.
 */
function ask<Data>(php: string, action: string, values = {}): Promise<Reply & { data: Data }> {
  const query = writeQuery({ action, auth: user.tokens[0], username: user.username, ...values })
  const request = new Request(`http://localhost/api/app/${php}.php?${query}`)
  return answerCall(php, request, { store, settings }) as never
}

/**
 * Skips the booking endpoint and its checks. The sums expected further down rest on these prices:
 * 10 coins, 0.5 yuan or 4 hearts for a kilogram.
 */
function book(values: Partial<Order> = {}): Order {
  const order = {
    username: user.username,
    bookedAt: start,
    type: 'clothes' as const,
    appkey: settings.appKey,
    channel: 'self',
    weight: '10-20KG',
    truename: '张三',
    mobile: '13900000001',
    province: '浙江省',
    city: '杭州市',
    district: '西湖区',
    address: '文三路100号',
    exdate: '2026-12-02',
    brandtime: '08:00',
    brandendtime: '10:00',
    brandnote: '',
    fixed_type: 'fixed_credit' as const,
    fixed_content: '',
    gongyi_heart_to_credit: '0',
    prices: { lnb: 10, price: 0.5, heart: 4 },
    coupon: '',
  }
  return store.change(() => placeOrder(store, { ...order, ...values }))
}

const look = async ({ id }: Order) => (await ask<OrderDetail>('brand', 'orderinfo', { id })).data

test('an order stays booked for some steps, moves on with each after that, and is paid out once', async () => {
  // Starts from a weight of 5, so that the check below can tell adding from overwriting.
  Object.assign(figures(), { userweight: 5, energy: true })
  const order = book({ coupon: 'double' })
  const seen: unknown[] = []
  // Runs two steps past the signing. The last two looks show the same status, and the balances
  // checked afterwards would reveal a second payout.
  for (age = 0; age <= 10 * stepsTo('signed') + 20; age += 10)
    seen.push((await look(order)).statustext)
  const booked = Array.from({ length: stepsTo('accepted') }, () => '预约成功')
  expect(seen).toEqual([...booked, '已受理', '接货中', '运输中', '已签收', '已签收', '已签收'])

  const weight = weighed(order)
  expect(weight).toBeGreaterThanOrEqual(10)
  expect(weight).toBeLessThanOrEqual(20)
  // 10 coins a kilogram, doubled by the coupon: 12 kg would bring 240. The weight itself is drawn
  // from the booked range, so the sum is worked out from what weighed returns.
  const coins = Math.round(weight * 20)
  expect(figures()).toMatchObject({ credit: coins, credittop: coins, userweight: 5 + weight })
  const record = { weight: `${weight}KG`, credit: coins, mayistatus: '1', fuli_status: 0 }
  expect(await look(order)).toMatchObject(record)
})

/**
 * A range from 10 to 10 leaves no room for chance and makes the sums exact: 100 coins, 5 yuan or
 * 40 hearts. With the 200 for a first order the coins come to 300.
 */
const wide: Partial<Order> = { weight: '10-10KG' }
test.each<[string, Partial<Order>, Partial<User>, Partial<OrderRecord>]>([
  ['coins, and 200 for the first order', {}, { credit: 300 }, { credit: 300 }],
  ['coins when no kind was chosen', { fixed_type: '' }, { credit: 100 }, { credit: 100 }],
  ['cash', { fixed_type: 'fixed_fufei' }, { money: 5, credit: 0 }, { fixed_welfare: 5 }],
  ['a donation', { fixed_type: 'fixed_crowd' }, { credit: 0, heart: 0 }, { hearts: 40 }],
  ['pet food', { fixed_type: 'fixed_animal' }, { money: 0 }, { fixed_welfare: '狗粮250克' }],
  [
    "a project's own food",
    { fixed_type: 'fixed_animal', food: { name: '猫砂', grams: 40 } },
    { money: 0 },
    { fixed_welfare: '猫砂400克' },
  ],
  [
    'an appliance sent by courier',
    { type: 'appliances', fixed_type: '', weight: '80', channel: 'env_shunfengjiadianhuishou' },
    { money: 80, userweight: 0 },
    { weight: '80' },
  ],
])('in transit an order brings %s', async (_, order, balances, record) => {
  const placed = book({ ...wide, ...order })
  age = 10 * stepsTo('inTransit')
  // The look comes before the balances are read, because it is the only call made after the time
  // moved.
  expect(await look(placed)).toMatchObject(record)
  expect(figures()).toMatchObject(balances)
})

test('cash that was given away goes to the good cause alone', async () => {
  const order = book({ ...wide, fixed_type: 'fixed_fufei' })
  const give = (kind: string) =>
    ask('brand', 'changefixedwelfare', { brand_order_id: order.id, fixed_type: kind })
  // Cash can't be turned into coins, only given to a good cause, and the refusal leaves the choice
  // open for the next line. Once given, it can't be given to another cause.
  expect(await give('fixed_credit')).toMatchObject({ isSucess: false })
  expect(await give('fixed_sell')).toMatchObject({ isSucess: true })
  expect(await give('fixed_crowd')).toMatchObject({ isSucess: false })
  age = 10 * stepsTo('inTransit')
  expect(await look(order)).toMatchObject({ fixed_type: 'fixed_sell', hearts: 40 })
  expect(figures()).toMatchObject({ money: 0, credit: 0 })
})

test('books are paid for once they are signed for', async () => {
  const order = book({ type: 'book', weight: '5-30本', fixed_type: 'fixed_fufei' })
  age = 10 * stepsTo('inTransit')
  // A fuli_status of 2 means weighed but not yet paid. Clothes are paid at this step already,
  // books only when signed for.
  expect([(await look(order)).fuli_status, figures().money]).toEqual([2, 0])
  age = 10 * stepsTo('signed')
  // Between 5 and 30 books may be counted, so only a sum above zero can be expected.
  expect([(await look(order)).fuli_status, figures().money > 0]).toEqual([0, true])
})

test('books without a choice bring coins and hearts for each', async () => {
  const prices = pickupPrices({ type: 'book', province: '浙江省' })
  // The range is fixed at 15 books, so 30 coins and 30 hearts are two of each for a book.
  book({ type: 'book', weight: '15-15本', fixed_type: '', prices, coupon: 'double' })
  age = 10 * stepsTo('signed')
  // Doesn't name the order: any such call of the user's is enough to have the payout settled
  // before the balances are read.
  await ask('user', 'userinfo')
  expect(figures()).toMatchObject({ credit: 30, heart: 30 })
})

test('a red packet waits until the benefits of its order are opened, is paid once, and a message says how much', async () => {
  const order = book({ ...wide, fixed_type: '', channel: 'yjhxhb' })
  age = 10 * stepsTo('inTransit')
  const marks = { orderstatus: 1, receive_redpacket_status: 1 }
  // This look shows the packet as waiting and pays nothing. Only the call with version 2 opens the
  // benefits.
  expect([await look(order), figures().money]).toEqual([expect.objectContaining(marks), 0])
  await ask('brand', 'orderinfo', { id: order.id, version: 2 })
  // The amount isn't known beforehand, so it is kept to compare with the second opening and with
  // the message.
  const paid = figures().money
  expect(paid).toBeGreaterThan(0)
  await ask('brand', 'orderinfo', { id: order.id, version: 2 })
  expect(figures().money).toBe(paid)
  expect(await look(order)).toMatchObject({ receive_redpacket_status: 0 })
  const { data } = await ask<{ content: string }[]>('internalmessage', 'list', { type: 3 })
  // A string given to toMatch is searched for as it stands, so the dot in the sum isn't a pattern.
  expect(data[0].content).toMatch(`${order.id}的红包 <b>${paid.toFixed(2)}元`)
})

test('books bring nothing of what a channel gives for clothes', async () => {
  const books = { type: 'book', weight: '15-15本', fixed_type: '' } as const
  // Three orders that differ only in their channel, for a red packet, a gift and a puzzle piece.
  const [packet, gift, piece] = ['yjhxhb', '7104', 'nft_2'].map((channel) =>
    book({ ...books, channel }),
  )
  // Books are paid at this step, so checking earlier would prove nothing about what they bring.
  age = 10 * stepsTo('signed')
  await ask('brand', 'orderinfo', { id: packet.id, version: 2 })
  expect(figures().money).toBe(0)
  expect(await look(packet)).not.toHaveProperty('receive_redpacket_status')
  // newThing sets is_free when an order without a kind has goods to bring, so its absence shows
  // that there are none.
  expect(await look(gift)).not.toHaveProperty('is_free')
  const { data } = await ask('promotionnft', 'isnewpiece', { eventid: piece.id })
  expect(data).toMatchObject({ is_piece: 0 })
})

test('an order is cancelled and deleted by its owner, and only in time', async () => {
  const order = book()
  const { id } = order
  const cancel = () => ask('brand', 'delete', { id, cancelreason: '其他原因' })
  const listed = async () => {
    const status = '0,101,102,103,104,110'
    const { list } = (await ask<{ list: OrderRecord[] }>('brand', 'brandorder_new', { status }))
      .data
    return list.map(({ statustext }) => statustext)
  }
  // Deleting is refused while the order is still running; it works at the end of the test, after
  // the cancellation.
  expect(await ask('brand', 'delete_real', { id })).toMatchObject({ isSucess: false })
  age = 10 * stepsTo('collecting')
  expect(await cancel()).toMatchObject({ isSucess: false, message: /路上/ })
  // Time goes back from collecting to accepted, the last step at which cancelling is allowed. This
  // works because the earlier refusal left nothing behind in the order.
  age = 10 * stepsTo('accepted')
  const owner = user
  // The store already holds a user when the tests add theirs, so the first one is somebody else.
  user = users(store)[0]
  expect(await cancel()).toMatchObject({ isSucess: false, message: '订单不存在' })
  user = owner
  expect(await cancel()).toMatchObject({ isSucess: true })
  // Long after the time of the payout the order is still cancelled and has brought no coins.
  age = 500
  expect([await listed(), figures().credit]).toEqual([['已取消'], 0])
  // The newest step comes first, and the acceptance before the cancellation stays in the list.
  const details = [{ status: '110' }, { status: '101' }, { status: '0' }]
  expect(await look(order)).toMatchObject({ express_info: [{ details }] })
  expect(await ask('brand', 'delete_real', { id })).toMatchObject({ isSucess: true })
  expect(await listed()).toEqual([])
})

test('a booked order is changed by its owner; its reward and prices follow what was chosen', async () => {
  const order = book({ coupon: 'double', fixed_type: 'fixed_credit' })
  // The owner and the prices are taken out, so rest holds what a form would send.
  const { id, prices, username: _, ...rest } = order
  const edit = (values: Partial<Order & { mall_id: string }> = {}) =>
    ask('brand', 'edit', { ...rest, id, fixed_type: '', ...values })
  const kept = () => orders(store).find((one) => one.id === id)!

  // A copy, because order may be the very object that an edit changes. A shallow one is enough,
  // since the edit replaces prices and more as a whole.
  const asBooked = { ...order }
  // With an empty fixed_type the reward stays as it is, and so does the coupon.
  expect(await edit()).toMatchObject({ isSucess: true })
  expect(kept()).toEqual(asBooked)

  // Each case breaks one input: the weight, the date, the area and the goods. The check after the
  // loop shows that none of the refusals left a trace in the order.
  for (const [values, message] of [
    [{ weight: '3KG' }, '请选择重量'],
    [{ exdate: '2026-11-30' }, '上门日期已经过去，请重新选择'],
    [{ province: '西藏自治区' }, '您所在的地区暂未开通上门回收，请更换地址'],
    [{ fixed_type: 'fixed_renew', mall_id: '' }, '请选择想兑换的商品'],
  ] as const) {
    expect(await edit(values)).toMatchObject({ isSucess: false, message })
  }
  expect(kept()).toEqual(asBooked)

  const other = { exdate: '2026-12-05', brandnote: '三楼' }
  await edit({ ...other, province: '上海市', fixed_type: 'fixed_fufei' })
  // The new province and kind bring a price of 0.6, and leaving the coins gives up the coupon.
  expect(kept()).toMatchObject({ ...other, coupon: '', prices: { price: 0.6 } })
  // The object with the old price still says 0.5, so the edit put a new one in its place.
  expect(prices.price).toBe(0.5)

  const owner = user
  user = users(store)[0]
  expect(await edit()).toMatchObject({ isSucess: false, message: '订单不存在' })
  user = owner
  age = 10 * stepsTo('accepted')
  expect(await edit()).toMatchObject({ isSucess: false, message: '订单已受理，不能再修改' })
})

const inBooks: Partial<Order> = { type: 'book', weight: '5-30本', fixed_type: 'fixed_credit' }
const onBrand: Partial<Order> = { channel: 'brand', fixed_type: 'fixed_fufei' }
test.each<[string, Partial<Order>, Partial<Order>, Partial<Order['prices']>]>([
  ['books that move', inBooks, { province: '四川省' }, { lnb: 1.67 }],
  ['books with another reward', inBooks, { fixed_type: 'fixed_fufei' }, { lnb: 1.67, price: 0.5 }],
  ["a brand's pickup that moves", onBrand, { province: '四川省' }, { price: 1.2 }],
])('%s keep the prices of their kind', async (_, booked, change, prices) => {
  const { username: _owner, ...order } = book(booked)
  const edited = await ask('brand', 'edit', { ...order, mall_id: '', ...change })
  expect(edited).toMatchObject({ isSucess: true })
  expect(orders(store).find(({ id }) => id === order.id)!.prices).toMatchObject(prices)
})

test('books move only to where books are collected', async () => {
  const { username: _, ...order } = book(inBooks)
  const message = '您所在的地区暂未开通书籍回收，请更换地址'
  // The refusal speaks of books, unlike the general one for an area without any pickup.
  const moved = { ...order, province: '青海省' }
  expect(await ask('brand', 'edit', moved)).toMatchObject({ isSucess: false, message })
})

test('a pickup that is shown to friends earns coins once it was collected', async () => {
  // One order is cancelled so that it can be shown to stay refused even when its twin has been
  // collected.
  const [cancelled, { id }] = [book(), book()]
  await ask('brand', 'delete', { id: cancelled.id, cancelreason: '其他原因' })
  const show = async (order: string) =>
    (await ask('credit', 'add', { id: order, type: 'brand_share' })).isSucess
  expect([await show(cancelled.id), await show(id)]).toEqual([false, false])
  age = 10 * stepsTo('inTransit')
  // The calls are awaited from left to right, so the last one is a second try for the same order,
  // which earns nothing.
  expect([await show(cancelled.id), await show(id), await show(id)]).toEqual([false, true, false])
})

test('a pickup is rated once, and its coins are collected once', async () => {
  const { id } = book()
  const rate = () => ask('brand', 'brandcomment', { id, level: 'comment_good', content: '好' })
  const collect = () => ask('brand', 'getcommentwelfare', { id })
  expect(await rate()).toMatchObject({ isSucess: false })
  age = 10 * stepsTo('signed')
  // Has the pickup's own coins paid before credit is read, so that the difference at the end comes
  // from the rating alone.
  await look({ id } as Order)
  const { credit } = figures()
  // Collecting comes before rating here and is refused, since there is nothing to collect yet.
  expect([(await collect()).isSucess, (await rate()).isSucess]).toEqual([false, true])
  // Sent together to show that neither a second rating nor two collections at once pay more than
  // 20 coins in all.
  await Promise.all([rate(), collect(), collect()])
  expect(figures().credit).toBe(credit + 20)
})

test.each(['2027-02-01T02:00', '2027-02-01T13:00', '2027-02-02T09:00', '2027-02-02T23:30'])(
  "the sample account's courier comes on the day on which one looks, and no more at night, %s",
  async (moment) => {
    user = users(store)[0]
    // Both moments are milliseconds, and age counts seconds, hence the division.
    age = (Date.parse(moment) - start) / 1000
    const { data } = await ask<{ brandlist: { brandorder?: { address: string } } }>('home', 'step2')
    const isNight = moment.endsWith('23:30')
    // At 23:30 no order is offered, so the address is undefined. At the other three times it lies
    // in the sample account's district.
    expect(data.brandlist.brandorder?.address).toEqual(
      isNight ? undefined : expect.stringMatching(/徐汇区/),
    )
    const open = await ask<{ list: OrderRecord[] }>('brand', 'brandorder_new', { status: '0,101' })
    // Dates written as year, month and day compare correctly as text. A missing exdate becomes an
    // empty string, which is smaller than any date and fails the check.
    for (const { exdate = '' } of open.data.list) expect(exdate >= moment.slice(0, 10)).toBe(true)
  },
)

test('one thing at a time pops up on the home tab', async () => {
  // Six pickups of this channel are what lets has_complex turn true later on.
  for (let piece = 0; piece < 6; piece++) book({ channel: 'nft_2' })
  const popUps = async () => {
    const { ad } = (await ask<{ ad: object }>('home', 'step1', { adids: '71,27' })).data
    const { has_complex } = (await ask<{ has_complex: number }>('promotionnft', 'nftinfo')).data
    return { coupon: '71' in ad, puzzle: Boolean(has_complex) }
  }
  expect(await popUps()).toEqual({ coupon: true, puzzle: false })
  // An hour later the coupon has given way to the puzzle. Both expectations name both flags, so
  // the two showing up together would fail.
  age = 3600
  expect(await popUps()).toEqual({ coupon: false, puzzle: true })
})
