import { expect, test } from 'vitest'
import { openPage } from '@/testing/openPage'
import { useWish } from './useWish'

test.each([
  { isApart: undefined, name: 'the same, put right', done: ['A'] },
  { isApart: true as const, name: 'one of its own', done: ['A', 'B'] },
])('after an order that turns out to be done another one is $name', async ({ isApart, done }) => {
  const taken: string[] = []
  let isOffline = true
  const { logic } = openPage(() =>
    useWish<string>({
      isApart,
      async send(order) {
        taken.push(order)
        return isOffline ? { ok: false, isLost: true } : { ok: true, data: { id: order } }
      },
      // the list is there before the first order, and again once the phone is back
      look: async () => (isOffline && taken.length ? undefined : [...taken]),
    }),
  )
  expect(await logic.fulfil('A')).toBeUndefined()
  isOffline = false
  expect(await logic.fulfil('B')).toMatchObject({ id: done.at(-1), order: done.at(-1) })
  expect(taken).toEqual(done)
})
