/*
 * Takes the login page through its ways in: SMS code, password, WeChat and the carrier's one-click
 * screen. The tests check what is stored, which events go out and whether the page gives way, also
 * when answers get lost, the page is left or the storage is full. Dialogs hold a login up until
 * they are answered, hence the pairs of answerDialog and login that run side by side.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { globalState } from '@/common/state'
import { user } from '@/common/user'
import { dialogs } from '@/platform/dialogs'
import { listen } from '@/platform/events'
import { identifyPhone } from '@/platform/oneClick'
import { authorizeWeixin } from '@/platform/otherApps'
import { back, redirect } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import { answerWith, sent } from '@/testing/calls'
import { answerDialog, openPage } from '@/testing/openPage'
import { useLogin } from './login'

// Stands in for the other apps, so that a WeChat login gets its code at once.
vi.mock('@/platform/otherApps', () => ({
  authorizeWeixin: vi.fn(async () => 'code'),
  loginAlipay: vi.fn(),
}))

// The state is shared by the tests, and the one-click test switches this on.
beforeEach(() => void (globalState.prelogin = false))
// Also runs after a failed test, so faked timers don't reach the next one.
afterEach(() => vi.useRealTimers())

/** The login page with a mobile number and the code that was sent to it. */
async function openWithCode(mobile: string, query = {}) {
  const page = openPage(useLogin, query)
  page.logic.mobile.value = mobile
  // card returns no promise; the button's text is what tells that the countdown has begun.
  page.logic.card()
  await vi.waitFor(() => expect(page.logic.buttonText.value).toBe('60s后再次获取'))
  page.logic.code.value = '123456'
  return page
}

test('a new number is registered; a double tap logs in once and goes back once', async () => {
  const { logic } = await openWithCode(' 139 0000 0002 ', { type: 'price' })
  const priceTip = vi.fn()
  // Listens before the login, since the event goes out while it runs.
  const stop = listen('priceTip', priceTip)
  logic.changexy()
  await Promise.all([logic.login(), logic.login()])
  stop()

  expect(user.value).toMatchObject({
    mobile: '13900000002',
    token: expect.stringMatching(/\w{32}/),
  })
  expect(getStorage('is_new')).toBe(1)
  // The list has to match in length too, so the double tap made one request.
  expect(sent('brand/register_login')).toMatchObject([{ device: 'android' }])
  expect(priceTip).toHaveBeenCalledOnce()
  expect(back).toHaveBeenCalledOnce()
})

test('a code that is on its way says so', async () => {
  const { logic } = openPage(useLogin)
  logic.mobile.value = '13900000009'
  logic.card()
  expect(dialogs.loadings).toMatchObject([{ text: '加载中' }])
  await vi.waitFor(() => expect(dialogs.loadings).toEqual([]))
})

// Each step fills in just what the last message asked for, so the next check in line is the one
// that answers. The wrong code is refused last, after the agreements.
test('what is missing is asked for in order', async () => {
  const { logic } = openPage(useLogin)
  const refusal = async () => (await Promise.all([answerDialog(), logic.login()]))[0]
  logic.card()
  expect(await answerDialog()).toBe('请输入手机号码！')
  expect(await refusal()).toBe('请输入手机号码和验证码！')
  logic.mobile.value = '13900000002'
  logic.code.value = '000000'
  expect(await refusal()).toMatch(/^请先阅读并同意/)
  logic.changexy()
  expect(await refusal()).toBe('验证码错误或已过期')
  expect(user.value).toBeUndefined()
})

test('the code button waits a minute, and its timer ends with the page', async () => {
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] })
  const { logic, close } = await openWithCode('13900000003')
  // Counted after the first code was sent: a tap during the countdown must add no request.
  const calls = vi.mocked(fetch).mock.calls.length
  logic.card()
  expect(fetch).toHaveBeenCalledTimes(calls)
  vi.advanceTimersByTime(1000)
  expect(logic.buttonText.value).toBe('59s后再次获取')
  // With the second before, the 60 are over and the button offers a code again.
  vi.advanceTimersByTime(59_000)
  expect(logic.buttonText.value).toBe('获取验证码')
  close()
  expect(vi.getTimerCount()).toBe(0)
})

test('by password, and a refusal keeps what was typed', async () => {
  const { logic } = openPage(useLogin)
  // Tab 1 makes the same login button go by password.
  logic.tab.value = 1
  logic.username.value = 'luniao'
  logic.password.value = 'wrong'
  logic.changexy()
  const [message] = await Promise.all([answerDialog(), logic.login()])
  expect([message, logic.username.value]).toEqual(['用户名或密码错误', 'luniao'])
  // Only the password is typed again; name and agreement still stand from the refused attempt.
  logic.password.value = 'luniao123'
  await logic.login()
  expect(user.value?.truename).toBe('小鹭')
})

test('a new WeChat user binds a number next, a known one goes back', async () => {
  const { logic } = openPage(useLogin)
  logic.changexy()
  // The first tap fails at WeChat itself, and the page stays usable for the next.
  vi.mocked(authorizeWeixin).mockRejectedValueOnce(new Error('refused'))
  await logic.wxlogin()
  expect(user.value).toBeUndefined()

  await logic.wxlogin()
  expect(redirect).toHaveBeenCalledWith('/pages/bindMobile/bindMobile', undefined)

  // Planted by hand, to show that the login of a known user clears it.
  setStorage('is_new', 1)
  await logic.wxlogin()
  expect(back).toHaveBeenCalledOnce()
  expect(getStorage('is_new')).toBeUndefined()
})

test('the one-click screen covers the page where the carrier has it ready', async () => {
  // Set before the page opens, because the page tries the screen during its setup.
  globalState.prelogin = true
  const { logic } = openPage(useLogin)
  await vi.waitFor(() => expect(logic.isScreenOpen.value).toBe(true))
  await expect(identifyPhone()).rejects.toThrow()

  // 30002 closes the screen and keeps the page, while 30006 goes back. Once a login has succeeded,
  // 30006 adds no second step back: the count stays at one.
  logic.leaveScreen(30002)
  expect([logic.prelogin.value, logic.isScreenOpen.value]).toEqual([false, false])
  logic.leaveScreen(30006)
  expect(back).toHaveBeenCalledOnce()
  logic.loginStatus.value = true
  logic.leaveScreen(30006)
  expect(back).toHaveBeenCalledOnce()
})

test('a login that ends after its page was left stores the user and moves nobody', async () => {
  const { logic, show } = await openWithCode('13900000004')
  logic.changexy()
  const login = logic.login()
  // The page is hidden while the login is still waiting for its answer.
  await show(false)
  await login
  expect(user.value?.mobile).toBe('13900000004')
  expect(back).not.toHaveBeenCalled()
  expect(dialogs.loadings).toEqual([])
})

test('a phone without room for the login says so, and the page stays', async () => {
  const { logic } = openPage(useLogin)
  logic.tab.value = 1
  Object.assign(logic.username, { value: 'luniao' })
  Object.assign(logic.password, { value: 'luniao123' })
  logic.changexy()
  // Each write fails from here on, so the service accepts the login but the phone can't keep it.
  const setItem = vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new DOMException('', 'QuotaExceededError')
  })
  const [message] = await Promise.all([answerDialog(), logic.login()])
  // Restored before the checks, so that a failing one doesn't leave the storage broken.
  setItem.mockRestore()
  expect(message).toMatch('存储空间不足')
  expect([user.value, vi.mocked(back).mock.calls]).toEqual([undefined, []])
})

test('whose first login was never answered is still new at the next one', async () => {
  // The same code twice makes both taps the same WeChat user, whom the service has registered by
  // the second.
  vi.mocked(authorizeWeixin).mockResolvedValueOnce('late').mockResolvedValueOnce('late')
  const { logic } = openPage(useLogin)
  logic.changexy()
  const answerAgain = loseAnswers('webln/bind')
  await logic.wxlogin()
  expect(getStorage('is_new')).toBeUndefined()
  answerAgain()
  await logic.wxlogin()
  expect(getStorage('is_new')).toBe(1)
})

test('a code whose login was never answered still logs in at the next tap', async () => {
  // The code is typed once and serves both taps, though the service has already seen it at the
  // first.
  const { logic } = await openWithCode('13900000003')
  logic.changexy()
  const answerAgain = loseAnswers('brand/register_login')
  await logic.login()
  expect(user.value).toBeUndefined()
  answerAgain()
  await logic.login()
  expect(user.value?.mobile).toBe('13900000003')
})

/** Loses what an endpoint answers, until the function that comes back is called. */
function loseAnswers(endpoint: string): () => void {
  let isLost = true
  answerWith(endpoint, async (serve) => {
    // The service does its work before the answer is dropped, so its side has changed while the
    // page knows nothing.
    const answer = await serve()
    if (isLost) throw new TypeError('lost')
    return answer
  })
  return () => (isLost = false)
}
