import dayjs from 'dayjs'
import advancedFormat from 'dayjs/plugin/advancedFormat'
import type { App } from 'vue'
import { $api, $nodeApi as http, $req } from '@/common/js/http'
import { apiRequestMessages } from '@/utils/api/apiRequestMessages'
import { $util } from '@/utils/links'

// Unix seconds ("X") among the patterns.
dayjs.extend(advancedFormat)

// Templates reach these by name, scripts import them.
export { $api, $req, $util }
export const $moment = dayjs
export const $nodeApi = { ...http, apiRequestMessages }
const members = { $util, $moment, $api, $req, $nodeApi }

type Members = typeof members

declare module 'vue' {
  // eslint-disable-next-line typescript/no-empty-object-type
  interface ComponentCustomProperties extends Members {}
}

/** Helpers that every template reaches by name. Start-up and home do without them, so they come with the next page. */
export const installMembers = (app: App) => void Object.assign(app.config.globalProperties, members)
