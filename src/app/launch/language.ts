import { globalData } from '@/app/globalData'
import { setLocale } from '@/app/translator'
import { tenantHas } from '@/app/tenants'
import { getStorage, setStorage } from '@/platform/storage'
import { attempt, getLanList } from '@/utils/api'
import { missedAtLaunch } from './missed'

export interface LanguageEntry {
  lan: string
  name: string
  currency?: string
  isDefault?: boolean | number | string
}

export const variant = 'zh-Hans-maRlo'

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
