/*
 * Tests the booking page as a whole: what a booking sends and counts, which reward is chosen at
 * the start, and when the first-order offer pops up. Most cases log in, open the page, wait until
 * its form is ready and then act as a user would. The service behind it remembers a booking within
 * a test, which the case of the last reward relies on.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { RewardKind } from '@rules/orders'
import { globalState } from '@/common/state'
import { user } from '@/common/user'
import { dialogs } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { redirect } from '@/platform/pages'
import { setStorage } from '@/platform/storage'
import { sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useYuyue } from './yuyue'

beforeEach(async () => {
  // Shared state that outlives a test, so it is set back before each one.
  globalState.price_pop = 0
  await logIn()
})

async function openBooking(query = {}) {
  const page = openPage(useYuyue, query)
  // The form is filled in by answers that come later; submitting before them would test an
  // incomplete booking.
  await vi.waitFor(() => {
    expect(page.logic.form.pickup).toBeDefined()
    expect(page.logic.form.scaleflag).toBe(1)
  })
  return page
}

// The columns after the kind are what the form sends as gongyi_heart_to_credit and fixed_content,
// the counter that is expected and the coupon. Animals and books are counted as fixed_crowd, but
// fixed_axzl under its own name, and only coins use the doubling coupon.
test.each<[RewardKind, coins: string, content: string, counted: string, coupon: RegExp]>([
  ['fixed_fufei', '0', '', 'fixed_fufei_order,', /^$/],
  ['fixed_crowd', '1', '', 'fixed_crowd_order,', /^$/],
  ['fixed_animal', '0', '让流浪动物吃饱饭', 'fixed_crowd_order,', /^$/],
  ['fixed_sell', '1', '', 'fixed_crowd_order,', /^$/],
  ['fixed_axzl', '0', '', 'fixed_axzl_order,', /^$/],
  ['fixed_credit', '0', '', 'fixed_credit_order,', /^double-/],
])('a booking for %s', async (kind, coins, content, counted, coupon) => {
  const { logic } = await openBooking({ point_channel: 'mall_order' })
  // Without this wait the form might go out before the coupon is known, and the last case would
  // fail.
  await vi.waitFor(() => expect(logic.coupon.value).not.toBeNull())
  logic.qySelect(kind)
  // The first and third ready-made notes are joined with the typed one, in that order.
  logic.form.noteArr[0].status = logic.form.noteArr[2].status = true
  logic.form.note = '三楼'
  await logic.form.formSubmit()

  expect(sent('form')).toEqual([
    expect.objectContaining({
      fixed_type: kind,
      gongyi_heart_to_credit: coins,
      fixed_content: content,
      credit_double_coupon: expect.stringMatching(coupon),
      brandnote: '放门口了；带打包袋；三楼',
      outuid: user.value!.memberid,
      weight: '5-10KG',
    }),
  ])
  expect(sent('point').at(-1)!.point_channel).toContain(
    `global_clothes_order,fixed_order,${counted}mall_order,mall_finish,`,
  )
  const [, query] = vi.mocked(redirect).mock.calls[0]
  // The grams of pet food go on to the next page for animals only.
  expect(query?.zlWeight).toBe(kind === 'fixed_animal' ? '25' : undefined)
})

test('the last reward is chosen again, unless coins are wanted or the user was quicker', async () => {
  const first = await openBooking()
  first.logic.qySelect('fixed_sell')
  await first.logic.form.formSubmit()

  // The reward of the first booking comes back from the service, while a scene that wants coins
  // ignores it.
  expect((await openBooking()).logic.yyType.value).toBe('fixed_sell')
  expect((await openBooking({ scene: 'mallType=1' })).logic.yyType.value).toBe('fixed_credit')
  // Opened without waiting, so that the tap comes before the answer. The late answer must fill
  // qyData but leave the chosen kind alone.
  const quick = openPage(useYuyue)
  quick.logic.qySelect('fixed_fufei')
  await vi.waitFor(() => expect(quick.logic.qyData.value).toBeDefined())
  expect(quick.logic.yyType.value).toBe('fixed_fufei')
})

test('the first-order offer pops up once, and once more for who logs in to get it', async () => {
  // Makes the user a guest again, after the login before each test.
  setStorage('key', undefined)
  const { logic, show } = openPage(useYuyue)
  await vi.waitFor(() => expect(logic.firstOrderShow.value).toBe(true))
  await show(false)
  await show(true)
  await vi.waitFor(() => expect(logic.firstOrderShow.value).toBe(false))

  logic.loginForPrice()
  await show(false)
  // The login happens while the page is hidden, as on a login page of its own; the event and the
  // return to the page then lead to the claim, which is refused to this user.
  await logIn()
  emit('priceTip', 1)
  await show(true)
  await vi.waitFor(() => expect(dialogs.toast?.text).toBe('领取失败，仅首单可享'))
  expect(logic.firstOrderShow.value).toBe(false)
})
