import postcss from 'postcss'
import { expect, test } from 'vitest'
import { mixedColours } from './mixedColours.ts'

test('a phone that mixes no colours gets the larger part of the mix, and tints stay', async () => {
  const css = `
    .buy { color: #fff; background: color-mix(in srgb, var(--accent) 78%, #000) }
    .card { background: color-mix(in srgb, var(--accent) 10%, #fff) }
    .line { border-left: 1px dashed color-mix(in srgb, var(--accent) 40%, #fff) }
    .tag { border: 1px solid color-mix(in srgb, currentColor 45%, transparent) }`
  const result = await postcss([mixedColours()]).process(css, { from: undefined })
  const plain = result.root.nodes.flatMap((node) => (node.type === 'atrule' ? String(node.nodes) : []))
  // 78% is over half, so the accent stands alone, and `color` is dropped as it has no mix. 10%
  // leaves a white veil of 90%. For the line, 255 × (1 − 40 / 200) gives 204; 45% in transparent
  // becomes black at 22.5%.
  expect(plain.map((rule) => rule.replace(/\s+/g, ' '))).toEqual([
    '.buy { background: var(--accent) }',
    '.card { background: linear-gradient(rgb(255 255 255 / 90%), rgb(255 255 255 / 90%)), var(--accent) }',
    '.line { border-left: 1px dashed rgb(204 204 204) }',
    '.tag { border: 1px solid rgb(0 0 0 / 22.5%) }',
  ])
  // The pattern knows only `in srgb`, so this mix remains and the plugin throws.
  const other = '.buy { color: color-mix(in oklab, red, blue) }'
  await expect(postcss([mixedColours()]).process(other, { from: undefined })).rejects.toThrow(
    'write this mix',
  )
})
