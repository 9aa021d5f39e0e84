/*
 * Runs the logic of the page for changing a booked order, and checks both the form and what is
 * sent to the service. An address is chosen in two steps: `tapAddress` puts it into storage and
 * the address book, and the event 'modifyInfo' announces it to the page. `answer` and `answerWith`
 * set what an endpoint returns, and `sent` lists the calls made to it. Several tests hold answers
 * back, since the form has to stay right whichever region arrives first.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { OrderDetail } from '@rules/orderRecord'
import { globalState } from '@/common/state'
import { changeUser, dropUser, user } from '@/common/user'
import { dialogs } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { back, redirect } from '@/platform/pages'
import { setStorage } from '@/platform/storage'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useModifyInfo } from './modifyInfo'

/**
 * This order is booked for 10:00-12:00, which the tests about hours rely on.
 */
const cashOrder = '4820716935102846'
const coinOrder = '7316084529416073'

beforeEach(logIn)

async function openOrder(id: string) {
  const page = openPage(useModifyInfo, { id })
  // Registered before the wait, so the page is closed even if the rewards never come.
  onTestFinished(page.close)
  // The four entries tell that the rewards are loaded. An order that fails to load would never get
  // past this, so tests of failures call `openPage` themselves.
  await vi.waitFor(() => expect(page.logic.reward.gyDatas).toHaveLength(4))
  return page
}

/** Lets the service answer an endpoint otherwise. */
function answer(endpoint: string, body: object) {
  answerWith(endpoint, () => Response.json(body))
}

/** The address book makes a tapped address the default one. */
function tapAddress(values: object) {
  // The `itemid` is how a chosen address is found in the book again; a test passes another one to
  // make the first disappear.
  const address = {
    itemid: '7',
    username: user.value!.username,
    truename: '陈建国',
    mobile: '13900000028',
  }
  // The address lies in 四川省 unless a test says otherwise, and couriers come there by half days. In
  // 浙江省 they come in slots of two hours, as for the booked order.
  const street = { city: '成都市', district: '武侯区', address: '玉林西路147号' }
  const area = { ...address, province: '四川省', ...street, ...values, status: 1 }
  setStorage('defarea', { area })
  // The book then holds this address alone, so each call also removes the one before it.
  answer('user/listaddress', { isSucess: true, data: [area] })
}

/**
 * The window and the note have to survive being read into the form and written back, down to the
 * last character.
 */
const booked = {
  id: 'x',
  type: 'clothes',
  channel: 'self',
  truename: '陈小鹭',
  mobile: '13800000001',
  province: '上海市',
  city: '上海市',
  district: '徐汇区',
  address: '漕溪北路398弄12号',
  weight: '10-20KG',
  // long past, since its courier is late
  exdate: '2026-01-05',
  brandtime: '09:05',
  brandendtime: '11:05',
  brandnote: '带打包袋；三楼；没电梯',
  fixed_type: 'fixed_credit',
}

// The third value lists only what is sent differently from what was booked. '约5~40件', for example,
// is no band of today and goes out as '5-20KG'. The kind of the student's order is sent empty,
// which leaves its reward as it is.
test.each<[string, Partial<OrderDetail>, Record<string, string>?]>([
  ['in its band', {}],
  ['with an older band', { weight: '20KG以上' }],
  ['with an older text', { weight: '约5~40件' }, { weight: '5-20KG' }],
  ['that was weighed', { weight: '8.4KG' }],
  [
    'of books, without a window',
    { type: 'book', weight: '30本以上', brandtime: '', brandendtime: '' },
  ],
  ['of a partner', { channel: 'vivadurazi', weight: '5-10KG' }],
  ['for a good cause', { fixed_type: 'fixed_sell' }, { gongyi_heart_to_credit: '1' }],
  ['for stray animals', { fixed_type: 'fixed_animal' }, { mall_id: '让流浪动物吃饱饭' }],
  [
    'for a new thing',
    { fixed_type: 'fixed_renew', fixed_content: '{"mid":"7101","mall_title":"购物袋"}' },
    { mall_id: '7101' },
  ],
  ['for a new thing that nobody can read', { fixed_type: 'fixed_renew', fixed_content: '{' }],
  [
    'of a student',
    { fixed_type: 'practice_certificate', student_name: '李雷', weight: '8KG以上' },
    { fixed_type: '' },
  ],
])('saving an untouched order %s changes nothing', async (_, values, expected = {}) => {
  answer('brand/orderinfo', { isSucess: true, data: { ...booked, ...values } })
  answer('brand/edit', { is_success: true, message: '修改成功' })
  const { logic } = await openOrder('x')
  // The logic pauses for a second before it leaves the page. Only the timeouts are faked, so dates
  // stay real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  // Not awaited yet, because it can't end until the faked timers have run.
  const saving = logic.tj()
  await vi.waitFor(() => expect(sent('brand/edit')).toHaveLength(1))
  await vi.runAllTimersAsync()
  await saving
  vi.useRealTimers()

  // These three aren't compared: the order tells them, but saving doesn't send them under these
  // names.
  const {
    type: _type,
    channel: _channel,
    fixed_content: _content,
    ...kept
  } = {
    ...booked,
    fixed_content: '',
    ...values,
  }
  const reward = { student_name: '', gongyi_heart_to_credit: '0', mall_id: '' }
  // Later spreads win: the empty defaults give way to the order's own values, and these to the
  // listed exceptions.
  expect(sent('brand/edit')[0]).toMatchObject({ ...reward, ...kept, ...expected })
  expect(redirect).toHaveBeenCalledExactlyOnceWith('/pages/jlshow/jlshow', { id: 'x' })
})

test('only a tapped address counts; where couriers come at other times, the time goes', async () => {
  const { logic, show } = await openOrder(cashOrder)
  const { address, pickup } = logic
  const street = address.value
  // A copy, since the prices in the logic change with the region.
  const prices = { ...logic.reward.prices }
  tapAddress({})
  // Coming back to the page with an address in storage, but without the event, must change
  // nothing.
  await show(false)
  // tapped for a page that lies above this one
  emit('modifyInfo', true)
  await show(true)
  expect([address.value, logic.time.value]).toEqual([
    street,
    expect.stringContaining('10:00-12:00'),
  ])

  tapAddress({ province: '浙江省' })
  emit('modifyInfo', true)
  // The second call shows that the prices were asked for again, for the new region.
  await vi.waitFor(() => expect(sent('promotion/fixed_count')).toHaveLength(2))
  // Both regions offer slots of two hours, so the booked time stays.
  expect([address.value?.province, pickup.value?.brandtime]).toEqual(['浙江省', '10:00-12:00'])

  tapAddress({})
  emit('modifyInfo', true)
  // Half days don't fit a window of two hours, so the time is dropped and has to be chosen anew.
  await vi.waitFor(() => expect(logic.time.value).toBe('请选择时间'))
  expect(logic.reward.prices).not.toEqual(prices)
  // Saving waits until the dialog is closed, so both have to run together; awaiting `tj` alone
  // would hang.
  const [message] = await Promise.all([answerDialog(), logic.tj()])
  expect(message).toBe('请选择日期')
  expect(sent('brand/edit')).toEqual([])
})

test("a brand's own price holds in another province too", async () => {
  const data = { ...booked, fixed_type: 'fixed_fufei', channel: 'brand', equity_xj_price: 1.2 }
  answer('brand/orderinfo', { data })
  const { logic } = await openOrder('x')
  tapAddress({})
  emit('modifyInfo', true)
  // The mode shows that the new region has arrived; before that the price would prove nothing.
  await vi.waitFor(() => expect(logic.mode.value).toBe('halfDays'))
  expect(logic.reward.prices.cash).toBe(1.2)
})

test('with slow answers too, the address tapped last counts, and its region before saving', async () => {
  const { logic } = await openOrder(cashOrder)
  tapAddress({ province: '浙江省' })
  const serve = vi.mocked(fetch).getMockImplementation()!
  const late = new Promise((resolve) => setTimeout(resolve, 60))
  // Holds back just the next call, which is the one for 浙江省. The address tapped after it is
  // answered at once and so overtakes it.
  vi.mocked(fetch).mockImplementationOnce(async (...call) => (await late, serve(...call)))
  emit('modifyInfo', true)
  tapAddress({})
  emit('modifyInfo', true)
  // The missing date shows that saving went by the hours of 四川省, the address tapped last.
  expect((await Promise.all([answerDialog(), logic.tj()]))[0]).toBe('请选择日期')
  await late
  // Gives the late answer time to do harm before the form is looked at.
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect([logic.address.value?.province, sent('brand/edit')]).toEqual(['四川省', []])
})

test.each<[string, (serve: () => Promise<Response>) => Promise<Response>]>([
  ['late', async (serve) => (await new Promise((resolve) => setTimeout(resolve, 60)), serve())],
  ['never', () => Promise.reject(new TypeError('Failed to fetch'))],
])(
  'the old time stays or goes with the hours, also when the region of the old address comes %s',
  async (_, respond) => {
    // Only the booked address lies in 上海市, so the regions tapped later are answered as usual.
    answerWith('citys', (serve, { city }) => (city === '上海市' ? respond(serve) : serve()))
    const { logic } = openPage(useModifyInfo, { id: cashOrder })
    await vi.waitFor(() => expect(logic.time.value).toContain('10:00-12:00'))
    tapAddress({ province: '浙江省' })
    emit('modifyInfo', true)
    await vi.waitFor(() => expect(logic.mode.value).toBe('slots'))
    // The time can be kept without the old region, because the hours offered then are worked out
    // from the booked window itself.
    expect(logic.time.value).toContain('10:00-12:00')
    tapAddress({})
    emit('modifyInfo', true)
    await vi.waitFor(() => expect(logic.time.value).toBe('请选择时间'))
    expect((await Promise.all([answerDialog(), logic.tj()]))[0]).toBe('请选择日期')
  },
)

test('an address whose region stays unknown is not promised the old one’s prices, and not saved', async () => {
  const { logic } = await openOrder(cashOrder)
  const time = logic.pickup.value
  let isLost = true
  answerWith('citys', (serve) => (isLost ? Promise.reject(new TypeError('lost')) : serve()))
  tapAddress({ province: '浙江省' })
  emit('modifyInfo', true)
  // The old region goes at once, not only when the new one has failed.
  expect(logic.region.value).toBeUndefined()
  await vi.waitFor(() => expect(logic.isLoading.value).toBe(false))
  // Neither the form nor the shared state may still show a price of the old region.
  expect([logic.reward.prices.cash, globalState.qyPrice]).toEqual([undefined, {}])
  await logic.tj()
  expect(dialogs.toast?.text).toContain('没有查到上门信息')

  isLost = false
  await logic.tj()
  // This tap finds the region after all, but its prices and hours are new to the user, so it asks
  // for a check and sends nothing.
  expect(dialogs.toast?.text).toContain('请核对')
  expect([logic.pickup.value, sent('brand/edit')]).toEqual([time, []])
  expect(logic.reward.prices.cash).toBeDefined()
  // Not awaited, because the logic still pauses after saving; the call itself is what counts.
  void logic.tj()
  await vi.waitFor(() => expect(sent('brand/edit')).toHaveLength(1))
})

test('a region that a tap has asked for again gives way to that of an address chosen since', async () => {
  const { logic } = await openOrder(cashOrder)
  answerWith('citys', () => Promise.reject(new TypeError('lost')))
  tapAddress({})
  emit('modifyInfo', true)
  await vi.waitFor(() => expect(logic.isLoading.value).toBe(false))
  // The promise below sets this at once, so that the test can let the answer go when it likes.
  let arrive = () => {}
  const late = new Promise<void>((resolve) => (arrive = resolve))
  // The answer for 四川省 waits for `arrive` and then says that the region isn't served, so taking it
  // over would show.
  answerWith('citys', async (_, { province }) => {
    if (province === '四川省') await late
    return Response.json({ data: { status: Number(province !== '四川省') } })
  })
  const tap = logic.tj()
  // The three calls are for the booked address, for the tapped one that failed, and for the new
  // try of this tap.
  await vi.waitFor(() => expect(sent('citys')).toHaveLength(3))
  tapAddress({ province: '浙江省' })
  emit('modifyInfo', true)
  // Late enough for the region of 浙江省 to come first.
  setTimeout(arrive, 60)
  await tap
  expect(dialogs.toast?.text).toContain('请核对')
  await late
  // The slots belong to 浙江省: the late answer has not replaced them.
  expect([logic.mode.value, sent('brand/edit')]).toEqual(['slots', []])
})

test('nothing is saved for an address that was chosen after the tap', async () => {
  const { logic, show } = await openOrder(cashOrder)
  tapAddress({ province: '浙江省' })
  emit('modifyInfo', true)
  // The tap is meant for 浙江省 and still waits for its region when the address changes below.
  const tap = logic.tj()
  await show(false)
  await show(true)
  tapAddress({ province: '江苏省' })
  emit('modifyInfo', true)
  await tap
  expect([logic.address.value?.province, sent('brand/edit')]).toEqual(['江苏省', []])
})

test('no order goes to an address that was deleted after its choice, nor to its old form', async () => {
  const { logic, show } = await openOrder(cashOrder)
  // Leaving and coming back makes the page look up its chosen address in the book.
  const visitBook = async () => (await show(false), show(true))
  tapAddress({ province: '浙江省' })
  emit('modifyInfo', true)
  // The book now holds only item 8, so the chosen item 7 counts as deleted.
  tapAddress({ itemid: '8' })
  await visitBook()
  expect((await Promise.all([answerDialog(), logic.tj()]))[0]).toBe('请选择上门地址')

  tapAddress({ province: '浙江省' })
  emit('modifyInfo', true)
  // The same item with another street is an edited address, and the order has to take its new
  // form.
  tapAddress({ province: '浙江省', address: '新街1号' })
  await visitBook()
  void logic.tj()
  await vi.waitFor(() => expect(sent('brand/edit')).toMatchObject([{ address: '新街1号' }]))
})

test("the gift's address follows the book in the same way, apart from the pickup's", async () => {
  const { logic, show } = await openOrder(cashOrder)
  const { confirmation, address } = logic
  const pickup = address.value!
  const visitBook = async () => (await show(false), show(true))
  // Not awaited, since it ends only when the dialog about the gift does.
  void confirmation.ask(cashOrder, pickup)
  tapAddress({})
  await visitBook()
  // The address was stored but not announced, so the gift still goes where the courier comes.
  await vi.waitFor(() => expect(confirmation.address).toEqual(pickup))
  // While the dialog is open the event belongs to the gift; the pickup must not move with it.
  emit('modifyInfo', true)
  tapAddress({ address: '新街1号' })
  await visitBook()
  await vi.waitFor(() => expect(confirmation.address?.address).toBe('新街1号'))
  tapAddress({ itemid: '8' })
  await visitBook()
  await vi.waitFor(() => expect(confirmation.address).toBeNull())
  expect(address.value).toEqual(pickup)
})

test('what is missing is asked for before anything is sent', async () => {
  answer('brand/orderinfo', {
    data: { ...booked, address: '', truename: '小鹭🌸', fixed_type: 'practice_certificate' },
  })
  const { logic } = await openOrder('x')
  // Gives the message with which saving is refused. Each step below repairs one thing and so
  // uncovers the next, in the order in which `findMissing` asks.
  const refusal = async () => (await Promise.all([answerDialog(), logic.tj()]))[0]
  // A time chosen here must still lie ahead, whereas a booked one may be past.
  logic.timeHide({ date: '2026-01-05', brandtime: '8:00-10:00' })
  expect(await refusal()).toBe('请选择上门时间段')
  logic.timeHide({ date: '2126-01-05', brandtime: '8:00-10:00' })
  expect(await refusal()).toBe('请填写学生姓名')
  logic.student_name.value = '李雷'
  expect(await refusal()).toBe('请选择上门地址')
  logic.address.value!.address = '漕溪北路398弄12号'
  expect(await refusal()).toMatch(/^姓名或详细地址中不能有/)
  expect(sent('brand/edit')).toEqual([])
})

test('a new thing is picked, saved once for all taps, and sent to an address of its own', async () => {
  const { logic } = await openOrder(coinOrder)
  const { reward, confirmation } = logic
  expect(Number(reward.prices.coins)).toBe(20)
  reward.mallShow()
  expect(reward.goodsTitle).toBe('未选择商品')
  const [refusal] = await Promise.all([answerDialog(), logic.tj()])
  // Opening the goods already switches the reward to 'fixed_renew', so saving insists on a choice.
  expect([refusal, reward.yyType]).toEqual(['请选择想兑换的商品', 'fixed_renew'])

  reward.goods = reward.mallListData![0]
  // The second tap comes while the first is still being saved.
  void logic.tj()
  await logic.tj()
  await vi.waitFor(() => expect(confirmation.isOpen).toBe(true))
  expect(sent('brand/edit')).toHaveLength(2)
  const { address } = logic
  const pickup = address.value
  tapAddress({})
  emit('modifyInfo', true)
  // The gift takes the tapped address and the pickup keeps its own.
  expect([confirmation.address?.truename, address.value]).toEqual(['陈建国', pickup])
  confirmation.zeroCancel()
  await vi.waitFor(() => expect(redirect).toHaveBeenCalledOnce())

  // The order is loaded anew, so what it tells here comes from what was saved.
  const again = await openOrder(coinOrder)
  expect(again.logic.reward.goodsTitle).toBe(reward.goods.title)
  again.logic.reward.mallShow()
  expect(again.logic.reward.goods?.itemid).toBe(reward.goods.itemid)
})

test('when the answer to a change got lost, the order tells that it is saved', async () => {
  const { logic } = await openOrder(cashOrder)
  logic.scaleFlag(1)
  // The service carries out the change first and only then is the answer lost, so the order itself
  // has to show that it is done.
  answerWith('brand/edit', async (serve) => {
    await serve()
    throw new TypeError('Failed to fetch')
  })
  await logic.tj()
  expect(redirect).toHaveBeenCalledExactlyOnceWith('/pages/jlshow/jlshow', { id: cashOrder })
})

// Each case changes a single thing, the goods or the end of the window. If the comparison with the
// order overlooked it, the failed tap would pass for saved.
test.each<[string, Partial<OrderDetail>, (logic: ReturnType<typeof useModifyInfo>) => unknown]>([
  [
    'another new thing',
    { fixed_type: 'fixed_renew', fixed_content: '{"mid":"7101","mall_title":"购物袋"}' },
    ({ reward }) =>
      (reward.goods = reward.mallListData!.find(({ itemid }) => Number(itemid) !== 7101)),
  ],
  [
    'a window that ends later',
    { exdate: '2126-01-05', brandtime: '08:00', brandendtime: '10:00' },
    ({ timeHide }) => timeHide({ date: '2126-01-05', brandtime: '8:00-12:00' }),
  ],
])('%s is saved by the next tap when a gateway took the first one', async (_, values, change) => {
  answer('brand/orderinfo', { data: { ...booked, ...values } })
  const { logic } = await openOrder('x')
  change(logic)
  // With both endpoints down the logic can neither save nor ask whether it has saved.
  for (const endpoint of ['brand/orderinfo', 'brand/edit']) {
    answerWith(endpoint, () => new Response('<h1>502 Bad Gateway</h1>', { status: 502 }))
  }
  await logic.tj()
  // The order comes back unchanged, so the next tap has to send the change again.
  answer('brand/orderinfo', { data: { ...booked, ...values } })
  answer('brand/edit', { is_success: true, message: '修改成功' })
  await logic.tj()
  expect(sent('brand/edit')).toHaveLength(2)
})

test('an order is cancelled once, for a reason, after its user has seen what that costs', async () => {
  // A coupon on an order of clothes is a bonus that cancelling would lose, hence the warning
  // first.
  answer('brand/orderinfo', { data: { ...booked, id: cashOrder, credit_coupon_status: 1 } })
  const { logic } = await openOrder(cashOrder)
  const { cancellation, del } = logic
  cancellation.checkCancel()
  expect([cancellation.priceCancelMask, cancellation.delshow]).toEqual([true, false])
  cancellation.insist()
  const [message] = await Promise.all([answerDialog(), del()])
  expect([message, cancellation.delshow]).toEqual(['请选择取消的原因', true])

  cancellation.delson = '其他原因'
  // Two taps at once must give one call and one step back.
  await Promise.all([del(), del()])
  expect(sent('brand/delete')).toEqual([expect.objectContaining({ cancelreason: '其他原因' })])
  expect(back).toHaveBeenCalledOnce()

  cancellation.insist()
  cancellation.delson = '其他原因'
  // The order is already cancelled: the dialog says so and the reasons close, but the page isn't
  // left a second time.
  expect((await Promise.all([answerDialog(), del()]))[0]).toContain('已经取消')
  expect([cancellation.delshow, cancellation.delson]).toEqual([false, ''])
  expect(back).toHaveBeenCalledOnce()
})

test('a guest reads where an order goes that the service tells anybody', async () => {
  // The login from `beforeEach` has to go before the page opens, as the order is asked for at
  // once.
  dropUser()
  answer('brand/orderinfo', { isSucess: true, data: booked })
  const { logic } = openPage(useModifyInfo, { id: 'x' })
  await vi.waitFor(() => expect(logic.region.value).toBeDefined())
  expect(logic.address.value?.address).toBe(booked.address)
})

test('an order that is not there leaves no form to fill in', async () => {
  // An empty list instead of an object is how the service tells of no such order here.
  answer('brand/orderinfo', { isSucess: true, data: [] })
  const { logic } = openPage(useModifyInfo, { id: 'gone' })
  await vi.waitFor(() => expect(logic.hasFailed.value).toBe(true))
  expect(logic.main.value).toBeUndefined()
})

test('what an expired login did not get comes with the next one', async () => {
  const { token } = user.value!
  changeUser({ token: 'expired' })
  const { logic } = openPage(useModifyInfo, { id: cashOrder })
  // The new login is declined, so loading fails for now.
  expect(await answerDialog(false)).toContain('登录过期')
  await vi.waitFor(() => expect(logic.hasFailed.value).toBe(true))
  // Nothing calls `load` here; the change of the user is enough.
  changeUser({ token })
  await vi.waitFor(() => expect(logic.main.value).toBeDefined())
})

test('books are cancelled without a warning', async () => {
  // The bonus is set, yet books are exempt from the warning.
  answer('brand/orderinfo', { data: { ...booked, type: 'book', first_order_status: 1 } })
  const { logic } = await openOrder('x')
  logic.cancellation.checkCancel()
  expect([logic.cancellation.priceCancelMask, logic.cancellation.delshow]).toEqual([false, true])
})
