/*
 * Drives the logic of the order page against a simulated service and checks the orders sent, the
 * dialogs, the redirects and the coins left. `openLoaded` logs in, opens the page and waits until
 * discounts are there and nothing is busy; tests that need a failing or slow look-up open the page
 * themselves. `answerWith` is set up before the page opens, since the look-ups start with it. Its
 * handlers read flags such as `isLost` at each call, so a test can let the service recover
 * halfway.
 */
import { expect, test, vi } from 'vitest'
import { toYuan } from '@rules/mallPrice'
import { askUserInfo } from '@/common/account/userInfo'
import { askPlacedLines } from '@/common/mall/placedOrders'
import { dialogs } from '@/platform/dialogs'
import { redirect } from '@/platform/pages'
import { answerWith, sent } from '@/testing/calls'
import { logIn, logInByWeixin } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useOrder } from './order'

async function openLoaded(itemid: string, query = {}) {
  await logIn()
  const { logic } = openPage(useOrder, { itemid, s1: '默认规格', ...query })
  await vi.waitFor(() => {
    // Goods exchanged for coins fill `LnbYH`, others the coupon list, so either one shows that the
    // discounts have come. Goods without any would wait here in vain.
    expect(logic.LnbYH.value ?? logic.couponlist.value.length).toBeTruthy()
    expect(logic.isBusy.value).toBe(false)
  })
  return logic
}

const credit = async () => Number((await askUserInfo())!.credit)

test('goods in coins cost what the member level leaves of them', async () => {
  const logic = await openLoaded('835')
  const before = await credit()
  // This is `total_amount` from the answer about discounts; without that answer the page would
  // count the full 680 coins.
  expect(logic.coins.value).toBe(612)
  await logic.submit()
  expect(redirect).toHaveBeenCalledWith(
    '/pages/mallsuccess/mallsuccess',
    expect.objectContaining({ title: '兑换成功' }),
  )
  expect(await credit()).toBe(before - 612)
})

test.each([
  ['before', '', 'the same order is paid', 1],
  ['before', '放门口', 'that one is bought, and the first waits', 2],
  ['after', '放门口', 'the buyer is told of the first, and wants both', 2],
])(
  'the answer to a payment got lost %s the coins were taken; then another try says "%s": %s',
  async (moment, note, _, count) => {
    let isLost = true
    answerWith('mall/pay', async (serve) => {
      // In the case "before", the service never sees the payment; in "after", it has taken the
      // coins and just its answer is lost.
      const answer = !isLost || moment === 'after' ? await serve() : undefined
      if (isLost) throw new TypeError('the connection broke')
      return answer!
    })
    const logic = await openLoaded('831')
    const paying = logic.submit()
    expect(await answerDialog(false)).toBe('没有收到付款结果，请再查一次')
    await paying
    expect(redirect).not.toHaveBeenCalled()

    isLost = false
    // Read after the first try, so that the difference at the end holds the coins of the second
    // purchase alone, also where the first payment went through.
    const before = await credit()
    const next = await openLoaded('831')
    // The note becomes part of `s1`, as in "默认规格(放门口)", so a different note makes a different
    // order, while an empty one repeats the first.
    next.content.value = note
    const buying = next.submit()
    if (moment === 'after')
      expect(await answerDialog()).toMatch(/^您之前的付款（.*鹭鸟币）已经成功/)
    await buying
    expect(redirect).toHaveBeenCalledWith('/pages/mallsuccess/mallsuccess', expect.anything())
    expect(sent('mall/order')).toHaveLength(count)
    expect(await credit()).toBe(before - next.coins.value)
  },
)

test.each([
  ['mall/pricermbrate', { deduction_amount: 0 }],
  ['promotioncoupon/usable_new', { coupon_sum: '不使用' }],
])('goods are bought without what %s refuses to take off', async (endpoint, line) => {
  answerWith(endpoint, () => Response.json({ isSucess: false, message: '活动太火爆了' }))
  await logIn()
  const { logic } = openPage(useOrder, { itemid: '806', s1: '默认规格' })
  // A refusal of the coin deduction is silent, but one of the coupons opens a dialog that has to
  // be answered first.
  if (endpoint !== 'mall/pricermbrate') expect(await answerDialog()).toBe('活动太火爆了')
  await vi.waitFor(() => expect(logic.isBusy.value).toBe(false))
  // Taken from the page before the order is sent, so the sum to be paid is compared with what the
  // buyer saw.
  const total_amount = toYuan(logic.price.value.total)
  void logic.submit()
  await vi.waitFor(() => expect(sent('alisign/get_sign')).toMatchObject([{ total_amount }]))
  expect(JSON.parse(sent('mall/order')[0].odatas)[0]).toMatchObject(line)
})

test.each(['mall/show', 'mall/pricermbrate', 'user/listaddress', 'promotioncoupon/usable_new'])(
  'when the answer of %s got lost, a tap asks again, and the next one orders',
  async (endpoint) => {
    let isLost = true
    answerWith(endpoint, (serve) => {
      if (isLost) throw new TypeError('the connection broke')
      return serve()
    })
    await logIn()
    const { logic } = openPage(useOrder, { itemid: '806', s1: '默认规格' })
    const isOpen = () => expect(logic.isBusy.value).toBe(false)
    await vi.waitFor(isOpen)
    isLost = false
    // This tap repeats the look-ups and sends no order, because the buyer hasn't yet seen what the
    // fresh answers change.
    await logic.submit()
    expect(dialogs.toast?.text).toBe('刚才没有查到最新信息，请核对后再试')
    await vi.waitFor(isOpen)
    expect(sent('mall/order')).toEqual([])
    void logic.submit()
    await vi.waitFor(() => expect(sent('mall/order')).toHaveLength(1))
  },
)

test('coupons that were refused at first are taken by themselves once they come', async () => {
  let isRefused = true
  answerWith('promotioncoupon/usable_new', (serve) =>
    isRefused ? Response.json({ isSucess: false, message: '活动太火爆了' }) : serve(),
  )
  await logIn()
  const { logic, show } = openPage(useOrder, { itemid: '806', s1: '默认规格' })
  await answerDialog()
  // The refusal has left an empty coupon list. With nothing to choose from before, the next answer
  // selects the coupon that the goods name in `user_coupon_id`.
  isRefused = false
  await show(false)
  await show(true)
  await vi.waitFor(() => expect(logic.couponid.value).toBeTruthy())
})

test('an answer that hangs since an earlier visit keeps nobody waiting', async () => {
  let isFirst = true
  answerWith('mall/pricermbrate', (serve) => {
    if (!isFirst) return serve()
    isFirst = false
    // Never settles, so the first look-up stays under way until the page is shown again and asks
    // anew.
    return new Promise(() => {})
  })
  await logIn()
  const { logic, show } = openPage(useOrder, { itemid: '806', s1: '默认规格' })
  // Coupons don't wait for the deduction, so they are known while the page is still busy with it.
  await vi.waitFor(() => expect(logic.areCouponsKnown.value).toBe(true))
  expect(logic.isBusy.value).toBe(true)
  await show(false)
  await show(true)
  await vi.waitFor(() => expect(logic.isBusy.value).toBe(false))
})

test('somebody else who logs in gets nothing of the former order', async () => {
  await openLoaded('806')
  const query = expect.objectContaining({ itemid: '806' })
  // The new user is sent on with the same `itemid`, so the goods stay while the former order's
  // state is dropped.
  await logInByWeixin('new')
  await vi.waitFor(() => expect(redirect).toHaveBeenCalledWith(expect.any(String), query))
})

test.each([
  ['835', 'usable_points_coupon', { price: 680, amount: '680.00' }],
  ['806', 'usable_new', { price: 200, amount: '200.00', integral: '29.90' }],
])(
  'at each return, discounts on %s are asked for as if none were chosen',
  async (itemid, action, line) => {
    answerWith('mall/pricermbrate', () =>
      Response.json({ isSucess: true, data: [{ credit: 200, rmb: 2 }] }),
    )
    await logIn()
    const { logic, show } = openPage(useOrder, { itemid })
    const isLoaded = () => {
      expect(logic.LnbYH.value ?? logic.couponid.value).toBeTruthy()
      expect(logic.isBusy.value).toBe(false)
    }
    await vi.waitFor(isLoaded)
    // Unticking the coins must not change the question: `askCoupons` reckons with
    // `priceWith(true)`, so 806 is still sent with 200 coins. For 835 the full 680 is sent, not
    // what an earlier discount left.
    logic.checked.value = false
    await show(false)
    await show(true)
    await vi.waitFor(isLoaded)
    const asked = sent(`promotioncoupon/${action}`)
    expect(JSON.parse(asked.at(-1)!.odatas)).toMatchObject([line])
  },
)

test('a top-up needs a whole number, and goes there', async () => {
  const logic = await openLoaded('858')
  logic.content.value = '1280000'
  void logic.submit()
  expect(await answerDialog()).toBe('请检查需要充值的手机号码是否填写正确！')
  expect(sent('mall/order')).toEqual([])
  // A refused number must leave the page ready for another try, so the second tap waits for that.
  await vi.waitFor(() => expect(logic.isBusy.value).toBe(false))
  logic.content.value = '13912345678'
  void logic.submit()
  await vi.waitFor(() => expect(sent('alisign/get_sign')).toHaveLength(1))
  expect((await askPlacedLines())![0].recharge_mobile).toBe('13912345678')
})

test('goods that are bought, not exchanged, for coins take no discount in coins', async () => {
  answerWith('mall/show', async (serve) => {
    const { data } = await (await serve()).json()
    // Type 0 is priced in coins like type 1, but doesn't count as an exchange, so the page asks
    // for ordinary coupons and `LnbYH` stays unset.
    data.show.paytype = '0'
    return Response.json({ isSucess: true, data })
  })
  await logIn()
  const { logic } = openPage(useOrder, { itemid: '835', symbolNum: '2' })
  await vi.waitFor(() => expect(logic.areCouponsKnown.value).toBe(true))
  // Two pieces at 680 coins each, with nothing taken off.
  expect(logic.coins.value).toBe(1360)
  void logic.submit()
  await vi.waitFor(() => expect(sent('mall/order')).toHaveLength(1))
  const [order] = sent('mall/order')
  expect(JSON.parse(order.odatas)[0]).toMatchObject({
    price: 1360,
    amount: '1360.00',
    discount: '',
  })
  expect(sent('promotioncoupon/usable_points_coupon')).toEqual([])
})
