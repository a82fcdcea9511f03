import type { Plugin } from 'vite'

const said = /const scriptRel = [^]*?;(?=const assetsURL)/

/**
 * What gets lost while Safari loads it ahead is lost for the whole run: whatever page shares that file would never open,
 * however good the line is by then. There files are only loaded where they are needed.
 */
export const preloads = (): Plugin => ({
  name: 'halvenne:preloads',
  apply: 'build',
  // Vite's stand-in would load them ahead in older Safaris, too.
  config: () => ({ build: { modulePreload: { polyfill: false } } }),
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler(code) {
      if (!said.test(code)) this.error('the code that loads files ahead has changed')
      const scriptRel = `const scriptRel = /^Apple/.test(navigator.vendor) ? 'none' : 'modulepreload';`
      return { code: code.replace(said, scriptRel), map: null }
    },
  },
})
