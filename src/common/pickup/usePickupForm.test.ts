/*
 * Drives the pickup form on opened test pages: a test supplies, delays or breaks the answers for
 * address, region and booking, taps by calling `formSubmit`, and reads the requests, dialogs and
 * redirects that follow. The chosen address goes in through the storage entry `defarea`, which the
 * form reads when its page is shown, so a change there is followed by hiding and showing the page.
 * Storage, global state, clock and `fetch` are shared with the code under test. That is why the
 * login and the recorded requests are renewed before each test, and the real clock comes back
 * after it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { isAnswered } from '@/platform/connection'
import { dialogs } from '@/platform/dialogs'
import { globalState } from '@/common/state'
import { redirect } from '@/platform/pages'
import { setStorage } from '@/platform/storage'
import { answerWith, sent } from '@/testing/calls'
import { logIn, logInByWeixin } from '@/testing/logIn'
import { answerDialog, lockPhone, openPage } from '@/testing/openPage'
import { usePickupForm } from './usePickupForm'

const address = {
  itemid: '1',
  username: 'luniao',
  truename: '陈小鹭',
  mobile: '13800000001',
  province: '上海市',
  city: '上海市',
  district: '徐汇区',
  address: '漕溪北路398弄12号',
  status: 1,
}
/**
 * The `sv` locale writes a local date as `2026-12-24`, the form that the service takes;
 * `toISOString` would give the day in UTC, which can be another one.
 */
const tomorrow = new Date(Date.now() + 86_400_000).toLocaleDateString('sv')
const pickup = { date: tomorrow, brandtime: '14:00-16:00' }

beforeEach(async () => {
  await logIn()
  // Clearing comes after the login, so that its requests don't count; the mock keeps its
  // implementation.
  vi.mocked(fetch).mockClear()
})
// This also takes back a date set by `vi.setSystemTime` alone, without fake timers.
afterEach(() => vi.useRealTimers())

function openForm() {
  const onBooked = vi.fn()
  const options = { order: () => ({}), onBooked, success: () => ({}) }
  const { logic: form, ...page } = openPage(() => usePickupForm(options))
  return { form, onBooked, ...page }
}

/** A form whose owner has an address, with a time that its region offers. */
async function openFilledForm(province = '上海市') {
  // Stored before the page opens, so that the first search for an address already finds it.
  setStorage('defarea', { area: { ...address, province } })
  const page = openForm()
  // A time is suggested only after the region has come; waiting for it keeps the suggestion from
  // meeting the chosen time halfway.
  await vi.waitFor(() => expect(page.form.pickup).toBeDefined())
  Object.assign(page.form, { scaleflag: 1, pickup })
  return page
}

/** Answers of an endpoint wait until the returned function is called. */
function holdBack(php: string): () => void {
  let answer = () => {}
  // The executor runs at once, so `answer` is already the resolver when it is returned.
  const wait = new Promise<void>((resolve) => (answer = resolve))
  // The request is recorded while it waits, but served only after the release. Later requests to
  // the same endpoint then pass straight through, as the promise stays resolved.
  answerWith(php, async (serve) => (await wait, serve()))
  return answer
}

test('the button is closed until address and region stand on the page, but never for a guest', async () => {
  const answerAddress = holdBack('user/listaddress')
  const answerRegion = holdBack('citys')
  const { form, onBooked } = openForm()
  Object.assign(form, { scaleflag: 1 })
  await form.formSubmit()
  expect([form.isBusy, form.address]).toEqual([true, undefined])
  answerAddress()
  // The region is asked for only after the address is known, so this request proves that the first
  // wait is over and the second has begun.
  await vi.waitFor(() => expect(sent('citys')).toHaveLength(1))
  await form.formSubmit()
  // A tap on the closed button leaves no trace: no dialog, and no booking that starts later by
  // itself.
  expect([form.isBusy, form.region, dialogs.modals]).toEqual([true, undefined, []])
  answerRegion()
  await vi.waitFor(() => expect(form.isBusy).toBe(false))
  expect(sent('form')).toEqual([])
  await form.formSubmit()
  expect(onBooked).toHaveBeenCalled()

  setStorage('key', undefined)
  // With the region held back, an open button can't be the result of a quick answer.
  holdBack('citys')
  expect(openForm().form.isBusy).toBe(false)
})

test.each(['user/listaddress', 'citys'])(
  'what %s did not bring is asked for by the next tap, and read before another one books',
  async (endpoint) => {
    // Read at each request, so that flipping it mends the endpoint without a new handler.
    let isLost = true
    answerWith(endpoint, (serve) => (isLost ? Promise.reject(new TypeError('lost')) : serve()))
    const { form, onBooked } = openForm()
    await vi.waitFor(() => expect(sent(endpoint)).toHaveLength(1))
    await vi.waitFor(() => expect(form.isBusy).toBe(false))
    Object.assign(form, { scaleflag: 1, pickup })

    isLost = false
    // This tap only fetches what was lost and asks the user to check it; nobody should book with
    // an address they haven't seen. The next tap books.
    await form.formSubmit()
    expect([form.address?.truename, dialogs.toast?.text]).toEqual([
      '陈小鹭',
      expect.stringContaining('请核对'),
    ])
    expect([sent('form'), form.isBusy]).toEqual([[], false])
    await form.formSubmit()
    expect(onBooked).toHaveBeenCalled()
  },
)

test('a region that stays unknown is booked from by nobody; one that the service refuses to tell is', async () => {
  answerWith('citys', () => Promise.reject(new TypeError('lost')))
  const { form, show, onBooked } = openForm()
  await vi.waitFor(() => expect(form.address).toBeDefined())
  await vi.waitFor(() => expect(form.isBusy).toBe(false))
  // No region has come that could suggest a time, so it is set by hand.
  Object.assign(form, { scaleflag: 1, pickup: { ...pickup, brandtime: '8:00-12:00' } })
  void form.formSubmit()
  await vi.waitFor(() => expect(dialogs.toast?.text).toContain('没有查到上门信息'))
  expect(sent('form')).toEqual([])

  // A refusal is an answer, unlike the broken connection above: asking again would bring nothing
  // new, so the booking may go ahead without a region.
  answerWith('citys', () => Response.json({ isSucess: false, message: '请稍后再试' }))
  // Hiding and showing the page starts a new search, which meets the refusal.
  await show(false)
  await show(true)
  await vi.waitFor(() => expect(form.isBusy).toBe(false))
  await form.formSubmit()
  expect(onBooked).toHaveBeenCalled()
})

test('a region that does not come, or is refused, changes nothing, unless the pickup is elsewhere by now', async () => {
  const { form, show } = await openFilledForm()
  // Region, mode, time and prices belong together: if one of them were reset alone, the form would
  // show what doesn't fit the rest.
  const known = () => [form.region, form.mode, form.pickup, globalState.qyPrice]
  const before = known()
  const settled = () => vi.waitFor(() => expect(form.isBusy).toBe(false))
  const refuse = () => Response.json({ isSucess: false, message: '请稍后再试', data: [] })
  for (const answer of [refuse, () => Promise.reject(new TypeError('lost'))]) {
    answerWith('citys', answer)
    await lockPhone()
    await settled()
    expect(known()).toEqual(before)
  }
  // another form has shown its own prices
  await show(false)
  // `qyPrice` is global, so another form can overwrite it. The search writes it again from the
  // region it has kept, even though the answer is still lost here.
  globalState.qyPrice = {}
  await show(true)
  await settled()
  expect(known()).toEqual(before)
  // The last handler loses its answers, so the region counts as missing and the tap doesn't book,
  // although the old region is still on the page.
  void form.formSubmit()
  await vi.waitFor(() => expect(dialogs.toast?.text).toContain('没有查到上门信息'))

  await show(false)
  // Another district makes the kept region wrong. Without an answer for the new place, the region
  // is emptied and the prices fall back to `{}`.
  setStorage('defarea', { area: { ...address, district: '静安区' } })
  await show(true)
  await vi.waitFor(() => expect(form.region).toBeUndefined())
  expect([globalState.qyPrice, sent('form')]).toEqual([{}, []])
})

test('who is refused the hours on the way back to the app books the time that they have chosen', async () => {
  const { form, onBooked } = await openFilledForm()
  const { pickup: chosen } = form
  answerWith('citys', () => Response.json({ isSucess: false, message: '请稍后再试', data: [] }))
  await lockPhone()
  await vi.waitFor(() => expect(form.isBusy).toBe(false))
  await form.formSubmit()
  expect(onBooked).toHaveBeenCalled()
  expect(form.pickup).toEqual(chosen)
})

test('of several addresses without a default one, the user has to choose', async () => {
  // The only address has `status` 0, so none is the default: `address` becomes `null` rather than
  // `undefined`, which would mean not known yet, while `len` still counts 1.
  answerWith('user/listaddress', () =>
    Response.json({ isSucess: true, data: [{ ...address, status: 0 }] }),
  )
  const { form } = openForm()
  await vi.waitFor(() => expect([form.address, form.len]).toEqual([null, 1]))
})

test.each(['', {}])('a first pickup is booked where an empty list comes as %j', async (list) => {
  // The empty list arrives as a string or an object instead of an array, and neither may stop the
  // booking.
  answerWith('brand/brandorder_new', () => Response.json({ isSucess: true, data: { list } }))
  const { form, onBooked } = await openFilledForm()
  await form.formSubmit()
  expect(onBooked).toHaveBeenCalled()
})

test('what is missing is asked for in order, one thing at a time', async () => {
  // With each request failing, only what the steps put in can fill the form.
  vi.mocked(fetch).mockRejectedValue(new Error('offline'))
  const { form, show } = openForm()
  Object.assign(form, { note: '第3层10x5<', xy: false })

  // Each row names the complaint that a tap brings, then what mends it. The first mend plants the
  // last complaint: its note has 11 characters where 10 are allowed, which shows up only after
  // everything else is right. An address can't be assigned to the form, so it goes through the
  // storage.
  const steps: [message: string, mend: Partial<typeof form>, chosen?: object][] = [
    ['内容含有不可提交的特殊字符', { note: '这条备注一共有十一个字' }],
    ['请选择重量', { scaleflag: 2 }],
    ['请填写地址', {}, address],
    ['请选择日期', { pickup: { date: '2026-01-05', brandtime: '8:00-12:00' } }],
    ['预约前请先仔细阅读并同意', { xy: true }],
    ['请选择上门时间段', { pickup: { date: tomorrow, brandtime: '8:00-12:00' } }],
    ['备注不能大于10个字', { note: '这条备注一共有十个字' }],
  ]
  for (const [message, mend, area] of steps) {
    await vi.waitFor(() => expect(form.isBusy).toBe(false))
    // The promise is awaited only at the end of the round, as the dialog has to be answered while
    // the tap may still be waiting for it.
    const submission = form.formSubmit()
    expect(await answerDialog()).toContain(message)
    Object.assign(form, mend)
    if (area) setStorage('defarea', { area })
    await show(false)
    await show(true)
    await submission
  }
  expect(sent('form')).toEqual([])
})

test('a second tap books nothing, however slow the answer and wherever the user was', async () => {
  const { form, show, onBooked } = await openFilledForm()
  const answer = holdBack('form')
  // Only the timeouts are faked; the date stays real, so `tomorrow` is still tomorrow.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })

  const submission = form.formSubmit()
  // This one returns although the first tap is still waiting for its answer.
  await form.formSubmit()
  await vi.waitFor(() => expect(sent('form')).toHaveLength(1))
  await vi.advanceTimersByTimeAsync(6000)
  await show(false)
  await show(true)
  await form.formSubmit()
  // The answer arrives while the page is hidden: `onBooked` runs at once, but the redirect waits
  // until the page is shown again.
  await show(false)
  answer()
  await vi.waitFor(() => expect(onBooked).toHaveBeenCalledOnce())
  expect(redirect).not.toHaveBeenCalled()
  await show(true)
  await submission
  expect(sent('form')).toHaveLength(1)
  expect(redirect).toHaveBeenCalledExactlyOnceWith(
    '/pages/qr/qr',
    expect.objectContaining({
      dizhi: '上海市徐汇区漕溪北路398弄12号',
      time: '14:00-16:00',
      date: tomorrow,
      scale: '5-10KG',
      id: expect.stringMatching(/^\d{16}$/),
    }),
  )
})

test('a refusal keeps the form and opens its button; some offer more than a message', async () => {
  // The province decides how the test service refuses: here the hours are full and gifts are
  // offered, below the region isn't served and a dialog says so.
  const crowded = await openFilledForm('海南省')
  await crowded.form.formSubmit()
  await vi.waitFor(() => expect(crowded.form.goodlist.length).toBeGreaterThan(2))
  expect(crowded.form).toMatchObject({ goodshow: true, isBusy: false, pickup })
  expect(crowded.form.tips).toContain('约满')

  const unserved = await openFilledForm('西藏自治区')
  await unserved.form.formSubmit()
  expect(await answerDialog()).toContain('暂未开通上门回收')
  expect(redirect).not.toHaveBeenCalled()
})

test('the time follows the region, and the address its owner', async () => {
  const { form, show } = await openFilledForm()
  expect(form.time).toContain('星期')

  async function moveTo(place: Partial<typeof address>) {
    await show(false)
    setStorage('defarea', { area: { ...address, ...place } })
    // Set up while the page is hidden, so that it catches the very request that showing the page
    // sends.
    const answer = holdBack('citys')
    await show(true)
    await vi.waitFor(() => expect(form.address).toMatchObject(place))
    // Until the new region answers, no time is shown, since the old one may not be offered there.
    expect(form.time).toBe('请选择时间')
    answer()
    await vi.waitFor(() => expect(form.pickup).toBeDefined())
  }
  await moveTo({ district: '静安区' })
  // The new district is in the same city and offers 14:00-16:00 too, so the chosen time returns.
  expect(form.pickup).toEqual(pickup)
  await moveTo({ province: '四川省' })
  // This province offers only half days, so 14:00-16:00 can't stay and one of its own times
  // replaces it.
  expect(form.pickup?.brandtime).toMatch(/^(8:00-12:00|12:00-18:00)$/)

  await show(false)
  setStorage('key', undefined)
  await show(true)
  await vi.waitFor(() => expect(form.address).toBeNull())
})

test('a time that nobody chose is suggested anew for another region, and told by its hours', async () => {
  vi.setSystemTime(new Date(2026, 11, 24, 14, 20))
  setStorage('defarea', { area: { ...address, province: '四川省' } })
  const { form, show } = openForm()
  await vi.waitFor(() => expect(form.pickup?.brandtime).toBe('8:00-12:00'))
  await show(false)
  setStorage('defarea', { area: address })
  await show(true)
  await vi.waitFor(() => expect(form.pickup?.brandtime).toBe('当前两小时'))

  form.scaleflag = 1
  await form.formSubmit()
  // The hours start five minutes after the tap: 14:20 gives 14:25-16:25.
  const told = { time: '当前两小时', hours: '14:25-16:25' }
  expect(redirect).toHaveBeenCalledWith('/pages/qr/qr', expect.objectContaining(told))
})

test('a time that was chosen a moment ago stays, and is booked, though it is no longer offered', async () => {
  vi.setSystemTime(new Date(2026, 11, 24, 15, 18))
  const { form, onBooked } = await openFilledForm()
  const chosen = { date: '2026-12-24', brandtime: '14:00-16:00' }
  form.pickup = chosen
  // Four minutes later the hours are no longer on offer, yet the user's choice must neither vanish
  // nor be swapped for another.
  vi.setSystemTime(new Date(2026, 11, 24, 15, 22))
  await lockPhone()
  await vi.waitFor(() => expect(form.isBusy).toBe(false))
  expect(form.pickup).toEqual(chosen)
  await form.formSubmit()
  expect(sent('form').at(-1)).toMatchObject({ brandtime: '14:00', brandendtime: '16:00' })
  expect(onBooked).toHaveBeenCalled()
})

test('a pickup within two hours begins no earlier than couriers do, also just after another booking', async () => {
  // Five minutes after 7:53 would be 7:58, before the couriers start at eight; from 7:56 it is
  // 08:01, which is allowed.
  vi.setSystemTime(new Date(2026, 11, 24, 7, 53))
  const first = await openFilledForm()
  first.form.pickup = { date: '2026-12-25', brandtime: '8:00-10:00' }
  await first.form.formSubmit()
  vi.setSystemTime(new Date(2026, 11, 24, 7, 56))
  const { form, onBooked } = await openFilledForm()
  form.pickup = { date: '2026-12-24', brandtime: '当前两小时' }
  await form.formSubmit()
  expect(sent('form').at(-1)).toMatchObject({ brandtime: '08:01', brandendtime: '10:01' })
  expect(onBooked).toHaveBeenCalled()
})

test('a booking whose answer got lost is told before another one is booked', async () => {
  await logIn()
  const { form, show, onBooked } = await openFilledForm()
  const service = vi.mocked(fetch).getMockImplementation()!
  let isDown = false
  vi.mocked(fetch).mockImplementation(async (url, request) => {
    if (isDown) throw new TypeError('no connection')
    const answer = await service(url, request)
    // The service has already placed the order when its answer is thrown away. The request itself
    // is counted by then, so the first booking sees 1 and breaks, and the second sees 2 and
    // passes.
    if (!String(url).includes('/form.php') || sent('form').length > 1) return answer
    isDown = true
    throw new TypeError('the connection broke')
  })
  void form.formSubmit()
  await vi.waitFor(() => expect(isDown).toBe(true))
  // The lost booking isn't simply sent again, which could place it twice.
  await vi.waitFor(() => expect(sent('form')).toHaveLength(1))
  expect(redirect).not.toHaveBeenCalled()

  isDown = false
  await show(false)
  await show(true)
  await vi.waitFor(() => expect(form.isBusy).toBe(false))
  // Another weight tells the new booking from the lost one: the redirect below must carry 10-20KG.
  form.scaleflag = 2
  void form.formSubmit()
  expect(await answerDialog()).toMatch(/^您之前的预约（.*已经成功/)
  await vi.waitFor(() => expect(redirect).toHaveBeenCalledOnce())
  const booked = expect.objectContaining({ date: tomorrow, scale: '10-20KG' })
  expect(redirect).toHaveBeenCalledWith('/pages/qr/qr', booked)
  expect(sent('form')).toHaveLength(2)
  expect(onBooked).toHaveBeenCalledOnce()
})

test('whoever leaves while the booking is on its way learns that it was placed', async () => {
  const { form, close, onBooked } = await openFilledForm()
  const answer = holdBack('form')
  void form.formSubmit()
  await vi.waitFor(() => expect(sent('form')).toHaveLength(1))
  close()
  // The page is gone, so there is nothing to redirect; a toast brings the news, and `onBooked`
  // still runs.
  answer()
  await vi.waitFor(() => expect(dialogs.toast?.text).toContain('预约成功'))
  expect(onBooked).toHaveBeenCalledOnce()
  expect(redirect).not.toHaveBeenCalled()
})

test('a login in another window takes the first user’s address out of the form', async () => {
  const { form } = await openFilledForm()
  // The page stays on screen throughout; the changed username alone starts the new search.
  await logInByWeixin('somebody else')
  await vi.waitFor(() => expect(form.address).toBeNull())
  void form.formSubmit()
  expect(await answerDialog()).toContain('请填写地址')
  expect(sent('form')).toEqual([])
})

test('addresses and a region whose answers got lost are asked for again once the connection is back', async () => {
  await logIn()
  const service = vi.mocked(fetch).getMockImplementation()!
  vi.mocked(fetch).mockRejectedValue(new TypeError('no connection'))
  const { form } = openForm()
  await vi.waitFor(() => expect(isAnswered.value).toBe(false))
  expect([form.address, form.region]).toEqual([undefined, undefined])

  // The service has to work before the connection is reported back, as that report sets off the
  // new requests at once.
  vi.mocked(fetch).mockImplementation(service)
  isAnswered.value = true
  await vi.waitFor(() => expect(form.region).toBeDefined())
  expect(form.address?.username).toBe('luniao')
})
