/*
 * Covers two risks of the address book: a default address whose change succeeds while its answer
 * is lost, and the signature over an address with a special character. The first goes through the
 * page's own logic, the second through the form and the request it sent.
 */
import { createHash } from 'node:crypto'
import { expect, test, vi } from 'vitest'
import { askBook, useApplianceAddress } from '@/common/trade/useApplianceAddress'
import { settings } from '@/platform/settings'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useAddress } from './address'

test('the default address changes with each choice, also back and forth while answers get lost', async () => {
  await logIn()
  const { logic } = openPage(useAddress)
  await vi.waitFor(() => expect(logic.tureId.value).toBeTruthy())
  // The service acts first and the connection breaks after, so only the list loaded afterwards can
  // tell that the change took place.
  answerWith('user/defaultaddress', async (serve) => {
    await serve()
    throw new TypeError('the connection broke')
  })
  // The ids are noted up front because the list is loaded anew after each choice. Going 1, 2, 1
  // repeats an earlier request.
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

test('a street with a sign in it is signed as the operator expects, and kept as it was typed', async () => {
  await logIn()
  const region = { province: '上海市', city: '上海市', district: '徐汇区', code: '310104' }
  const { logic } = openPage(() => useApplianceAddress(region, { isEncoded: true }))
  logic.bindChange(region)
  const typed = { name: '陈小鹭', phone: '13800000001', adres: '漕溪北路3#501' }
  for (const [name, text] of Object.entries(typed)) {
    logic[name as keyof typeof typed].value = text
  }
  void logic.addSubmit()
  expect(await answerDialog()).toBe('添加成功')

  const { sign, ...values } = sent('user/addaddress').at(-1)!
  // The names are sorted before joining, and encodeURI escapes the Chinese characters but leaves
  // "#" as it is, so "3#501" enters the signed text unchanged.
  const pairs = Object.keys(values)
    .sort()
    .map((name) => `${name}=${encodeURI(values[name])}`)
  const text = pairs.join('&') + settings.applianceSecret
  expect(sign).toBe(createHash('md5').update(text).digest('hex'))
  expect((await askBook())!.map(({ address }) => address)).toContain(typed.adres)
})
