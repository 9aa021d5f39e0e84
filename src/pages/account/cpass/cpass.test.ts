import { expect, test, vi } from 'vitest'
import { readReply } from '@/common/askService'
import { user } from '@/common/user'
import { back } from '@/platform/pages'
import { answerWith } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useCpass } from './cpass'

test('the password follows the rule, which the service judges until the page knows it', async () => {
  await logIn()
  const before = user.value!.token
  await logIn()
  const { logic } = openPage(useCpass)
  logic.code.value = '123456'
  logic.password.value = '12345'
  expect(logic.passwordrule.value).toBe('')
  // the code hasn't been sent yet: it is asked for before anything else
  expect((await Promise.all([answerDialog(), logic.vcode()]))[0]).toBe('验证码错误或已过期')

  await vi.waitFor(() => expect(logic.passwordrule.value).toBe('请输入6-16位新密码'))
  expect((await Promise.all([answerDialog(), logic.vcode()]))[0]).toBe('请输入6-16位新密码')

  await logic.getcard()
  logic.password.value = '135790'
  // the first answer gets lost: the code has done its part, and the next tap finds it changed
  let isLost = true
  answerWith('user/edituserinfo', async (serve) => {
    const answer = await serve()
    if (isLost) throw new Error('lost')
    return answer
  })
  await logic.vcode()
  isLost = false
  await logic.vcode()
  expect(back).toHaveBeenCalledOnce()
  const addresses = vi.mocked(fetch).mock.calls.map(([address]) => String(address))
  expect(addresses.join()).not.toContain('135790')

  // this phone stays logged in, all others don't
  const isKnown = async (token: string) => {
    const answer = await fetch(`/api/app/user.php?action=userinfo&auth=${token}`)
    return readReply(await answer.json()).ok
  }
  expect([await isKnown(user.value!.token), await isKnown(before)]).toEqual([true, false])
})
