/*
 * Checks that a gift is sent again after a lost request that was not taken, but not after one that
 * was taken. The fake service throws both times and serves just the second request, so two
 * requests must be enough.
 */
import { expect, test, vi } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { redirect } from '@/platform/pages'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { usePearlDetails } from './PearlDetails'

test('a gift whose answer got lost is sent again only if it was not taken', async () => {
  await logIn()
  const { logic, show } = openPage(usePearlDetails, { itemid: '21' })
  const gifts = () => sent('promotionzhenzhu/help').length
  answerWith('promotionzhenzhu/help', async (serve) => {
    // The running request is already counted, so the first one breaks before it is served and the
    // second one after.
    if (gifts() === 2) await serve()
    throw new Error('lost')
  })
  void logic.give()
  await vi.waitFor(() => expect(dialogs.toast?.text).toBe('没有提交成功，请再试一次'))
  // the button opens again
  await show(false)
  await show(true)
  await logic.give()
  expect(gifts()).toBe(2)
  // The lost answer held the certificate's id, so the page goes to the list of certificates
  // instead of a single one.
  expect(vi.mocked(redirect).mock.lastCall![0]).toBe('/pages/Pearljilu/Pearljilu')
})
