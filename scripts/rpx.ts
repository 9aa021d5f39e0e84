import { type NodeTransform, NodeTypes, type TemplateChildNode } from '@vue/compiler-core'
import type { PluginCreator } from 'postcss'

/**
 * Screens are measured in rpx, 1/750 of the app's width. A browser reads "200rpx" as
 * calc(var(--rpx) * 200): the first function writes that in styles, the second in a template's
 * `style` and `:style`. The letters of a style grow with the size of text that the user has set:
 * there an rpx is var(--letter).
 */
export const rpxInStyles: PluginCreator<void> = () => ({
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (!declaration.value.includes('rpx')) return
    const isText = /font|line-height/.test(declaration.prop)
    declaration.value = writeLengths(declaration.value, isText ? '--letter' : '--rpx')
  },
})
rpxInStyles.postcss = true

export const rpxInTemplates: NodeTransform = (node) => {
  // all at once from the root, before Vue takes the expressions apart
  if (node.type === NodeTypes.ROOT) node.children.forEach(rewriteStyles)
}

function rewriteStyles(node: TemplateChildNode): void {
  if (node.type !== NodeTypes.ELEMENT) return
  for (const property of node.props) {
    if (property.type === NodeTypes.ATTRIBUTE) {
      if (property.name === 'style' && property.value) {
        property.value.content = writeLengths(property.value.content)
      }
    } else if (/^(:|v-bind:)style$/.test(property.rawName ?? '')) {
      const { exp } = property
      if (exp?.type !== NodeTypes.SIMPLE_EXPRESSION || !exp.content.includes('rpx')) continue
      exp.content = writeLengths(exp.content)
      // it was read from the old text
      exp.ast = undefined
    }
  }
  node.children.forEach(rewriteStyles)
}

function writeLengths(text: string, unit = '--rpx'): string {
  return text.replace(/(-?[\d.]+|\$\{[^}]*\})rpx\b/g, `calc(var(${unit}) * $1)`)
}
