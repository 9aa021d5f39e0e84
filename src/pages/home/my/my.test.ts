/*
 * Tests the logic of the user's own page, from loading to logout. The cases cover late answers
 * after a logout, the one-time report of a level notice, the ways to the partners' centre and the
 * goods for members. Each test starts logged in and waits for the profile and the certificate;
 * slower parts are awaited where a test needs them.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { badges } from '@/common/badges'
import { dialogs } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { open } from '@/platform/pages'
import { removeStorage } from '@/platform/storage'
import { sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useMy } from './my'

beforeEach(logIn)

async function openLoaded() {
  const page = openPage(useMy)
  await vi.waitFor(() => {
    expect(page.logic.member.value).toBeDefined()
    expect(page.logic.zs.value).toContain('certificate')
  })
  return page
}

/** The values of one name in all profile requests so far. */
const seen = () => sent('user/userinfo').map(({ is_pop }) => is_pop)

test('what belongs to the account goes with a logout, and a late answer brings nothing back', async () => {
  const { logic, show } = await openLoaded()
  await vi.waitFor(() => expect(Number(logic.fufei_amount.value)).toBe(350))
  await vi.waitFor(() => expect(logic.vipMall.value).toHaveLength(6))
  emit('freshen', { mes: true })
  await vi.waitFor(() => expect([badges.messages, badges.gifts]).toEqual([4, 9]))

  await show(false)
  // its answers are on their way when the user goes
  await show(true)
  // Hides the page again without waiting, so the answers of the show before are still open when
  // the key is removed. If one were let in afterwards, the old account's values would return.
  await show(false)
  removeStorage('key')
  emit('freshen', { mes: true })
  await show(true)
  // The attainment is asked for without a user too, so its zero shows that a guest's reload has
  // come through.
  await vi.waitFor(() => expect(Number(logic.allAttainment.value?.medelcount)).toBe(0))
  const { member, fufei_amount, zs, vipMall, ad2 } = logic
  expect([member.value, fufei_amount.value, zs.value, vipMall.value]).toEqual([
    undefined,
    undefined,
    '',
    [],
  ])
  expect(badges).toEqual({ messages: 0, messagesByType: {}, welfare: 0, gifts: 0 })
  // Advertisements are not part of `ofNobody` and outlast the account.
  expect(ad2.value).toHaveLength(2)
})

test('a level notice is reported as seen once, and does not come back', async () => {
  const { logic, show } = await openLoaded()
  logic.uppop()
  // Opening the page sends "0". `uppop` sets "1" and asks again at once, and that request puts the
  // value back to "0" as it starts.
  await vi.waitFor(() => expect(seen()).toEqual(['0', '1']))
  expect(open).toHaveBeenCalledWith('/pages/vipBenefitse/vipBenefitse', undefined)
  // its answer is on its way when the next page covers this one
  await show(false)
  await show(true)
  // The third request sends "0" again: an answer cut off by leaving the page must not count as
  // lost, which would restore the "1".
  expect(seen()).toEqual(['0', '1', '0'])
  expect([logic.vip_up_flag.value, logic.vip_down_flag.value]).toEqual([false, true])
})

test.each([
  ['1', '0', '/pages/hhrCenter/hhrCenter'],
  [1, 0, '/pages/hhrCenter/hhrCenter'],
  ['1', '1', '因违反合伙人协议，您的账户处于禁用状态。如有疑问请联系客服'],
  ['0', '1', '/pages/lnzCome/lnzCome'],
  ['0', '0', '/pages/lnzCome/lnzCome'],
])('a partner flag %j with state %j leads to %s', async (is_hhr, hhr_status, expected) => {
  const { logic } = await openLoaded()
  Object.assign(logic.member.value!, { is_hhr, hhr_status })
  // Clearing matters for the disabled partner, who is sent nowhere: with no call left, the
  // expression below falls back to the toast's text.
  vi.mocked(open).mockClear()
  logic.incomeHhr()
  expect(vi.mocked(open).mock.lastCall?.[0] ?? dialogs.toast?.text).toBe(expected)
})

test('a good above the member level can be looked at alone; a guest logs in first', async () => {
  const { logic } = await openLoaded()
  await vi.waitFor(() => expect(logic.vipMall.value).toHaveLength(6))
  // The third good is open to the member's level and the fourth is not, which `ban` passes on as
  // "0" and "1". Nothing was cleared before, so the exact list also shows that loading opens no
  // page.
  for (const good of logic.vipMall.value.slice(2, 4)) logic.good(good)
  const bans = vi.mocked(open).mock.calls.map(([, query]) => query?.ban)
  expect(bans).toEqual(['0', '1'])
  removeStorage('key')
  logic.incomeHhr('fl')
  expect(open).toHaveBeenLastCalledWith('/pages/login/login', undefined)
})
