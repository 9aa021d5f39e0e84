import { type NodeTransform, NodeTypes } from '@vue/compiler-core'
import type { PluginCreator } from 'postcss'

/**
 * Screens are measured in rpx, 1/750 of the app's width. A browser reads "200rpx" as
 * calc(var(--rpx) * 200): the first function writes that in styles, the second in a template's
 * `style` and `:style`.
 */
export const rpxInStyles: PluginCreator<void> = () => ({
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (declaration.value.includes('rpx')) declaration.value = writeLengths(declaration.value)
  },
})
rpxInStyles.postcss = true

export const rpxInTemplates: NodeTransform = (node) => {
  if (!('props' in node)) return
  for (const property of node.props) {
    if (property.type === NodeTypes.ATTRIBUTE && property.name === 'style' && property.value) {
      property.value.content = writeLengths(property.value.content)
    }
    if (property.type !== NodeTypes.DIRECTIVE || property.name !== 'bind') continue
    const { arg, exp } = property
    if (arg && 'content' in arg && arg.content === 'style' && exp && 'content' in exp) {
      exp.content = writeLengths(exp.content)
    }
  }
}

function writeLengths(text: string): string {
  return text.replace(/(-?[\d.]+|\$\{[^}]*\})rpx\b/g, 'calc(var(--rpx) * $1)')
}
