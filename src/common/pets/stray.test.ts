/*
 * Feeds splitProjects bare states and compares the period numbers on both sides of the cut.
 */
import { expect, test } from 'vitest'
import { splitProjects, type StrayProject } from './stray'

// Of [1, 1, 1] the third is past although it runs, since place 2 ends the running part.
test.each([
  [[1], [1], []],
  [
    [1, 1, 2, 2],
    [4, 3],
    [2, 1],
  ],
  [[2, 1, 2], [], [3, 2, 1]],
  [[1, 2, 1], [3], [2, 1]],
  [[1, 1, 1], [3, 2], [1]],
  [[], [], []],
])('of projects with the states %j the periods %j run and %j are past', (states, now, past) => {
  const found = splitProjects(states.map((status) => ({ status }) as StrayProject))
  const periods = (part: { period: number }[]) => part.map(({ period }) => period)
  expect([periods(found.ongoing), periods(found.past)]).toEqual([now, past])
})
