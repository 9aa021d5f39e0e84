/*
 * Plays group purchases through the page and counts the requests that each leaves behind. The
 * tests settle when a further submit places a new order: after the unpaid one was paid or closed
 * elsewhere it does, while an order that was merely interrupted before payment is taken up again.
 * Each `buy` opens a page of its own, so what is known of the earlier order has to outlast the
 * page.
 */
import { expect, test, vi } from 'vitest'
import { askService } from '@/common/askService'
import { payOrder } from '@/common/pay'
import { redirect } from '@/platform/pages'
import { payWithAlipay, transferMoney } from '@/platform/payment'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { usePtorder } from './ptorder'

// The rest of the module stays real, since `payAtOnce` needs the real `transferMoney`.
vi.mock('@/platform/payment', async (original) => ({
  ...(await original<object>()),
  payWithAlipay: vi.fn(),
}))

async function buy() {
  const page = openPage(usePtorder, { itemid: '322', s1: '无规格' })
  const { main, address, submit } = page.logic
  // The order is built from the loaded offer and needs an address, so the submit waits for both.
  await vi.waitFor(() => expect(main.value && address.value).toBeTruthy())
  // Not awaited: the purchase may hang on a dialog or a held answer, which the caller deals with
  // after `buy` returns.
  void submit()
  return page
}

/** Alipay's sheet, in which the buyer pays. */
const payAtOnce = async (order: string) => {
  // The money moves before success is reported, so the service's records agree with the code 9000.
  await transferMoney(order)
  return { code: 9000, data: { code: 9000 } }
}

const endings: Record<string, (id: string) => Promise<unknown>> = {
  paid: (idd) => payOrder({ idd, title: '垃圾袋', rmb: '9.90', username: 'luniao' }),
  closed: (itemid) => askService('mall/delorder', { itemid }),
}

test.each(Object.keys(endings))(
  'what was left unpaid, and %s in the records since, is ordered anew',
  async (ending) => {
    await logIn()
    vi.mocked(payWithAlipay).mockRejectedValueOnce(new Error('cancelled'))
    await buy()
    expect(await answerDialog()).toBe('支付失败！')

    vi.mocked(payWithAlipay).mockImplementation(payAtOnce)
    // The trade number of the first signing serves as the order's id for both endings.
    await endings[ending](sent('alisign/get_sign')[0].out_trade_no)
    await buy()
    await vi.waitFor(() => expect(redirect).toHaveBeenCalled())
    // One order for each `buy`; a count of 1 would mean that the settled order was used again.
    expect(sent('mall/order')).toHaveLength(2)
  },
)

test('nothing asks for money once the buyer has left; the next try pays the same order', async () => {
  await logIn()
  vi.mocked(payWithAlipay).mockImplementation(payAtOnce)
  let answer = () => {}
  answerWith('mall/order', async (serve) => {
    const reply = await serve()
    // The service has already taken the order here; its reply is held until the test calls
    // `answer`, after the page has closed.
    await new Promise<void>((resolve) => (answer = resolve))
    return reply
  })
  const page = await buy()
  await vi.waitFor(() => expect(sent('mall/order')).toHaveLength(1))
  page.close()
  answer()
  // Leaves the closed page 20 ms in which a wrongly continued payment would show up as a signing
  // request.
  await new Promise((resolve) => setTimeout(resolve, 20))
  expect(sent('alisign/get_sign')).toEqual([])

  await buy()
  await vi.waitFor(() => expect(redirect).toHaveBeenCalled())
  expect(sent('mall/order')).toHaveLength(1)
})
