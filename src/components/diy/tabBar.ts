import { shallowRef } from 'vue'
import { missedAtLaunch } from '@/app/launch'
import { phoneTime } from '@/platform/clock'
import { whenIdle } from '@/platform/idle'
import { fetchAhead, readUrl, type PageQuery } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import { attempt, getDiyPageData, inBackground, type DiyLink } from '@/utils/api'

export interface TabBarItem {
  text?: string
  iconPath?: string
  selectedIconPath?: string
  link?: DiyLink | null
}

export interface TabBarConfig {
  list: TabBarItem[]
  /** 1: icon and label; 2: icon; 3: label. */
  type?: number | string
  textColor?: string
  textHoverColor?: string
  backgroundColor?: string
  /** px */
  iconSize?: number | string
  /** Whether the item at `bulgeValue` is a raised picture, `bulgeSize` px wide. */
  bulge?: boolean
  bulgeValue?: number | string
  bulgeSize?: number | string
}

const microPage = 'pages/microPage/microPage'

export const targetOf = (item: TabBarItem) => item.link?.wap_url ?? ''

/** Whether a target is the open page; micro pages are told apart by their id. */
export function leadsTo(target: string, page: { route: string; id?: string }): boolean {
  if (!target) return false
  const { route, query } = readUrl(target)
  if (route !== page.route) return false
  return route !== microPage || !target.includes('?') || query.id === page.id
}

/** How many pages lie above the target in the stack: 0 when it is the front page, -1 when it isn't open. */
export const stepsBack = (target: string, stack: { route: string; query: PageQuery }[]): number =>
  [...stack].reverse().findIndex(({ route, query }) => leadsTo(target, { route, id: query.id }))

/** A micro page shows the bar wherever it is told to; any other page only when it is itself one of the targets. */
export const hasTabBar = (route: string, targets: string[]) =>
  route === microPage || targets.includes(`/${route}`)

const keptKey = 'bottomNav'
const kept = getStorage<TabBarConfig>(keptKey)

/** The bar as last described, so that a page draws it at once while its own request is under way. */
export const tabBar = shallowRef<TabBarConfig | undefined>(
  kept && Array.isArray(kept.list) ? kept : undefined,
)

/** Pages that open together share one request. */
const shareFor = 2000
let shared: { answer: Promise<boolean>; language: string; at: number } | undefined

/** The language that requests ask for. */
const language = () => getStorage<string>('lang')

/** Renews the description. Gives whether a usable one came. */
export function loadTabBar(): Promise<boolean> {
  const now = phoneTime()
  if (!shared || shared.language !== language() || now - shared.at > shareFor)
    shared = { answer: read(language()), language: language(), at: now }
  return shared.answer
}

async function read(asked: string): Promise<boolean> {
  const ask = () =>
    getDiyPageData<{ pageComponent?: Partial<TabBarConfig> | null } | null>({ pageType: 'DIY_BOTTOM_NAV' })
  // The kept bar does until the next time.
  const reply = await (tabBar.value ? inBackground(ask) : attempt(ask()))
  if (asked !== language()) return loadTabBar()
  const described = reply?.data?.pageComponent
  if (!Array.isArray(described?.list)) {
    shared = undefined
    if (!reply) missedAtLaunch(loadTabBar)
    return false
  }
  // An entry that is none keeps its place: the raised item is told by its number.
  const config: TabBarConfig = { ...described, list: described.list.map((item) => item ?? {}) }
  // The same description again must not draw the bar anew.
  if (JSON.stringify(config) !== JSON.stringify(tabBar.value)) {
    tabBar.value = config
    setStorage(keptKey, config)
  }
  const targets = config.list.map(targetOf)
  setStorage('btnPaths', targets)
  whenIdle(() => targets.forEach(fetchAhead))
  return true
}
