/*
 * Runs the form for questions and reports from input to what the service stores. `openLoaded`
 * waits for the types, as a choice depends on them, and `send` submits, answers the one dialog and
 * returns its words. Each test then looks at the fields left, the closing of the page or the
 * request.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { askCustomerService } from '@/common/help/customerService'
import { dialogs } from '@/platform/dialogs'
import { back } from '@/platform/pages'
import { sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useAskadd } from './askadd'

beforeEach(logIn)

async function openLoaded(query = {}) {
  const { logic } = openPage(useAskadd, query)
  await vi.waitFor(() => expect(logic.types.value.length).toBeGreaterThan(0))
  return logic
}

/** Sends the form and gives what the dialog says, its title where it has no text. */
async function send(logic: ReturnType<typeof useAskadd>): Promise<string> {
  // Not awaited yet, because `textsave` itself waits for the dialog that is answered below.
  const sending = logic.textsave()
  await vi.waitFor(() => expect(dialogs.modals).toHaveLength(1))
  const [{ title, content, answer }] = dialogs.modals
  answer(true)
  await sending
  return content || title
}

const longText = '快递员一直没有来，请帮忙催一下'

// The rows follow the order of the checks: a short text without a type is asked for its type
// first, and nine characters fail only once a type is chosen. Type 777 passes the form's own
// checks, as any number but 0 does, so that refusal comes out of publishing.
test.each([
  ['   ', 0, '请填写完整信息！'],
  ['代开发票<', 0, '内容含有违法违规信息，请重新编辑！'],
  ['"', 0, expect.stringContaining('特殊字符')],
  ['太短', 0, '请选择类型！'],
  ['一二三四五六七八九', 490, '内容不能少于10个字！'],
  [longText, 777, '请选择类型！'],
])('"%s" of type %s is refused, and stays', async (content, typeid, message) => {
  const logic = await openLoaded()
  logic.content.value = content
  logic.typeid.value = typeid
  expect(await send(logic)).toEqual(message)
  expect([logic.content.value, vi.mocked(back).mock.calls]).toEqual([content, []])
})

test('a question arrives as it was typed, and its page closes', async () => {
  const logic = await openLoaded()
  const text = '订单称重少了50%，请核对\n13800000001 a+b & c'
  logic.typeid.value = '491'
  logic.content.value = text
  logic.uploadSucesss({ imgList: ['/uploads/1.png', '/uploads/2.png'] })
  expect(await send(logic)).toBe('提交成功，我们会尽快给您答复')
  expect(back).toHaveBeenCalledOnce()

  type Listed = { itemid: string; content: string; status: string }[]
  const [{ itemid, content, status }] = (
    await askCustomerService<Listed>('ask/list', { page: 1 }, {})
  ).data!
  expect([content, status]).toEqual([text, '待受理'])
  const detail = await askCustomerService('ask/detailed', { itemid }, {})
  // The detail gives the text as HTML, with the line break as a tag and "&" as a character code,
  // while the list gives it as typed.
  expect(detail.data).toMatchObject({
    content: text.replace('\n', '<br>').replace('&', '&#38;'),
    img: ['/uploads/1.png', '/uploads/2.png'],
    reply: '',
  })
})

test('a report offers its own type alone and names the post', async () => {
  const logic = await openLoaded({ type: 'qzxz', itemid: '8812' })
  // With a single type on offer the form chooses it by itself, so the test never sets one.
  expect(logic.types.value.map(({ typename }) => typename)).toEqual(['举报社区内容'])
  logic.content.value = longText
  await send(logic)
  const [{ mid, qid, typeid }] = sent('ask/add')
  expect([mid, qid, typeid]).toEqual(['18', '8812', '495'])
})
