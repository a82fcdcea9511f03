// The service that sends riders out. It belongs to somebody else and hears nothing of the user's session.
import { settings } from '@/app/config'
import { AppStore } from '@/app/store'
import { httpRequest, type HttpFailure } from '@/platform/http'
import { readJson } from '@/platform/json'
import { log } from '@/platform/log'

const address = () => {
  const { domain } = (AppStore.all_config.rider ?? {}) as { domain?: string | null }
  return (domain || settings.riderServiceUrl).replace(/\/+$/, '')
}

/** What the service answers; nothing when there is none, or when its answer can't be read. */
export async function askRiderService<T>(
  path: string,
  data: Record<string, unknown>,
  method: 'GET' | 'POST' = 'POST',
): Promise<T | undefined> {
  const base = address()
  if (!base) return undefined
  try {
    const reply = await httpRequest<{ resulet?: string } | undefined>({
      url: base + path,
      method,
      data,
    })
    return reply.data?.resulet ? (readJson(reply.data.resulet) as T) : undefined
  } catch (failure) {
    log.warn('骑手服务', failure instanceof Error ? failure.message : (failure as HttpFailure).errMsg)
    return undefined
  }
}

/** Posts a form to the service. False when nothing of an answer came; what it answers isn't examined. */
export async function tellRiderService(path: string, fields: Record<string, unknown>): Promise<boolean> {
  const base = address()
  if (!base) return false
  try {
    await httpRequest({
      url: base + path,
      method: 'POST',
      headers: { 'content-type': 'application/x-www-form-urlencoded' },
      data: fields,
    })
    return true
  } catch (failure) {
    log.warn('骑手服务', failure instanceof Error ? failure.message : (failure as HttpFailure).errMsg)
    return false
  }
}
