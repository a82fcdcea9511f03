import { parseSync, Visitor, type ESTree, type Plugin } from 'vite'

/** Only these may hold what an old phone can't read. The others needn't be parsed, which takes seconds for all. */
const suspicious =
  /\(\?(<[=!]|[a-z-]+:)|\bstatic\s*\{|\bRegExp\(.{0,999}?,\s*["'`][dgimsuy]*v[dgimsuy]*["'`]\)/

/** The groups of a pattern that look behind or change its flags, but for what is escaped or stands in a class. */
const groups = /\\.|\[(?:\\.|[^\]\\])*\]|(\(\?(?:<[=!]|[a-z-]+:))/gs

function textOf(node?: ESTree.Node): string {
  if (node?.type === 'Literal') return typeof node.value === 'string' ? node.value : ''
  return node?.type === 'TemplateLiteral' ? node.quasis.map(({ value }) => value.cooked).join('') : ''
}

/** What Safari learned to read after iOS 15.4, and the bundler's target lets pass. Chrome has known it for longer. */
export function findNewerSyntax(code: string): string[] {
  if (!suspicious.test(code)) return []
  const found: string[] = []
  const read = (node: ESTree.Node, pattern: string, flags: string) => {
    if (flags.includes('v') || [...pattern.matchAll(groups)].some(([, group]) => group))
      found.push(code.slice(node.start, node.end))
  }
  const readCall = (node: ESTree.CallExpression | ESTree.NewExpression) => {
    if (node.callee.type === 'Identifier' && node.callee.name === 'RegExp')
      read(node, textOf(node.arguments[0]), textOf(node.arguments[1]))
  }
  new Visitor({
    Literal: (node) => 'regex' in node && read(node, node.regex.pattern, node.regex.flags),
    CallExpression: readCall,
    NewExpression: readCall,
    StaticBlock: (node) => found.push(code.slice(node.start, node.end)),
  }).visit(parseSync('chunk.js', code).program)
  return found
}

/** Phones go back to iOS 15.4, for which a file with one pattern that it can't read is no file at all. */
export const oldestPhone = (): Plugin => ({
  name: 'halvenne:oldest-phone',
  apply: 'build',
  generateBundle(_, bundle) {
    for (const chunk of Object.values(bundle)) {
      if (chunk.type !== 'chunk') continue
      const [syntax] = findNewerSyntax(chunk.code)
      if (!syntax) continue
      const from = chunk.moduleIds.filter((id) => suspicious.test(this.getModuleInfo(id)?.code ?? ''))
      this.error(
        `iPhones with iOS 15.4 can't read ${syntax.slice(0, 200)}, from ${from.join(', ') || chunk.fileName}`,
      )
    }
  },
})
