import { relative } from 'node:path'
import type { Plugin } from 'vite'

const withoutComments = (css: string) => css.replace(/\/\*[\s\S]*?\*\//g, '')

/** The classes that the selectors of a component's unscoped style blocks begin with. */
export function leadingClasses(component: string): Set<string> {
  const found = new Set<string>()
  for (const [, attributes, css] of component.matchAll(/^<style([^>]*)>([\s\S]*?)^<\/style>/gm)) {
    if (/\bscoped\b/.test(attributes!)) continue
    for (const [selectors] of withoutComments(css!).matchAll(/[^{};]+(?=\{)/g))
      if (!selectors.trim().startsWith('@'))
        for (const selector of selectors.split(/,(?![^(]*\))/)) {
          const name = /\.([a-z][\w-]*)/i.exec(selector.replace(/^\s*\.phone\s+/, ''))?.[1]
          if (name) found.add(name)
        }
  }
  return found
}

/**
 * All pages of the stack stand in one document, so a class that two components dress would look like the later one in
 * both. New components have scoped styles; of the others each selector begins with a class of its component's own.
 */
export function ownClasses(): Plugin {
  const owners = new Map<string, string>()
  let root = ''
  return {
    name: 'halvenne:own-classes',
    enforce: 'pre',
    configResolved: (config) => void (root = config.root),
    transform(code, id) {
      if (!id.endsWith('.vue') || id.includes('/node_modules/')) return
      const file = relative(root, id)
      for (const name of leadingClasses(code)) {
        const owner = owners.get(name) ?? file
        owners.set(name, owner)
        if (owner !== file)
          this.error(`The class "${name}" has styles in ${owner} already. Use <style scoped> in ${file}.`)
      }
    },
  }
}
