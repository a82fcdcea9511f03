/*
 * Uploads a file as multipart form data and turns the reply's text into either a resolved body or
 * a rejection. The checks run in a fixed order: known HTTP statuses, other non-200 statuses,
 * unreadable text, success, a refused session, and last the server's own message. What is rejected
 * is a text, which may differ from the one shown to the user.
 */
import { appConfig } from '@/app/config'
import { getSession } from '@/app/session'
import { currentCause } from '@/platform/cause'
import { showLoading as showMask } from '@/platform/dialogs'
import { httpUpload } from '@/platform/transfer'
import { log } from '@/platform/log'
import { getStorage } from '@/platform/storage'
import { hasCode } from '@/common/isCode'
import { apiRequestMessages, apiText } from './apiRequestMessages'
import { serverMessage } from './reading'
import { sessionRefused, showMessage, statusFailure, type ApiReply, type Params } from './request'

export const uploadUrl = `${appConfig.basePath}/mallapi/file/upload`

/** `data` and `link` both hold the stored file's address. */
export type UploadReply = ApiReply<string> & { link?: string }

const chinese = apiRequestMessages['zh-CN']!

const parse = (text: string): Partial<UploadReply> | undefined => {
  try {
    // Empty text and a JSON null both become an empty object, so undefined means only that the
    // text wasn't valid JSON.
    return (JSON.parse(text || '{}') ?? {}) as Partial<UploadReply>
  } catch {
    return undefined
  }
}

/**
 * Posts one local file to the file service, or to another one by its `url`, whose replies need no code: they tell where
 * the file is. `showLoading` may be the mask's own text.
 */
export async function uploadFile(
  file: { file: string; url?: string },
  formData: Params = {},
  showLoading: boolean | string = false,
  headers: Record<string, string> = {},
  showModal = true,
): Promise<UploadReply> {
  const url = file.url || uploadUrl
  // Taken before the upload is awaited, so the mask, the messages and the session check go by the
  // same cause.
  const cause = currentCause()
  const title = showLoading === true ? apiText('api.Loading') : showLoading
  const hideMask = title && !cause.withoutMask ? showMask(title, true) : undefined
  // The cause can only switch messages off; it can't bring back those that the caller declined.
  showModal &&= !cause.withoutMessage
  const reply = await httpUpload({
    url,
    filePath: file.file,
    name: 'file',
    formData,
    headers: {
      'tenant-id': appConfig.tenantId,
      'client-type': 'APP',
      'enterprise-id': (getStorage<{ id?: string }>('firm_Info') || {}).id ?? '',
      'third-session': getSession(),
      ...headers,
    },
  }).finally(() => hideMask?.())

  // An empty text shows nothing but still rejects.
  const fail = (value: string, shown = value): Promise<never> => {
    if (showModal && shown) void showMessage(shown)
    return Promise.reject(value)
  }
  const known = reply.status === 200 ? undefined : statusFailure(reply.status, url)
  if (known) return fail(known.value, known.shown)

  const body = parse(reply.data)
  // Unparsed text isn't fatal yet: a 500 without a readable message ends in "HTTP 500".
  if (reply.status !== 200)
    return fail(apiText('api.error') + (serverMessage(body) || `HTTP ${reply.status}`))
  // The caller gets the Chinese text whatever the language, while the user sees the translated
  // one.
  if (!body) return fail(chinese['api.requestError']!, apiText('api.requestError'))
  // A link counts as success only when the caller named the url; the default service must answer
  // with code 0.
  if (hasCode(body, 0) || (file.url && body.link)) return body as UploadReply
  const refused = sessionRefused(body, cause)
  if (refused)
    return Promise.reject(chinese[refused === 'expired' ? 'api.expirationSession' : 'api.loginMall'])
  log.warn('提示:', body.msg)
  return fail(body.msg ?? '')
}
