/*
 * Checks the records page through its two lists, pickups and mall orders: changes of tab, failed
 * lists, cancelling, sharing, urging, paying and closing. Each test starts logged in, on the first
 * tabs and with both lists loaded. Where a deed opens a dialog, the deed and its answer run side
 * by side, because the deed waits for the answer.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { isCode } from '@rules/codes'
import { globalState } from '@/common/state'
import { dialogs } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { share } from '@/platform/share'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useJilu } from './jilu'

// Vitest lifts this above the imports, so the page gets the replaced `share`, and each test can
// decide whether sharing succeeded.
vi.mock('@/platform/share', () => ({ missingApp: () => '', share: vi.fn() }))

beforeEach(logIn)
// This state is shared by the whole module and outlives a test, so tabs chosen in one would carry
// over to the next.
beforeEach(() => Object.assign(globalState, { jilutype: 0, jilushow: 0, ordershow: 0 }))

async function openLoaded() {
  const page = openPage(useJilu)
  const { pickups, exchanges } = page.logic
  await vi.waitFor(() => {
    for (const { list } of [pickups, exchanges]) expect(list.items.value).not.toEqual([])
  })
  // A function, so that each call reads the list as it stands then.
  const texts = () => pickups.list.items.value.map(({ statustext }) => statustext)
  const find = (text: string) => {
    return pickups.list.items.value.find(({ statustext }) => statustext === text)!
  }
  return { ...page, pickups, exchanges, texts, find }
}

test('after quick changes of the tab, the tab chosen last has its own orders', async () => {
  const { pickups, texts, logic, show } = await openLoaded()
  answerWith('brand/brandorder_new', async (serve, { status }) => {
    // Only the first tab's answer is held back, by 60 ms, so that it arrives after the second
    // tab's.
    if (status === '0,101') await new Promise((resolve) => setTimeout(resolve, 60))
    return serve()
  })
  const slow = pickups.initTab(1)
  // The rows of the former tab must go at once, before the new ones are there.
  expect(texts()).toEqual([])
  await pickups.initTab(2)
  // Waits for the slow answer too, since only then could it have replaced the newer rows.
  await slow
  const collected = ['接货中', '运输中', '运输中']
  expect([texts(), globalState.jilushow]).toEqual([collected, 2])

  // another page chooses the tab before it leads here
  await show(false)
  Object.assign(globalState, { jilutype: 1, jilushow: 3 })
  await show(true)
  // Sets are compared because the number of rows does not matter, only that all have this state.
  await vi.waitFor(() => expect(new Set(texts())).toEqual(new Set(['已签收'])))
  expect(logic.type.value).toBe(1)
})

test('a refused list has failed; what came is shown, whatever flag stands beside it', async () => {
  const { pickups, texts } = await openLoaded()
  answerWith('brand/brandorder_new', () => Response.json({ isSucess: false, message: '不行' }))
  await pickups.initTab(1)
  expect([pickups.list.status.value, texts()]).toEqual(['failed', []])

  const data = { list: [{ id: 9, statustext: '已预约' }] }
  // The same flag as in the refusal above, but with rows beside it, and these count.
  answerWith('brand/brandorder_new', () => Response.json({ isSucess: false, data }))
  await pickups.initTab(2)
  expect(texts()).toEqual(['已预约'])
})

test('an order is cancelled for a reason, and deleted after that', async () => {
  const { pickups, texts, find } = await openLoaded()
  const order = find('已受理')
  pickups.cancel(order)
  // No reason has been chosen yet, so `del` must ask for one and leave the order selected.
  expect((await Promise.all([answerDialog(), pickups.del()]))[0]).toBe('请选择取消的原因')
  expect(pickups.id.value).toBe(order.id)
  pickups.delson.value = '其他原因'
  // The second call comes while the first is under way and must not raise a dialog of its own.
  await Promise.all([pickups.del(), pickups.del()])
  expect([pickups.id.value, pickups.delson.value, dialogs.modals]).toEqual(['', '', []])
  expect(texts().filter((text) => text === '已取消')).toHaveLength(2)

  // Found by id, since two orders now bear the same text.
  const cancelled = pickups.list.items.value.find(({ id }) => id === order.id)!
  // Declining the question must leave the order in the list.
  await Promise.all([answerDialog(false), pickups.deleteReal(cancelled)])
  expect(texts()).toContain('已取消')
  await Promise.all([answerDialog(), pickups.deleteReal(cancelled)])
  expect(texts().filter((text) => text === '已取消')).toHaveLength(1)
})

test('only an order that was really shared earns coins', async () => {
  const { pickups, find } = await openLoaded()
  // The first attempt ends without sharing: no request for coins may follow.
  vi.mocked(share).mockResolvedValueOnce(false)
  await pickups.share(find('已签收'))
  expect(sent('credit/add')).toEqual([])
  vi.mocked(share).mockResolvedValueOnce(true)
  await Promise.all([answerDialog(), pickups.share(find('已签收'))])
  expect(sent('credit/add')).toHaveLength(1)
  expect(isCode(find('已签收').brand_share, 1)).toBe(true)
})

test('an urged courier is told; one who was there already is not', async () => {
  const { pickups, find } = await openLoaded()
  pickups.remShow(find('接货中'))
  const calls = vi.mocked(fetch).mock.calls.length
  // Only closes the box: the number of requests must stay the same.
  pickups.norem()
  expect([pickups.remid.value, vi.mocked(fetch).mock.calls.length]).toEqual(['', calls])
  pickups.remShow(find('接货中'))
  await pickups.reminder()
  expect(dialogs.toast?.text).toBe('已收到上门提醒')
})

test('an unpaid order is paid once the balance is known, and all its lines with it', async () => {
  const { exchanges } = await openLoaded()
  const unpaid = () =>
    exchanges.list.items.value.filter(({ paytype, status }) => {
      return isCode(paytype, 1) && isCode(status, 0)
    })
  const [order, other] = unpaid()
  // The shared number marks one checkout, which is why a single payment below settles both lines.
  expect(order.gid).toBe(other.gid)
  // The balance takes 30 ms, and the event makes the page ask for it anew. Paying therefore starts
  // while it is unknown and has to wait for it.
  answerWith('user', async (serve) => {
    await new Promise((resolve) => setTimeout(resolve, 30))
    return serve()
  })
  emit('ptover', {})
  // A million coins, more than the balance, so paying must stop before the lines are asked for.
  const poor = { ...order, amount: 1e6 }
  expect((await Promise.all([answerDialog(), exchanges.pay(poor)]))[0]).toBe('鹭鸟币余额不足！')
  const [question] = await Promise.all([answerDialog(), exchanges.pay(order)])
  // The lines cost no yuan, so that part is left out of the sum. The question comes up because 480
  // coins for the whole order are more than the price of this one line.
  expect(question).toContain('共480鹭鸟币，是否继续')
  await vi.waitFor(() => expect(unpaid()).toEqual([]))
})

test('a closed order is closed with all that was bought together', async () => {
  const { exchanges } = await openLoaded()
  const order = exchanges.list.items.value.find(({ status }) => isCode(status, 0))!
  await Promise.all([answerDialog(false), exchanges.orderdel(order)])
  // After a declined warning the order still counts as unpaid.
  expect(isCode(exchanges.current(order).status, 0)).toBe(true)
  await Promise.all([answerDialog(), exchanges.orderdel(order)])
  // Another line of the same checkout: orders are remembered as closed by `gid`, so a different
  // `itemid` makes no difference.
  const sameCheckout = { ...order, itemid: 'other' }
  expect(exchanges.current(sameCheckout).status_text).toBe('买家关闭')
  const calls = vi.mocked(fetch).mock.calls.length
  // Choosing the tab that is already open must not load the list again.
  await exchanges.initOrder(globalState.ordershow)
  expect(fetch).toHaveBeenCalledTimes(calls)
})
