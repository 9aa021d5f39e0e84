/*
 * Tests the page that follows a booking, through useQr and, for the coupon, through useNextPickup
 * alone. Pages are opened by a test helper, and what they ask is read from the mocked fetch.
 * Timers are faked only as far as a test needs them, and real ones return after each test. The
 * cases follow the cash offer, the requests for a guest, the way to the partner centre and the
 * dates and the waiting time of the coupon.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { askService } from '@/common/askService'
import { globalState } from '@/common/state'
import { signed } from '@/common/who'
import { dialogs } from '@/platform/dialogs'
import { open } from '@/platform/pages'
import { getStorage, removeStorage, setStorage } from '@/platform/storage'
import { logIn } from '@/testing/logIn'
import { answerDialog, lockPhone, openPage } from '@/testing/openPage'
import { useNextPickup } from './nextPickup'
import { useQr } from './qr'

/**
 * The address says cash, which is what makes the cash offer due.
 */
const cashOrder = { id: '4820716935102846', yyType: 'fixed_fufei', scale: '5-10KG' }
const day = 86_400_000

beforeEach(logIn)
afterEach(() => vi.useRealTimers())

/**
 * Reads the parameters of each request so far from its address. The base is there because URL
 * refuses a relative address without one.
 */
const asked = () =>
  vi.mocked(fetch).mock.calls.map(([url]) => new URL(String(url), 'http://localhost').searchParams)

/**
 * The async variant lets promise callbacks run between the timers, which the answers of the
 * service need.
 */
const passTime = (time: number) => vi.advanceTimersByTimeAsync(time)

test('a cash order can be given away at each visit until it is', async () => {
  // Date stays real here; only the 300 ms wait of the offer is to be controlled.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const { logic, show, close } = openPage(useQr, cashOrder)
  // The offer is due at once, since the kind and the user are known, but the box waits for the
  // order's flags and then for another 300 ms.
  expect([logic.isDue.value, logic.gyBoxFlag.value]).toEqual([true, false])
  await passTime(300)
  await vi.waitFor(() => expect(logic.gyBoxFlag.value).toBe(true))

  // Locking the phone is not a new visit, so a box that was closed stays closed. Leaving the page
  // and coming back is one, and opens it again.
  logic.gyBoxFlag.value = false
  await lockPhone()
  await passTime(300)
  expect(logic.gyBoxFlag.value).toBe(false)
  await show(false)
  await show(true)
  await passTime(300)
  await vi.waitFor(() => expect(logic.gyBoxFlag.value).toBe(true))

  logic.gyBoxFlag.value = false
  // From here the kind is no longer cash, so the offer at the next visit clears isDue and starts
  // no timer.
  logic.given('fixed_animal')
  await show(false)
  await show(true)
  await passTime(300)
  expect([logic.isDue.value, logic.gyBoxFlag.value]).toEqual([false, false])
  close()
})

test('cash that was given away is not offered again after a reload', async () => {
  const reward = { fixed_type: 'fixed_crowd', gongyi_heart_to_credit: '1', mall_id: '' }
  const change = { ...signed('username'), brand_order_id: cashOrder.id, ...reward }
  // The service has to know of the donation before the page opens, because the page's address goes
  // on saying cash.
  expect(await askService('brand/changefixedwelfare', change)).toMatchObject({ ok: true })

  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const { logic } = openPage(useQr, cashOrder)
  await passTime(300)
  // The charity in the service's answer outranks the kind in the address. That same answer runs
  // the offer again, which then finds nothing to offer.
  await vi.waitFor(() => expect(logic.order.value.yyType).toBe('fixed_crowd'))
  await passTime(300)
  expect([logic.isDue.value, logic.gyBoxFlag.value]).toEqual([false, false])
})

test('a guest is asked nothing, and the island has no advertisement that pops up', async () => {
  removeStorage('key')
  vi.mocked(fetch).mockClear()
  const { logic } = openPage(useQr, { ...cashOrder, channelId: 'poster' })
  await vi.waitFor(() => expect(logic.tcad.value).toBeDefined())
  expect(logic.isDue.value).toBe(false)
  const names = asked().map((values) => values.get('action'))
  // The requests for cards, for the brand's price and for the user's information are missing, as
  // they concern a user.
  expect(names.sort()).toEqual(['list', 'list', 'orderinfo', 'show'])
  // The banner, the pop-up and the gift carry the channel from the address, while the shared state
  // keeps its own.
  expect(asked().filter((values) => values.get('channel') === 'poster')).toHaveLength(3)
  expect(globalState.channelId).toBe('self')

  vi.mocked(fetch).mockClear()
  openPage(useQr, { ...cashOrder, yyType: 'fixed_star' })
  // 30 is the id that tc sends; the banner asks for 39 and is not affected.
  expect(asked().filter((values) => values.get('adid') === '30')).toEqual([])
})

// The flags come as numbers or as strings and have to count alike. An undefined route means that
// nothing was opened, and only who is no partner is reported.
test.each([
  [{ is_hhr: '1', hhr_status: 0 }, '/pages/hhrCenter/hhrCenter', false],
  [{ is_hhr: 1, hhr_status: '1' }, undefined, false],
  [{ is_hhr: '0' }, '/pages/lnzCome/lnzCome', true],
])('a partner with %o gets to %s', async (data, route, isReported) => {
  // Fetched before it is replaced, so that all requests but the one for the partner still get
  // their usual answer.
  const answer = vi.mocked(fetch).getMockImplementation()!
  vi.mocked(fetch).mockImplementation(async (url, request) =>
    String(url).includes('partner_info')
      ? Response.json({ isSucess: true, data })
      : answer(url, request),
  )
  const { logic } = openPage(useQr, { ...cashOrder, yyType: 'fixed_credit' })
  await vi.waitFor(() => expect(logic.tcad.value).toBeDefined())
  logic.incomeHhr()
  expect(vi.mocked(open).mock.lastCall?.[0]).toBe(route)
  const point = 'order_finish_redirect_recruit_unique'
  expect(asked().some((values) => values.get('point_channel') === point)).toBe(isReported)
})

// After today come the first and last day to choose from, then the suggested period. From
// 2026-11-29, tomorrow is 30 November, and three months later would be 30 February, which Date
// carries over to 2 March. In the last row the range ends on 28 November, because its 365 days
// include 29 February 2028.
test.each([
  ['2026-12-20', '2026-12-21', '2027-12-20', '2027-03-21', '2027-03-27'],
  ['2026-11-29', '2026-11-30', '2027-11-29', '2027-03-02', '2027-03-08'],
  ['2026-11-30', '2026-12-01', '2027-11-30', '2027-03-01', '2027-03-07'],
  ['2027-11-29', '2027-11-30', '2028-11-28', '2028-03-01', '2028-03-07'],
])('on %s the next pickup is suggested in three months', (today, ...days) => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${today}T22:00`) })
  const { logic } = openPage(() => useNextPickup(() => {}))
  logic.showNextMask()
  const { start, end, beginDate, endDate } = logic
  expect([start, end, beginDate, endDate].map(({ value }) => value)).toEqual(days)
  // The end follows the chosen day by six days, here across the end of a month.
  beginDate.value = '2027-04-28'
  expect(endDate.value).toBe('2027-05-04')
})

test('the coupon is used up by what the service accepts, and comes back after 16 days', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const onBooked = vi.fn()
  const { logic } = openPage(() => useNextPickup(onBooked))
  logic.showNextMask()
  // Closing the offer does not use it up: the time is stored only once the service has accepted.
  logic.nextShow.value = false
  logic.showNextMask()
  expect(logic.nextShow.value).toBe(true)

  // Two taps at once must lead to a single request.
  await Promise.all([logic.yuyueNextRequest(), logic.yuyueNextRequest()])
  expect(asked().filter((values) => values.get('action') === 'branddate')).toHaveLength(1)
  expect(dialogs.toast?.text).toContain('3元券')
  expect(getStorage('lastTime')).toBeGreaterThan(Date.now() - 1000)
  expect(logic.nextShow.value).toBe(false)
  await passTime(1000)
  expect(onBooked).toHaveBeenCalledOnce()
  vi.useRealTimers()

  logic.showNextMask()
  expect([logic.nextShow.value, dialogs.toast?.text]).toEqual([
    false,
    '15天内仅有一次领取优惠券机会',
  ])
  // An hour short of 16 days rounds down to 15, which still counts as too early; 16 full days are
  // enough.
  setStorage('lastTime', Date.now() - 16 * day + 3_600_000)
  logic.showNextMask()
  expect(logic.nextShow.value).toBe(false)

  const lastTime = Date.now() - 16 * day
  setStorage('lastTime', lastTime)
  logic.showNextMask()
  expect(logic.nextShow.value).toBe(true)
  // The refusal opens a dialog, which is answered while the request is under way. The offer stays
  // open and the stored time unchanged, so the user can try again.
  const [message] = await Promise.all([answerDialog(), logic.yuyueNextRequest()])
  expect(message).toContain('已经领过')
  expect([logic.nextShow.value, getStorage('lastTime')]).toEqual([true, lastTime])
})
