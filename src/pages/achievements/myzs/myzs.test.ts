/*
 * Checks the page of medals and certificates against the test service, with a login before each
 * test. A helper opens the page and waits until its main answers are in, so that later steps start
 * from a settled state. The tests then follow newly lit medals, paging, the claim of a medal, the
 * poster, and what is left once the login is gone.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { changeUser, user } from '@/common/user'
import { open } from '@/platform/pages'
import { removeStorage } from '@/platform/storage'
import { answerWith } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useMyzs } from './myzs'

/**
 * `vi.mock` is moved above the imports, so the mock its factory returns has to be created by
 * `vi.hoisted`.
 */
const share = vi.hoisted(() => vi.fn(async () => true))
vi.mock('@/platform/share', () => ({ share, missingApp: () => '' }))

beforeEach(logIn)

async function openLoaded(query = {}) {
  const page = openPage(useMyzs, query)
  await vi.waitFor(() => {
    expect(page.logic.allAttainment.value).toBeDefined()
    // The groups fall back to an empty list before the answer, so their number shows that it has
    // come.
    expect(page.logic.sortGroup.value).toHaveLength(5)
    expect(page.logic.zslists.status.value).toBe('more')
  })
  return page
}

test('newly lit medals are shown one by one, and only once', async () => {
  const { logic, show } = await openLoaded()
  // There are two new medals: the first call moves from 0 to 1, and the second finds 1 to be the
  // last place and closes the display.
  expect([logic.UnlockFlag.value, logic.currentItemId.value]).toEqual([true, 0])
  logic.UnlockNext()
  expect([logic.UnlockFlag.value, logic.currentItemId.value]).toEqual([true, 1])
  logic.UnlockNext()
  expect(logic.UnlockFlag.value).toBe(false)
  await show(false)
  await show(true)
  await vi.waitFor(() => expect(logic.zslists.status.value).not.toBe('loading'))
  expect(logic.UnlockFlag.value).toBe(false)
})

test('with an expired login nobody reads that they have won nothing', async () => {
  changeUser({ token: 'expired' })
  const { logic } = openPage(useMyzs)
  await vi.waitFor(() => expect(logic.medals.refusal.value).toContain('登录过期'))
  expect([logic.medals.hasFailed.value, logic.allAttainment.value]).toEqual([true, undefined])
})

test('a new show replaces the certificates, from the first page to the one reached', async () => {
  const { logic, show } = await openLoaded({ num: '1' })
  const { items, more } = logic.zslists
  await more()
  // Fourteen certificates in all: nine on the first page make three full rows, and the five on the
  // second make rows of 3 and 2.
  const lengths = [3, 3, 3, 3, 2]
  expect(items.value.map((row) => row.length)).toEqual(lengths)
  await show(false)
  await show(true)
  await vi.waitFor(() => expect(logic.zslists.status.value).not.toBe('loading'))
  expect([logic.tab.value, items.value.map((row) => row.length)]).toEqual([1, lengths])
})

test('a refused claim shows why and changes nothing; a granted one shows the medal', async () => {
  const { logic } = await openLoaded()
  // `goGet` reads the activity without checking that it is there, so it may be called only after
  // this.
  await vi.waitFor(() => expect(logic.xshdData.value).toBeDefined())
  let hasEnded = true
  answerWith('promotionmedal/getmedal', (serve) =>
    hasEnded ? Response.json({ isSucess: false, message: '活动已结束' }) : serve(),
  )
  const [message] = await Promise.all([answerDialog(), logic.goGet()])
  expect([message, vi.mocked(open).mock.calls]).toEqual(['活动已结束', []])

  hasEnded = false
  await logic.goGet()
  // The index is that of the last group holding a medal of the activity's kind, and both values
  // are passed as text.
  const medal = { navIndex: '3', navitemid: '401' }
  expect(open).toHaveBeenCalledWith('/pages/myzsDetail/myzsDetail', medal)
})

test('no address that is shown or shared holds the login token', async () => {
  const { logic, close } = await openLoaded()
  logic.openPoster()
  await vi.waitFor(() => expect(logic.shareAct.value).toMatch(/^blob:/))
  await logic.SharePicture()
  const { token } = user.value!
  // Shows that the picture's address really was shared; without it, the next check would also pass
  // if nothing had been shared.
  expect(JSON.stringify(share.mock.calls)).toContain(logic.shareAct.value)
  expect(JSON.stringify([share.mock.calls, logic.shareAct.value])).not.toContain(token)
  close()
  expect(logic.shareAct.value).toBe('')
})

test('a poster that got lost can be asked for again', async () => {
  const { logic } = await openLoaded()
  // The loss is arranged only after the page has loaded, so that it meets the poster and not one
  // of the page's own requests.
  vi.mocked(fetch).mockRejectedValueOnce(new TypeError('Failed to fetch'))
  logic.openPoster()
  await vi.waitFor(() => expect(logic.posterFailed.value).toBe(true))
  logic.reloadPoster()
  await vi.waitFor(() => expect(logic.shareAct.value).toMatch(/^blob:/))
  expect(logic.posterFailed.value).toBe(false)
})

test('what belongs to the account goes with it, and a guest is led to the login', async () => {
  const { logic, show } = await openLoaded()
  await show(false)
  removeStorage('key')
  await show(true)
  // A missing group gives NaN and keeps the wait going, so this passes only once a first group
  // with a count of zero is there.
  await vi.waitFor(() => expect(Number(logic.sortGroup.value[0]?.get_counts)).toBe(0))
  expect([logic.xshdData.value, logic.zslists.items.value]).toEqual([undefined, []])
  logic.show(0, '101')
  expect(open).toHaveBeenCalledWith('/pages/login/login', undefined)
})
