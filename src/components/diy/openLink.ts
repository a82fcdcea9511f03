import type { DiyLink } from '@/utils/api'
import { diyRedirectTo } from '@/utils/links'

type Value = string | number

/** Adds a key to the query of a route or web address; what is no such address, a telephone number say, stays. */
export function withQuery(url: string, key: string, value: Value) {
  if (/^(?!https?:)[a-z][a-z\d+.-]*:/i.test(url.trim())) return url
  return `${url}${url.includes('?') ? '&' : '?'}${key}=${encodeURIComponent(value)}`
}

/**
 * The link as it is opened: with the host's site, unless that is 0, and with the block's own keys in its query. The
 * page's description keeps the link as it was.
 */
export function openedLink(link: DiyLink, siteId: Value = 0, keys: Record<string, Value> = {}): DiyLink {
  const opened = { ...link }
  if (Number(siteId) !== 0) opened.site_id = siteId
  if (opened.wap_url)
    for (const [key, value] of Object.entries(keys)) opened.wap_url = withQuery(opened.wap_url, key, value)
  return opened
}

/** Opens the link of a decoration block; nothing without a link. */
export function openLink(link: DiyLink | null | undefined, siteId?: Value, keys?: Record<string, Value>) {
  if (link) diyRedirectTo(openedLink(link, siteId, keys))
}
