/*
 * Drives the binding page as a WeChat user without a number: a wrong code is refused in a dialog,
 * then the right one binds.
 */
import { expect, test, vi } from 'vitest'
import { user } from '@/common/user'
import { switchTab } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import { logInByWeixin } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useBindMobile } from './bindMobile'

test('a number typed with blanks is proved and bound by its digits', async () => {
  await logInByWeixin('binds a number')
  setStorage('is_new', 1)
  const { logic } = openPage(useBindMobile)
  logic.mobile.value = ' 139 0000 0031 '
  await logic.card()

  logic.code.value = '000000'
  const [refusal] = await Promise.all([answerDialog(), logic.vcode()])
  expect([refusal, user.value?.mobile]).toEqual(['验证码错误或已过期', ''])

  logic.code.value = '123456'
  // The second tap comes while the first is under way; the single change of tab shows that it did
  // nothing.
  await Promise.all([logic.vcode(), logic.vcode()])
  expect(user.value).toMatchObject({
    mobile: '13900000031',
    token: expect.stringMatching(/\w{32}/),
  })
  expect(switchTab).toHaveBeenCalledExactlyOnceWith('/pages/my/my')
  expect(getStorage('is_new')).toBe(1)
  // The flag survives this binding and has travelled along with the request.
  expect(vi.mocked(fetch).mock.lastCall![0]).toContain('is_new=1')
})
