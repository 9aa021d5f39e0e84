/*
 * Runs the gift form against simulated calls: one test submits a recipient without and then with a
 * region, the other reads the refusal shown to a user who has no gift.
 */
import { expect, test, vi } from 'vitest'
import { answerWith, sent } from '@/testing/calls'
import { logIn, logInByWeixin } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { usePrizeForm } from './prizeForm'

const recipient = { name: '陈小鹭', phone: '13800000001', address: '漕溪北路88号' }

test('a gift goes to a region that was chosen, and the form is locked also when the answer got lost', async () => {
  await logIn()
  const { logic } = openPage(usePrizeForm)
  await vi.waitFor(() => expect(logic.gift.answer.value).toBeTruthy())
  const first = logic.check(recipient)
  expect(await answerDialog()).toBe('请选择地址')
  await first
  // The missing region has to stop the form before any order is sent, not merely show a message.
  expect(sent('promotiontopgift/addorder')).toEqual([])

  logic.region.value = { province: '上海市', city: '上海市', district: '徐汇区' }
  // The order is carried out before the throw, so only asking for the gift again can reveal that
  // it succeeded.
  answerWith('promotiontopgift/addorder', async (serve) => {
    await serve()
    throw new Error('lost')
  })
  await logic.check(recipient)
  expect(logic.gift.answer.value).toMatchObject({ region: '上海市上海市徐汇区' })
  expect(logic.recipient.value).toEqual(recipient)
})

test('whoever has no gift reads why', async () => {
  await logInByWeixin('a new one')
  const { logic } = openPage(usePrizeForm)
  await vi.waitFor(() => expect(logic.gift.refusal.value).toContain('暂未上榜'))
  expect(logic.gift.answer.value).toBeUndefined()
})
