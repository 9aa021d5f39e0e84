/*
 * Pins down the rows that reward and forestEnergy build, without opening a page. Each case changes
 * a few fields of one shared order, and read flattens the resulting row to a single string, so
 * that a case is one line of a table. The figures follow from the weight band multiplied by a
 * price per kilogram. Only the last test touches the shared settings.
 */
import { afterEach, expect, test } from 'vitest'
import { globalState } from '@/common/state'
import { type BookedOrder, forestEnergy, reward } from './estimate'

const { integral } = globalState
// The settings are shared by the whole module, so a test that replaces integral would change the
// figures of those after it.
afterEach(() => (globalState.integral = integral))

/**
 * The base for every case: 5 to 10 kilograms at 10 coins give 50~100, and at 0.35 yuan 1.75~3.5.
 */
const order: BookedOrder = {
  id: '1',
  yyType: '',
  scale: '5-10KG',
  isPriced: true,
  zlType: '狗粮',
  zlWeight: 25,
  doubleShow: false,
  first_order: false,
  qyPrice: { lnb: 10, price: 0.35, heart: 4 },
  special_status: false,
}
const renew = { picture: '', equity: '帆布袋', is_free: '1', mid: 7101 }

/** A row as a person reads it, with the badges in brackets and the end behind a bar. */
function read(row: ReturnType<typeof reward>): string | undefined {
  if (!row) return undefined
  // The picture and the note are left out, so a change to them fails no case here. The route shows
  // only when a row has no aside.
  const { label = '', value = '', unit = '', badges = [], aside, link } = row
  const marks = badges.map((badge) => `[${badge}]`).join('')
  return `${label}${value}${unit}${marks}|${aside ?? link?.route ?? ''}`
}

// The first-order coins are added once, after doubling: 5 × 20 + 200 = 300 and 10 × 20 + 200 =
// 400. At 0.333 yuan, 5 kilograms come to 1.665, which has to round up to 1.67. The kind
// "constructor" is a name that every plain object inherits, so it yields no row only while reward
// looks at own keys.
test.each<[kind: string, scale: string, row: string | undefined, more?: Partial<BookedOrder>]>([
  ['fixed_credit', '5-10KG', '鹭鸟币50~100个|10个/KG'],
  ['fixed_credit', '5-10KG', '鹭鸟币100~200个[单价x2]|20个/KG', { doubleShow: true }],
  ['fixed_credit', '5-10KG', '鹭鸟币250~300个[首单+200]|10个/KG', { first_order: true }],
  [
    'fixed_credit',
    '5-10KG',
    '鹭鸟币300~400个[单价x2][首单+200]|20个/KG',
    { doubleShow: true, first_order: true },
  ],
  ['fixed_credit', '50KG以上', '鹭鸟币700个[首单+200]|10个/KG', { first_order: true }],
  ['fixed_credit', '5-10KG', '鹭鸟币[首单+200]|', { first_order: true, qyPrice: {} }],
  ['fixed_credit', '5-10KG', '鹭鸟币|', { isPriced: false }],
  ['fixed_fufei', '5-10KG', '现金1.75~3.5元|0.35元/KG'],
  ['fixed_fufei', '5-10KG', '现金1.67~3.33元|0.33元/KG', { qyPrice: { price: 0.333 } }],
  ['fixed_fufei', '5-10KG', '现金6~12元|1.2元/KG', { brand_setting: '1.2' }],
  ['fixed_fufei', '30KG以上', '现金10.5元|0.35元/KG'],
  ['fixed_fufei', '5-10KG', '现金|', { qyPrice: {} }],
  ['fixed_fufei', '5-10KG', '现金|', { isPriced: false }],
  ['fixed_crowd', '10-20KG', '捐赠鹭鸟币40~80个|/pages/PearlPlanIndex/PearlPlanIndex'],
  ['fixed_sell', '50KG以上', '捐赠鹭鸟币200个|/pages/book/book'],
  ['fixed_axzl', '20-50KG', '捐赠鹭鸟币|/pages/crowd/crowd', { qyPrice: {} }],
  ['fixed_animal', '10-20KG', '捐赠狗粮250~500g|/pages/stray/stray', { isPriced: false }],
  ['fixed_animal', '10-20KG', '助力绝育手术|/pages/stray/stray', { zlType: '绝育手术' }],
  ['fixed_renew', '5-10KG', '帆布袋|/pages/acgood/acgood', { renew }],
  ['fixed_renew', '5-10KG', '帆布袋|/pages/drawlist/drawlist', { renew, special_status: true }],
  ['fixed_renew', '5-10KG', undefined],
  ['fixed_star', '5-10KG', 'zor专属公益证书|'],
  ['', '20-50KG', '鹭鸟币200~500个|10个/KG'],
  ['', '20-50KG', '鹭鸟币400~1000个[单价x2]|20个/KG', { doubleShow: true, first_order: true }],
  ['fixed_qzone', '5-10KG', undefined],
  ['constructor', '5-10KG', undefined],
])('%s for %s: %s', (yyType, scale, row, more) => {
  // The overrides are spread last, so they win over the shared order.
  expect(read(reward({ ...order, yyType, scale, ...more }))).toBe(row)
})

// With 200 a kilogram the band gives 5 × 200 = 1000 to 10 × 200 = 2000, while the aside is fixed
// text and stays at 158.
test('the energy follows the settings, but not the words on its right', () => {
  // A copy, so that the object kept in integral stays unchanged and can be put back.
  globalState.integral = { ...integral, clothes_base_energy: 200 }
  expect(read(forestEnergy(order))).toBe('能量1000~2000g|158g/KG')
})
