/*
 * Plays the share page from a typed code to its dialog, logged in by Weixin, with the test helpers
 * standing in for the service and the platform's dialogs. One test takes a user through joining,
 * entering the same code again and changing teams; the other lets the login expire during the
 * lookup.
 */
import { loginExpired } from '@rules/answers'
import { beforeEach, expect, test, vi } from 'vitest'
import { dialogs } from '@/platform/dialogs'
import { answerWith, sent } from '@/testing/calls'
import { logInByWeixin } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useShare } from './share'

beforeEach(() => logInByWeixin('a new user'))

test('a code joins its team at once, and another one asks before the team changes', async () => {
  const { logic } = openPage(useShare)
  const enter = async (code: string) => {
    logic.code.value = code
    await logic.enterCode()
    return logic.dialog.value
  }
  expect(await enter('660812')).toBe('joined')
  expect(logic.code.value).toBe('')
  expect(await enter('660812')).toBe('member')
  expect(await enter('660927')).toBe('change')
  // The code of another team has only opened the question so far, so the single binding is the
  // first code's.
  expect(sent('envcash/bind_lnz')).toHaveLength(1)
  await logic.changeTeam()
  expect([logic.dialog.value, logic.joined.value?.truename]).toEqual(['changed', '城南阿姨'])
  logic.close()
  expect(await enter('111')).toBe('')
  expect(dialogs.toast?.text).toBe('邀请码不存在')
})

test('an expired login says nothing about the code', async () => {
  const { logic } = openPage(useShare)
  answerWith('envcash/lnz_scan_tip', () =>
    Response.json({ isSucess: false, message: loginExpired }),
  )
  dialogs.toast = undefined
  logic.code.value = '660812'
  // Left unawaited so that the test can go on to answer the modal.
  void logic.enterCode()
  await vi.waitFor(() => expect(dialogs.modals.at(-1)?.content).toBe(loginExpired))
  dialogs.modals.at(-1)!.answer(false)
  await vi.waitFor(() => expect(logic.isBusy.value).toBe(false))
  expect([dialogs.toast, logic.code.value]).toEqual([undefined, '660812'])
})
