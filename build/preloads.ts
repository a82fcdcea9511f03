import type { Plugin } from 'vite'

const helper = `
import { importWith } from '@/platform/codeFiles'
export const __vitePreload = importWith
export const __vitePreloadThunk = (load, needed) => importWith(load, needed).then((use) => use())`

/** Lets every `import()` of the built client bring its files by `platform/codeFiles`. */
export function preloads(): Plugin {
  let bundle: object = {}
  return {
    name: 'halvenne:preloads',
    apply: 'build',
    // By then files that hold but styles are gone.
    enforce: 'post',
    config: () => ({
      build: {
        modulePreload: {
          polyfill: false,
          // A file that needs no other is brought like all of them. Of one that holds but styles nothing is left here.
          resolveDependencies: (file, files) => (files.length || !(file in bundle) ? files : [file]),
        },
      },
    }),
    transform: {
      filter: { id: /vite\/preload-helper/ },
      handler: () => ({ code: helper, map: null }),
    },
    generateBundle: (_, all) => void (bundle = all),
  }
}
