/*
 * Runs usePledge inside an opened page, logged in first because a guest gets an empty status
 * without any request.
 */
import { expect, test, vi } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { usePledge } from './usePledge'

test('a promise counts on the page also when its answer gets lost', async () => {
  await logIn()
  const { logic } = openPage(() =>
    usePledge({
      query: 'promotionanimal/adoptquery',
      say: 'promotionanimal/adoptsay',
      type: 'adopt',
      template: 'qln_self_adopt_template',
      reminder: '',
    }),
  )
  // The first status must be in: pledge tells success by comparing it with the one it loads
  // afterwards.
  await vi.waitFor(() => expect(Number(logic.data.value.say_days)).toBe(19))
  // The promise goes through before the reply is lost, so the reload turns 19 into 20 and sayLost
  // is skipped.
  answerWith('promotionanimal/adoptsay', async (ask) => {
    await ask()
    throw new TypeError('the connection broke')
  })
  void logic.pledge()
  await vi.waitFor(() => expect(Number(logic.data.value.say_days)).toBe(20))
  expect(dialogs.toast).toBeUndefined()
})

test('a reminder counts as set at once where no second answer is asked for', async () => {
  await logIn()
  const { logic } = openPage(() =>
    usePledge({
      query: 'promotion/carbonquery',
      say: 'promotion/carbonjoin',
      type: 'carbon',
      template: 'qln_self_carbon_template',
      reminder: '',
    }),
  )
  // needsReminder is false also while is_sub is undefined; without this wait the check for false
  // below could pass too early.
  await vi.waitFor(() => expect(logic.needsReminder.value).toBe(true))
  logic.subscribe()
  await answerDialog()
  await vi.waitFor(() => expect(logic.needsReminder.value).toBe(false))
  // The one query came with the page: without provesReminder, subscribe sets is_sub itself.
  expect(sent('templatemsg/querysubscribe')).toHaveLength(1)
})
