import type { Plugin } from 'postcss'

const mix = /color-mix\(in srgb, (var\([^()]+\)|[#\w]+) ([\d.]+)%, ([#\w]+)\)/g

/** The colour of which the mix has more. A little colour in white or in nothing stays a tint, or the line around one. */
function plainly(property: string, whole: boolean, one: string, share: number, other: string) {
  if (share > 50) return one
  if (!['#fff', 'transparent'].includes(other)) return other
  const veil = `rgb(255 255 255 / ${100 - share}%)`
  if (whole && property === 'background') return `linear-gradient(${veil}, ${veil}), ${one}`
  const grey = Math.round(255 * (1 - share / 200))
  return other === '#fff' ? `rgb(${grey} ${grey} ${grey})` : `rgb(0 0 0 / ${share / 2}%)`
}

/**
 * iPhones know `color-mix` from iOS 16.2 on. Before, what asks for it has no colour at all, and a button's white text
 * stands on white: they get what comes next to it.
 */
export const mixedColours = (): Plugin => ({
  postcssPlugin: 'mixed-colours',
  OnceExit(root, { AtRule }) {
    root.walkRules((rule) => {
      const plain = rule.clone()
      plain.each((node) => {
        if (node.type !== 'decl' || !node.value.includes('color-mix(')) return void node.remove()
        const { prop, value } = node
        node.value = value.replace(mix, (found, one: string, share: string, other: string) =>
          plainly(prop, found === value, one, Number(share), other),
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
