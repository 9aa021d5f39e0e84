/*
 * Checks that claiming turns an offer into a usable coupon, and where `endsSoon` draws its line.
 */
import { expect, test, vi } from 'vitest'
import { logInByWeixin } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { endsSoon, useCouponWallet } from './coupon'

test('a claimed coupon can be used, and is offered no more', async () => {
  await logInByWeixin('new')
  const { logic } = openPage(useCouponWallet)
  const [current] = logic.lists
  await vi.waitFor(() => expect(current.items.value.length).toBeGreaterThan(2))
  const offer = current.items.value[0]
  expect(String(offer.coupon_status)).toBe('0')

  await logic.claim(offer)
  // Picked by title, so that an offer left beside the claimed coupon would show up as a second
  // state.
  const states = current.items.value
    .filter(({ title }) => title === offer.title)
    .map(({ coupon_status }) => String(coupon_status))
  expect(states).toEqual(['1'])
})

test.each([
  ['2026-12-25 08:00:00', '1', true],
  ['2026-12-26 08:00:00', '1', false],
  // an offer has no end yet
  ['2026-12-25 08:00:00', '0', false],
])('a coupon until %s in the state %s ends soon: %s', (totime, coupon_status, expected) => {
  // Months count from 0: this is midnight on December 23, and three days end before 08:00 on the
  // 26th.
  const now = new Date(2026, 11, 23).getTime()
  expect(endsSoon({ totime, coupon_status } as never, now)).toBe(expected)
})
