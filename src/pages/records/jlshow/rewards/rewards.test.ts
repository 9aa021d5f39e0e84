/*
 * Checks which reward rows an order gets, and in which order, by turning each row into one line of
 * text. The cases give only the fields that matter to them; `read` adds the rest, calls
 * `rewardRows` and joins what it returns. Pictures and notes aren't part of the text, so a change
 * to them passes unnoticed here.
 */
import { expect, test } from 'vitest'
import type { OrderDetail } from '@rules/orderRecord'
import { rewardRows } from './rewards'

/** The rows as a person reads them, with the badges in brackets and the end behind a bar. */
function read(order: Partial<OrderDetail>, nft = false): string[] {
  // Without a type of its own a case is about clothes. The cast is needed because the cases leave
  // out fields that an order has.
  const rows = rewardRows({ type: 'clothes', ...order } as OrderDetail, { project: '喵汪', nft })
  return rows.map(({ label, value = '', unit = '', badges = [], aside, link }) => {
    const marks = badges.map((badge) => `[${badge}]`).join('')
    // A row with neither `aside` nor a link ends in a bare bar, as in '毛巾|'.
    return `${label}${value}${unit}${marks}|${aside ?? link?.route ?? ''}`
  })
}

/**
 * An order holds its settings as JSON text. The version is `unknown` because the cases pass both
 * '8' and 8, which have to work alike.
 */
const settings = (version: unknown) => JSON.stringify({ version, credit_price: 12 })
const goods = '{"mid":"7101","mall_title":"毛巾"}'
/**
 * Unlike `goods` this is an object, since the code reads its fields without parsing them.
 */
const food = { name: '狗粮', num: 25, unit: '克/KG' }

// Each case has a name, the fields of the order and the lines expected from top to bottom. The
// kind 'constructor' is there because plain objects inherit a property of that name, which must
// not be taken for a kind. The broken settings show that unreadable JSON costs the rows but throws
// nothing.
test.each<[string, Partial<OrderDetail>, string[]]>([
  [
    'coins',
    { fixed_type: 'fixed_credit', equity_lnb_price: 10, is_new_zfb_order: 1 },
    ['鹭鸟币10个/KG|运输中发放'],
  ],
  [
    'coins with all that comes on top',
    {
      fixed_type: 'fixed_credit',
      equity_lnb_price: 20,
      credit_coupon_status: 1,
      first_order_status: 1,
      can_get_energy: 1,
      can_get_flower: 1,
    },
    [
      '鹭鸟币20个/KG[单价x2][首单+200]|运输中发放',
      '腾讯公益小红花1朵|运输中领取',
      '能量158g/KG|运输中发放',
    ],
  ],
  [
    'cash as a red packet',
    { fixed_type: 'fixed_fufei', equity_xj_price: '0.6', is_new_zfb_order: 1, can_get_energy: 1 },
    ['现金0.6元/KG|签收后发放', '能量158g/KG|签收后发放'],
  ],
  [
    'cash with 30% more, without a tail',
    { fixed_type: 'fixed_fufei', equity_xj_price: 0.7, search_cash_status: 1 },
    ['现金0.91元/KG[加价30%]|运输中发放'],
  ],
  [
    'books without a courier',
    { type: 'book', fixed_type: 'fixed_credit', equity_lnb_price: 1, can_get_energy: 1 },
    ['鹭鸟币1个/KG|签收后发放', '能量560g|签收后发放'],
  ],
  [
    'books with a courier',
    { type: 'book', fixed_type: 'fixed_fufei', equity_xj_price: 0.5, deliverycompany: '顺丰' },
    ['现金0.5元/KG|运输中发放'],
  ],
  [
    'pet food',
    { fixed_type: 'fixed_animal', fixed_animal_data: food },
    ['捐赠狗粮25克/KG|/pages/stray/stray'],
  ],
  [
    'pet food without its kind',
    { fixed_type: 'fixed_credit', is_normal_animal: 1, fixed_animal_data: food },
    ['捐赠狗粮25克/KG|/pages/stray/stray'],
  ],
  [
    'a donation',
    { fixed_type: 'fixed_crowd', equity_heart_price: 4 },
    ['捐赠鹭鸟币4个/KG|/pages/PearlPlanIndex/PearlPlanIndex'],
  ],
  [
    'a light order for Alipay charity',
    { fixed_type: 'fixed_ali', weight: '8KG', gongyi: 1, is_zmgo: 1 },
    ['支付宝公益项目捐款1元|'],
  ],
  [
    'a heavy order for Alipay charity',
    { fixed_type: 'fixed_ali', weight: '10-20KG' },
    ['支付宝公益项目捐款1.5元|'],
  ],
  [
    'something new',
    { fixed_type: 'fixed_renew', fixed_content: goods },
    ['毛巾|/pages/drawlist/drawlist'],
  ],
  [
    'the island, by certificate',
    { fixed_type: 'fixed_star', welfarestatus: settings('8'), zhengshu_template: '9' },
    ['zor公益证书|运输中发放'],
  ],
  [
    'the island, by coins for books',
    { type: 'book', fixed_type: 'fixed_star', welfarestatus: settings('7') },
    ['鹭鸟币12个/KG|签收后发放'],
  ],
  ['the island, with old settings', { fixed_type: 'fixed_star', welfarestatus: settings('7') }, []],
  ['the island, without settings', { type: 'book', fixed_type: 'fixed_star' }, []],
  ['an unknown kind', { fixed_type: 'constructor', welfarestatus: settings(8) }, []],
  [
    'an older order with several things',
    { gongyi: 1, is_free: 0, is_zmgo: 1, weight: '5-10KG', fixed_content: goods },
    ['支付宝公益项目捐款1元|', '毛巾|', '任务红包2元|已发放'],
  ],
  [
    'an older order in doubled coins',
    { welfarestatus: settings(8), credit_coupon_status: 1 },
    ['鹭鸟币24个/KG[单价x2]|运输中发放'],
  ],
  [
    "partners' orders",
    { channel: 'vivadurazi', equity_xj_price: 0.5, type: 'book', is_new_zfb_order: 0 },
    ['支付宝红包0.5元/KG|运输中发放'],
  ],
  ['an order with broken settings', { welfarestatus: '{', fixed_content: '{' }, []],
])('%s', (_, order, rows) => {
  // The whole list is compared, so an extra row or another order of rows fails too.
  expect(read(order)).toEqual(rows)
})

test('a piece of the puzzle counts for orders without a kind', () => {
  expect(read({}, true)).toEqual(['藏品碎片|/pages/nft/nft'])
  // With a kind the piece is left out, although `nft` is true.
  expect(read({ fixed_type: 'fixed_qzone' }, true)).toEqual(['QQ豪华黄钻会员30天|运输中发放'])
})
