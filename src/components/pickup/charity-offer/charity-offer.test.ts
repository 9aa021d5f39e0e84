/*
 * Checks how the reward of an order is given to a cause or kept as cash, by the callbacks that run
 * and the requests that are sent. Every test starts with a logged-in user.
 */
import { beforeEach, expect, test } from 'vitest'
import type { RewardKind } from '@rules/orders'
import { sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { suggestions, useCharityOffer } from './charity-offer'

const cashOrder = '4820716935102846'
const signedOrder = '1485906327570982'

beforeEach(logIn)

function open(id: string) {
  const ended: (RewardKind | 'kept')[] = []
  const { logic } = openPage(() =>
    useCharityOffer({
      id: () => id,
      onKept: () => ended.push('kept'),
      onGiven: (kind) => ended.push(kind),
    }),
  )
  return { ...logic, ended }
}

test('the order gets the cause that was tapped, once', async () => {
  const { currentTagIndex, changeTagImage, handleTagClick, ended } = open(cashOrder)
  // Steps through the suggestions until the wanted cause is current, so the test doesn't depend on
  // their order.
  while (suggestions[currentTagIndex.value].kind !== 'fixed_animal') changeTagImage()
  const giving = handleTagClick('current')
  // The suggestion changes while the first tap is still being handled. The order must get the
  // cause shown at the tap, and the two later taps must add nothing.
  changeTagImage()
  await Promise.all([giving, handleTagClick('current'), handleTagClick('next')])
  expect(ended).toEqual(['fixed_animal'])
  expect(sent('brand/changefixedwelfare').map(({ mall_id }) => mall_id)).toEqual([
    '让流浪动物吃饱饭',
  ])
})

test('the cash stays where it is kept, or where the service refuses', async () => {
  const kept = open(signedOrder)
  await kept.handleTagClick('next')
  expect(kept.ended).toEqual(['kept'])
  expect(sent('brand/changefixedwelfare')).toEqual([])

  const refused = open(signedOrder)
  // Not awaited yet: the refusal opens a dialog that has to be answered first. Afterwards neither
  // callback may have run.
  const giving = refused.handleTagClick('current')
  expect(await answerDialog()).toBe('订单已受理，奖励不能再修改')
  await giving
  expect(refused.ended).toEqual([])
})
