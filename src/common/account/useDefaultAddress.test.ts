/*
 * Checks that `untilKnown` gives true for an address that the user could already read, and false
 * when none came or it came too late.
 */
import { expect, test, vi } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { answerWith } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useDefaultAddress } from './useDefaultAddress'

test('nothing goes to an address that may have changed since the last visit', async () => {
  await logIn()
  const { logic, show } = openPage(() => useDefaultAddress())
  await vi.waitFor(() => expect(logic.address.value).toBeTruthy())
  await show(false)
  // Set while the page is hidden, because showing it again asks anew and that answer has to be the
  // lost one.
  answerWith('user/listaddress', () => Promise.reject(new TypeError('lost')))
  await show(true)
  expect(await logic.untilKnown()).toBe(false)
  expect(dialogs.toast?.text).toContain('没有查到地址')
  expect(logic.address.value).toBeUndefined()
})

test('an address that comes during a tap is read before anything goes there', async () => {
  await logIn()
  const { logic } = openPage(() => useDefaultAddress())
  // Nothing waits for the address first, so `seen` is still undefined and differs from what
  // arrives; the second call compares that address with itself.
  expect(await logic.untilKnown()).toBe(false)
  expect(dialogs.toast?.text).toContain('请核对')
  expect(await logic.untilKnown()).toBe(true)
})
