import { expect, test } from 'vitest'
import type { ZeroStatus } from '@/common/rewards/zeroPrice'
import { nextStep, type ZeroStep } from './gjzzero'

const open = { zero_limit: 0, zero_stock: 1, act_status: 0 }

test.each<[ZeroStep, ZeroStatus, blocked?: number]>([
  ['invite', { ...open, zero_status: '0' }],
  ['blocked', { ...open, zero_status: 0 }, 1],
  ['done', { ...open, zero_status: 1, zero_limit: 1 }],
  ['again', { ...open, zero_status: 2 }],
  ['over', { ...open, zero_status: 2, zero_stock: 0 }],
  ['over', { ...open, zero_status: 2, zero_limit: '1' }],
  ['over', { ...open, zero_status: 2, act_status: 1 }],
  [undefined, { ...open, zero_status: 3 }],
  [undefined, {}],
])('the next step is %s with %o', (step, status, zero_block = 0) => {
  expect(nextStep({ zero_block } as Parameters<typeof nextStep>[0], status)).toBe(step)
})
