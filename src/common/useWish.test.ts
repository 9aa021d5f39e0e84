/*
 * Plays a service that may take an order and still lose the answer, and checks what the next tap
 * does then: send, ask, or give the earlier order as its result. `inList` fills and reads the
 * shared `service` through `send` and `look`, and many cases switch `isOffline` off between two
 * taps to bring the phone back.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { isAnswered } from '@/platform/connection'
import { dialogs } from '@/platform/dialogs'
import { answerDialog, openPage } from '@/testing/openPage'
import { useWish } from './useWish'

/** What the service has, and whether it can be reached. */
const service = { taken: [] as string[], isOffline: false, cancelled: new Set<string>() }
beforeEach(() => Object.assign(service, { taken: [], isOffline: true, cancelled: new Set() }))

const show = vi.fn()
const asking = { describe: (order: string) => order, more: { another: 'again', show } }

/**
 * An id is the order and its place in `taken`, so A and then B give A0 and B1. Offline, the order
 * is stored before its answer gets lost.
 */
const inList: Parameters<typeof useWish<string>>[0] = {
  async send(order) {
    const id = `${order}${service.taken.length}`
    service.taken.push(id)
    return service.isOffline ? { ok: false, isLost: true } : { ok: true, data: { id } }
  },
  // the list is there before the first order, and again once the phone is back
  look: async () =>
    service.isOffline && service.taken.length
      ? undefined
      : service.taken.map((id) => ({ id, state: service.cancelled.has(id) ? 'over' : undefined })),
}
const open = (options: Partial<typeof inList> = {}) =>
  openPage(() => useWish<string>({ ...inList, ...options })).logic

test.each([
  ['another one', true, 'B', ['A0', 'B1']],
  ['the same once more', true, 'A', ['A0', 'A1']],
  ['a look at the earlier one', false, 'B', ['A0']],
  ['nothing, by the back key', undefined, 'B', ['A0']],
])('after an order that turns out to be done the user wants %s', async (_, answer, next, taken) => {
  const { fulfil } = open(asking)
  expect(await fulfil('A')).toBeUndefined()
  service.isOffline = false
  const end = fulfil(next)
  await vi.waitFor(() => expect(dialogs.modals[0].content).toContain('您之前的A已经成功'))
  dialogs.modals[0].answer(answer)
  expect(await end).toEqual((answer || undefined) && expect.objectContaining({ id: taken[1] }))
  expect(service.taken).toEqual(taken)
  expect(show).toHaveBeenCalledTimes(Number(answer === false))
  // it has been told, and asks nothing again
  await fulfil('C')
  expect(service.taken).toHaveLength(taken.length + 1)
})

test('what was cancelled in the meantime is forgotten without a word', async () => {
  const { fulfil } = open(asking)
  await fulfil('A')
  service.isOffline = false
  // `look` now gives A0 as over, so the wish is dropped and the same order goes out without a
  // question, as A1.
  service.cancelled.add('A0')
  expect(await fulfil('A')).toMatchObject({ id: 'A1' })
})

test('without such a question the same is told as done, and anything else goes out with the next tap', async () => {
  const { fulfil } = open()
  // Both rounds share one page: the first ends with its wish forgotten, so the second starts
  // afresh. A equals the open order and gets its id; B is told of A first, and needs a second tap
  // to be sent as B1.
  for (const [next, ends] of [
    ['A', [expect.objectContaining({ id: 'A0', isEarlier: true })]],
    ['B', [undefined, expect.objectContaining({ id: 'B1' })]],
  ] as const) {
    Object.assign(service, { taken: [], isOffline: true })
    await fulfil('A')
    service.isOffline = false
    for (const end of ends) {
      const tap = fulfil(next)
      if (!end) {
        await vi.waitFor(() => expect(dialogs.modals[0].content).toContain('这次的还没有提交'))
        dialogs.modals[0].answer()
      }
      expect(await tap).toEqual(end)
    }
  }
})

test.each([
  ['looks at another page and comes back', 'back', []],
  ['leaves for good', 'gone', ['B0']],
])('who taps and %s while the list is read', async (_, way, taken) => {
  let answer = () => {}
  const page = openPage(() =>
    useWish<string>({
      ...inList,
      ...asking,
      // Holds the list back until `answer` runs, so that the departure falls between the tap and
      // the sending. Coming back stops the order because `asking` has `more`, which turns
      // `hasAddress` on.
      async look(order) {
        await new Promise<void>((resolve) => (answer = resolve))
        return inList.look!(order)
      },
    }),
  )
  service.isOffline = false
  const end = page.logic.fulfil('B')
  if (way === 'gone') page.close()
  else for (const isShown of [false, true]) await page.show(isShown)
  answer()
  await end
  expect(service.taken).toEqual(taken)
})

test.each([
  ['an older one like it, which nobody takes for it', ['A of last month'], 1],
  ['none, so that the next tap asks nothing', [], 0],
])(
  'an order never arrives, and its list, which could not be read before, turns out to have %s',
  async (_, ids, questions) => {
    let list: { id: string }[] | undefined
    // The first call answers without running `inList.send`, so nothing is stored and the order
    // sent later is A0.
    const send = vi.fn(inList.send).mockResolvedValueOnce({ ok: false, isLost: true })
    const { fulfil } = open({ ...asking, look: async () => list, send })
    service.isOffline = false
    await fulfil('A')
    list = ids.map((id) => ({ id }))
    const end = fulfil('A')
    // Without a list from before the order, an entry can't be told from an older one, so the user
    // is asked; an empty list shows that the order isn't there.
    if (questions) expect(await answerDialog()).toMatch('现在查不到有没有成功')
    expect(await end).toMatchObject({ id: 'A0' })
    expect(send).toHaveBeenCalledTimes(2)
  },
)

test('what comes once is done when its list has it, whether or not that could be read before', async () => {
  let list: { id: string }[] | undefined
  const send = vi.fn(async () => ({ ok: false, isLost: true as const }))
  const { fulfil } = open({ comesOnce: true, look: async () => list, send })
  await fulfil('A')
  // `comesOnce` counts a list that couldn't be read before as empty, so this entry passes for the
  // order and nothing is sent again.
  list = [{ id: 'done' }]
  expect(await fulfil('A')).toMatchObject({ id: 'done' })
  expect(send).toHaveBeenCalledOnce()
})

test.each([0, 1])(
  'a tap without a connection sends and asks nothing, and says so, with %i orders left open',
  async (count) => {
    const { fulfil } = open({ look: async () => undefined })
    // With an order left open, `endEarlier` notices the missing connection; without one, `sendNew`
    // does.
    if (count) await fulfil('A')
    dialogs.toast = undefined
    isAnswered.value = false
    const end = fulfil('A')
    await vi.waitFor(() => expect(dialogs.toast?.text).toBe('网络不可用，请稍后再试'))
    await end
    isAnswered.value = true
    expect(service.taken).toHaveLength(count)
  },
)

test('where nobody can tell about an earlier one, the user decides', async () => {
  let canRead = true
  const { fulfil } = open({ look: async () => (canRead ? [] : undefined) })
  await fulfil('A')
  Object.assign(service, { isOffline: false })
  canRead = false
  // Declining leaves the wish of A open, so the second tap is asked again.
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
