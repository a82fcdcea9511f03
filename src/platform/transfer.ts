import { keepCause } from './cause'
import { fileName, localFile } from './files'
import { fieldText, send, type HttpFailure, type HttpReply } from './http'

export interface UploadOptions {
  url: string
  /** The path of a local file, as the pickers of `platform/media` give it. */
  filePath: string
  name?: string
  formData?: Record<string, unknown>
  headers?: Record<string, string>
}

/** Posts one local file as a multipart form. The reply's body is left as text. */
export const httpUpload = (options: UploadOptions): Promise<HttpReply<string>> =>
  keepCause(() => upload(options))

async function upload(options: UploadOptions): Promise<HttpReply<string>> {
  const found = await fetch(options.filePath).catch(() => undefined)
  if (!found?.ok) throw { errMsg: 'uploadFile:fail file not found' } satisfies HttpFailure
  const file = await found.blob()
  const form = new FormData()
  for (const [key, value] of Object.entries(options.formData ?? {}))
    if (value !== undefined && value !== null) form.append(key, fieldText(value))
  form.append(options.name ?? 'file', file, fileName(options.filePath, file.type))
  const response = await send('uploadFile', options.url, {
    method: 'POST',
    headers: options.headers,
    body: form,
  })
  return { status: response.status, data: await response.text(), headers: response.headers }
}

/** Reads the body and tells how much of it has come, from 0 to 1, if the server says how long it is. */
async function readTelling(response: Response, tell: (part: number) => void): Promise<ArrayBuffer> {
  const length = Number(response.headers.get('content-length'))
  const reader = length ? response.body?.getReader() : undefined
  if (!reader) return response.arrayBuffer()
  const pieces: BlobPart[] = []
  let come = 0
  for (let piece = await reader.read(); !piece.done; piece = await reader.read()) {
    pieces.push(piece.value)
    come += piece.value.length
    // What travels compressed is longer than the server says.
    tell(Math.min(1, come / length))
  }
  return new Blob(pieces).arrayBuffer()
}

/** Fetches a file and gives its local path. */
export async function httpDownload(
  url: string,
  headers?: Record<string, string>,
  onProgress?: (part: number) => void,
): Promise<HttpReply<string>> {
  const response = await send('downloadFile', url, {
    headers,
    credentials: 'omit',
    readBody: onProgress && ((response) => readTelling(response, onProgress)),
  })
  const blob = await response.blob()
  return {
    status: response.status,
    data: localFile(blob, url.split(/[?#]/)[0]!.split('/').pop()),
    headers: response.headers,
  }
}
