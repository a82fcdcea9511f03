import { appConfig } from '@/app/config'
import { request, type LegacyReply } from '@/common/util/legacy'
import type { HttpFailure } from '@/platform/http'
import { log } from '@/platform/log'
import { getStorage } from '@/platform/storage'
import { urlConstants } from '@/utils/urlConstants'

export const getStoreId = () => appConfig.tenantId

/** Gives the record the id under which the older services know the user. */
export async function getUserId(record: { user_id?: string }): Promise<void> {
  const user = getStorage<{ user_id?: string } | null>('userData')
  if (user) record.user_id = user.user_id
}

/** The text of a piece of HTML. */
export const getRichText = (html: string) => html.replace(/<[^<>]+>/g, '').replace(/&nbsp;/gi, '')

const unescaped = (text: string) =>
  text.replace(/%u([\da-f]{4})|%([\da-f]{2})/gi, (_, unit: string, byte: string) =>
    String.fromCharCode(parseInt(unit ?? byte, 16)),
  )

/** A value of an address's query, written with the old escapes "%xx" and "%uxxxx"; null when there is none. */
export function getQueryString(address: string, name: string): string | null {
  const at = address.indexOf('?')
  if (at < 0) return null
  const pair = address
    .slice(at + 1)
    .split('&')
    .findLast((piece) => piece.split('=')[0] === name)
  return pair === undefined ? null : unescaped(pair.slice(name.length + 1))
}

/** Stops every repeating timer up to the highest number of the list. */
export async function clearAllInterval(timers: number[]): Promise<void> {
  for (let timer = Math.max(...timers, -1); timer >= 0; timer--) clearInterval(timer)
}

const letters = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz'

export const randomFileName = (length: number) =>
  Array.from({ length }, () => letters[Math.floor(Math.random() * letters.length)]).join('')

/** The older services' reply as a promise. */
const asked = <T>(url: string, params?: Record<string, unknown>) =>
  new Promise<LegacyReply<T>>((resolve, reject) =>
    request<LegacyReply<T>>(url, params, 'GET', resolve, (failure: HttpFailure) => {
      log.warn(url, 'error:', failure)
      reject(failure)
    }),
  )

export interface Registration {
  cash_coin?: number | string
  cash_coin_txt?: string
}

/** Fills the record with the coins that a registration brings. */
export async function getRegistInfo(record: Registration) {
  const reply = await asked<{ cash_coin?: { val?: number | string; name?: string } } | undefined>(
    urlConstants.GET_REGIST_INFO,
  )
  const found = String(reply.status) === '0'
  const coin = found ? reply.data?.cash_coin : undefined
  record.cash_coin = coin?.val ?? 0
  record.cash_coin_txt = coin?.name ?? ''
  return found ? reply : undefined
}

export interface LegacyArticle {
  title?: string
  content?: string
  [field: string]: unknown
}

/** Searches the articles by title; fails with the service's message. */
export async function getArticle4Vague(title: string) {
  const reply = await asked<{ list: LegacyArticle[] }>(urlConstants.GET_ARTICLE_VAGUE, { searchTitle: title })
  return String(reply.status) === '0' ? reply : Promise.reject(reply.msg)
}
