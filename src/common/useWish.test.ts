import { beforeEach, expect, test, vi } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { openPage } from '@/testing/openPage'
import { useWish } from './useWish'

/** What the service has, and whether it can be reached. */
const service = { taken: [] as string[], isOffline: false, cancelled: new Set<string>() }
beforeEach(() => Object.assign(service, { taken: [], isOffline: true, cancelled: new Set() }))

const show = vi.fn()
const more = { tell: (order: string) => `${order} is done`, another: 'again', show }

function open(options: Partial<Parameters<typeof useWish<string>>[0]> = {}) {
  return openPage(() =>
    useWish<string>({
      async send(order) {
        const id = `${order}${service.taken.length}`
        service.taken.push(id)
        return service.isOffline ? { ok: false, isLost: true } : { ok: true, data: { id } }
      },
      // the list is there before the first order, and again once the phone is back
      look: async () =>
        service.isOffline && service.taken.length
          ? undefined
          : service.taken.map((id) => ({
              id,
              state: service.cancelled.has(id) ? 'over' : undefined,
            })),
      ...options,
    }),
  ).logic
}

test.each([
  ['another one', true, 'B', ['A0', 'B1']],
  ['the same once more', true, 'A', ['A0', 'A1']],
  ['a look at the earlier one', false, 'B', ['A0']],
  ['nothing, by the back key', undefined, 'B', ['A0']],
])('after an order that turns out to be done the user wants %s', async (_, answer, next, taken) => {
  const { fulfil } = open({ more })
  expect(await fulfil('A')).toBeUndefined()
  service.isOffline = false
  const end = fulfil(next)
  await vi.waitFor(() => expect(dialogs.modals[0].content).toContain('A is done'))
  dialogs.modals[0].answer(answer)
  expect(await end).toEqual(
    (answer || undefined) && expect.objectContaining({ id: taken[1], order: next }),
  )
  expect(service.taken).toEqual(taken)
  expect(show).toHaveBeenCalledTimes(Number(answer === false))
  // it has been told, and asks nothing again
  await fulfil('C')
  expect(service.taken).toHaveLength(taken.length + 1)
})

test('what was cancelled in the meantime is forgotten without a word', async () => {
  const { fulfil } = open({ more })
  await fulfil('A')
  service.isOffline = false
  service.cancelled.add('A0')
  expect(await fulfil('A')).toMatchObject({ id: 'A1' })
})

test('a text is told as done, and the changed one is not sent with the same tap', async () => {
  const { fulfil } = open()
  await fulfil('A')
  service.isOffline = false
  expect(await fulfil('B')).toEqual({ id: 'A0', order: 'A', isEarlier: true })
  expect(await fulfil('B')).toMatchObject({ id: 'B1', order: 'B' })
})

test('where nobody can tell about an earlier one, the user decides', async () => {
  let canRead = true
  const { fulfil } = open({ look: async () => (canRead ? [] : undefined) })
  await fulfil('A')
  Object.assign(service, { isOffline: false })
  canRead = false
  for (const [answer, count] of [
    [false, 1],
    [true, 2],
  ] as const) {
    const end = fulfil('B')
    await vi.waitFor(() => expect(dialogs.modals).toHaveLength(1))
    dialogs.modals[0].answer(answer)
    await end
    expect(service.taken).toHaveLength(count)
  }
})
