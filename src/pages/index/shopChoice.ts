import { findNearest, getMode } from '@/app/launch/mode'
import { getUser } from '@/app/session'
import { AppStore, setCurrentShop, setStoreValue, type ShopId } from '@/app/store'
import { t } from '@/app/translator'
import type { UserLocation } from '@/common/location'
import { bindByCode } from '@/components/shops/bindByCode'
import { codeFor } from '@/platform/lateCode'
import { showModal } from '@/platform/dialogs'
import { push, relaunch } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import { attempt, bindUserToShop, getMicroShop, getShopInfoByKey, type ShopRecord } from '@/utils/api'

/** What home does once the shop is settled. */
export type Settled =
  /** It shows the page of the shop that the store now names. */
  | 'reload'
  /** There is no pick-up point near the user. */
  | 'noPickupPoint'
  /** Another page has taken its place. */
  | 'left'

const isEmpty = (value: unknown) => value === undefined || value === null || value === ''
const isNoShop = (id: unknown) => isEmpty(id) || Number(id) === -1

const askMode = (maxAge: number) =>
  getMode({
    refreshDefaultShop: false,
    modeTemp: AppStore.shop_mode,
    switchStore: AppStore.bindShop_data.switchStore ?? false,
    maxAge,
  })

/** Whether home has yet to find out whose shop it is. Only a client that shows one shop never shows the platform's. */
const lacksShop = () => (AppStore.shop_mode === 2 ? isNoShop : isEmpty)(AppStore.current_shop_id)

/** Settles the shop when home is shown anew: in pick-up mode the point, in the others the mode's rules. */
export async function renewMode(): Promise<Settled> {
  if (AppStore.shop_mode === 5) return getMicroInfo()
  await askMode(0)
  return AppStore.shop_mode === 2 && lacksShop() ? isBindShop() : 'reload'
}

/**
 * Settles the shop when home loads or is pulled down. Except for the pick-up point, the steps of a mode run only when
 * the mode is new or no shop is known. `maxAge`: how old the server's answers may be, in ms.
 */
export async function getModeRefresh(onPlace: (place: UserLocation) => void, maxAge = 0): Promise<Settled> {
  const before = AppStore.shop_mode
  await askMode(maxAge)
  if (AppStore.shop_mode === 5) return getMicroInfo()
  if (AppStore.shop_mode === before && !lacksShop()) return 'reload'
  switch (AppStore.shop_mode) {
    case 2:
      return isBindShop()
    case 3:
      await findAddress(onPlace)
      return 'reload'
    case 4:
      if (AppStore.bindShopCode) await attempt(bindUserToShop(AppStore.bindShopCode))
      return 'reload'
    default:
      return 'reload'
  }
}

/** The shop binding code of a scanned entry: "code&...&3", or any text of an entry marked as a scan. */
export function scannedCode(scene = '', isScanCode = ''): string {
  let text = scene
  try {
    text = decodeURIComponent(scene)
  } catch {
    // It was no encoded text.
  }
  const parts = text.split('&')
  return isScanCode || (parts.length === 3 && parts[2] === '3') ? parts[0]! : ''
}

/** The shops of a binding code; nothing when the look-up failed. */
async function shopsOfCode(code: string): Promise<ShopRecord[] | undefined> {
  const reply = await attempt(getShopInfoByKey(code))
  return reply && (Array.isArray(reply.data) ? reply.data : [])
}

/** Takes the shop that a scanned code or a shared link brings: as home's own, or as a page above it. */
export function takeEntry({ scene, isScanCode }: { scene?: string; isScanCode?: string }) {
  const code = scannedCode(scene, isScanCode)
  if (code) {
    setStoreValue('bindShopCode', code)
    if (AppStore.shop_mode !== 2) void openShopOfCode(code)
  }
  const shared = getStorage<{ shopId?: ShopId; shopName?: string }>('shareShopData')
  if (AppStore.shop_mode === 2 && shared && shared.shopId)
    setCurrentShop(shared.shopId, shared.shopName ?? '')
}

async function openShopOfCode(code: string) {
  const shop = (await shopsOfCode(code))?.[0]
  if (shop) void push('/shopPackage/pages/shop/shop-detail/index', { id: shop.id })
}

/** The rules by which a tenant's user comes to a shop. */
export async function isBindShop(): Promise<Settled> {
  const rules = AppStore.bindShop_data
  const code = AppStore.bindShopCode
  const user = getUser()
  if (!Object.keys(rules).length) return 'reload'
  if (!user.id) return chooseForGuest(code)

  const { switchShopType, lockShopRule, availableShops, switchDefaultShop } = rules
  if (code && switchShopType === 1 && (lockShopRule === 0 || lockShopRule === 1))
    return bindUserToShopFunc(code)
  const offered = availableShops?.[0]
  if (offered) {
    setCurrentShop(offered.shopId ?? offered.id, offered.shopName ?? offered.name ?? '')
    return 'reload'
  }

  let id = user.belongShopId as ShopId | undefined
  let name = user.belongShopName as string | undefined
  const takeOver = (shop?: { id?: ShopId; name?: string }) => {
    id = shop?.id
    name = shop?.name
  }
  const byDefault = { id: rules.defaultShopId, name: rules.defaultShopName }
  if (switchShopType === 0 && isNoShop(id) && code) {
    const shops = await shopsOfCode(code)
    if (!shops) return 'reload'
    takeOver(shops[0])
  } else if (switchShopType === 1 && switchDefaultShop && isNoShop(id) && rules.shopChainType === 1)
    takeOver(byDefault)
  else if (isNoShop(id) && isNoShop(AppStore.shop_id)) {
    const nearest = await findNearest()
    if (nearest?.shop) {
      setCurrentShop(nearest.shop.id, nearest.shop.name)
      return 'reload'
    }
    if (switchDefaultShop) takeOver(byDefault)
    // Whether there is a shop near the user isn't known.
    else if (!nearest) return 'reload'
  } else {
    // A shop chosen by hand stays; without one the user's own shop is shown.
    if (!isNoShop(AppStore.shop_id)) takeOver({ id: AppStore.shop_id, name: AppStore.shop_name })
    setStoreValue('bindShop_data', { ...rules, switchStore: false })
  }
  if (isNoShop(id)) return toBindShopErr()
  setCurrentShop(id!, name ?? '')
  setStoreValue('bindShopCode', '')
  return 'reload'
}

async function chooseForGuest(code: string): Promise<Settled> {
  const { switchShopType, lockShopRule } = AppStore.bindShop_data
  if (!code) return 'reload'
  if (switchShopType === 1 && lockShopRule === 0) {
    void showModal({
      title: t('shopDetail.Tips'),
      content: t('showModal.shopBindFail'),
      confirmText: t('codelogin.Signnow'),
      showCancel: false,
    }).then(({ confirm }) => (confirm ? relaunch('/shopPackage/pages/login/index') : undefined))
  } else if (switchShopType === 0 || switchShopType === 1) {
    // The code stays for the sign-in, which binds the user.
    const shop = (await shopsOfCode(code))?.[0]
    if (shop) setCurrentShop(shop.id, shop.name)
  }
  return 'reload'
}

async function bindUserToShopFunc(code: string): Promise<Settled> {
  return (await bindByCode(code)) === 'bound' ? 'reload' : toBindShopErr()
}

function toBindShopErr(): Settled {
  void showModal({
    title: t('shopDetail.Tips'),
    content: t('showModal.currentLocalNoStoreShop'),
    confirmText: t('goodsDetail.determines'),
    showCancel: false,
  })
  void relaunch('/shopPackage/pages/login/bindShopErr')
  return 'left'
}

/** Finds the address that the header shows in the mode of shops by place. */
async function findAddress(onPlace: (place: UserLocation) => void) {
  const helpers = await attempt(codeFor(() => import('@/common/location')))
  const position = helpers && (await attempt(helpers.GetLocation()))
  if (!position) return
  const { latitude, longitude } = position
  const found = await attempt(helpers.reverseGeocoder(latitude, longitude))
  if (!found) return onPlace({ latitude, longitude })
  const { address, address_component = null, ad_info = null } = found.result
  const place = { latitude, longitude, address, address_component, address_code: ad_info }
  setStorage('user_location', { ...position, ...place })
  onPlace(place)
}

/** Takes the pick-up point of the user, or the nearest one. */
export async function getMicroInfo(): Promise<Settled> {
  if (!isEmpty(AppStore.MicroShopInfo?.id)) return 'reload'
  const helpers = await attempt(codeFor(() => import('@/common/location')))
  const position = helpers && (await attempt(helpers.getUserLocationInterval(120_000)))
  const place = position && (await attempt(helpers.reverseGeocoder(position.latitude, position.longitude)))
  const reply =
    place &&
    (await attempt(
      getMicroShop({
        longitude: Number(position.longitude),
        latitude: Number(position.latitude),
        city: place.result.ad_info?.city ?? '',
        distance: 2000,
      }),
    ))
  // The user may have chosen one meanwhile.
  if (!isEmpty(AppStore.MicroShopInfo?.id)) return 'reload'
  const point = reply?.data?.[0]
  if (!point) return 'noPickupPoint'
  setStoreValue('MicroShopInfo', point)
  return 'reload'
}
