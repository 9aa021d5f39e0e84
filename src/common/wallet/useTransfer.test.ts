/*
 * Checks what becomes of a WeChat transfer that was asked for but not accepted yet. Before each
 * test the payout is made and stored with `keepTransfer`, so that `useTransfer` finds it in
 * `waiting` when a page opens. `accept` then gets its answer from the replaced WeChat call, while
 * the service's payout list tells whether the money moved.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { askService } from '@/common/askService'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { moveMoney, requestMerchantTransfer } from '@/platform/transfer'
import { answerWith } from '@/testing/calls'
import { logIn, logInByWeixin } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { askPayouts } from './cash'
import { keepTransfer, type TransferAnswer, useTransfer } from './useTransfer'

// Only the WeChat call is replaced; `moveMoney` stays real and plays the user's acceptance.
vi.mock('@/platform/transfer', async (original) => ({
  ...(await original<object>()),
  requestMerchantTransfer: vi.fn(),
}))

const day = 86_400_000
const done = vi.fn()
const openWaiting = () => openPage(() => useTransfer('fufei', done)).logic

/** Asks for 20 yuan, and reloads the app before they are accepted. */
beforeEach(async () => {
  await logIn()
  const asked = signed('username', 'auth')
  await askService('webln/bind', { ...asked, code: 'mine' })
  const request = { ...asked, type: 'fufei', app: 'wx', amount: '20.00' }
  const { data } = await askService<TransferAnswer>('envcash/add', request)
  keepTransfer('fufei', { ...data!, username: user.value!.username, amount: '20.00' })
})

// Undoes `setSystemTime`, or the next test would start a day ahead.
afterEach(() => void vi.useRealTimers())

const refusal = '您已拒绝收款，并消耗一次提现次数'
const later = '还没有收款。24小时内可以在这里继续收款，过后会自动退回余额'
const over = '这笔提现没有收款，已退回余额'

// WeChat's answer and the money vary separately: in the second row the answer is undefined, yet
// the payout ends with status 3. Only status 0 keeps the transfer in `waiting` and holds back
// `done`.
test.each([
  ['accepted', true, true, undefined, '3'],
  ['accepted, though WeChat never said so', true, undefined, undefined, '3'],
  ['neither accepted nor refused', false, undefined, later, '0'],
  ['refused', false, false, refusal, '2'],
] as const)('a transfer that was %s', async (_, isMoved, answer, text, status) => {
  vi.mocked(requestMerchantTransfer).mockImplementation(async (transfer) => {
    if (isMoved) await moveMoney(transfer)
    return answer
  })
  const { waiting, accept } = openWaiting()
  const end = accept()
  if (text) expect(await answerDialog()).toBe(text)
  await end
  expect(String((await askPayouts('fufei'))![0].status)).toBe(status)
  expect(Boolean(waiting.value)).toBe(status === '0')
  expect(done).toHaveBeenCalledTimes(status === '0' ? 0 : 1)
})

test('a transfer stays offered while nobody can tell what became of it', async () => {
  vi.mocked(requestMerchantTransfer).mockResolvedValue(undefined)
  // With the list lost too, no status can end the transfer.
  answerWith('envcash/reviewlist', () => Promise.reject(new TypeError('lost')))
  const { waiting, accept } = openWaiting()
  void accept()
  expect(await answerDialog()).toBe(later)
  expect(waiting.value).toBeDefined()
})

test('a transfer that came back meanwhile can not be accepted any more', async () => {
  vi.mocked(requestMerchantTransfer).mockImplementation(async (transfer) => {
    vi.setSystemTime(Date.now() + day)
    // False would count as a refusal; undefined leaves the verdict to the service, for which the
    // day is over.
    return (await moveMoney(transfer)) || undefined
  })
  const { waiting, accept } = openWaiting()
  void accept()
  expect(await answerDialog()).toBe(over)
  expect(waiting.value).toBeUndefined()
})

test('a transfer is offered to its own user, for a day', async () => {
  await logInByWeixin('new')
  expect(openWaiting().waiting.value).toBeUndefined()
  // The other user's login only hid the transfer and did not remove it.
  await logIn()
  expect(openWaiting().waiting.value).toBeDefined()
  vi.setSystemTime(Date.now() + day)
  expect(openWaiting().waiting.value).toBeUndefined()
})
