/*
 * Checks that a card number whose answer got lost is sent again on the next try, even when a
 * coupon was claimed in between.
 */
import { expect, test, vi } from 'vitest'
import { isCode } from '@rules/codes'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useCardPack } from './drawlist'

test('a coupon that is claimed after a card got lost is not taken for what the card brings', async () => {
  await logIn()
  const { logic } = openPage(useCardPack)
  // The claim below needs a coupon with `coupon_status` 0, so the list has to be loaded first.
  await vi.waitFor(() => expect(logic.coupons.list).not.toEqual([]))
  logic.couponkey.value = 'QLN2026'
  answerWith('promotioncoupon/cardtocoupon', () => Promise.reject(new TypeError('lost')))
  await logic.cashcoupon()
  await logic.getCoupon(logic.coupons.list.find(({ coupon_status }) => isCode(coupon_status, 0))!)
  await logic.cashcoupon()
  expect(sent('promotioncoupon/cardtocoupon')).toHaveLength(2)
})
