/*
 * Puts six pickup forms through the same two tests: one submits too early and expects the first
 * complaint, the other fills in weight and window and checks the order and the redirect. A last
 * test covers the good causes when the default one isn't offered. Where a test needs other answers
 * from the server, it sets them before the page opens, so that the first requests already get
 * them.
 */
import { expect, test, vi } from 'vitest'
import type { PickupForm } from '@/common/pickup/usePickupForm'
import { redirect } from '@/platform/pages'
import type { Query } from '@/platform/pages'
import { answerWith, sent } from '@/testing/calls'
import { logIn, logInByWeixin } from '@/testing/logIn'
import { answerDialog, openPage } from '@/testing/openPage'
import { useFufeiyuyue } from './fufeiyuyue/fufeiyuyue'
import { useHuanaixinYuyue } from './huanaixinYuyue/huanaixinYuyue'
import { useHuanqianYuyue } from './huanqianYuyue/huanqianYuyue'
import { useRedyuyue } from './redyuyue/redyuyue'
import { useStaryuyue } from './staryuyue/staryuyue'
import { useStrayyuyue } from './strayyuyue/strayyuyue'

/**
 * What the shared tests need of a composable; the rest of its result may differ from form to form.
 */
type UseForm = () => { form: PickupForm }

/**
 * missing depends on the order of a form's checks: the team's form asks for the address first, the
 * others for the weight. sent and told list just some of the fields.
 */
const forms: [
  name: string,
  useForm: UseForm,
  query: Query,
  missing: string,
  sent: object,
  told: object,
][] = [
  [
    'coins',
    useHuanqianYuyue,
    {},
    '请选择重量',
    { fixed_type: 'fixed_credit', project_id: '', is_select_gongyi: '0' },
    { yyType: 'fixed_credit', checked: 'false' },
  ],
  [
    'cash',
    useFufeiyuyue,
    { ent: '3' },
    '请选择重量',
    { fixed_type: 'fixed_fufei', brandexpress: '顺丰速运' },
    { yyType: 'fixed_fufei', ent: '3' },
  ],
  [
    'a good cause',
    useHuanaixinYuyue,
    {},
    '请选择重量',
    { fixed_type: 'fixed_crowd', gongyi_heart_to_credit: '1' },
    { yyType: 'fixed_crowd' },
  ],
  [
    'stray animals',
    useStrayyuyue,
    { id: '36', type: 'litter', channelId: 'animal_36_litter' },
    '请选择重量',
    { fixed_type: 'fixed_animal', channel: 'animal_36_litter' },
    { zlType: '猫砂', zlWeight: '40' },
  ],
  [
    'a team',
    useStaryuyue,
    { id: '601', channelId: 'star_qinghe' },
    '您还没有选择地址!',
    { fixed_type: 'fixed_star', channel: 'star_qinghe' },
    { yyType: 'fixed_star', channelId: 'star_qinghe' },
  ],
  [
    'a red packet',
    useRedyuyue,
    {},
    '请选择重量',
    { channel: 'yjhxhb', weight: '5-10KG' },
    { scale: '5-10KG' },
  ],
]

const tomorrow = new Date(Date.now() + 86_400_000).toLocaleDateString('sv')

test.each(forms)(
  'a pickup for %s asks first for what is missing',
  async (_, useForm, query, missing) => {
    await logInByWeixin('campaigns')
    // what presets a weight doesn't come
    for (const offer of ['promotion/fixed_count', 'promotionanimal/list']) {
      answerWith(offer, () => Response.json({ isSucess: false }))
    }
    const { logic } = openPage(useForm, query)
    // 0 stands for no weight, so a band preset while the form was set up can't hide the missing
    // weight.
    logic.form.scaleflag = 0
    await vi.waitFor(() => expect(logic.form.isBusy).toBe(false))
    void logic.form.formSubmit()
    expect(await answerDialog()).toBe(missing)
  },
)

test.each(forms)(
  'a pickup for %s says what it is for',
  async (_, useForm, query, _missing, values, told) => {
    await logIn()
    const { logic } = openPage(useForm, query)
    await vi.waitFor(() => expect(logic.form.isBusy).toBe(false))
    // Answers that preset a weight may still be on their way; the pause lets them land before the
    // next line sets its own values, which they could otherwise overwrite.
    await new Promise((resolve) => setTimeout(resolve, 50))
    Object.assign(logic.form, { scaleflag: 1, pickup: { date: tomorrow, brandtime: '8:00-10:00' } })
    void logic.form.formSubmit()
    await vi.waitFor(() => expect(redirect).toHaveBeenCalledOnce())
    expect(sent('form').at(-1)).toMatchObject({ version: '9', name: '陈小鹭', ...values })
    expect(vi.mocked(redirect).mock.calls[0]).toEqual([
      '/pages/qr/qr',
      expect.objectContaining({ date: tomorrow, ...told }),
    ])
  },
)

test('a pickup goes to the cause in sight, also where the first one is missing', async () => {
  await logIn()
  // The default fixed_crowd has no project here, so gyDatas holds just this one and project falls
  // back to it; the order must then say fixed_animal.
  const equity_project = { lldw: { image: '', title: '喵汪援助', subtitle: '' } }
  answerWith('promotion/fixed_count', () =>
    Response.json({ isSucess: true, data: { equity_project, dog_ratio: 25 } }),
  )
  const { logic } = openPage(useHuanaixinYuyue)
  await vi.waitFor(() => expect(logic.project.value?.title).toBe('喵汪援助'))
  // The test sets no pickup itself, so it waits until the form has one before submitting.
  await vi.waitFor(() => expect(logic.form.pickup).toBeDefined())
  void logic.form.formSubmit()
  await vi.waitFor(() => expect(redirect).toHaveBeenCalledOnce())
  expect(sent('form').at(-1)).toMatchObject({ fixed_type: 'fixed_animal' })
})
