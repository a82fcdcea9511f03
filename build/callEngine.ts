import type { Plugin } from 'vite'

const written = (code: string) => `import * as media from 'trtc-cloud-js-sdk'
import chat from '@tencentcloud/chat'
const module = { exports: {} }
const exports = module.exports
const parts = { 'trtc-cloud-js-sdk': { ...media, __esModule: true }, '@tencentcloud/chat': chat }
const require = (name) => parts[name]
${code}
export default module.exports`

/**
 * The engine of the calls requires its parts, which are modules. The helpers that this takes would come with start-up, for
 * everybody: so it imports them.
 */
export const callEngine = (): Plugin => ({
  name: 'halvenne:call-engine',
  apply: 'build',
  transform: {
    filter: { id: /tuicall-engine-webrtc\/tuicall-engine-webrtc\.js$/ },
    handler: (code) => ({ code: written(code), map: null }),
  },
})
