// The records of helpers, each by the name under which templates had it.
import dayjs from 'dayjs'
import advancedFormat from 'dayjs/plugin/advancedFormat'
import { diyServiceConfig } from '@/app/config'
import { AppStore } from '@/app/store'
import { formatDate } from '@/common/date'
import type { DecorationReply } from '@/common/js/http'
import { httpRequest } from '@/platform/http'
import { apiRequestMessages } from '@/utils/api/apiRequestMessages'
import { isObject } from '@/utils/isObject'

export { $api } from '@/common/js/http'
export { $util } from './links'

// Unix seconds ("X") among the patterns.
dayjs.extend(advancedFormat)
export const $moment = dayjs

export const $nodeApi = { dateFormat: formatDate, apiRequestMessages }

export const $req = {
  /** Succeeds with the `data` of a reply with code 200; fails with another reply or the failed transfer. */
  async sendRequest<T = unknown>(options: {
    url: string
    data: Record<string, unknown>
    method?: string
    header?: Record<string, string>
    /** "json", or another word for the text as it came. */
    dataType?: string
  }): Promise<T> {
    options.data.tenantId = AppStore.sm_store_id
    const { data: reply } = await httpRequest<DecorationReply<T>>({
      url: diyServiceConfig.reqUrl + options.url,
      method: options.method,
      data: options.data,
      headers: options.header,
      plainText: (options.dataType ?? 'json') !== 'json',
    })
    return isObject(reply) && Number(reply.code) === 200 ? reply.data : Promise.reject(reply)
  },
}
