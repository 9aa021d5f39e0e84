/*
 * Tests topping up a phone when answers get lost on the way to payment, and whose numbers are
 * offered afterwards. The lost answers are simulated at the signing, at Alipay and at the final
 * `mall/pay`, each before or after the other side has acted. Later taps must find out what became
 * of the first payment: an unpaid order is completed, and a paid one is reported before another is
 * bought. The orders sent and the service's own records are counted to prove it.
 */
import { expect, test, vi } from 'vitest'
import { askList } from '@/common/askService'
import { dialogs } from '@/platform/dialogs'
import { open } from '@/platform/pages'
import { payWithAlipay, transferMoney } from '@/platform/payment'
import { answerWith, sent } from '@/testing/calls'
import { logIn, logInByWeixin } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { usePhonePay } from './phonePay'

// Alipay's sheet is replaced in each test, while `transferMoney` stays real and moves the money in
// the simulated records.
vi.mock('@/platform/payment', async (original) => ({
  ...(await original<object>()),
  payWithAlipay: vi.fn(),
}))

const paid = { code: 9000, data: { code: 9000 } }

/** Taps, and leaves for later whatever a dialog offers, but for another one; gives what was said last. */
async function tap(page: ReturnType<typeof usePhonePay>): Promise<string> {
  let said = ''
  // Looks every millisecond, because dialogs may follow one another while `money` is running. A
  // dialog is confirmed only if its button says '再买一件'; the others are declined.
  const leaving = setInterval(() => {
    const { content, confirm, answer } = dialogs.modals.at(-1) ?? {}
    said = content ?? said
    answer?.(confirm === '再买一件')
  }, 1)
  // Stopped on failure too, or the timer would go on answering the dialogs of later taps.
  await page.money().finally(() => clearInterval(leaving))
  return said
}

// Each row names the lost answer, whether the service had acted by then, and a number of its own,
// by which the records of the rows can be told apart.
test.each([
  ['alisign/get_sign', 'before', '13900000001'],
  ['alisign/get_sign', 'after', '13900000002'],
  ['Alipay', 'before', '13900000003'],
  ['Alipay', 'after', '13900000004'],
  ['mall/pay', 'before', '13900000005'],
  ['mall/pay', 'after', '13900000006'],
])(
  'an answer of %s got lost %s the service acted: one top-up is paid, and another one where it is wanted',
  async (lost, when, number) => {
    let isLost = true
    // False in a single case: Alipay's answer is lost before it acted, and then no money moves.
    const isMoved = () => !isLost || lost !== 'Alipay' || when === 'after'
    vi.mocked(payWithAlipay).mockImplementation(async (order) => {
      if (isMoved()) await transferMoney(order)
      // An answer without a code leaves it open whether the payment went through.
      return isLost && lost === 'Alipay' ? {} : paid
    })
    // without Alipay's answer the service is asked, and is out of reach too
    answerWith(lost === 'Alipay' ? 'alisign/tradequery' : lost, async (serve) => {
      // While answers are lost, 'before' never reaches the service; 'after' lets it act and then
      // drops its reply.
      const answer = !isLost || when === 'after' ? await serve() : undefined
      if (isLost) throw new TypeError('lost')
      return answer!
    })

    await logIn()
    const topUp = async (isOffline = false) => {
      const { logic } = openPage(usePhonePay)
      await vi.waitFor(() => expect(logic.lnb.value).toBeDefined())
      logic.value.value = number
      logic.nums.value = 1
      // The working `fetch` is put aside so that it can be restored after the tap. The page has
      // loaded by now, so being offline affects the payment alone.
      const serve = vi.mocked(fetch).getMockImplementation()!
      if (isOffline) vi.mocked(fetch).mockRejectedValue(new TypeError('no connection'))
      const said = await tap(logic)
      vi.mocked(fetch).mockImplementation(serve)
      return said
    }
    await topUp()
    // what is known of the payment stays known
    await topUp(true)
    // Neither the lost attempt nor the offline one may lead to the success page.
    expect(open).not.toHaveBeenCalled()

    isLost = false
    // the money has gone, and the next tap isn't taken for that one
    const isPaid = lost === 'mall/pay' || (lost === 'Alipay' && when === 'after')
    const count = isPaid ? 2 : 1
    // The empty pattern matches any text, so unpaid rows put no demand on the dialog.
    expect(await topUp()).toMatch(new RegExp(isPaid ? `^您之前的付款（.*${number}.*已经成功` : ''))
    const text = expect.stringMatching(`^\\[30,"${number}"`)
    expect(open).toHaveBeenCalledExactlyOnceWith('/pages/phoneSucceed/phoneSucceed', { text })
    expect(
      sent('liferecharge/mobilerecharge').filter(({ method }) => method === 'order'),
    ).toHaveLength(count)
    // The records are asked for directly, with the identity that the page itself sent when it
    // loaded the user.
    const { username: buyer, auth } = sent('user/userinfo')[0]
    const list = { buyer, auth, method: 'list', type: 'charge' }
    const records = await askList<{ recharge_mobile: string }>('liferecharge/mobilerecharge', list)
    // As many top-ups in the records as orders sent: two where the first was paid, otherwise one.
    expect(records!.filter(({ recharge_mobile }) => recharge_mobile === number)).toHaveLength(count)
  },
)

test("where the records can't be read, Alipay tells that the earlier one is paid", async () => {
  vi.mocked(payWithAlipay).mockImplementation(async (order) => (await transferMoney(order), paid))
  let isLost = true
  answerWith('mall/pay', async (serve) => {
    if (isLost) throw new TypeError('lost')
    return serve()
  })
  await logIn()
  const { logic } = openPage(usePhonePay)
  await vi.waitFor(() => expect(logic.lnb.value).toBeDefined())
  logic.value.value = '13900000007'
  logic.nums.value = 1
  // Alipay takes the money in this first tap, but the `mall/pay` after it gets lost.
  await tap(logic)

  isLost = false
  // The order list now refuses, so the earlier payment has to be confirmed in another way.
  answerWith('mall/orderlist', async () => Response.json({ isSucess: false, message: '系统繁忙' }))
  expect(await tap(logic)).toMatch(/^您之前的付款（.*13900000007.*已经成功/)
})

test('the numbers that somebody has topped up are offered to nobody else', async () => {
  await logIn()
  openPage(usePhonePay).logic.numbers.add('13912345678')
  // Opened after the number was added, so this page starts with it in the field.
  const { logic } = openPage(usePhonePay)
  expect(logic.value.value).toBe('13912345678')
  await logInByWeixin('somebody else')
  // The page is still open during the login: both its field and the offered numbers must change
  // with the user.
  expect([logic.value.value, logic.numbers.offered()]).toEqual(['', []])
})
