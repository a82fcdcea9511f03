import type { Plugin } from 'vite'

const said = "'modulepreload'"

/**
 * What gets lost while Safari loads it ahead is lost for the whole run: whatever page shares that file would never open,
 * however good the line is by then. There files are only loaded where they are needed.
 */
export const preloads = (): Plugin => ({
  name: 'halvenne:preloads',
  apply: 'build',
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler(code) {
      if (!code.includes(said)) this.error(`the code that loads files ahead doesn't name ${said}`)
      return { code: code.replace(said, `(/^Apple/.test(navigator.vendor) ? 'none' : ${said})`), map: null }
    },
  },
})
