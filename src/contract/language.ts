/*
 * Loads the message tables from the server and hands them to the translator. Each getter picks a
 * path and leaves the transfer to one shared function, which answers with a table or with a mark
 * that asks for a retry. The loader fetches four packs at once, turns to the fallback address for
 * all of them if one is marked, and replaces the tables only when the first pack has texts.
 */
import { appConfig, settings } from '@/app/config'
import { getLanguageConfig, variant } from '@/app/launch/language'
import { tenantHas } from '@/app/tenants'
import { replaceTables, type MessageTable } from '@/app/translator'
import { phoneTime } from '@/platform/clock'
import { httpRequest } from '@/platform/http'
import { setStorage } from '@/platform/storage'
import { attempt } from '@/utils/api'

type Pack = MessageTable | { retry: true }
const needsRetry = (pack: Pack): pack is { retry: true } => (pack as { retry?: unknown }).retry === true

/**
 * The first attempt turns a failed transfer, a status other than 200 or a body that is no object
 * into the retry mark. The fallback attempt gives an empty table instead, so there is no third
 * round.
 */
async function fetchPack(path: string, fallback: boolean): Promise<Pack> {
  const url = `${fallback ? settings.languagePackFallbackBase : appConfig.basePath}${path}?t=${phoneTime()}`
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
/**
 * A tenant without its own Chinese gets an empty table at once, which never causes a retry.
 */
export const getZhHant_maRlo = (fallback = false): Promise<Pack> =>
  tenantHas('ownChinese') ? fetchPack('/lang/miniprogram/zhHans_maRlo.json', fallback) : Promise.resolve({})

/** Puts the message tables that the server hosts in the place of the built-in ones. */
export async function getLanguage(): Promise<void> {
  await getLanguageConfig()
  // The order of this list is the order in which the packs are taken apart below.
  const fetchAll = (fallback: boolean) =>
    Promise.all([getZhHans, getZhHant, getEnglist, getZhHant_maRlo].map((fetch) => fetch(fallback)))
  let packs = await fetchAll(false)
  // Written before the packs are judged, so it is also set when no table gets replaced.
  setStorage('timestamp4Lang', phoneTime())
  // One marked pack is enough to fetch all four again, so the tables come from one address.
  if (packs.some(needsRetry)) packs = await fetchAll(true)
  // Without the Chinese texts nothing could be read any more.
  if (!Object.keys(packs[0]!).length) return
  // No retry mark can be left here: either none was found or the fallback round, which gives none,
  // replaced them.
  const [simplified, traditional, english, own] = packs as MessageTable[]
  await replaceTables({ 'zh-CN': simplified!, 'zh-HK': traditional!, en: english!, [variant]: own! })
}
