/*
 * Sends requests and uploads to the older services, with results going to callbacks. Plain
 * requests pass through the shared sender and are judged by the code in the reply. Both kinds of
 * upload share one function that signs the form, shows a mask during the transfer and reads the
 * reply with a function given by the caller. Uploads are judged by HTTP status and by whether the
 * reply can be read, not by a code in it.
 */
import { appConfig } from '@/app/config'
import { getSession } from '@/app/session'
import {
  failureOf,
  legacyUser,
  now,
  send,
  unwrapped,
  type LegacyReply,
  type OnData,
  type OnFail,
} from '@/common/util/legacy'
import { showLoading, showToast } from '@/platform/dialogs'
import type { HttpFailure } from '@/platform/http'
import { httpUpload } from '@/platform/transfer'
import { readJson } from '@/platform/json'
import { log } from '@/platform/log'
import { legacySignature as md5Data } from '@/utils/signatures'
import { urlConstants } from '@/utils/urlConstants'

type Params = Record<string, unknown>

const { tenantId } = appConfig

/**
 * Changes the record passed in, adding the time, store and marker fields, but puts the signature
 * only on the returned copy. The signature is thus worked out over a record without a `sign` field
 * of its own.
 */
export function getNewDatas(record: Params): Params {
  Object.assign(record, { t: now(), store_id: tenantId, newSas: 1 })
  return { ...record, sign: md5Data(record) }
}

/** `onData` gets the `data` of a reply with code 0; another one is shown, and its message goes to `onFail`. */
export function requestJava<T = unknown>(
  url: string,
  params: Params = {},
  method = 'GET',
  onData?: OnData<T>,
  onFail?: (failure: HttpFailure | string) => void,
) {
  const headers = { 'content-type': 'application/json', 'switch-tenant-id': tenantId }
  log.debug('接口请求参数====>>>>', url, method, params, headers)
  // A refusal hands `onFail` a text, while a failed transfer hands it a failure object, so callers
  // must expect both.
  const settle = (reply: LegacyReply<T>) => {
    log.debug('IOT请求响应', url)
    if (reply.code === 0) {
      onData?.(reply.data)
      return
    }
    const message = reply.msg || '未知错误'
    showToast(message)
    onFail?.(message)
  }
  // The session is read anew for each request and joins the headers after they were logged, so the
  // log line above doesn't contain it.
  const allHeaders = { ...headers, 'third-session': getSession() }
  void send({ url, method, data: { ...params }, headers: allHeaders }, unwrapped(url), settle, onFail)
}

async function upload<T>(
  target: { url: string; name: string; headers?: Record<string, string> },
  filePath: string,
  read: (text: string) => T,
  onData?: OnData<T>,
  onFail?: OnFail,
) {
  const hideMask = showLoading('', true)
  // The signature covers these two fields only, not the file.
  const signed = { newSas: 1, t: now() }
  log.debug('上传文件', filePath)
  let result: T
  try {
    const reply = await httpUpload({ ...target, filePath, formData: { ...signed, sign: md5Data(signed) } })
    // Thrown inside the try, so an HTTP error takes the same way to `onFail` as a broken transfer
    // or an unreadable reply.
    if (reply.status >= 400) throw new Error(`HTTP ${reply.status}`)
    result = read(reply.data)
  } catch (failure) {
    onFail?.(failureOf(failure))
    return
  } finally {
    // Runs on success and failure alike; after a failure `onFail` has been called by then, while
    // `onData` comes after the mask is gone.
    hideMask()
  }
  // Kept outside the try: an error thrown by the caller's `onData` would otherwise be reported as
  // a failed upload.
  onData?.(result)
}

export interface LegacyPicture {
  data?: { image_url?: string }
  [field: string]: unknown
}

/** Uploads a picture; its address is `data.image_url` of the result. */
export const uploadImg = (filePath: string, onData?: OnData<LegacyPicture>, onFail?: OnFail) =>
  void upload(
    {
      url: urlConstants.FILE_UPLOADS,
      name: 'image_file_storeImageUpload',
      headers: { storeid: tenantId, ...legacyUser().user_token_list },
    },
    filePath,
    (text) => {
      const body = readJson(text) as LegacyPicture
      // The picture's record may come as JSON text inside the reply's `resulet` field and then
      // needs a second reading; without that field the body itself is the result.
      return body.resulet ? (readJson(String(body.resulet)) as LegacyPicture) : body
    },
    onData,
    onFail,
  )

/** Uploads a video; the result is the reply's text. */
export const uploadVideo = (filePath: string, onData?: OnData<string>, onFail?: OnFail) =>
  void upload({ url: urlConstants.UPLOAD_VIDEO, name: 'file' }, filePath, (text) => text, onData, onFail)
