/*
 * Opens one page or composable after another, locks the phone and brings it back, and checks what
 * a return may change. Data may be asked for anew, but choices, closed boxes and running
 * submissions have to survive. Most tests take the same path: open, let the requests settle, note
 * or set some state, lock, settle again, compare. Requests are counted from the mocked fetch, and
 * boxes and indicators are read from the shared dialogs object.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { Ref } from 'vue'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { usePagedList } from '@/common/usePagedList'
import { useSubmitLock } from '@/common/useSubmitLock'
import { isAnswered } from '@/platform/connection'
import { dialogs } from '@/platform/dialogs'
import { onShow } from '@/platform/page'
import { open } from '@/platform/pages'
import { removeStorage } from '@/platform/storage'
import { useMyzs } from '@/pages/achievements/myzs/myzs'
import { useQr } from '@/pages/booking/qr/qr'
import { useYuyue } from '@/pages/booking/yuyue/yuyue'
import { useNft } from '@/pages/eco/nft/nft'
import { useAcgood } from '@/pages/mall/acgood/acgood'
import { useCarorder } from '@/pages/mall/carorder/carorder'
import { useGood } from '@/pages/mall/good/good'
import { useOrder } from '@/pages/mall/order/order'
import { useVipBenefitse } from '@/pages/membership/vipBenefitse/vipBenefitse'
import { useJilu } from '@/pages/records/jilu/jilu'
import { useGjzdetail } from '@/pages/rewards/gjzdetail/gjzdetail'
import { useAppliances } from '@/pages/trade/Appliances/Appliances'
import { useMobileinquiry } from '@/pages/trade/mobileinquiry/mobileinquiry'
import { answerWith, sent } from './calls'
import { logIn } from './logIn'
import { answerDialog, lockPhone, openPage } from './openPage'

// Some tests remove the stored key and others leave boxes open, so each one starts from a new
// login and an empty list of boxes.
beforeEach(async () => {
  await logIn()
  dialogs.modals = []
})

/** Waits until the page has all that it asks for. */
const untilQuiet = async () => {
  // Starts undefined, so at least one pause of 100 ms happens even if nothing was requested yet.
  let count
  // Ends once a whole pause brings no new call. With 3 calls at first, 5 after 100 ms and still 5
  // after 200 ms, it returns at 200 ms. It counts requests begun, not answers received.
  while (count !== vi.mocked(fetch).mock.calls.length) {
    count = vi.mocked(fetch).mock.calls.length
    await new Promise((resolve) => setTimeout(resolve, 100))
  }
}

test('the records are asked for again when the phone comes back to them, and once', async () => {
  const { show } = openPage(useJilu)
  await untilQuiet()
  await lockPhone()
  await untilQuiet()
  const orders = sent('brand/brandorder_new').length
  // One request from opening the page and one from the return.
  expect(orders).toBe(2)

  // While the page itself is hidden, a lock and return must add no request.
  await show(false)
  await lockPhone()
  expect(sent('brand/brandorder_new')).toHaveLength(orders)
})

test('what gets its answer after a lock is not asked for once more with the connection', async () => {
  const ask = vi.fn(async (): Promise<string[] | undefined> => ['here'])
  const { logic: list } = openPage(() => {
    const loaded = usePagedList(ask)
    onShow(loaded.refresh)
    return loaded
  })
  await vi.waitFor(() => expect(list.items.value).toHaveLength(1))
  // Together with the undefined answer below, this makes the first return fail as it would without
  // a connection.
  isAnswered.value = false
  ask.mockResolvedValueOnce(undefined)
  await lockPhone()
  // Drops the calls made so far, so the final count covers the second return alone.
  ask.mockClear()
  ask.mockImplementationOnce(async () => {
    // The connection comes back in the middle of the refresh that the return began. The list could
    // react to both, yet one call has to do.
    isAnswered.value = true
    return ['there']
  })
  await lockPhone()
  await vi.waitFor(() => expect(list.items.value).toEqual(['there']))
  expect(ask).toHaveBeenCalledOnce()
})

const pickup = { date: '2026-12-25', brandtime: '09:00-11:00' }

/** What the user chooses or closes: how to find it, and what it becomes. */
const choices: [what: string, open: () => Ref<unknown>, chosen: unknown][] = [
  ['the time for an appliance', () => openPage(useAppliances).logic.pickup, pickup],
  ['the time for a phone', () => openPage(useMobileinquiry).logic.pickup, pickup],
  ['a variant in the mall', () => openPage(useGood, { itemid: '834' }).logic.chosen, [1]],
  ['a member level', () => openPage(useVipBenefitse).logic.currentItemId, 5],
  ['cards for the lottery', () => openPage(useGjzdetail, { actid: '5990000' }).logic.chosen, []],
  [
    'a closed sheet of cards',
    () => openPage(useGjzdetail, { actid: '5990000' }).logic.couponDialog,
    false,
  ],
  ['an advertisement that was closed', () => openPage(useQr, {}).logic.isAdClosed, true],
  ['news of puzzle pieces that were closed', () => openPage(useNft).logic.nftwaitflag, false],
]

test.each(choices)('%s stays when the phone comes back', async (_, find, chosen) => {
  const choice = find()
  await untilQuiet()
  // If the page already held this value, the check at the end would prove nothing.
  expect(choice.value).not.toEqual(chosen)
  choice.value = chosen
  await lockPhone()
  await untilQuiet()
  expect(choice.value).toEqual(chosen)
})

test('new medals, and the offer for a first order, stay open until the user closes them', async () => {
  const { logic: medals } = openPage(useMyzs)
  await vi.waitFor(() => expect(medals.UnlockFlag.value).toBe(true))
  // Goes one step on first, so that a return which started the medals over could be noticed.
  medals.UnlockNext()
  const seen = () =>
    [medals.UnlockFlag, medals.currentItemId, medals.UnlockData].map(({ value }) => value)
  const before = seen()
  await lockPhone()
  await untilQuiet()
  expect(seen()).toEqual(before)

  removeStorage('key')
  const { logic: booking } = openPage(useYuyue)
  await vi.waitFor(() => expect(booking.firstOrderShow.value).toBe(true))
  await lockPhone()
  await untilQuiet()
  expect(booking.firstOrderShow.value).toBe(true)
})

test('a lock opens no second login, and no closed button', async () => {
  removeStorage('key')
  const stayGuest = vi.fn()
  const { logic } = openPage(() => {
    useLoginOnce(stayGuest)
    return useSubmitLock()
  })
  // Not awaited, as the lock is to come right after the tap. The action gives false at once, and
  // the button must still be busy after the return.
  void logic.submit(async () => false)
  await lockPhone()
  expect([vi.mocked(open).mock.calls.length, stayGuest.mock.calls.length]).toEqual([1, 0])
  expect(logic.isBusy.value).toBe(true)
})

test.each([
  ['mall/show', () => openPage(useGood, { itemid: '834' })],
  ['user/listaddress', () => openPage(useYuyue)],
])('a refusal of %s is told once, and no indicator shows at a return', async (endpoint, visit) => {
  answerWith(endpoint, () => Response.json({ message: '系统维护中' }))
  visit()
  await vi.waitFor(() => expect(dialogs.modals).toHaveLength(1))
  await untilQuiet()
  await lockPhone()
  // Checked before the requests settle, because an indicator could be gone again by then.
  expect(dialogs.loadings).toEqual([])
  await untilQuiet()
  expect(dialogs.modals).toHaveLength(1)
  // With the first box answered, a further refusal at the next return must still open none.
  await answerDialog(false)
  await lockPhone()
  await untilQuiet()
  expect(dialogs.modals).toEqual([])
})

test('who comes back to an order that is still to be sent reads on while its prices come again', async () => {
  openPage(useOrder, { itemid: '831' })
  await untilQuiet()
  await lockPhone()
  expect([sent('mall/show').length, dialogs.loadings]).toEqual([2, []])
})

test('what ends with the day counts down anew for who comes back on the next one', async () => {
  // Registered first, so the real clock returns even if the test fails.
  onTestFinished(() => void vi.useRealTimers())
  const { logic } = openPage(useAcgood, { itemid: '806' })
  // Months count from 0, so this is 25 December at 20:00, which leaves 4 hours or 14400 seconds
  // until midnight.
  vi.setSystemTime(new Date(2026, 11, 25, 20))
  await lockPhone()
  expect(logic.secondsLeft.value).toBe(4 * 3600)
})

const order = () => openPage(useOrder, { itemid: '806', s1: '默认规格' })
const cart = () => openPage(useCarorder, { key: '1204,1207,1215,1216' })

test.each([
  ['mall/pricermbrate', order],
  ['promotioncoupon/usable_new', order],
  ['promotioncoupon/usable', cart],
])('what %s takes off stays when that is refused at a return, until a tap', async (name, visit) => {
  const { logic, show } = visit()
  await untilQuiet()
  // Takes the first coupon only where the page has not picked one, so the total noted next
  // includes a reduction.
  logic.couponid.value ||= logic.couponlist.value[0].coupon_id
  const total = logic.price.value.total
  answerWith(name, () => Response.json({ isSucess: false, message: '活动太火爆了' }))
  await lockPhone()
  await untilQuiet()
  expect([logic.price.value.total, dialogs.modals]).toEqual([total, []])

  // one of a price in coins has never been told
  const hearRefusal = async () =>
    name === 'mall/pricermbrate' || expect(await answerDialog()).toBe('活动太火爆了')
  // Kept as a promise, since the refusal box has to be answered while the tap is still under way.
  const tap = logic.submit()
  await hearRefusal()
  await tap
  expect(dialogs.toast?.text).toContain('请核对')
  expect(sent('mall/order')).toEqual([])
  // The tap gives up the reduction: the total rises, a toast asks the user to check it, and no
  // order goes out at a price not yet seen.
  expect(logic.price.value.total).toBeGreaterThan(total)

  await lockPhone()
  // Unlike a lock alone, hiding and showing the page leads to the refusal being told again, except
  // for the coin price, where nothing is awaited.
  await show(false)
  await show(true)
  await hearRefusal()
})
