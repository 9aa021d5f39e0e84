/*
 * Checks which buttons, seals and figures the functions of `rows.ts` derive from plain benefit
 * objects, without a page or a service.
 */
import { expect, test } from 'vitest'
import { getWeightDiffText, getWeightProgress, goodsRow, otherRow, packetRow, seals } from './rows'

/**
 * Both have the same type, so `button` alone decides: in list 0 the first gets the card with the
 * weights, the second a claim.
 */
const light = { promotion_type: 'renew_zero', button: '重量未达标' }
const gift = { promotion_type: 'renew_zero', button: '立即查看' }

// Statuses come as numbers and as text, and both have to count alike.
test.each([
  [light, 1, 0, '换奖励金 联系客服', undefined],
  [{ ...light, is_add_order: '1' }, 1, 0, '联系客服', undefined],
  [light, '3', 0, '', seals.over],
  [light, '1', 1, '联系客服', undefined],
  [gift, '1', 0, '立即领取', undefined],
  [gift, '1', 2, '', undefined],
  [{ ...gift, button: '库存不足' }, '1', 0, '', seals.soldOut],
  [{ promotion_type: 'renew_fee' }, '1', 0, '立即领取', undefined],
  [{ promotion_type: 'vip_interest' }, '2', 1, '查看订单', undefined],
  [{ promotion_type: 'promotion_jgg' }, '3', 2, '', seals.over],
  [{ promotion_type: 'adopt_animal' }, 2, 1, '查看订单', undefined],
])('goods %o in state %s offer in list %i: %s', (one, status, list, buttons, seal) => {
  const row = goodsRow({ thumb: '', title: '', ...one, status }, list)!
  expect([row.buttons.map(([words]) => words).join(' '), row.seal]).toEqual([buttons, seal])
})

test('how far a pickup is from its gift', () => {
  const figures = (order_weight: string, renew_weight: number) => {
    const row = { order_weight, renew_weight }
    return [getWeightProgress(row), getWeightDiffText(row)]
  }
  // 2.5 of 8 is 31.25%, with 5.5 left. 12 of 10 stops at 100% and 0 left, and a target of 0 gives
  // 0% instead of a division by zero.
  expect(figures('2.5', 8)).toEqual(['31.25%', '还差5.50KG达标'])
  expect(figures('12', 10)).toEqual(['100.00%', '还差0.00KG达标'])
  expect(figures('', 0)).toEqual(['0%', '还差0.00KG达标'])
})

test('what the card pack has no form for takes no row', () => {
  const packet = { title: '', indate: '', status: '1', brandorderid: '', credit: '' }
  expect(packetRow({ ...packet, welfarecase: 'wxinvited' }, 0)).toBeUndefined()
  expect(packetRow({ ...packet, welfarecase: 'brand' }, 0)?.buttons).toHaveLength(1)
  expect(otherRow({ type: 'unknown', title: '', status: 1 })).toBeUndefined()
  // Plain objects inherit `constructor`, so a lookup without `Object.hasOwn` would find a function
  // for it.
  const unknown = { promotion_type: 'constructor', status: '1', thumb: '', title: '' }
  expect(goodsRow(unknown, 0)).toBeUndefined()
})
