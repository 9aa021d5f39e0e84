/*
 * Plays orders and payments through the order page, the records and the payment code together, to
 * show when the same goods are ordered again and when they are not. Mocked payments decide whether
 * money moves, and replaced answers decide whether the service's reply is lost, late or refused.
 * What happened is read from the requests sent, the dialogs and the redirects. Several tests order
 * with the same note on purpose, since another note makes it another order.
 */
import { toYuan } from '@rules/mallPrice'
import { beforeEach, expect, test, vi } from 'vitest'
import { useOrder } from '@/pages/mall/order/order'
import { useExchanges } from '@/pages/records/jilu/exchanges/exchanges'
import { dialogs } from '@/platform/dialogs'
import { redirect } from '@/platform/pages'
import { payWithAlipay, transferMoney } from '@/platform/payment'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { totalOf } from './mall/orderLine'
import { askPlacedLines } from './mall/placedOrders'
import { payOrder } from './pay'

// The rest of the module stays real, because the mocked payments below call its transferMoney.
vi.mock('@/platform/payment', async (original) => ({
  ...(await original<object>()),
  payWithAlipay: vi.fn(),
}))

/** Orders something that costs money, and cancels its payment. */
async function orderUnpaid(content: string): Promise<void> {
  vi.mocked(payWithAlipay).mockRejectedValue(new Error('cancelled'))
  // Not awaited: the submit can't finish before the dialog on the next line is answered.
  void (await fillIn(content)).submit()
  expect(await answerDialog()).toBe('支付失败！')
}

const openOrder = () => openPage(useOrder, { itemid: '805', s1: '默认规格' })

async function fillIn(content: string, { logic } = openOrder()) {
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
  // Two notes, two orders: the cancelled payment of the first holds nothing back.
  expect(sent('mall/order')).toHaveLength(2)
})

test('what was paid in the records without an answer is told before the same is ordered again', async () => {
  await orderUnpaid('一件就好')
  const [line] = (await askPlacedLines())!
  vi.mocked(payWithAlipay).mockImplementation(async (order) => {
    await transferMoney(order)
    return { code: 9000 }
  })
  // The money has moved by now, but the report of it gets no reply, so the payment ends as unclear
  // instead of failed.
  answerWith('mall/pay', () => Promise.reject(new TypeError('lost')))
  const order = { idd: line.gid, title: line.title, username: 'luniao' }
  const paying = payOrder({ ...order, rmb: toYuan(totalOf([line])) })
  expect(await answerDialog(false)).toBe('没有收到付款结果，请再查一次')
  expect(await paying).toBe('unclear')

  const again = (await fillIn('一件就好')).submit()
  expect(await answerDialog(false)).toMatch(/^您之前的付款（.*已经成功/)
  await again
  // The one request is from the unpaid order at the start; the second submit stops at the earlier
  // payment.
  expect(sent('mall/order')).toHaveLength(1)
})

/** Buys goods on another page while the first answer hangs, which comes once they are paid. */
async function buyTwice(leave: (page: ReturnType<typeof openOrder>) => unknown) {
  vi.mocked(payWithAlipay).mockImplementation(async (order) => {
    await transferMoney(order)
    return { code: 9000 }
  })
  let release: (() => void) | undefined
  // The service takes the first order at once and its answer alone is held back. Later calls find
  // release set and pass straight through, so the second page can finish before the first hears
  // anything.
  answerWith('mall/order', async (serve) => {
    const answer = await serve()
    if (!release) await new Promise<void>((resolve) => (release = resolve))
    return answer
  })
  const first = openOrder()
  void (await fillIn('', first)).submit()
  await vi.waitFor(() => expect(release).toBeDefined())
  await leave(first)
  await (await fillIn('')).submit()
  release!()
  // Leaves the late answer time to do something; without the wait, the checks for no toast and a
  // single redirect would pass too early.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(dialogs.toast).toBeUndefined()
  expect(redirect).toHaveBeenCalledTimes(1)
  return first
}

test('goods that were paid while their first answer hung are not called unpaid, nor asked about', async () => {
  await buyTwice((page) => page.close())
  await (await fillIn('')).submit()
  expect(redirect).toHaveBeenCalledTimes(2)
})

test('who comes back to an order that was paid on another page sees that it is paid', async () => {
  const { show } = await buyTwice((page) => page.show(false))
  await show(true)
  await vi.waitFor(() => expect(redirect).toHaveBeenCalledTimes(2))
  const [paid, again] = vi.mocked(redirect).mock.calls
  // The page that was hidden leads to the same place as the one that paid, with the same
  // arguments.
  expect(again).toEqual(paid)
})

test('goods whose order was closed can be bought anew, though nobody knew how that had ended', async () => {
  vi.mocked(payWithAlipay).mockImplementation(async (order) => {
    await transferMoney(order)
    return { code: 9000 }
  })
  // the list can't be read before the first order, whose answer then gets lost
  let [lists, orders] = [0, 0]
  // The first look at the list is refused, and later ones are served.
  answerWith('mall/orderlist', (serve) => (lists++ ? serve() : Response.json({ isSucess: false })))
  // The order is taken before the error is thrown, so it exists although its sender can't know.
  answerWith('mall/order', async (serve) => {
    const answer = await serve()
    if (!orders++) throw new TypeError('the connection broke')
    return answer
  })
  void (await fillIn('')).submit()
  await vi.waitFor(() => expect(dialogs.toast?.text).toContain('可能已经提交成功'))
  const { list, orderdel } = openPage(useExchanges).logic
  await vi.waitFor(() => expect(list.items.value).not.toHaveLength(0))
  // Run together because closing the order waits for the dialog that is answered beside it.
  await Promise.all([answerDialog(), orderdel(list.items.value[0])])
  void (await fillIn('')).submit()
  expect(await answerDialog()).toContain('还要再提交吗')
  await vi.waitFor(() => expect(redirect).toHaveBeenCalled())
})

test('goods are bought once though another order is closed while theirs is on its way', async () => {
  await orderUnpaid('放在门口')
  vi.mocked(payWithAlipay).mockImplementation(async (order) => {
    await transferMoney(order)
    return { code: 9000 }
  })
  const askOrders = async () => (await askPlacedLines())!.map(({ gid }) => gid)
  const before = await askOrders()
  let arrive: (() => void) | undefined
  // Here the request itself is held, before the service has taken it, so the order isn't in the
  // records until arrive is called.
  answerWith('mall/order', async (serve) => {
    if (!arrive) await new Promise<void>((resolve) => (arrive = resolve))
    return serve()
  })
  const first = openOrder()
  void (await fillIn('一件就好', first)).submit()
  await vi.waitFor(() => expect(arrive).toBeDefined())
  first.close()
  const { list, orderdel } = openPage(useExchanges).logic
  await vi.waitFor(() => expect(list.items.value).not.toHaveLength(0))
  await Promise.all([answerDialog(), orderdel(list.items.value[0])])
  await (await fillIn('一件就好')).submit()
  arrive!()
  await new Promise((resolve) => setTimeout(resolve, 50))
  // Counting just the numbers that weren't there before keeps the result independent of the order
  // that was closed meanwhile.
  expect((await askOrders()).filter((id) => !before.includes(id))).toHaveLength(1)
})
