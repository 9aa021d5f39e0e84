import { compileTemplate } from 'vue/compiler-sfc'
import { expect, test } from 'vitest'
import { rpxInTemplates } from './rpx'

test.each([
  ['<p style="width: 20rpx" />', '"width":"calc(var(--rpx) * 20)"'],
  ['<p :style="{ width: `${n}rpx` }" />', 'calc(var(--rpx) * ${_ctx.n})'],
  ['<div><p v-for="n in 3" :style="{ width: `${n * 2}rpx` }" /></div>', '(--rpx) * ${n * 2})'],
  [
    '<p v-if="n" :style="{ top: `calc(${n}px + 16rpx)` }" />',
    '${_ctx.n}px + calc(var(--rpx) * 16)',
  ],
])('%s is measured in rpx', (source, expected) => {
  const compilerOptions = { nodeTransforms: [rpxInTemplates] }
  expect(compileTemplate({ source, filename: 'a', id: 'a', compilerOptions }).code).toContain(
    expected,
  )
})
