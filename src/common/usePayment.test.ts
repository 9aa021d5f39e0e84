import { toYuan } from '@rules/mallPrice'
import { beforeEach, expect, test, vi } from 'vitest'
import { useOrder } from '@/pages/mall/order/order'
import { payWithAlipay, transferMoney } from '@/platform/payment'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { totalOf } from './mall/orderLine'
import { askPlacedLines } from './mall/placedOrders'
import { payOrder } from './pay'

vi.mock('@/platform/payment', async (original) => ({
  ...(await original<object>()),
  payWithAlipay: vi.fn(),
}))

/** Orders something that costs money, and cancels its payment. */
async function orderUnpaid(content: string): Promise<void> {
  vi.mocked(payWithAlipay).mockRejectedValue(new Error('cancelled'))
  void (await fillIn(content)).submit()
  expect(await answerDialog()).toBe('支付失败！')
}

async function fillIn(content: string) {
  const { logic } = openPage(useOrder, { itemid: '805', s1: '默认规格' })
  await vi.waitFor(() => expect(logic.areCouponsKnown.value).toBe(true))
  logic.content.value = content
  return logic
}

beforeEach(logIn)

test('whoever has cancelled a payment and orders something else is asked nothing', async () => {
  // Alipay knows only of what somebody has begun to pay
  answerWith('alisign/tradequery', () =>
    Response.json({ isSucess: false, message: '没有这笔交易' }),
  )
  await orderUnpaid('')
  await orderUnpaid('放在门口')
  expect(sent('mall/order')).toHaveLength(2)
})

test('what was paid in the records without an answer is told before the same is ordered again', async () => {
  await orderUnpaid('一件就好')
  const [line] = (await askPlacedLines())!
  vi.mocked(payWithAlipay).mockImplementation(async (order) => {
    await transferMoney(order)
    return { code: 9000 }
  })
  answerWith('mall/pay', () => Promise.reject(new TypeError('lost')))
  const order = { idd: line.gid, title: line.title, username: 'luniao' }
  const paying = payOrder({ ...order, rmb: toYuan(totalOf([line])) })
  expect(await answerDialog(false)).toBe('没有收到付款结果，请再查一次')
  expect(await paying).toBe('unclear')

  const again = (await fillIn('一件就好')).submit()
  expect(await answerDialog(false)).toMatch(/^您之前的付款（.*已经成功/)
  await again
  expect(sent('mall/order')).toHaveLength(1)
})
