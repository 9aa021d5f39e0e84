/*
 * Follows the seventh-day box from signing in to the paid red packet while the first answers of
 * three endpoints get lost after the service has acted. A refusal from envcash/getapp then has to
 * stop the payout before any packet is requested.
 */
import { expect, test } from 'vitest'
import { askService } from '@/common/askService'
import { who } from '@/common/who'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useBox } from './box'
import { useSignIn } from './signIn'

/** The service acts, and the first answer gets lost. */
function loseAnswer(endpoint: string): void {
  answerWith(endpoint, async (serve) => {
    const answer = await serve()
    // The current request is already among those sent, so a length of 1 marks the first call, and
    // a later one gets its answer.
    if (sent(endpoint).length === 1) throw new Error('lost')
    return answer
  })
}

test('the box and its red packet are opened and paid once, also when no answer comes', async () => {
  await logIn()
  // With an account bound beforehand, openRedBag can go on to the payout instead of asking for
  // authorisation.
  await askService('aliapp/bind', { ...who('username', 'auth'), authcode: 'mine' })
  const { logic: box } = openPage(() => useBox(useSignIn(() => {})))
  for (const endpoint of ['user/qiandao', 'user/qiandaobox', 'redpacket/qiandao']) {
    loseAnswer(endpoint)
  }
  await box.sevenReward()
  expect(box.view.value).toBe('box')
  await box.openBindBox()
  expect([box.view.value, Number(box.bindBoxData.value?.data)]).toEqual(['redBagbox', 8.88])
  // an account that was known before gets nothing while the service doesn't say so
  let isRefused = true
  answerWith('envcash/getapp', (serve) =>
    isRefused ? Response.json({ isSucess: false, message: '系统维护中' }) : serve(),
  )
  const tap = box.openRedBag()
  expect(await answerDialog()).toBe('系统维护中')
  await tap
  expect([sent('redpacket/qiandao'), box.view.value]).toEqual([[], 'redBagbox'])
  isRefused = false
  await box.openRedBag()
  expect(box.view.value).toBe('redBagbox_open')
  // One request is enough although its answer was lost: the claim learns from isdraw that the
  // packet was taken.
  expect(sent('redpacket/qiandao')).toHaveLength(1)
})
