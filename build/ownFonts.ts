import type { Plugin } from 'postcss'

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
