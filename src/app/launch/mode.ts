import { globalData } from '@/app/globalData'
import { getUser } from '@/app/session'
import { AppStore, setCurrentShop, setStoreValue, type TenantShopConfig } from '@/app/store'
import { phoneTime } from '@/platform/clock'
import { codeFor } from '@/platform/lateCode'
import { isIos } from '@/platform/device'
import { pageStack } from '@/platform/pages'
import { getStorage } from '@/platform/storage'
import {
  attempt,
  getNearShopList,
  getShopMode,
  getTenantConfig,
  withoutMask,
  type ShopRecord,
} from '@/utils/api'
import { listOf } from '@/common/parsed'
import { missedAtLaunch } from './missed'

export interface ModeOptions {
  refreshDefaultShop?: boolean
  /** The shop mode that the caller saw before. */
  modeTemp?: number | null
  /** The user has just chosen the shop by hand: it is left alone. */
  switchStore?: boolean
  /** How old the server's last answers may be to serve again, in ms; 0 asks anew. */
  maxAge?: number
}

export type NearShop = Pick<ShopRecord, 'id' | 'name'>

function askServer(userId: string) {
  return Promise.all([
    attempt(getShopMode({ pageType: 'DIY_INDEX', shopId: -1 })),
    attempt(withoutMask(() => getTenantConfig({ userId }))),
  ])
}

let last: { userId: string; at: number; answers: ReturnType<typeof askServer> } | undefined

/** The mode and the rules: neither needs the other's answer. */
function readMode(userId: string, maxAge: number) {
  const now = phoneTime()
  if (!last || last.userId !== userId || now - last.at >= maxAge)
    last = { userId, at: now, answers: askServer(userId) }
  return last.answers
}

/** The rules with their codes as numbers, which some servers write as texts, and a list where they name shops. */
function readRules(rules: TenantShopConfig): TenantShopConfig {
  const codes = ['switchShopType', 'switchDefaultShopRule', 'lockShopRule', 'shopChainType'] as const
  const known = codes.filter((code) => !['', null, undefined].includes(rules[code] as '' | null | undefined))
  const shops = rules.availableShops
  return {
    ...rules,
    ...Object.fromEntries(known.map((code) => [code, Number(rules[code])])),
    ...(shops && { availableShops: listOf(shops) }),
  }
}

/** Settles the tenant's home-page mode and the current shop. Always resolves. */
export async function getMode(
  options: ModeOptions = { refreshDefaultShop: true, modeTemp: null, switchStore: false },
): Promise<void> {
  const [reply, answer] = await readMode(getUser().id ?? '', options.maxAge ?? 0)
  if (options.refreshDefaultShop && !(reply && answer)) missedAtLaunch(learnMode)
  const mode = reply?.data?.indexMode
  if (mode) setStoreValue('shop_mode', Number(mode))
  if (mode && options.switchStore) return
  const rules = answer?.data ? readRules(answer.data) : {}
  if (answer?.data) setStoreValue('bindShop_data', rules)
  if (!mode || !answer) return

  const { switchShopType, switchDefaultShop, switchDefaultShopRule } = rules
  const isOneShop = AppStore.shop_mode === 2
  const shops = isOneShop && switchShopType === 1 ? rules.availableShops : []
  // While it is unknown which shops the user is locked to, the shop stays.
  if (!shops) return

  const sameMode = Boolean(options.modeTemp) && Number(options.modeTemp) === AppStore.shop_mode
  const hasShop = Number(AppStore.current_shop_id) > -1
  if (!options.refreshDefaultShop && hasShop && !shops.length && (sameMode || switchShopType === 0)) return

  if (!isOneShop) return setCurrentShop(-1, undefined, 'DIY_INDEX')

  if (switchShopType === 0 || (switchShopType === 1 && !switchDefaultShop && switchDefaultShopRule === 0)) {
    const nearest = isIos() ? await findNearest() : { shop: undefined, firstPosition: false }
    if (!nearest) return
    if (nearest.shop) setCurrentShop(nearest.shop.id, nearest.shop.name)
    else if (switchDefaultShop) takeDefault(rules)
    if (nearest.firstPosition) setStoreValue('stateApp', true)
  }

  if (shops.length) {
    // The current shop was stored by its shop id, the list names it by either.
    const current = String(AppStore.current_shop_id)
    const shop =
      shops.find(({ id, shopId }) => String(id) === current || String(shopId) === current) ?? shops[0]!
    setCurrentShop(shop.shopId, shop.shopName)
  } else if (switchShopType === 1 && switchDefaultShop) takeDefault(rules)
}

const shownByHome = () => [AppStore.shop_mode, AppStore.shop_id, AppStore.page_type].join()

/**
 * Asks for the mode and the rules later, when start-up had to go without them: home loads again if they ask for another
 * page than it shows.
 */
async function learnMode() {
  const before = shownByHome()
  await getMode({ refreshDefaultShop: true, switchStore: AppStore.bindShop_data.switchStore })
  if (shownByHome() === before) return
  const { route, methods } = pageStack().at(-1)!
  if (route === 'pages/index/index' && typeof methods.refresh === 'function') methods.refresh()
  else globalData.needRefreshIndex = true
}

export const takeDefault = ({ defaultShopId, defaultShopName }: TenantShopConfig) => {
  if (defaultShopId !== undefined && defaultShopId !== null)
    setCurrentShop(defaultShopId, defaultShopName ?? '')
}

/** The nearest shop, if there is one; nothing at all when the position or the search fails. */
export async function findNearest(): Promise<{ shop?: NearShop; firstPosition: boolean } | undefined> {
  const firstPosition = !getStorage('user_location')
  // A helper whose code doesn't arrive is a missing position: nobody's sign-in may end there.
  const helpers = await attempt(codeFor(() => import('@/common/location')))
  const position = helpers && (await attempt(helpers.getUserLocationInterval()))
  if (!position) return
  const { latitude, longitude } = position
  const found = await attempt(getNearShopList({ latitude, longitude, current: 1, size: 1 }))
  return found && { shop: found.data?.records?.[0], firstPosition }
}
