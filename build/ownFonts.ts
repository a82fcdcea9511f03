import type { Plugin } from 'postcss'
import type { Plugin as BuildPlugin } from 'vite'

const foreign = /,?\s*url\((["']?)(https?:)?\/\/[^)]*\)(\s*format\([^)]*\))?/g

/** Packages bring their fonts along, and name a foreign host beside them that a phone would ask. */
export const ownFonts = (): Plugin => ({
  postcssPlugin: 'own-fonts',
  AtRule: {
    'font-face'(rule) {
      rule.walkDecls('src', (declaration) => {
        const value = declaration.value.replace(foreign, '')
        if (value !== declaration.value) declaration.value = value
      })
    },
  },
})

const written = /url\((["']?)data:font\/(\w+)[^,)]*;base64,([\w+/=]+)\1\)/g

/** A font that is written into the styles would come with every page that has them; as a file it comes with its letters. */
export const fontFiles = (): BuildPlugin => ({
  name: 'halvenne:font-files',
  apply: 'build',
  generateBundle(_, bundle) {
    for (const file of Object.values(bundle)) {
      if (file.type !== 'asset' || !file.fileName.endsWith('.css')) continue
      file.source = String(file.source).replace(written, (_, __, kind: string, letters: string) => {
        const font = this.emitFile({
          type: 'asset',
          name: `font.${kind}`,
          source: Buffer.from(letters, 'base64'),
        })
        return `url(${this.getFileName(font).split('/').at(-1)})`
      })
    }
  },
})
