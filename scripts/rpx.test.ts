/*
 * Runs both rewriters inside the real tools, Vue's template compiler and PostCSS, and looks at
 * what these put out.
 */
import postcss from 'postcss'
import { compileTemplate } from 'vue/compiler-sfc'
import { expect, test } from 'vitest'
import { rpxInStyles, rpxInTemplates } from './rpx'

// The cases are a plain style, a bound one, one in a loop and one under a condition. _ctx.n shows
// that Vue still resolves names in the rewritten expression, while the loop's own n stays bare.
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

test('the letters of a style grow with the text size of the user, its other lengths do not', () => {
  // Both lengths of font count as letters, the minus stays with its number, and a custom property
  // counts as text when its name contains "font".
  const style = 'p { font: 28rpx/40rpx serif; margin: -8rpx; --van-font-size-md: 2.5rpx }'
  expect(postcss([rpxInStyles()]).process(style, { from: undefined }).css).toBe(
    'p { font: calc(var(--letter) * 28)/calc(var(--letter) * 40) serif; ' +
      'margin: calc(var(--rpx) * -8); --van-font-size-md: calc(var(--letter) * 2.5) }',
  )
})
