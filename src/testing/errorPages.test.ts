import { expect, test, vi } from 'vitest'
import { follow } from '@/common/community/following'
import { like } from '@/common/community/likes'
import { loginByAlipay } from '@/common/account/loginWays'
import { usePledge } from '@/common/pets/usePledge'
import { dialogs } from '@/platform/dialogs'
import { type TeamComment, useStarshow } from '@/pages/charity/starshow/starshow'
import { useAntForest } from '@/pages/eco/antForest/antForest'
import { useCloudPet } from '@/pages/pets/cloudPet/cloudPet'
import { answerWith } from './calls'
import { logIn } from './logIn'
import { openPage } from './openPage'

vi.mock('@/platform/otherApps', () => ({ authorizeWeixin: vi.fn(), loginAlipay: async () => 'a' }))

const post = { itemid: 1, is_zan: false, zannum: 0 }
const heart = { itemid: '1', ispoint: 0, point: 0 } as TeamComment
const adoption = {
  query: 'promotionanimal/adoptquery',
  say: 'promotionanimal/adoptsay',
  type: 'adopt',
  template: '',
  reminder: '',
}

const openTeam = () => openPage(useStarshow, { itemid: '602' }).logic

test.each([
  ['aliapp/bind', loginByAlipay],
  ['aliapp/bind', () => openPage(useAntForest).logic.alilogin()],
  ['user/userinfo', () => openPage(useAntForest).logic.alilogin()],
  ['user/dianzan', () => like(post)],
  ['club/follow', () => follow({ username: 'azhe', groupid: 6 })],
  ['promotionanimal/adoptinteract', () => openPage(useCloudPet).logic.care(2)],
  ['promotionanimal/adoptsay', () => openPage(() => usePledge(adoption)).logic.pledge()],
  ['promotionstar/point', () => openTeam().like(heart)],
  ['promotionstar/delcomment', () => openTeam().remove('1')],
])("a tap that gets a gateway's error page from %s says so", async (endpoint, tap) => {
  await logIn()
  answerWith(endpoint, () => new Response('<html>Bad Gateway</html>', { status: 502 }))
  dialogs.toast = undefined
  await tap()
  await vi.waitFor(() => expect(dialogs.toast?.text).toBe('服务暂时不可用，请稍后再试'))
})
