/*
 * Tests the draw page and its notice of new cards: what a tap costs, what happens when a reply is
 * late or lost, and how the cards are laid out. Tests that need a page ready for a tap start from
 * openArmed, then steer the service's replies and look at the requests that were sent, the prize
 * shown or the draws that the service still counts.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { askPart } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { signed } from '@/common/who'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { layOut, type PrizeConfig, useDraw } from './draw'
import { useDrawCards } from './drawCards'

beforeEach(async () => {
  await logIn()
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
})
afterEach(() => void vi.useRealTimers())

async function openArmed() {
  const { logic } = openPage(useDraw)
  // The draws left have to be known first; wrapRoute and the second that follows then make the
  // cards ready to be tapped.
  await vi.waitFor(() => expect(logic.times.value).toBeGreaterThan(0))
  logic.wrapRoute()
  await vi.advanceTimersByTimeAsync(1000)
  return logic
}

const askConfig = () => askPart<PrizeConfig>('promotionjgg/list', signed('username'))

test('the notice of new cards stays until it is closed, though they are told of once', async () => {
  const { logic, show } = openPage(() => useDrawCards(() => {}))
  await vi.waitFor(() => expect(logic.newCount.value).toBe(1))
  await show(false)
  await show(true)
  // The second count shows that coming back has asked again; the short wait after it gives that
  // answer time to arrive.
  await vi.waitFor(() => expect(sent('promotionjgg/count')).toHaveLength(2))
  await vi.advanceTimersByTimeAsync(100)
  expect(logic.newCount.value).toBe(1)
})

test('a card that is tapped before it is known how many draws are left waits for that', async () => {
  let arrive = () => {}
  const late = new Promise<void>((resolve) => (arrive = resolve))
  answerWith('promotionjgg/list', async (serve) => {
    await late
    return serve()
  })
  answerWith('promotionjgg/prize_draw', () => Response.json({ isSucess: true, data: { id: '' } }))
  const { logic } = openPage(useDraw)
  logic.wrapRoute()
  await vi.advanceTimersByTimeAsync(1000)
  // Not awaited, as the list is held back until arrive runs on the next line.
  const tap = logic.check(2)
  arrive()
  await tap
  expect(sent('promotionjgg/prize_draw')).toHaveLength(1)
})

test('a draw takes one card, also with a second tap', async () => {
  const page = await openArmed()
  const before = page.times.value
  await Promise.all([page.check(2), page.check(3)])
  await vi.advanceTimersByTimeAsync(1000)
  expect(page.won.value).toMatchObject({ title: '毛绒小熊 玩偶抱枕' })
  expect(Number((await askConfig())!.user_join_count)).toBe(before - 1)
})

test.each([
  ['brought something takes no other card', true],
  ['came to nothing is made up for', false],
])('a draw whose answer got lost and that %s', async (_, isDrawn) => {
  const page = await openArmed()
  const before = page.times.value
  answerWith('promotionjgg/prize_draw', async (serve) => {
    // The request under way is already among those sent, so only the first one gets lost. In one
    // row the service draws before the reply is thrown away, in the other the draw doesn't reach
    // it.
    if (sent('promotionjgg/prize_draw').length > 1) return serve()
    if (isDrawn) await serve()
    throw new Error('lost')
  })
  let words = ''
  if (isDrawn) void answerDialog().then((text) => (words = text))
  const tap = page.check(2)
  // Either sign will do: the words of the dialog, or a page that isn't busy any more.
  await vi.waitFor(() => expect(page.isBusy.value && !words).toBe(false))
  await tap
  expect(page.isArmed.value).toBe(!isDrawn)
  if (isDrawn) expect(words).toContain('我的奖品')
  else await page.check(2)
  expect(sent('promotionjgg/prize_draw')).toHaveLength(isDrawn ? 1 : 2)
  // Both rows cost one draw: with 3 before, 2 are left, whether one request was sent or two.
  expect(Number((await askConfig())!.user_join_count)).toBe(before - 1)
})

test('won coins are reported again, word for word, when no answer came', async () => {
  const page = await openArmed()
  const [item] = readList((await askConfig())!.items)
  const won = { ...item, typeid: '9', itemid: '77' }
  answerWith('promotionjgg/prize_draw', () => Response.json({ isSucess: true, data: won }))
  let isLost = true
  answerWith('credit/add', () => {
    if (isLost) throw new Error('lost')
    return Response.json({ isSucess: true })
  })
  await page.check(0)
  await vi.advanceTimersByTimeAsync(300)
  // From here on a report gets through, so the repeated one can end the draw.
  isLost = false
  const question = answerDialog()
  await vi.advanceTimersByTimeAsync(100)
  expect(await question).toContain('还没有确认到账')
  await vi.waitFor(() => expect(page.won.value).toMatchObject({ itemid: '77' }))
  const [first, second] = sent('credit/add')
  expect(second).toEqual(first)
})

test.each([
  ['that lay there', '1', ['a', 'b', 'c']],
  ['that lay elsewhere', 2, ['a', 'new', 'b']],
  ['that lay nowhere', 9, ['a', 'new', 'c']],
])('the tapped card shows a prize %s', (_, id, expected) => {
  // Ids match across strings and numbers. With id 2 the tapped second card becomes "new" and its
  // "b" moves to the third place; an id that no item has only replaces the tapped card.
  const items = [{ id: 0 }, { id: 1 }, { id: '2' }]
  expect(layOut(['a', 'b', 'c'], items, 1, { id, thumb: 'new' })).toEqual(expected)
})
