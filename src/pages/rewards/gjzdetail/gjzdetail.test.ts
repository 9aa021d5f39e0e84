/*
 * Opens the page's logic for one `actid` and checks that usable cards come up chosen, and that a
 * prize is sent to the newest address.
 */
import { expect, test, vi } from 'vitest'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useGjzdetail } from './gjzdetail'

test('cards that can be used show by themselves, all of them chosen', async () => {
  await logIn()
  const { logic } = openPage(useGjzdetail, { actid: '5990000' })
  await vi.waitFor(() => expect(logic.couponDialog.value).toBe(true))
  expect(logic.couponDialogTab.value).toBe(1)
  expect(logic.chosen.value).toHaveLength(4)
})

test('a prize goes to the address chosen last, once that has been read', async () => {
  await logIn()
  const { logic, show } = openPage(useGjzdetail, { actid: '5990000' })
  // Without a loaded address, the copy below would hold nothing but the new `itemid`.
  await vi.waitFor(() => expect(logic.nowList.value && logic.addrssInfo.value).toBeTruthy())
  const chosen = { ...logic.addrssInfo.value, itemid: '2' }
  answerWith('user/listaddress', () => Response.json({ isSucess: true, data: [chosen] }))
  await show(false)
  await show(true)
  await logic.takeIn()
  expect(sent('promotionhighworth/join')).toEqual([])
  // Not awaited, as the test only waits for the request to go out with the new address.
  void logic.takeIn()
  await vi.waitFor(() => expect(sent('promotionhighworth/join')[0]?.address_id).toBe('2'))
})
