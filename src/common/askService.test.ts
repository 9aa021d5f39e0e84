/*
 * Runs `askService` and its helpers against a stubbed `fetch`, to check which answers count as
 * success and what the user gets to read otherwise. Calls wrapped in `useBusy().once` stand for
 * taps, which matters because some refusals are told after a tap alone. Dialogs are read from the
 * shared `dialogs` state, and a test that expects one has to answer it before the call can end.
 */
import { expect, test, vi } from 'vitest'
import { loginExpired } from '@rules/answers'
import { dialogs } from '@/platform/dialogs'
import { open } from '@/platform/pages'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { askList, askListPart, askService, notDone, showRefusal } from './askService'
import { loadOnShow } from './loadOnShow'
import { useBusy } from './useBusy'
import { usePagedList } from './usePagedList'

function answerWith(answer: () => Promise<Response>) {
  vi.stubGlobal('fetch', answer)
}

// A flag outweighs the code, so `isSucess: false` with 200 is a refusal. Without a flag the code
// decides: 103 refuses even beside data. With neither, data that is present is enough, so an empty
// array succeeds, while null is dropped first and leaves nothing.
test.each([
  [{ isSucess: true }, true],
  [{ is_success: true }, true],
  [{ code: 200 }, true],
  [{ isSucess: false, code: 200 }, false],
  [{ data: [] }, true],
  [{ data: 0, code: 200 }, true],
  [{ data: { reason: '' }, code: 103 }, false],
  [{ data: [1], is_success: false }, false],
  [{ message: '' }, false],
  [{ data: null }, false],
  ['<html>', false],
  [null, false],
])('an answer %j counts as %s', async (answer, ok) => {
  answerWith(async () => Response.json(answer))
  expect((await askService('a/', {}, { refusal: false })).ok).toBe(ok)
})

// `byData` overrules the flag for an object or array with at least one key: `[1]` passes, `[]` and
// the text "0" don't. An expired login stays a refusal although `counts` stands beside it.
test.each([
  [{ data: [1], isSucess: false }, true],
  [{ data: [], isSucess: false }, false],
  [{ data: '0', isSucess: false }, false],
  [{ data: { counts: 0 }, isSucess: false, message: loginExpired }, false],
])('for what is read by its data alone %j counts as %s', async (answer, ok) => {
  answerWith(async () => Response.json(answer))
  expect((await askService('a/', {}, { refusal: false, byData: true })).ok).toBe(ok)
})

// Success without fields gives an empty object, and undefined is kept for a refusal, so that a
// caller can tell the two apart.
test.each([
  [{ isSucess: true }, {}],
  [{ isSucess: true, data: [] }, {}],
  [{ isSucess: true, data: { counts: 0 } }, { counts: 0 }],
  [{ isSucess: false, data: [] }, undefined],
])('a list with other fields beside it that comes as %j holds %j', async (answer, found) => {
  answerWith(async () => Response.json(answer))
  expect(await askListPart('a/')).toEqual(found)
})

test('a lost connection ends its own loading indicator only, and nothing is thrown', async () => {
  let lose = (_failure: Error) => {}
  // Hands `reject` out to `lose`, so that the first call fails at a chosen moment, after the
  // second has put up its indicator.
  answerWith(() => new Promise((_, reject) => (lose = reject)))
  const lost = askService('a/', {}, { loading: '加载中' })
  answerWith(() => new Promise(() => {}))
  void askService('b/', {}, { loading: '提交中' })
  expect(dialogs.loadings).toHaveLength(2)
  lose(new TypeError('no connection'))
  expect(await lost).toMatchObject({ ok: false, isLost: true })
  expect(dialogs.loadings).toEqual([{ text: '提交中' }])
})

test('a tap while the service is away says why nothing happens', async () => {
  answerWith(async () => {
    throw new TypeError('no connection')
  })
  const { logic } = openPage(() => useBusy().once(() => askService('a/')))
  await logic()
  expect(dialogs.toast?.text).toBe('网络连接不可用，请检查网络')
})

// `ways` is the number of pages opened in each round: both the login and the customer service take
// one, a service that is down leads nowhere.
test.each([
  ['an expired login', { isSucess: false, message: loginExpired }, loginExpired, 1],
  ['a barred account', { isSucess: false, message: '账户异常', code: '105' }, '账户异常', 1],
  ['a service that is down', '<html>', '服务暂时不可用，请稍后再试', 0],
])('calls that fail together for %s say so once each time', async (_, answer, text, ways) => {
  await logIn()
  answerWith(async () => Response.json(answer))
  // The second round proves that a closed dialog's text has left `shown`; if it stayed there, the
  // same refusal would never be told again.
  for (const time of [1, 2]) {
    // Both calls go out before the dialog is answered, so that the later refusal finds the first
    // one's promise in `shown` and shares it.
    const calls = Promise.all([askService('a/'), askService('b/')])
    expect(await answerDialog()).toBe(text)
    await calls
    expect(dialogs.modals).toEqual([])
    expect(open).toHaveBeenCalledTimes(time * ways)
  }
})

test('a guest is told of no expired login: the page offers one, and a tap leads there', async () => {
  answerWith(async () => Response.json({ isSucess: false, message: loginExpired }))
  const ask = () => askService('a/')
  // A load returns before any dialog, as its page has a place for the refusal; the tap below gets
  // as far as `explain`, which opens the login without asking when there is no user.
  await openPage(() => loadOnShow(ask, () => {})).logic()
  expect([dialogs.modals, vi.mocked(open).mock.calls]).toEqual([[], []])
  await openPage(() => useBusy().once(ask)).logic()
  expect(dialogs.modals).toEqual([])
  expect(open).toHaveBeenCalledWith('/pages/login/login', undefined)
})

// The first row gets its words inside `askService`, because a tap is under way; the second keeps
// silent there and gets them from `showRefusal`.
test.each([
  ['a request', () => askService('a/')],
  ['a request whose page tells of refusals', async () => showRefusal(await askQuietly())],
])('%s that a tap sends is never refused in silence', async (_, ask) => {
  answerWith(async () => Response.json({ isSucess: false, message: '' }))
  const { logic: tap } = openPage(() => useBusy().once(ask))
  void tap()
  expect(await answerDialog()).toBe(notDone)
})

/**
 * May stand below the table that uses it, since the arrow function there doesn't run until its
 * test does.
 */
const askQuietly = () => askService('a/', {}, { refusal: false })

// `askList` shows no dialog by default, so the service's words have to reach the list's own
// `refusal`.
test('a refused list tells why', async () => {
  answerWith(async () => Response.json({ isSucess: false, message: '暂无数据' }))
  const { logic: list } = openPage(() => usePagedList(() => askList('a/')))
  await list.more()
  expect([list.status.value, list.refusal.value]).toEqual(['failed', '暂无数据'])
})
