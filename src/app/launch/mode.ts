import { getUser } from '@/app/session'
import { AppStore, setCurrentShop, setStoreValue, type ShopId, type TenantShopConfig } from '@/app/store'
import { isIos } from '@/platform/device'
import { getStorage } from '@/platform/storage'
import { attempt, getNearShopList, getShopMode, getTenantConfig, type ApiPage } from '@/utils/api'

export interface ModeOptions {
  refreshDefaultShop?: boolean
  /** The shop mode that the caller saw before. */
  modeTemp?: number | null
  /** The user has just chosen the shop by hand: it is left alone. */
  switchStore?: boolean
}

interface NearShop {
  id: ShopId
  name: string
}

const readConfig = (userId: string) => attempt(getTenantConfig<TenantShopConfig | undefined>({ userId }))

/** Settles the tenant's home-page mode and the current shop. Always resolves. */
export async function getMode(
  options: ModeOptions = { refreshDefaultShop: true, modeTemp: null, switchStore: false },
): Promise<void> {
  const userId = getUser().id ?? ''
  const reply = await attempt(
    getShopMode<{ indexMode?: number } | undefined>({ pageType: 'DIY_INDEX', shopId: -1 }),
  )
  const mode = reply?.data?.indexMode
  if (!mode) return keepRules(userId)
  setStoreValue('shop_mode', Number(mode))

  const answer = await readConfig(userId)
  if (!answer || options.switchStore) return
  const rules = answer.data
  if (!rules?.availableShops) return keepRules(userId)
  setStoreValue('bindShop_data', rules)
  const { availableShops, switchShopType, switchDefaultShop, switchDefaultShopRule } = rules

  const locked = AppStore.shop_mode === 2 && switchShopType === 1 && availableShops.length > 0
  const sameMode = Boolean(options.modeTemp) && Number(options.modeTemp) === AppStore.shop_mode
  const hasShop = Number(AppStore.current_shop_id) > -1
  if (!options.refreshDefaultShop && hasShop && !locked && (sameMode || switchShopType === 0)) return

  if (AppStore.shop_mode !== 2) return setCurrentShop(-1, undefined, 'DIY_INDEX')

  if (switchShopType === 0 || (switchShopType === 1 && !switchDefaultShop && switchDefaultShopRule === 0)) {
    const nearest = isIos() ? await findNearest() : { shop: undefined, firstPosition: false }
    if (!nearest) return
    if (nearest.shop) setCurrentShop(nearest.shop.id, nearest.shop.name)
    else if (switchDefaultShop) takeDefault(rules)
    if (nearest.firstPosition) setStoreValue('stateApp', true)
  }

  if (switchShopType !== 1) return
  if (availableShops.length) {
    // The current shop was stored by its shop id, the list names it by either.
    const current = String(AppStore.current_shop_id)
    const shop =
      availableShops.find(({ id, shopId }) => String(id) === current || String(shopId) === current) ??
      availableShops[0]!
    setCurrentShop(shop.shopId, shop.shopName)
  } else if (switchDefaultShop) takeDefault(rules)
}

const takeDefault = ({ defaultShopId, defaultShopName }: TenantShopConfig) => {
  if (defaultShopId !== undefined && defaultShopId !== null)
    setCurrentShop(defaultShopId, defaultShopName ?? '')
}

/** When the mode is unknown, the shop stays and only the tenant's rules are renewed. */
async function keepRules(userId: string) {
  const answer = await readConfig(userId)
  if (answer?.data) setStoreValue('bindShop_data', answer.data)
}

/** The nearest shop, if there is one; nothing at all when the position or the search fails. */
async function findNearest(): Promise<{ shop?: NearShop; firstPosition: boolean } | undefined> {
  const firstPosition = !getStorage('user_location')
  const { getUserLocationInterval } = await import('@/common/location')
  const position = await attempt(getUserLocationInterval())
  if (!position) return
  const { latitude, longitude } = position
  const found = await attempt(
    getNearShopList<Partial<ApiPage<NearShop>> | undefined>({ latitude, longitude, current: 1, size: 1 }),
  )
  return found && { shop: found.data?.records?.[0], firstPosition }
}
