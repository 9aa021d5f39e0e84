/*
 * Checks which token is kept after a WeChat login and a change of number, and that Alipay isn't
 * opened without an authorisation. The service's answers are queued on the mocked `fetch`, one for
 * each request.
 */
import { expect, test, vi } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { answerDialog } from '@/testing/openPage'
import { changeMobile } from './account'
import { authorizeAlipay, loginByWeixin } from './loginWays'
import { saveUser, user } from '../user'

vi.mock('@/platform/otherApps', () => ({
  authorizeWeixin: async () => 'code',
  loginAlipay: vi.fn(),
}))

const answerWith = (answer: unknown) =>
  vi.mocked(fetch).mockResolvedValueOnce(Response.json(answer))
const answer = { username: 'heron', token: 'of another kind', zivud_auth: 'the one' }

test('the token of a WeChat login and of a new number comes in a field of its own', async () => {
  answerWith({ isSucess: true, data: answer })
  const login = await loginByWeixin()
  expect(login?.token).toBe('the one')

  // `changeMobile` saves the answer only if the same username is still logged in afterwards, so a
  // user must be stored first.
  saveUser(login!)
  answerWith({ isSucess: true, data: { ...answer, zivud_auth: 'the next' } })
  await changeMobile('13900000001')
  expect(user.value?.token).toBe('the next')
})

test('Alipay opens only with an authorisation', async () => {
  answerWith({ isSucess: false, message: '暂未开放', data: [] })
  // Both run together, since the refusal's dialog has to be answered while `authorizeAlipay` is
  // under way.
  const [message, code] = await Promise.all([answerDialog(), authorizeAlipay()])
  expect([message, code, dialogs.modals]).toEqual(['暂未开放', '', []])
})
