/*
 * Plays a complaint through from writing to answer, against a service whose clock the test moves
 * by assigning to now. The helper signs each question, by default for the very action that it asks
 * for.
 */
import { expect, test } from 'vitest'
import { readSettings } from '../../rules/settings'
import { questionProof } from '../../rules/signature'
import { askService, openService } from '../testing'

let now = Date.parse('2026-12-01T09:00')
const service = openService(() => now)

function ask(action: string, values: Record<string, string>, proven = action) {
  const proof = { timestamp: '1', sign: questionProof(readSettings({}).salt, 1, proven) }
  return askService(service, `ask/${action}`, { ...values, ...proof })
}

test('a complaint is answered after three steps, for its writer alone', async () => {
  await ask('add', { typeid: '490', content: '一直没有人来' })
  const [{ itemid }] = (await ask('list', { page: '1' })).data
  const states = []
  for (const minutes of [0, 1, 3]) {
    // The times sit exactly on the borders: with steps of 60 seconds, one minute is a third of the
    // wait and three minutes the whole.
    now = Date.parse('2026-12-01T09:00') + minutes * 60_000
    const { status, reply, edittime } = (await ask('detailed', { itemid })).data
    states.push([status, Boolean(reply), edittime])
  }
  expect(states).toEqual([
    ['待受理', false, ''],
    ['受理中', false, ''],
    ['已处理', true, '2026-12-01 09:03'],
  ])
  // The proof is made for list, so detailed must refuse it although the id is right.
  expect(await ask('detailed', { itemid }, 'list')).toMatchObject({ isSucess: false })
  expect(await ask('detailed', { itemid, username: 'other' })).toMatchObject({ isSucess: false })
})
