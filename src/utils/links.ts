import { appConfig, settings } from '@/app/config'
import { handedOver, handOverForTab } from '@/app/handOver'
import { phoneCall, siteOrigin } from '@/platform/device'
import { push, readUrl, type PageQuery, type QueryValues } from '@/platform/pages'
import { getStorage, keepForTab, keptForTab } from '@/platform/storage'
import type { DiyLink } from './api/decoration'
import { attempt } from './api/request'

const scheme = /^[a-z][a-z\d+.-]*:/i

function webAddress(url: string, query: QueryValues): string {
  const [address, place] = url.split('#', 2) as [string, string?]
  const values = readUrl('', query).url.slice(2)
  return (
    address +
    (values && (address.includes('?') ? '&' : '?') + values) +
    (place === undefined ? '' : `#${place}`)
  )
}

/** The page that a web address of the client itself names, as its share links do. Old texts have it with http. */
function ownPage(address: string): string | undefined {
  const [, site, route] =
    /^https?:(\/\/.*?)\/?(?:index\.html)?(?:\?[^#]*)?(?:#(\/.+)?.*)?$/i.exec(address) ?? []
  return site && [appConfig.h5HostUrl, siteOrigin()].some((own) => own.endsWith(site))
    ? route || '/pages/index/index'
    : undefined
}

const webView = '/shopPackage/pages/public/webview/webview'

/**
 * Opens a web page that the tenant's server or the settings have named. Unlike one that somebody's link names, it passes
 * for a part of the client even where uploaded files lie.
 */
export const openWebPage = (url: string, query: QueryValues = {}, open = push) =>
  open(webView, { ...query, url, ...handOverForTab(url) })

/** What a page is called by the tenant's link, or the page, that has opened it. An address could call it anything. */
export const givenTitle = () => handedOver<string>()?.trim() ?? ''

/** What the tenant's link says of the page that it leads to: the web address, else its title or its brand's name. */
function saidBy({ url, title, brand_name }: PageQuery) {
  const said = url || title || brand_name
  return said ? handOverForTab(said) : {}
}

/**
 * Who has written a link. Only what the tenant itself has set passes for a part of the client; whoever runs a shop, or
 * writes a text, may mean to deceive.
 */
export type LinkAuthor = 'tenant' | 'others'

const microPage = 'pages/microPage/microPage'
const ownPagesKey = 'ownMicroPages'
/**
 * The ids of the micro pages that the tenant's links have opened. Their addresses stay as they are: drafts and payments of
 * a page go by its address.
 */
let ownMicroPages = keptForTab(ownPagesKey)

/** Who answers for what a micro page says. Shops may have some of their own, which nothing tells from the tenant's. */
export const authorOfMicroPage = (id: string): LinkAuthor =>
  id && ownMicroPages.split(' ').includes(id) ? 'tenant' : 'others'

function openPage(target: string, by: LinkAuthor, query: QueryValues) {
  if (by === 'others') return push(target, query)
  const { route, query: said } = readUrl(target)
  if (route !== microPage) return push(target, { ...query, ...saidBy(said) })
  const { id = '' } = said
  if (id && authorOfMicroPage(id) === 'others') keepForTab(ownPagesKey, (ownMicroPages += ` ${id}`))
  return push(target, query)
}

/**
 * Opens a link of a server's record or text: a page of the client, a web address in the web page view, a telephone
 * number. The record's values join the link's own query. Other schemes and unknown routes open nothing, and the page
 * stays as it is. Blocks of decorated pages open theirs with `openLink` of their host, which knows whose they are. Pages
 * that the client itself names are opened with `push` and its sisters.
 */
export function openLink(
  link: DiyLink | string | null | undefined,
  by: LinkAuthor,
  query: QueryValues = {},
): void {
  const written = (typeof link === 'string' ? link : link?.wap_url)?.trim().replace(/^\/\//, 'https://')
  if (!written) return
  const target = ownPage(written) ?? written
  if (/^https?:\/\//i.test(target)) {
    const url = webAddress(target, query)
    void attempt(by === 'tenant' ? openWebPage(url) : push(webView, { url }))
  } else if (/^tel:/i.test(target)) phoneCall(target.slice(4))
  else if (!scheme.test(target)) void attempt(openPage(target, by, query))
}

/** The address of a picture that the tenant's settings name by its path on the picture host. */
export function img(path: string | null | undefined): string {
  if (typeof path !== 'string' || !path) return ''
  if (scheme.test(path)) return path
  if (path.startsWith('//')) return `https:${path}`
  return `${settings.pictureHost}/${path.replace(/^\/+/, '')}`
}

/** The same address as a style's value. */
export const pictureUrl = (path: string | null | undefined) => `url(${JSON.stringify(img(path))})`

export interface DefaultPictures {
  /** Shown for goods without a picture. */
  default_goods_img: string
  [name: string]: unknown
}

const blankPicture =
  'data:image/svg+xml,' +
  encodeURIComponent(
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 60 60"><path fill="#f2f2f4" d="M0 0h60v60H0z"/>' +
      '<path fill="none" stroke="#c8c9cc" stroke-width="2" d="M17 21h26v20H17zm0 16 8-8 6 6 4-4 8 7"/></svg>',
  )

/** The tenant's default pictures, as far as they are known on this phone. */
export function getDefaultImage(): DefaultPictures {
  const kept = getStorage<string>('default_img')
  const pictures = (kept ? JSON.parse(kept) : {}) as Partial<DefaultPictures>
  return { ...pictures, default_goods_img: img(pictures.default_goods_img) || blankPicture }
}
