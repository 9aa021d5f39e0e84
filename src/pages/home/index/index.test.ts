/*
 * Runs the home tab's logic against a mocked `fetch` and looks at its state, the pages it opens
 * and the requests it sends. One test follows the grid's entries for a guest and for a user, one a
 * logout while the page is hidden, and one a start on which several answers go wrong. The first
 * two wait until the main parts have loaded, so that no late answer changes what they compare.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { open } from '@/platform/pages'
import { removeStorage } from '@/platform/storage'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { entries } from './entries'
import { useIndex } from './index'

/** What the page has asked for so far: "step1", "userinfo" … */
function asked(): string[] {
  // The action stands in the body of a request that has one, otherwise in the address. A request
  // without any action makes this throw instead of being passed over.
  return vi.mocked(fetch).mock.calls.map(([address, request]) => {
    const body = String(request?.body ?? '')
    return /action=(\w+)/.exec(body || String(address))![1]
  })
}

/**
 * Waits for one value out of each of four answers: step1, step2, app_setting and last_progress.
 * The member's own requests are not among them, so a test that needs those waits for them itself.
 */
async function openLoaded() {
  const page = openPage(useIndex)
  await vi.waitFor(() => {
    expect(page.logic.nowList.value?.name).toBeTruthy()
    expect(page.logic.gonggao.value?.message).toBeTruthy()
    expect(page.logic.appSetting.value?.sell_title).toBeTruthy()
    expect(page.logic.progressData.value.title).toBeTruthy()
  })
  return page
}

/**
 * Clearing first ties the last call to this visit. If the visit opens nothing at once, there is no
 * last call and the helper throws.
 */
const openedBy = (visit: () => void) => {
  vi.mocked(open).mockClear()
  visit()
  return vi.mocked(open).mock.lastCall![0]
}

test('every entry leads a user to its page, and a guest to the login where it needs one', async () => {
  const { logic } = await openLoaded()
  const targets = () =>
    entries.map(({ target, login }) => openedBy(() => logic.visit(target, login)))
  const forGuests = entries.map(({ target, login }) => (login ? '/pages/login/login' : target))
  expect(targets()).toEqual(forGuests)
  expect(asked()).not.toContain('userinfo')

  await logIn()
  // No member with `is_hhr` on is held yet, so a logged-in user reaches `/pages/lnzCome/lnzCome`
  // in place of the partners' centre. A guest never gets as far as that swap, since the login
  // comes first.
  expect(targets()).toEqual(
    entries.map(({ target }) =>
      target === '/pages/hhrCenter/hhrCenter' ? '/pages/lnzCome/lnzCome' : target,
    ),
  )
  logic.member.value = { is_hhr: 1 } as never
  expect(openedBy(() => logic.visit('/pages/hhrCenter/hhrCenter', true))).toBe(
    '/pages/hhrCenter/hhrCenter',
  )
})

test('what belongs to the account goes with it; the rest of the page stays', async () => {
  await logIn()
  const { logic, show } = await openLoaded()
  await vi.waitFor(() =>
    expect([logic.member.value?.username, Number(logic.discount.value)]).toEqual(['luniao', 9]),
  )
  // Both are expected to be false in the end, so they are set to true here; otherwise the check
  // could pass without any reset.
  logic.nftFlag.value = true
  logic.birthadyCheck.value = true
  await show(false)
  // The user goes while the page is hidden, so the values have to be dropped by the time it is
  // shown again.
  removeStorage('key')
  await show(true)
  const { member, yuyuestatus, nftFlag, userVipL, discount, birthadyCheck, nowList } = logic
  expect(
    [member, yuyuestatus, nftFlag, userVipL, discount, birthadyCheck].map(({ value }) => value),
  ).toEqual([undefined, undefined, false, 1, '', false])
  expect(nowList.value).toBeDefined()
})

test('a part that is refused, lost or odd leaves the others standing', async () => {
  // Taken before the mock is replaced: read inside the new implementation, it would be that
  // implementation itself and call itself without end.
  const service = vi.mocked(fetch).getMockImplementation()!
  // Each answer fails in its own way: step1 is refused, app_setting has the text "200" where the
  // code compares with the number 200, last_progress is no JSON, and vipinterest_new names level 7
  // without any discounts.
  const odd: Record<string, () => Response> = {
    step1: () => Response.json({ isSucess: false, message: '系统繁忙' }),
    app_setting: () => Response.json({ code: '200', data: { sell_title: 'wrong' } }),
    last_progress: () => new Response('<html>'),
    vipinterest_new: () => Response.json({ isSucess: true, data: { vip: 7 } }),
  }
  vi.mocked(fetch).mockImplementation(async (address, request) => {
    const text = String(request?.body ?? '') || String(address)
    return odd[/action=(\w+)/.exec(text)![1]]?.() ?? service(address, request)
  })
  const { logic } = openPage(useIndex)
  await vi.waitFor(() => expect(dialogs.modals[0]?.content).toBe('系统繁忙'))
  // `askMain` closes the pop-ups for a reply that is neither ok nor lost, which is what turns
  // `ad3flag` false below.
  dialogs.modals[0].answer(true)
  await vi.waitFor(() => expect(logic.gonggao.value?.gonggao).toBe('true'))
  await vi.waitFor(() => expect(logic.ad3flag.value).toBe(false))
  expect([logic.appSetting.value, logic.progressData.value, logic.nowList.value]).toEqual([
    {},
    {},
    undefined,
  ])
})

// The list of modals is shared by the tests, and `modals[0]` has to be one of the running test.
beforeEach(() => (dialogs.modals = []))
