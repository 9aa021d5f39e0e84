/*
 * Checks what a user is told when a gateway's HTML error page arrives in place of the service's
 * answer. The first table puts a 502 page there without calling the service, so nothing was done,
 * and expects the toast that the service is unavailable. The second lets the service act before a
 * 504 page hides its answer, and expects no toast. The rows of `looking` run through both, as
 * their pages find out afterwards how things stand.
 */
import { expect, test, vi } from 'vitest'
import { follow } from '@/common/community/following'
import { like } from '@/common/community/likes'
import { loginByAlipay } from '@/common/account/loginWays'
import { usePledge } from '@/common/pets/usePledge'
import { dialogs } from '@/platform/dialogs'
import { useStarshow } from '@/pages/charity/starshow/starshow'
import { useAntForest } from '@/pages/eco/antForest/antForest'
import { useCloudPet } from '@/pages/pets/cloudPet/cloudPet'
import { answerWith } from './calls'
import { logIn } from './logIn'
import { openPage } from './openPage'

// `loginAlipay` resolves at once to 'a', so the Alipay rows get past the other app without a
// phone.
vi.mock('@/platform/otherApps', () => ({ authorizeWeixin: vi.fn(), loginAlipay: async () => 'a' }))

const post = { itemid: 1, is_zan: false, zannum: 0 }
const adoption = {
  query: 'promotionanimal/adoptquery',
  say: 'promotionanimal/adoptsay',
  type: 'adopt',
  template: '',
  reminder: '',
}

const isThere = (content: () => unknown) => vi.waitFor(() => expect(content()).toBeTruthy())

/**
 * Waits for the comments, because the rows that call it take `comment.value[0]`.
 */
async function openTeam() {
  const { logic } = openPage(useStarshow, { itemid: '602' })
  await isThere(() => logic.comment.value.length)
  return logic
}

/** After these the page looks how things stand. */
const looking: [string, () => Promise<void>][] = [
  [
    'promotionanimal/adoptinteract',
    async () => {
      const page = openPage(useCloudPet).logic
      await isThere(() => page.pet)
      await page.care(2)
    },
  ],
  [
    'promotionanimal/adoptsay',
    async () => {
      const { answer, isBusy, pledge } = openPage(() => usePledge(adoption)).logic
      await isThere(() => answer.value)
      pledge()
      // `pledge` isn't awaited; its end shows in `isBusy`, which has to be true by the time
      // `pledge` returns, or this wait would pass too early.
      await isThere(() => !isBusy.value)
    },
  ],
  [
    'promotionstar/point',
    async () => {
      const team = await openTeam()
      await team.like(team.comment.value[0])
    },
  ],
]

test.each<[string, () => unknown]>([
  ['aliapp/bind', loginByAlipay],
  ['aliapp/bind', () => openPage(useAntForest).logic.alilogin()],
  ['user/userinfo', () => openPage(useAntForest).logic.alilogin()],
  ['user/dianzan', () => like(post)],
  ['club/follow', () => follow({ username: 'azhe', groupid: 6 })],
  ...looking,
  [
    'promotionstar/delcomment',
    async () => {
      const { comment, remove } = await openTeam()
      await remove(comment.value[0].itemid)
    },
  ],
])("a tap that gets a gateway's error page from %s says so", async (endpoint, tap) => {
  await logIn()
  answerWith(endpoint, () => new Response('<html>Bad Gateway</html>', { status: 502 }))
  dialogs.toast = undefined
  await tap()
  await vi.waitFor(() => expect(dialogs.toast?.text).toBe('服务暂时不可用，请稍后再试'))
})

test.each(looking)(
  "what %s has done before a gateway's error page came isn't called undone",
  async (endpoint, tap) => {
    await logIn()
    answerWith(endpoint, async (serve) => {
      await serve()
      return new Response('<html>Gateway Timeout</html>', { status: 504 })
    })
    dialogs.toast = undefined
    await tap()
    // Read right after the tap with no waiting, so a row of `looking` must itself wait until its
    // work is over.
    expect(dialogs.toast).toBeUndefined()
  },
)
