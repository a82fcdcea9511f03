import { expect, test } from 'vitest'
import { findNewerSyntax } from './oldestPhone.ts'

test('what iOS 15.4 can’t read is found, in patterns and around them, and only there', () => {
  const newer = [
    '/(?<!no )end/',
    '/a|(?<=\\()b/g',
    '/(?i:a)b/',
    'new RegExp("[\\\\p{L}--a]", "v")',
    'RegExp(`(?<!a)b`)',
  ]
  // What is found is the whole literal or call as written, without the assignment.
  for (const pattern of newer) expect(findNewerSyntax(`a = ${pattern}`)).toEqual([pattern])
  expect(findNewerSyntax('class A { static { A.b = 1 } }')).toEqual(['static { A.b = 1 }'])

  // The remark alone gets this past the quick first search, so the parsed code decides. `words` is
  // a variable, whose text isn't followed into `RegExp`.
  const known = `
    const words = "(?<!a) in a text, or // in a remark" // /(?<!a)/
    const patterns = [/(?<year>\\d+)(?:a)(?=b)(?!c)/d, /\\(?<!a/, /[(?<!a]/, new RegExp(words, 'u')]
    const element = create('http', 'div')
    class A { static b = 1; #c = 2; static has(a) { return #c in a } }`
  expect(findNewerSyntax(known)).toEqual([])
})
