/*
 * Flattens the steps of sample orders into text, with + for a lit step and - for an unlit one.
 */
import { expect, test } from 'vitest'
import { phoneSteps } from './phoneOrders'

// States don't advance in number order: 102 lights everything, and 208 is above 207 yet leaves 质检
// unlit.
test.each([
  [undefined, 2, '下单成功- 上门/取件- 质检- 成交-'],
  [1, 2, '下单成功+ 上门/取件- 质检- 成交-'],
  [208, 2, '下单成功+ 上门/取件+ 质检- 成交-'],
  [208, 1, '下单成功+ 上门/取件+ 签收+ 质检- 成交-'],
  ['204', '1', '下单成功+ 上门/取件+ 签收+ 质检- 成交-'],
  [207, 1, '下单成功+ 上门/取件+ 签收+ 质检+ 成交-'],
  [102, 1, '下单成功+ 上门/取件+ 签收+ 质检+ 成交+'],
  [2, 2, '下单成功+ 取消+ 质检- 成交-'],
  [211, 1, '下单成功+ 退货+ 签收- 质检- 成交-'],
])('the way of a phone in state %s, type %s', (status, type, text) => {
  const steps = phoneSteps(status === undefined ? undefined : { status, type })
  expect(steps.map(({ name, isLit }) => name + (isLit ? '+' : '-')).join(' ')).toBe(text)
})
