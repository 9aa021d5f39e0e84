/*
 * Checks which reward rows an order yields and how they read. Every case lays a few fields over
 * one order and compares the rows flattened to a single text. In that text brackets mark an amount
 * that stands out, and a link appears as its bare words.
 */
import { expect, test } from 'vitest'
import type { OrderRecord } from '@rules/orderRecord'
import { settings } from '@/platform/settings'
import { rewardRows } from './rewardRows'

/**
 * Any truthy fixed_status sends the order to the rules by kind; cases without it take the older
 * fields.
 */
const byKind = { fixed_status: 1 }
/**
 * The version is a text inside JSON and must still count as less than 8.
 */
const oldStar = { ...byKind, fixed_type: 'fixed_star', welfarestatus: '{"version":"7"}' }
const partner = { channel: 'vivadurazi' }

// The first two cases show fuli_status overriding the kind, the next group goes by kind, and the
// rest use the older fields. An empty expectation means no row at all, whereas a bare label means
// a row without pieces, as for a credit of 0.
test.each<[Partial<OrderRecord>, string]>([
  [{ fuli_status: '2', fixed_status: 1, fixed_type: 'fixed_credit' }, '福利发放：福利 计算中'],
  [{ fuli_status: 1 }, '福利发放：福利 已发放'],

  [{ ...byKind, fixed_type: 'fixed_credit', credit: 120 }, '福利发放：[120]个鹭鸟币'],
  [{ ...byKind, fixed_type: 'fixed_credit', credit: 0 }, '福利发放：'],
  [{ ...byKind, fixed_type: 'fixed_fufei', fixed_welfare: 5 }, '福利发放：[5]元已发放，去提现'],
  [{ ...byKind, fixed_type: 'fixed_fufei' }, ''],
  [
    { ...byKind, fixed_type: 'fixed_fufei', fixed_welfare: 5, is_new_zfb_order: 1 },
    '福利发放：[5]元支付宝红包',
  ],
  [
    {
      ...byKind,
      fixed_type: 'fixed_fufei',
      fixed_welfare: 5,
      is_new_zfb_order: 1,
      renew_to_fufei: 1,
    },
    '福利发放：[5]元已发放，去提现',
  ],
  [{ ...byKind, fixed_type: 'fixed_sell', hearts: 8 }, '福利捐助：[8]颗爱心'],
  [
    { ...byKind, fixed_type: 'fixed_crowd', hearts: 8, gongyi_heart_to_credit: '1' },
    '福利捐助：[8]个鹭鸟币',
  ],
  [{ ...byKind, fixed_type: 'fixed_axzl', hearts: 8 }, '福利捐助：[8]个鹭鸟币'],
  [{ ...byKind, fixed_type: 'fixed_ali', fixed_welfare: '捐款1元' }, '福利捐助：[捐款1元]'],
  [{ ...byKind, fixed_type: 'fixed_renew', fixed_welfare: '毛巾' }, '福利发放：[毛巾]'],
  [{ ...oldStar, type: 'book', credit: 3, hearts: 2 }, '福利发放：[3]个鹭鸟币，[2]颗爱心'],
  [{ ...oldStar, type: 'clothes', credit: 3 }, ''],
  [{ ...oldStar, type: 'book', credit: 3, welfarestatus: 'none' }, ''],

  [{ credit: 3, hearts: 2 }, '福利发放：[3]个鹭鸟币，[2]颗爱心'],
  [{ credit: 3, gongyi: '1' }, ''],
  [{ credit: 3, appkey: settings.noCourierKey }, ''],
  [{ credit: 3, is_normal_animal: 1 }, '福利捐助：援助流浪动物'],
  [
    { credit: 3, channel: 'fufei', envcash: [{ amount: '2.5' }] },
    '福利发放：[2.5]元已发放，去提现',
  ],
  [{ ...partner, vivadurazi_money: '3元支付宝红包' }, '福利发放：[3]元支付宝红包'],
  [{ ...partner, ...byKind, fixed_welfare: 4, is_new_zfb_order: 1 }, '福利发放：[4]元支付宝红包'],
  [{ type: 'appliances', weight: '80' }, '福利发放：[线下结算]，[80]元'],
])('the reward of %o', (values, expected) => {
  const order = { id: 1, appkey: '', status: 104, statustext: '已签收', type: 'clothes', ...values }
  const rows = rewardRows(order).map(({ label, value }) => {
    const pieces = value.map((piece) => {
      if (typeof piece === 'string') return piece
      // The in check tells the two object pieces apart, since they share no field.
      return 'amount' in piece ? `[${piece.amount}]` : piece.link
    })
    return `${label}：${pieces.join('')}`
  })
  // Rows are joined with a space, so an unexpected second row fails the case too.
  expect(rows.join(' ')).toBe(expected)
})
