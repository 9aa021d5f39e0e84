import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { askService } from '@/common/askService'
import { signed } from '@/common/who'
import { dialogs } from '@/platform/dialogs'
import { open } from '@/platform/pages'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { zeroEntry } from '@/common/rewards/zeroPrice'
import { useGjzdraw } from './gjzdraw'

const minute = 60_000
/** a period for goods begins here */
const start = Math.ceil(Date.now() / (50 * minute)) * 50 * minute

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'], now: start })
})
afterEach(() => void vi.useRealTimers())

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000)

async function openLottery() {
  const { logic, show } = openPage(useGjzdraw)
  await vi.waitFor(() => expect(logic.nowList.value).toBeTruthy())
  return { logic, show }
}

// what the samples have won shows here
test('a result comes up though its answer got lost; a refused address stays, and goes out once', async () => {
  await logIn()
  let isLost = true
  answerWith('promotionhighworth/pop', async (serve) => {
    const answer = await serve()
    if (isLost) throw new Error('lost')
    return answer
  })
  openPage(useGjzdraw)
  await vi.waitFor(() => expect(sent('promotionhighworth/pop')).toHaveLength(1))
  isLost = false
  const { logic } = await openLottery()
  await vi.waitFor(() => expect(logic.win_list.value).toBeTruthy())
  const recipient = { name: '陈小鹭', phone: '13800000001', address: '漕溪北路398弄' }
  logic.recipient.value = recipient
  answerWith('promotionhighworth/order', () => Response.json({ isSucess: false }))
  const sending = Promise.all([logic.winMessage(recipient), logic.winMessage(recipient)])
  await vi.waitFor(() => expect(dialogs.modals[0].content).toContain('没有提交成功'))
  dialogs.modals[0].answer()
  await sending
  expect(sent('promotionhighworth/order')).toHaveLength(1)
  expect([logic.recipient.value, Boolean(logic.win_list.value)]).toEqual([recipient, true])
})

test('a second result comes up once the invitation to tell of the first one closes', async () => {
  await logIn()
  answerWith('promotionhighworth/pop', () => {
    const itemid = sent('promotionhighworth/pop').length
    return Response.json({ isSucess: true, data: { is_pop: '1', itemid, status: '2' } })
  })
  const { logic } = await openLottery()
  const itemid = () => logic.win_list.value?.itemid
  await vi.waitFor(() => expect(itemid()).toBe(1))
  logic.shared.value = logic.win_list.value
  logic.win_list.value = undefined
  logic.closeShare()
  await vi.waitFor(() => expect(itemid()).toBe(2))
})

test('the last seconds lead through the draw to the result, which shows once, also to who has looked away', async () => {
  await logIn()
  const period = start / (5 * minute)
  await askService('promotionhighworth/join', { ...signed('username'), actid: period })
  vi.setSystemTime(start + 4 * minute - 2000)
  const { logic, show } = await openLottery()
  await pass(5)
  expect([logic.secondsToDraw.value, logic.isDrawing.value]).toEqual([0, true])
  let isWatched = false
  answerWith('promotionhighworth/pop', async (serve) => {
    const answer = await serve()
    if (!isWatched) await show(false)
    return answer
  })
  await pass(14)
  const result = () => [logic.win_list.value?.itemid, logic.win_list.value?.status].map(Number)
  await vi.waitFor(() => expect(result()).toEqual([period, 1]))
  isWatched = true
  await show(true)
  expect(logic.isDrawing.value).toBe(false)
  await pass(1)
  expect(logic.nowList.value).toMatchObject({ itemid: logic.win_list.value!.itemid })
  expect(Number(logic.nowList.value?.isopened)).toBe(1)

  logic.win_list.value = undefined
  await show(false)
  await show(true)
  await pass(1)
  expect(logic.win_list.value).toBeUndefined()
  // the next period takes its place by itself
  await pass(60)
  await vi.waitFor(() => expect(Number(logic.nowList.value?.itemid)).toBe(period + 1))
})

test('how the user stands with a prize for nothing is known before it is offered, and goes with its period', async () => {
  await logIn()
  const status = { zero_status: 3, zero_limit: 0, zero_stock: 1, act_status: 0 }
  let isLost = true
  answerWith('promotionhighworth/zerostatus', () => {
    if (isLost) throw new Error('lost')
    return Response.json({ data: status })
  })
  const { logic } = await openLottery()
  const tap = async () => {
    const tapped = logic.zeroBug()
    await pass(1)
    await tapped
    return logic.zeroDialog.value
  }
  expect(await tap()).toBeUndefined()
  isLost = false
  expect(await tap()).toBe('offer')
  vi.setSystemTime(start + 5 * minute)
  await logic.overall()
  await vi.waitFor(() => expect(logic.zeroDialog.value).toBeUndefined())
})

test('friends are asked for a prize once, also when no answer comes', async () => {
  await logIn()
  answerWith('promotionhighworth/zerojoin', async (serve) => {
    await serve()
    throw new Error('lost')
  })
  const { logic } = await openLottery()
  await vi.waitFor(() => expect(logic.userAddress.value).toBeTruthy())
  await logic.bargain()
  const itemid = String(start / (5 * minute))
  expect(open).toHaveBeenCalledWith('/pages/gjzzero/gjzzero', { itemid })
  expect(sent('promotionhighworth/zerojoin')).toHaveLength(1)
})

test('a guest sees the lottery, asks for nothing of their own, and logs in to join', async () => {
  const { logic } = await openLottery()
  await logic.goDetail()
  expect(open).toHaveBeenCalledWith('/pages/login/login', undefined)
  expect(sent('promotionhighworth')).toHaveLength(1)
})

test.each([
  ['page', { zero_status: 0, zero_limit: 0, zero_stock: 1, act_status: 0 }],
  ['page', { zero_status: '2', zero_limit: '0', zero_stock: '1', act_status: '0' }],
  ['offer', { zero_status: 3, zero_limit: 0, zero_stock: 1, act_status: 0 }],
  ['notice', { zero_status: 3, zero_limit: 0, zero_stock: 0, act_status: 0 }],
  ['notice', { zero_status: 1, zero_limit: 1, zero_stock: 1, act_status: 0 }],
  ['offer', { zero_status: 2, zero_limit: 0, zero_stock: 1, act_status: 1 }],
  ['offer', {}],
])('the prize for nothing leads to the %s with %o', (entry, status) => {
  expect(zeroEntry(status)).toBe(entry)
})
