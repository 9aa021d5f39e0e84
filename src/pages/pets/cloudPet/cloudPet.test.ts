/*
 * Checks the virtual pet's page: which answer the clean button gives, that a deed whose answer got
 * lost is still noticed, and that messages follow one another. The page tests act through
 * `useCloudPet` and judge by the pet that is loaded again afterwards.
 */
import { expect, test, vi } from 'vitest'
import { isOn } from '@rules/codes'
import { dialogs } from '@/platform/dialogs'
import { answerWith } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useCloudPet } from './cloudPet'
import { cleaning } from './pet'

const waiting = { begin_shovel_shit: '2026-12-24 08:00:00', end_shovel_shit: '2026-12-24 09:00:00' }

test.each([
  ['clean', { shovel_shit_status: 1, feed_status: 1 }],
  ['clean', { shovel_shit_status: '1', feed_status: '0', ...waiting }],
  ['feedFirst', { shovel_shit_status: 0, feed_status: 1, ...waiting }],
  ['wait', { shovel_shit_status: 0, feed_status: 0, ...waiting }],
  ['nothing', { shovel_shit_status: 0, feed_status: 0 }],
  ['nothing', {}],
])('the clean button says %s for %j', (what, pet) => {
  expect(cleaning(pet)).toBe(what)
})

test('what was done shows also when its answer got lost', async () => {
  await logIn()
  const { logic: page } = openPage(useCloudPet)
  await vi.waitFor(() => expect(isOn(page.pet?.drink_water_status)).toBe(true))
  for (const action of ['adoptinteract', 'pet_change']) {
    answerWith(`promotionanimal/${action}`, async (serve) => {
      // The service carries out the deed first; only its answer is lost.
      await serve()
      throw new Error('lost')
    })
  }
  await page.care(2)
  expect(isOn(page.pet?.drink_water_status)).toBe(false)
  // The reloaded pet differs from the one before, so nobody is told of a lost answer.
  expect(dialogs.toast).toBeUndefined()
  page.choosePet('change')
  await page.adopt(2)
  expect(page).toMatchObject({ box: 'name', petName: '小汪' })
  expect(Number(page.pet?.type)).toBe(2)
})

test('the news of a level waits until the message before it is closed', async () => {
  await logIn()
  const { logic: page } = openPage(useCloudPet)
  await vi.waitFor(() => expect(page.pet).toBeDefined())
  await page.care(3)
  await page.care(2)
  // Not awaited yet: `care` stays pending until the message is answered, so waiting here would
  // never end.
  const cared = page.care(1)
  await vi.waitFor(() => expect(dialogs.modals).toHaveLength(1))
  expect(page.newLevel).toBeUndefined()
  dialogs.modals[0].answer(true)
  await cared
  expect(Number(page.newLevel?.level)).toBe(4)
})
