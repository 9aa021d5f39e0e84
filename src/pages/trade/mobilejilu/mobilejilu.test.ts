/*
 * Checks that an order's shown status is right even when the reply to its cancellation is lost.
 */
import { expect, test, vi } from 'vitest'
import { phoneStatus } from '@rules/phoneOrders'
import { answerWith } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useMobilejilu } from './mobilejilu'

test('an order whose cancellation got no answer shows as it stands', async () => {
  await logIn()
  const { logic } = openPage(useMobilejilu, { num: '0' })
  const first = () => logic.mobilelist.items.value[0]
  await vi.waitFor(() => expect(first()).toBeDefined())
  expect(logic.statusOf(first())).toBe(phoneStatus.reviewed)
  // The cancellation is carried out before the error, so the page can't learn of it from this
  // reply and has to load the list again.
  answerWith('ostravin/cancel', async (serve) => {
    await serve()
    throw new TypeError('the connection broke')
  })
  await logic.mobilecal(first())
  expect(logic.statusOf(first())).toBe(phoneStatus.cancelled)
})
