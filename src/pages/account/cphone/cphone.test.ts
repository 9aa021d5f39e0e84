/*
 * Follows a change of the account's number from the sent code to the way back, with a lost request
 * and a number that is taken as the detours. The helper leaves the page ready for the tap that
 * submits, so each test starts there.
 */
import { expect, test, vi } from 'vitest'
import { user } from '@/common/user'
import { dialogs } from '@/platform/dialogs'
import { back } from '@/platform/pages'
import { answerWith } from '@/testing/calls'
import { logInByWeixin } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useCphone } from './cphone'

/** The page with a code sent to a new number, for a new user of WeChat. */
async function openWithCode(mobile: string) {
  await logInByWeixin('changes the number')
  const { logic } = openPage(useCphone)
  logic.mobile.value = mobile
  await logic.getcard()
  logic.code.value = '123456'
  return logic
}

test('the account gets the number that was proved, and the page shows it behind the message', async () => {
  const logic = await openWithCode('139 0000 0041')
  expect(dialogs.toast?.text).toBe('发送成功！')
  await vi.waitFor(() => expect(logic.nowmobile.value).toBe('您目前暂无绑定手机号，请立马设置'))
  // Not awaited, so the field can be edited while the change is under way: the account must get
  // the number ending in 41, not the 42 typed afterwards.
  const change = logic.vcode()
  logic.mobile.value = '13900000042'
  await vi.waitFor(() => expect(logic.nowmobile.value).toBe('13900000041'))
  expect(user.value?.mobile).toBe('13900000041')
  // The message is still open here, and the way back waits for its answer.
  expect(back).not.toHaveBeenCalled()
  await Promise.all([answerDialog(), change])
  expect(back).toHaveBeenCalledOnce()
})

test('a change that got lost on its way says so, and the same code does for the next tap', async () => {
  const logic = await openWithCode('13900000043')
  let isLost = true
  answerWith('user/edituserinfo', (serve) => {
    // Thrown before the service is asked, so nothing was changed and the tap has to be repeated.
    if (isLost) throw new TypeError('lost')
    return serve()
  })
  await logic.vcode()
  expect(dialogs.toast?.text).toBe('没有提交成功，请再试一次')
  isLost = false
  await Promise.all([answerDialog(), logic.vcode()])
  expect(user.value?.mobile).toBe('13900000043')
})

test('a number of another account is refused, although its owner typed the code', async () => {
  const logic = await openWithCode('13800000001')
  const [refusal] = await Promise.all([answerDialog(), logic.vcode()])
  expect(refusal).toBe('这个手机号已经绑定了账号，请换一个')
  expect(user.value?.mobile).not.toBe('13800000001')
})
