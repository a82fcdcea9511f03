import type { Plugin } from 'postcss'

/** iPhones know `scrollbar-width` from iOS 18.2 on. Before, a row's bar would stand over its prices. */
export const hiddenBars = (): Plugin => ({
  postcssPlugin: 'hidden-bars',
  OnceExit(root, { Rule }) {
    root.walkRules((rule) => {
      if (
        !rule.some((node) => node.type === 'decl' && node.prop === 'scrollbar-width' && node.value === 'none')
      )
        return
      const { source } = rule
      const bar = new Rule({ selectors: rule.selectors.map((one) => `${one}::-webkit-scrollbar`), source })
      rule.after(bar.append({ prop: 'display', value: 'none', source }))
    })
  },
})
