import { expect, test, vi } from 'vitest'
import { answerWith } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useDefaultAddress } from './useDefaultAddress'

test('nothing goes to an address that may have changed since the last visit', async () => {
  await logIn()
  const { logic, show } = openPage(() => useDefaultAddress())
  await vi.waitFor(() => expect(logic.address.value).toBeTruthy())
  await show(false)
  answerWith('user/listaddress', () => Promise.reject(new TypeError('lost')))
  await show(true)
  await logic.untilKnown()
  expect(logic.address.value).toBeUndefined()
})
