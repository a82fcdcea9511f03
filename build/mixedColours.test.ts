import postcss from 'postcss'
import { expect, test } from 'vitest'
import { mixedColours } from './mixedColours.ts'

test('a phone that mixes no colours gets the larger part of the mix', async () => {
  const css = `
    .buy { color: #fff; background: color-mix(in srgb, var(--accent) 78%, #000) }
    .tag { border: 1px solid color-mix(in srgb, currentColor 45%, transparent) }`
  const result = await postcss([mixedColours()]).process(css, { from: undefined })
  const plain = result.root.nodes.flatMap((node) => (node.type === 'atrule' ? String(node.nodes) : []))
  expect(plain.map((rule) => rule.replace(/\s+/g, ' '))).toEqual([
    '.buy { background: var(--accent) }',
    '.tag { border: 1px solid transparent }',
  ])
  const other = '.buy { color: color-mix(in oklab, red, blue) }'
  await expect(postcss([mixedColours()]).process(other, { from: undefined })).rejects.toThrow(
    'write this mix',
  )
})
