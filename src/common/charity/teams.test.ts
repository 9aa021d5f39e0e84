/*
 * Checks when a team's three rewards count as reached: the first two compare `weight` with their
 * goals, the third compares `exchange_weight`, and being equal isn't enough.
 */
import { expect, test } from 'vitest'
import { stagesOf, type Team } from './teams'

const welfare = {
  stage1_reward: '电子证书',
  stage1_weight: '500',
  stage2_reward: '团队锦旗',
  stage2_weight: 2000,
}
/**
 * The cast leaves out pictures and colours, which `stagesOf` doesn't read; 500 lies exactly on the
 * first goal.
 */
const team = { weight: '500', exchange_weight: 1200 } as Team

test.each([
  ['at its weight', {}, {}, [false, false, false]],
  ['just above it', { weight: 500.1 }, {}, [true, false, false]],
  [
    'a project above its weight',
    {},
    { stage3_title: '图书角', stage3_weight: 1000 },
    [false, false, true],
  ],
  [
    'a project at its weight',
    {},
    { stage3_title: '图书角', stage3_weight: 1200 },
    [false, false, false],
  ],
  ['a weight that is none', { weight: '' }, {}, [false, false, false]],
])('a team reaches a reward above its weight: %s', (_, own, more, reached) => {
  const stages = stagesOf({ ...team, ...own }, { ...welfare, ...more })
  expect(stages.map(({ isReached }) => isReached)).toEqual(reached)
})
