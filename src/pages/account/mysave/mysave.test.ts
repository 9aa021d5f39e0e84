/*
 * A logged-in page is hidden, the user is dropped, and the number is expected to be empty soon
 * after the page shows again.
 */
import { expect, test, vi } from 'vitest'
import { dropUser } from '@/common/user'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useMysave } from './mysave'

test('the number of an account that has gone is shown to nobody', async () => {
  await logIn()
  const { logic, show } = openPage(useMysave)
  expect(logic.mobile.value).toBe('13800000001')
  await show(false)
  dropUser()
  await show(true)
  await vi.waitFor(() => expect(logic.mobile.value).toBe(''))
})
