// Requests of the decoration components to the services beside the gateway.
import { AppStore } from '@/app/store'
import { httpRequest, type HttpFailure, type HttpReply } from '@/platform/http'
import { log } from '@/platform/log'
import { getStorage, removeStorage, setStorage } from '@/platform/storage'
import { isObject } from '@/utils/isObject'

type Params = Record<string, unknown>

export interface DecorationReply<T = unknown> {
  code: number
  data: T
  /** A new service token. */
  refreshtoken?: string
}

interface Answer {
  header?: Record<string, string>
  /** "json", or another word for the text as it came. */
  dataType?: string
}

interface DecorationRequest<T> extends Answer {
  url: string
  /** Makes the call a POST. */
  data?: Params
  /** Asks the advertisement and shop service instead of the decoration service. */
  veltrix?: boolean
  /** False: the call gives a promise instead of calling back. */
  async?: boolean
  success?: (reply: DecorationReply<T>) => void
  fail?: (failure: HttpFailure) => void
  complete?: (outcome: HttpReply<DecorationReply<T>> | HttpFailure) => void
}

/** The service renews its token itself, and says when it no longer takes it. */
function keepToken(reply: unknown) {
  if (!isObject(reply)) return
  if (reply.refreshtoken) setStorage('token', reply.refreshtoken)
  if ([-10009, -10010].includes(Number(reply.code))) removeStorage('token')
}

async function send<T>(options: DecorationRequest<T>, method: string) {
  const token = getStorage<string>('token')
  const website = getStorage<string>('website_id')
  const url = (options.veltrix ? AppStore.veltrix_url : AppStore.base_url) + options.url
  const data: Params = {
    app_type: 'app',
    app_type_name: 'APP',
    tenant_id: AppStore.tenant_id,
    p_id: AppStore.p_id,
    store_id: AppStore.sm_store_id,
    ...(token && { token }),
    ...(website && { website_id: website }),
    ...options.data,
  }
  const headers = options.header ?? {
    storeid: AppStore.sm_store_id,
    'content-type': 'application/x-www-form-urlencoded;application/json',
  }
  log.debug('diy请求url:', url)
  log.debug('diy请求参数:', data)
  log.debug('diy请求头:', headers)
  const plainText = (options.dataType ?? 'json') !== 'json'
  const answer = await httpRequest<DecorationReply<T>>({ url, method, data, headers, plainText })
  keepToken(answer.data)
  if (plainText || isObject(answer.data)) return answer
  throw { errMsg: `request:fail HTTP ${answer.status}` } satisfies HttpFailure
}

function sendRequest<T = unknown>(
  options: DecorationRequest<T> & { async: false },
  method?: string,
): Promise<DecorationReply<T>>
function sendRequest<T = unknown>(options: DecorationRequest<T>, method?: string): void
function sendRequest<T>(options: DecorationRequest<T>, method = '') {
  const answer = send(options, method || (options.data ? 'POST' : 'GET'))
  if (options.async === false) return answer.then((reply) => reply.data)
  void answer.then(
    (reply) => {
      options.success?.(reply.data)
      options.complete?.(reply)
    },
    (failure: HttpFailure) => {
      options.fail?.(failure)
      options.complete?.(failure)
    },
  )
}

export const $api = { sendRequest }
