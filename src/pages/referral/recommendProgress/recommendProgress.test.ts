/*
 * Runs claims of red packets that go wrong, with answers made up here for the login, the progress
 * and the payout. The payout handler changes what the next progress answer says, so the tests can
 * tell whether the page asked again after the failure. One claim is refused with a message, the
 * other is paid but its answer never arrives.
 */
import { expect, test, vi } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { answerWith, sent } from '@/testing/calls'
import { logIn, logInByWeixin } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useProgress } from './recommendProgress'

test.each([
  ['outgrown meanwhile gives way to the larger one', [2, 3], ''],
  ['refused for another reason stays for another try', [3, 1], 'channel'],
])('a red packet that was %s', async (_, states, dialog) => {
  await logIn()
  const answer = (data: object) => Response.json({ isSucess: true, data })
  let redpacket_status = [3, 1]
  answerWith('envcash/recommend_auth', () => answer({ wx_auth: 1 }))
  answerWith('envcash/recommend_progress', () =>
    answer({ redpacket: [{ money: 5 }, { money: 20 }], redpacket_status }),
  )
  answerWith('envcash/recommend_cash', () => {
    // From here on the progress tells the new states. With [2, 3] the tapped packet can't be
    // claimed any more and its dialog closes; with [3, 1] it still can, and the dialog stays.
    redpacket_status = states
    return Response.json({ isSucess: false, message: '还没有达到这个红包的领取条件' })
  })
  const { logic } = openPage(useProgress)
  await vi.waitFor(() => expect(logic.redpacket_status.value).toEqual([3, 1]))
  logic.tap(0)
  logic.dialog.value = 'channel'
  // Not awaited yet, since the refusal opens a dialog that has to be answered first.
  const claimed = logic.claim()
  expect(await answerDialog()).toBe('还没有达到这个红包的领取条件')
  await claimed
  expect([logic.redpacket_status.value, logic.dialog.value]).toEqual([states, dialog])
})

test('a red packet whose answer got lost is claimed, and goes with its officer', async () => {
  await logIn()
  let isPaid = false
  const answer = (data: object) => Response.json({ isSucess: true, data })
  answerWith('envcash/recommend_auth', () => answer({ wx_auth: '1', ali_auth: '' }))
  answerWith('envcash/recommend_progress', (serve, { username }) =>
    username === 'luniao'
      ? answer({
          count: '9',
          redpacket: [{}, { money: 20 }],
          redpacket_status: [2, isPaid ? 4 : 3],
        })
      : serve(),
  )
  answerWith('envcash/recommend_cash', () => {
    // Set before the throw: the payment counts although its answer is lost, and the next progress
    // gives 4 for the second packet.
    isPaid = true
    throw new TypeError('lost')
  })
  const { logic } = openPage(useProgress)
  await vi.waitFor(() => expect(logic.redpacket_status.value).toEqual([2, 3]))
  logic.tap(1)
  expect([logic.dialog.value, logic.currentMoney.value]).toEqual(['wait', 20])
  await logic.claim()
  expect([logic.dialog.value, dialogs.toast?.text]).toEqual(['', '红包已领取'])
  expect(logic.redpacket_status.value).toEqual([2, 4])
  // The match covers the whole list, so the claim was sent just once; the money, a number in the
  // progress, goes out as a string.
  expect(sent('envcash/recommend_cash')).toMatchObject([{ app: 'wx', money: '20' }])

  // Nothing is awaited between the change of user and the check, so the former user's progress
  // must be gone by then.
  await logInByWeixin('somebody else')
  expect([logic.progress.value, logic.redpacket_status.value]).toEqual([undefined, []])
})
