/*
 * Runs three book forms through the same two tests: first an unfinished form that must ask for
 * what it lacks, then a filled one whose order and redirect are checked. Single tests then cover a
 * day without a window and the reward row of the page that follows. Requests are read back through
 * sent, and redirect is a mock whose arguments show where the form would lead.
 */
import { expect, test, vi } from 'vitest'
import type { PickupForm } from '@/common/pickup/usePickupForm'
import { type Query, redirect } from '@/platform/pages'
import { sent } from '@/testing/calls'
import { logIn, logInByWeixin } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useBookpost } from './bookpost/bookpost'
import { reward } from './bookqr/rewards'
import { useBookyuyue } from './bookyuyue/bookyuyue'
import { useStarbookyuyue } from './starbookyuyue/starbookyuyue'

/**
 * missing is the first dialog's text, which follows from the order of a form's checks; sent holds
 * fields of the order, told those of the next page's query. Both are partial.
 */
const forms: [
  name: string,
  useForm: () => { form: PickupForm },
  query: Query,
  missing: string,
  sent: object,
  told: object,
][] = [
  [
    'cash',
    useBookyuyue,
    {},
    '请选择日期',
    { version: '5', fixed_type: 'fixed_fufei', weight: '5-30本', formid: '' },
    { yyType: 'fixed_fufei', scale: '5-30本' },
  ],
  [
    'a team',
    useStarbookyuyue,
    { id: '601', channelId: 'star_qinghe' },
    '请选择日期',
    { version: '8', fixed_type: 'fixed_star', channel: 'star_qinghe', brandexpress: '顺丰速运' },
    { yyType: 'fixed_star' },
  ],
  [
    'coins',
    useBookpost,
    { text: '15-30本', cardId: '', doubleShow: 'false', doublePrice: '' },
    '您还没有选择地址！',
    { version: '2', weight: '15-30本', credit_double_coupon: '' },
    { coins: '30', scale: '15-30本' },
  ],
]

test.each(forms)(
  'books for %s: what is missing is asked for in turn',
  async (_, useForm, query, missing) => {
    await logInByWeixin('books')
    const { logic } = openPage(useForm, query)
    await vi.waitFor(() => expect(logic.form.isBusy).toBe(false))
    // Not awaited, so that the test can go on to answer the dialog that this opens.
    void logic.form.formSubmit()
    expect(await answerDialog()).toBe(missing)
  },
)

/**
 * The Swedish locale writes a date as year-month-day, with leading zeros, in local time.
 */
const tomorrow = new Date(Date.now() + 86_400_000).toLocaleDateString('sv')

test.each(forms)(
  'books for %s: the order says what it is for, and the next page gets its number',
  async (_, useForm, query, _missing, values, told) => {
    await logIn()
    const { logic } = openPage(useForm, query)
    await vi.waitFor(() => expect(logic.form.region).toBeDefined())
    logic.form.pickup = { date: tomorrow, brandtime: '8:00-10:00' }
    void logic.form.formSubmit()
    await vi.waitFor(() => expect(redirect).toHaveBeenCalledOnce())
    // The window '8:00-10:00' must arrive with its start padded to 08:00. Further fields of the
    // order are let through by toMatchObject.
    expect(sent('form').at(-1)!).toMatchObject({ type: 'book', brandtime: '08:00', ...values })
    const [route, next] = vi.mocked(redirect).mock.calls[0]
    expect(route).toBe('/pages/bookqr/bookqr')
    expect(next).toMatchObject({ ...told, id: expect.stringMatching(/^\d{16}$/) })
  },
)

test('whoever chose a day alone is called before, also where couriers come in windows', async () => {
  await logIn()
  const { logic } = openPage(useBookpost, { text: '5-15本' })
  // brandtime is empty, so the order callback of useBookpost puts in 08:00 to 18:30, even though
  // the mode is slots.
  logic.form.pickup = { date: tomorrow, brandtime: '' }
  await vi.waitFor(() => expect(logic.form.mode).toBe('slots'))
  void logic.form.formSubmit()
  await vi.waitFor(() => expect(redirect).toHaveBeenCalledOnce())
  const order = sent('form').at(-1)!
  expect([order.brandtime, order.brandendtime]).toEqual(['08:00', '18:30'])
  expect(Object.keys(order)).not.toContain('sign')
})

test.each([
  ['cash within a band', { yyType: 'fixed_fufei', scale: '5-30本' }, '现金5元'],
  ['cash without an upper end', { yyType: 'fixed_fufei', scale: '30本以上' }, '现金至少5元'],
  ['a team', { yyType: 'fixed_star', scale: '5-30本' }, 'zor专属公益证书'],
  ['coins', { scale: '15-30本', coins: '60' }, '鹭鸟币约60个'],
])('the page after a booking for %s says what it brings', (_, query, row) => {
  // A team's row has no unit; the default keeps the word undefined out of the joined text.
  const { label, value, unit = '' } = reward(query)
  expect(`${label}${value}${unit}`).toBe(row)
})

test('an appliance brings its estimate in cash', () => {
  expect(reward({}, { price: 120 })).toMatchObject({ value: 120, note: '线下当面结算' })
})
