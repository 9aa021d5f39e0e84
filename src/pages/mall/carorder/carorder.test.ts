import { expect, test, vi } from 'vitest'
import { askList } from '@/common/askService'
import type { Coupon } from '@/common/mall/coupons'
import { signed } from '@/common/who'
import { redirect } from '@/platform/pages'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useCarorder } from './carorder'

vi.mock('@/platform/payment', async (original) => {
  const payment = await original<typeof import('@/platform/payment')>()
  const payWithAlipay = async (order: string) => {
    await payment.transferMoney(order)
    return { code: payment.paidCode }
  }
  return { ...payment, payWithAlipay }
})

async function openLoaded() {
  await logIn()
  const { logic } = openPage(useCarorder, { key: '1204,1207,1215,1216' })
  await vi.waitFor(() => {
    expect(logic.couponlist.value.length).toBeGreaterThan(1)
    expect(logic.price.value.canUseCoins).toBe(true)
  })
  return logic
}

test('where the coupons are refused, the cart is ordered without one', async () => {
  const refuse = () => Response.json({ isSucess: false, message: '活动太火爆了' })
  answerWith('promotioncoupon/usable', refuse)
  // so that the goods stay in the cart
  answerWith('mall/order', refuse)
  await logIn()
  const { logic } = openPage(useCarorder, { key: '1204' })
  await answerDialog()
  await vi.waitFor(() => expect(logic.isBusy.value).toBe(false))
  void logic.submit()
  await answerDialog()
  expect(sent('mall/order')).toMatchObject([{ coupon_id: '' }])
})

test('a variant costs its own price', async () => {
  answerWith('mall/showcart', async (serve) => {
    const { data } = await (await serve()).json()
    Object.assign(data[0][0], { mode: '3', stock_price: '12.50', a: 2 })
    return Response.json({ isSucess: true, data })
  })
  await logIn()
  const { logic } = openPage(useCarorder, { key: '1204' })
  logic.checked.value = false
  await vi.waitFor(() => expect(logic.price.value.total).toBe(2500))
})

test('goods of two merchants are paid with yuan, coins and a coupon, once', async () => {
  const logic = await openLoaded()
  const rate = logic.couponlist.value.find(({ price_type }) => String(price_type) === '3')!
  logic.couponid.value = rate.coupon_id
  // 45 + 31.8 + 89 + 12.8 and 6 for the postage, less 15 percent of the goods and 800 coins
  expect([logic.price.value.total, logic.price.value.spentCoins]).toEqual([14_981, 800])

  void logic.submit()
  void logic.submit()
  await vi.waitFor(() => expect(redirect).toHaveBeenCalled())
  const orders = sent('mall/order')
  expect(orders).toHaveLength(1)

  const [first, , other] = JSON.parse(orders[0].odatas)
  expect([first.integral, first.amount, other.integral, other.amount]).toEqual([
    '69.80',
    '700.00',
    '100.80',
    '100.00',
  ])
  const { username: buyer, auth: token } = sent('user/userinfo')[0]
  const lines = await askList<Record<string, string>>('mall/orderlist', { buyer, token })
  const paid = lines!
    .slice(0, 4)
    .map(({ status, coupon_sum }) => [String(status), Number(coupon_sum)])
  expect(paid.every(([status]) => status === '2')).toBe(true)
  expect(paid.reduce((sum, [, share]) => sum + Number(share), 0)).toBeCloseTo(26.79)
  const spent = { ...signed('username'), status: '2' }
  const [coupon] = (await askList<Coupon>('promotioncoupon/list', spent))!
  expect(coupon.coupon_id).toBe(rate.coupon_id)
})

test('what is no longer in the cart can not be ordered', async () => {
  await logIn()
  const { logic } = openPage(useCarorder, { key: '9999' })
  expect(await answerDialog()).toBe('购物车里的商品有变化，请返回购物车重新选择')
  expect(logic.main.value).toBeUndefined()
})
