import { expect, test, vi } from 'vitest'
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
