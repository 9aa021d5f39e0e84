/*
 * Drives the booking page from its opening to the redirect, against a mocked service. The tests
 * differ mainly in the channel: 7102 brings a free thing and so a question for its address, 7104
 * does not. Timers are faked from the submit on, so pauses and countdowns can be passed step by
 * step.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { askAddresses } from '@/common/account/account'
import { user } from '@/common/user'
import { emit } from '@/platform/events'
import { redirect } from '@/platform/pages'
import { setStorage } from '@/platform/storage'
import { answerWith, sent } from '@/testing/calls'
import { logIn, logInByWeixin } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useNewyuyue } from './newyuyue'

beforeEach(logIn)
afterEach(() => vi.useRealTimers())

/**
 * The page loads under real timers, and the fake ones start just before the submit. That is not
 * awaited, because it ends only after pauses and questions which the test itself has to move
 * along.
 */
async function book(channelId: string) {
  const { logic, show, titleBar } = openPage(useNewyuyue, { channelId })
  await vi.waitFor(() => expect(logic.form.pickup && logic.renew.value).toBeDefined())
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  void logic.form.formSubmit()
  return { ...logic, show, titleBar }
}

test('the free new thing goes to an address of its own, once the user has seen it', async () => {
  const { confirmation, form, show, titleBar } = await book('7102')
  // The question follows a pause of 2000 ms after the booking, longer than the 1000 ms that
  // waitFor allows by default.
  await vi.waitFor(() => expect(confirmation.isOpen).toBe(true), 5000)
  expect(titleBar.background).toBe('#c2571b')
  expect(sent('form/add')[0]).toMatchObject({
    channel: '7102',
    brandexpress: '顺丰速运',
    fixed_type: 'fixed_renew',
    fixed_content: '7102',
    fixed_truename: '陈小鹭',
    fixed_address: '上海市上海市徐汇区漕溪北路398弄12号1602室',
  })

  // Too early: the three seconds have not passed, so this tap must change nothing.
  await confirmation.zerobtn()
  expect(confirmation.isOpen).toBe(true)
  await show(false)
  const other = (await askAddresses({}))!.find(({ truename }) => truename === '陈建国')
  setStorage('defarea', { area: { ...other, status: 1 } })
  await show(true)
  // Showing the page again is not enough to take over the stored address. It counts once
  // modifyInfo tells of a choice, and the pickup keeps its own address even then.
  expect(confirmation.address?.truename).toBe('陈小鹭')
  emit('modifyInfo', true)
  expect(confirmation.address?.truename).toBe('陈建国')
  expect(form.address?.truename).toBe('陈小鹭')

  await vi.advanceTimersByTimeAsync(3000)
  await confirmation.zerobtn()
  // The redirect waits for the answer to the question, as onBooked does not end before it.
  await vi.waitFor(() => expect(redirect).toHaveBeenCalledOnce())
  expect(sent('user/addrenewaddress')[0]).toMatchObject({ name: '陈建国' })
})

test('a refusal opens the button no sooner than its time', async () => {
  const place = { province: '海南省', city: '海口市', district: '美兰区', address: '人民路1号' }
  const contact = { truename: '陈小鹭', mobile: '13800000001' }
  setStorage('defarea', { area: { ...place, ...contact, username: user.value!.username } })
  const { form } = await book('7104')
  await vi.waitFor(() => expect(form.goodshow).toBe(true))
  // The form stays busy after the refusal, so it cannot be sent again at once; five seconds later
  // it is free.
  expect(form.isBusy).toBe(true)
  await vi.advanceTimersByTimeAsync(5000)
  expect(form.isBusy).toBe(false)
})

test('a new thing that costs postage asks for no address', async () => {
  await book('7104')
  await vi.waitFor(() => expect(redirect).toHaveBeenCalledOnce())
  // Without a free thing the order carries none of the fixed_ fields, and onBooked returns before
  // the question.
  expect(sent('form/add')[0]).not.toHaveProperty('fixed_type')
  expect(vi.mocked(redirect).mock.calls[0][1]).toMatchObject({
    yyType: 'fixed_renew',
    channelId: '7104',
  })
})

test('nothing can be booked before the activity is known', async () => {
  // The usual service is kept aside, so that the same page can load again after the failure
  // without being opened anew.
  const service = vi.mocked(fetch).getMockImplementation()!
  vi.mocked(fetch).mockRejectedValue(new TypeError('no connection'))
  const { logic } = openPage(useNewyuyue, { channelId: '7102' })
  await vi.waitFor(() => expect(logic.hasFailed.value).toBe(true))
  vi.mocked(fetch).mockImplementation(service)
  await logic.load()
  expect([logic.hasFailed.value, String(logic.renew.value?.mid)]).toEqual([false, '7102'])
})

test('an activity that has ended leaves an empty list in its place, and nothing to book', async () => {
  answerWith('promotionrenew/show', () =>
    Response.json({ isSucess: true, data: { renew_status: 0, status: 1, renew: [] } }),
  )
  const { logic } = openPage(useNewyuyue, { channelId: '7102' })
  await vi.waitFor(() => expect(logic.answer.value).toBeDefined())
  expect(logic.hasEnded.value).toBe(true)
})

test('without an address no region is checked, and the service says what a booking misses', async () => {
  await logInByWeixin('newyuyue')
  const { logic } = openPage(useNewyuyue, { channelId: '7102' })
  await vi.waitFor(() => expect(logic.form.address).toBeNull())
  await vi.waitFor(() => expect(logic.renew.value).toBeDefined())
  // The Swedish locale writes a date as year-month-day, and 86,400,000 ms are one day, so this is
  // tomorrow.
  const date = new Date(Date.now() + 86_400_000).toLocaleDateString('sv')
  logic.form.pickup = { date, brandtime: '8:00-12:00' }
  void logic.form.formSubmit()
  expect(await answerDialog()).toBe('请填写上门地址')
  expect(sent('form/add')[0]).toMatchObject({ city: '', fixed_address: '', brandexpress: '' })
  expect(logic.form.region).toBeUndefined()
})
