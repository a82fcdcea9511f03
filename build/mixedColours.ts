import type { Plugin } from 'postcss'

const mix = /color-mix\(in srgb, (var\([^()]+\)|[#\w]+) ([\d.]+)%, ([#\w]+)\)/g

/**
 * iPhones know `color-mix` from iOS 16.2 on. Before, what asks for it has no colour at all, and a button's white text
 * stands on white: they get the colour of which the mix has more.
 */
export const mixedColours = (): Plugin => ({
  postcssPlugin: 'mixed-colours',
  OnceExit(root, { AtRule }) {
    root.walkRules((rule) => {
      const plain = rule.clone()
      plain.each((node) => {
        if (node.type !== 'decl' || !node.value.includes('color-mix(')) return void node.remove()
        node.value = node.value.replace(mix, (_, one: string, share: string, other: string) =>
          Number(share) > 50 ? one : other,
        )
        // Added as it is, it would come by here again without end.
        if (node.value.includes('color-mix('))
          throw node.error('write this mix as color-mix(in srgb, one n%, other)')
      })
      if (plain.nodes.length)
        rule.after(
          new AtRule({
            name: 'supports',
            params: 'not (color: color-mix(in srgb, red, red))',
            nodes: [plain],
          }),
        )
    })
  },
})
