import { appConfig, settings } from '@/app/config'
import { globalData } from '@/app/globalData'
import { replaceTables, setLocale, type MessageTable } from '@/app/translator'
import { tenantHas } from '@/app/tenants'
import { httpRequest } from '@/platform/http'
import { getStorage, setStorage } from '@/platform/storage'
import { attempt, getLanList } from '@/utils/api'
import { missedAtLaunch } from './missed'

export interface LanguageEntry {
  lan: string
  name: string
  currency?: string
  isDefault?: boolean | number | string
}

const variant = 'zh-Hans-maRlo'

const fallbackLocale = () => (tenantHas('ownChinese') ? variant : 'zh-CN')

/** What a list names as languages. One broken entry must not spoil this start and every later one. */
const languagesIn = (list: unknown) =>
  (Array.isArray(list) ? (list as (LanguageEntry | null)[]) : []).filter((entry): entry is LanguageEntry =>
    Boolean(entry?.lan),
  )

export const storedLanguages = () => languagesIn(getStorage('languageConfigArr'))

/** Flags travel as booleans, numbers or texts. */
const marked = (flag: LanguageEntry['isDefault']) => Boolean(flag) && flag !== '0' && flag !== 'false'

/** Settles the stored language and the currency symbol; asks the server only when the last answer can't serve. */
export async function getLanguageConfig({ refreshLanguage = false } = {}): Promise<void> {
  const lang = getStorage<string>('lang')
  const stored = storedLanguages()
  const known = stored.find((entry) => entry.lan === lang)
  if (known) globalData.currencySymbol = known.currency || '￥'
  if (lang && globalData.existLanguage.includes(lang) && !refreshLanguage && stored.length) return

  const reply = await attempt(getLanList())
  if (!reply) missedAtLaunch(learnLanguage)
  const offered = languagesIn(reply?.data)
  if (offered.length) setStorage('languageConfigArr', offered)
  const chosen = offered.find((entry) => marked(entry.isDefault))
  if (!chosen) return setStorage('lang', fallbackLocale())
  setStorage('lang', globalData.existLanguage.includes(chosen.lan) ? chosen.lan : 'zh-CN')
  globalData.currencySymbol = chosen.currency ?? '￥'
}

/** Asks for the tenant's languages later, when start-up had to go without them. */
async function learnLanguage() {
  const before = getStorage<string>('lang')
  await getLanguageConfig()
  const lang = getStorage<string>('lang')
  if (!lang || lang === before) return
  globalData.needRefreshIndex = true
  await setLocale(lang)
}

type Pack = MessageTable | { retry: true }

const needsRetry = (pack: Pack): pack is { retry: true } => (pack as { retry?: unknown }).retry === true

async function fetchPack(path: string, fallback: boolean): Promise<Pack> {
  const url = `${fallback ? settings.languagePackFallbackBase : appConfig.basePath}${path}?t=${Date.now()}`
  const reply = await attempt(httpRequest<MessageTable>({ url }))
  const table = reply?.data && typeof reply.data === 'object' ? reply.data : undefined
  if (fallback) return table ?? {}
  return reply?.status === 200 && table ? table : { retry: true }
}

const simplifiedPack = () => {
  if (tenantHas('vantorTexts')) return '/lang/vantor/zhHans.json'
  return `/lang/miniprogram/${tenantHas('orlenmartTexts') ? 'orlenmart/' : ''}zhHans.json`
}

export const getZhHans = (fallback = false) => fetchPack(simplifiedPack(), fallback)
export const getZhHant = (fallback = false) => fetchPack('/lang/miniprogram/zhHant.json', fallback)
export const getEnglist = (fallback = false) => fetchPack('/lang/miniprogram/en.json', fallback)
export const getZhHant_maRlo = (fallback = false): Promise<Pack> =>
  tenantHas('ownChinese') ? fetchPack('/lang/miniprogram/zhHans_maRlo.json', fallback) : Promise.resolve({})

/** Puts the message tables that the server hosts in the place of the built-in ones. */
export async function getLanguage(): Promise<void> {
  await getLanguageConfig()
  const fetchAll = (fallback: boolean) =>
    Promise.all([getZhHans, getZhHant, getEnglist, getZhHant_maRlo].map((fetch) => fetch(fallback)))
  let packs = await fetchAll(false)
  setStorage('timestamp4Lang', Date.now())
  if (packs.some(needsRetry)) packs = await fetchAll(true)
  // Without the Chinese texts nothing could be read any more.
  if (!Object.keys(packs[0]!).length) return
  const [simplified, traditional, english, own] = packs as MessageTable[]
  await replaceTables({ 'zh-CN': simplified!, 'zh-HK': traditional!, en: english!, [variant]: own! })
}

/**
 * Shows the client in another language from now on. Home loads anew when it is next shown; what is stored is read at
 * the next start.
 */
export async function changeLanguage(lan: string): Promise<void> {
  if (getStorage<string>('lang') !== lan) globalData.needRefreshIndex = true
  setStorage('lang', lan)
  const entry = storedLanguages().find((one) => one.lan === lan)
  if (entry) globalData.currencySymbol = entry.currency || '￥'
  await setLocale(lan)
  const reply = await attempt(getLanList())
  const offered = languagesIn(reply?.data)
  if (Number(reply?.code) === 0 && offered.length) setStorage('languageConfigArr', offered)
}
