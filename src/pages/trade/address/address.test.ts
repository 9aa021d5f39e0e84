import { expect, test, vi } from 'vitest'
import { answerWith } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useAddress } from './address'

test('the default address changes with each choice, also back and forth while answers get lost', async () => {
  await logIn()
  const { logic } = openPage(useAddress)
  await vi.waitFor(() => expect(logic.tureId.value).toBeTruthy())
  answerWith('user/defaultaddress', async (serve) => {
    await serve()
    throw new TypeError('the connection broke')
  })
  const choices = [1, 2, 1].map((place) => String(logic.addressList.value![place].itemid))
  for (const choice of choices) {
    const asked = logic.trueAdd(
      logic.addressList.value!.find(({ itemid }) => String(itemid) === choice)!,
    )
    await answerDialog()
    await asked
    expect(logic.tureId.value).toBe(choice)
  }
})
