/*
 * Runs the address form's logic without its view, from filling in to saving, changing and
 * deleting. The tests open the page, act through the members it gives out, and check the dialogs,
 * the steps back and the address book that results. An answer to a dialog has to run beside the
 * action that asks, because that action waits for it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { isOn } from '@rules/codes'
import { askAddresses } from '@/common/account/account'
import { chooseAddress, chosenAddress } from '@/common/pickup/chosenAddress'
import { dialogs } from '@/platform/dialogs'
import { back } from '@/platform/pages'
import { setStorage } from '@/platform/storage'
import { answerWith } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useAddarea } from './addarea'

beforeEach(logIn)

const readText = vi.fn<() => Promise<string>>()
vi.stubGlobal('navigator', { clipboard: { readText } })

async function openNew() {
  const page = openPage(useAddarea)
  // The name may come from the user's own data or, later, from the default address, so the form
  // counts as ready once it is there.
  await vi.waitFor(() => expect(page.logic.name.value).toBe('陈小鹭'))
  return page
}

async function addressBook() {
  return (await askAddresses({}))!
}

test('a copied address is offered after the user agreed, pasted and saved', async () => {
  const { logic } = await openNew()
  expect([logic.phone.value, logic.ispost.value]).toEqual(['13800000001', false])
  // Declining returns before the clipboard is read and stores no consent, so the next call asks
  // again.
  await Promise.all([answerDialog(false), logic.getInquiry()])
  expect(readText).not.toHaveBeenCalled()

  readText.mockResolvedValue('李四，86-13900000001，杭州市文三路100号')
  await Promise.all([answerDialog(), logic.getInquiry()])
  expect(logic.copyData.value).toBe(true)
  // The copied text names no district, so the form gets the placeholder 请选择 and stays incomplete
  // until a region is chosen.
  logic.getcopy()
  expect([logic.copyData.value, logic.county.value, logic.ispost.value]).toEqual([
    false,
    '请选择',
    false,
  ])
  logic.bindChange({ province: '浙江省', city: '杭州市', district: '西湖区' })
  expect(logic.ispost.value).toBe(true)

  // Two submits at once must save and leave only once; the second must not open a dialog of its
  // own.
  const [text] = await Promise.all([answerDialog(false), logic.submit(), logic.submit()])
  expect([text, dialogs.modals]).toEqual(['地址添加成功', []])
  expect(back).toHaveBeenCalledOnce()
  expect((await addressBook())[0]).toMatchObject({
    truename: '李四',
    mobile: '13900000001',
    district: '西湖区',
    address: '文三路100号',
  })
})

test.each(['', '明天见'])('nothing is offered for %j', async (text) => {
  setStorage('READ_CLIPBOARD', 1)
  const { logic } = await openNew()
  // The empty case stands for a clipboard that refuses; the user is told the same as for a text
  // without a region.
  if (text) readText.mockResolvedValue(text)
  else readText.mockRejectedValue(new Error('refused'))
  await logic.getInquiry()
  expect(dialogs.toast?.text).toBe('未识别到复制信息，请先去复制地址信息')
  expect(logic.copyData.value).toBe(false)
})

test('what is typed while the address loads stays', async () => {
  const [{ itemid, mobile, district }] = await addressBook()
  const { logic } = openPage(useAddarea, { areaid: String(itemid) })
  // Typed before the address book answers: the name now differs from what was filled in, so only
  // the untouched fields are taken from the address.
  logic.name.value = '新名字'
  await vi.waitFor(() => expect(logic.county.value).toBe(district))
  expect([logic.name.value, logic.phone.value]).toEqual(['新名字', mobile])
})

test('what is wrong is said in order, and the form stays', async () => {
  const { logic } = await openNew()
  const region = { province: '浙江省', city: '杭州市', district: '请选择' }
  // The steps build on each other. The name of step three has six characters without its blanks
  // and is reported before the street 2幢, which is still too short. The emoji of step four shows
  // up only at the end, because characters are checked once contact and region are in order.
  const steps: [() => void, string][] = [
    [() => logic.bindChange(region), '请填写完整信息'],
    [() => (logic.inputValue.value = '2幢'), '详细地址不能少于3个字'],
    [() => (logic.name.value = ' 阿卜杜拉 汗江'), '姓名不可超过五个字'],
    [() => (logic.name.value = ' 阿 卜杜😀'), '详细地址不能少于3个字'],
    [() => (logic.inputValue.value = '文三路2幢'), '请选择地址'],
    [() => (logic.phone.value = '12900000001'), '手机号码有误，请填写正确的手机号码'],
    [() => (logic.phone.value = '13900000001'), '请选择地址'],
    [
      () => logic.bindChange({ ...region, district: '西湖区' }),
      '姓名或详细地址中不能有表情包或特殊符号',
    ],
  ]
  for (const [step, fault] of steps) {
    step()
    expect((await Promise.all([answerDialog(), logic.submit()]))[0]).toBe(fault)
  }
  expect(logic.name.value).toBe(' 阿 卜杜😀')
})

test('an address that a prize goes to is changed only after a question', async () => {
  const prize = (await addressBook()).find(({ high_use }) => isOn(high_use))!
  const { logic } = openPage(useAddarea, { areaid: String(prize.itemid) })
  await vi.waitFor(() => expect(isOn(logic.high_use.value)).toBe(true))
  chooseAddress(prize)
  logic.name.value = '陈 建国'
  // Becoming the default address is also how the changed entry is found again below.
  logic.switch1.value = true
  const [question] = await Promise.all([answerDialog(false), logic.submit()])
  expect(question).toMatch(/抽奖收货地址/)
  expect(back).not.toHaveBeenCalled()

  // Not awaited yet, since two dialogs follow: the question about the prize, then the success
  // message.
  const change = logic.submit()
  await answerDialog()
  expect(await answerDialog()).toBe('修改成功')
  await change
  const changed = (await addressBook()).find(({ status }) => isOn(status))!
  expect(changed).toEqual({ ...prize, truename: '陈 建国', status: changed.status })
  // the forms ask for it as it is now
  expect(chosenAddress()).toBeUndefined()

  // whoever has left for the list may have got the deleted one once more
  answerWith('user/deladdress', (serve) => {
    chooseAddress(changed)
    return serve()
  })
  await logic.del()
  expect(chosenAddress()).toBeUndefined()
  expect(back).toHaveBeenCalledTimes(2)
  expect(await addressBook()).not.toContainEqual(changed)
})
