import { beforeEach, expect, test, vi } from 'vitest'
import type { RewardKind } from '@rules/orders'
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

const changes = () =>
  vi
    .mocked(fetch)
    .mock.calls.map(([url]) => new URL(String(url), 'http://localhost').searchParams)
    .filter((values) => values.get('action') === 'changefixedwelfare')

test('the order gets the cause that was tapped, once', async () => {
  const { currentTagIndex, changeTagImage, handleTagClick, ended } = open(cashOrder)
  while (suggestions[currentTagIndex.value].kind !== 'fixed_animal') changeTagImage()
  const giving = handleTagClick('current')
  changeTagImage()
  await Promise.all([giving, handleTagClick('current'), handleTagClick('next')])
  expect(ended).toEqual(['fixed_animal'])
  expect(changes().map((values) => values.get('mall_id'))).toEqual(['让流浪动物吃饱饭'])
})

test('the cash stays where it is kept, or where the service refuses', async () => {
  const kept = open(signedOrder)
  await kept.handleTagClick('next')
  expect(kept.ended).toEqual(['kept'])
  expect(changes()).toEqual([])

  const refused = open(signedOrder)
  const giving = refused.handleTagClick('current')
  expect(await answerDialog()).toBe('订单已受理，奖励不能再修改')
  await giving
  expect(refused.ended).toEqual([])
})
