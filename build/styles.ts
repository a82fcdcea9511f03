import { relative } from 'node:path'
import type { Plugin } from 'vite'

const withoutComments = (css: string) => css.replace(/\/\*[\s\S]*?\*\//g, '')

/** The classes that the selectors of a component's style blocks begin with: of its scoped ones, or of the others. */
function leadingClasses(component: string, scoped: boolean): Set<string> {
  const found = new Set<string>()
  for (const [, attributes, css] of component.matchAll(/^<style([^>]*)>([\s\S]*?)^<\/style>/gm)) {
    if (/\bscoped\b/.test(attributes!) !== scoped) continue
    for (const [selectors] of withoutComments(css!).matchAll(/[^{};]+(?=\{)/g))
      if (!selectors.trim().startsWith('@'))
        for (const selector of selectors.split(/,(?![^(]*\))/)) {
          const name = /\.([a-z][\w-]*)/i.exec(selector.replace(/^\s*\.phone\s+/, ''))?.[1]
          if (name) found.add(name)
        }
  }
  return found
}

/** The classes of a component's own elements that its scoped styles dress. Those of its children's roots are theirs. */
function scopedClasses(component: string): Set<string> {
  const written = [...component.matchAll(/\bclass="([^"]*)"/g)].map(([, names]) => names).join(' ')
  const names = new Set(written.split(/[^\w-]+/))
  return new Set([...leadingClasses(component, true)].filter((name) => names.has(name)))
}

/**
 * All pages of the stack stand in one document, so a class that two components dress would look like the later one in
 * both. New components have scoped styles; of the others each selector begins with a class of its component's own,
 * which no other component's scoped styles dress either: its elements would get both.
 */
export function ownClasses(): Plugin {
  const components = new Map<string, { open: Set<string>; scoped: Set<string> }>()
  let root = ''
  return {
    name: 'halvenne:own-classes',
    enforce: 'pre',
    configResolved: (config) => void (root = config.root),
    transform(code, id) {
      if (!id.endsWith('.vue') || id.includes('/node_modules/')) return
      const file = relative(root, id)
      const open = leadingClasses(code, false)
      const scoped = scopedClasses(code)
      components.set(file, { open, scoped })
      for (const [other, theirs] of components) {
        if (other === file) continue
        const name =
          [...open].find((one) => theirs.open.has(one) || theirs.scoped.has(one)) ??
          [...scoped].find((one) => theirs.open.has(one))
        if (name)
          this.error(`${file} and ${other} both dress the class "${name}". Give one of them another name.`)
      }
    },
  }
}
