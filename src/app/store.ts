import { shallowReactive } from 'vue'
import { getStorage, setStorage } from '@/platform/storage'

export type ShopId = string | number

/** The tenant's rules for binding a user to a shop. */
export interface TenantShopConfig {
  /** 0: the nearest shop is the user's; 1: the tenant locks users to shops. */
  switchShopType?: number
  switchDefaultShop?: boolean
  switchDefaultShopRule?: number
  defaultShopId?: ShopId
  defaultShopName?: string
  availableShops?: { id: ShopId; shopId: ShopId; shopName: string; name?: string }[]
  lockShopRule?: number
  shopChainType?: number
  shopCategory?: unknown
  /** Set by the client when the user has just changed shop by hand. */
  switchStore?: boolean
}

export interface FirmInfo {
  id?: string
  name?: string
  logo?: string
  /** 0 under review, 1 approved, 2 rejected, 3 to be certified. */
  auditStatus?: number
  /** 1 a general taxpayer, 2 none. Some enterprises have their tax number here. */
  taxpayer?: number | string | null
  /** What a special invoice names. */
  address?: string | null
  concatUserPhone?: string | null
  bank?: string | null
  bankAccount?: string | null
  legalPerson?: string | null
  /** What is left of its credit, as the client has counted it. */
  creditsSum?: number
}

export interface MicroShopInfo {
  id?: ShopId
  name?: string
  phone?: string | null
  address?: string | null
  latitude?: number | string | null
  longitude?: number | string | null
  distance?: number | string | null
  imgUrl?: string | null
  shopId?: ShopId
  /** The shops whose goods are collected there. */
  generalShopIds?: string[] | null
}

export interface MallUserConfig {
  allowEmailAccount?: boolean
  loginTypes?: string[]
  enableRegister?: boolean
  [field: string]: unknown
}

const initial = {
  // Shop mode and current shop; -1 stands for no shop, the platform's own home.
  shop_mode: 1,
  bindShop_data: {} as TenantShopConfig,
  shop_id: -1 as ShopId,
  current_shop_id: -1 as ShopId,
  shop_name: '',
  page_type: 'DIY_INDEX',
  stateApp: false,
  bindShopCode: '',
  MicroShopInfo: {} as MicroShopInfo,
  isMicro: 0 as 0 | 1,
  platform_shop: { shop_id: -1 as ShopId, store_name: '' },

  // Theme and layout. Styles and templates have the first four colours as custom properties, which `followTheme` sets.
  theme_color: '#e53f3c',
  active_color: '#e53f3c',
  color1: '#000000',
  color2: '#333333',
  color3: '#525252',
  background_color: '#ffffff',
  CustomBar: 45,
  color4: '#d14900',
  color5: '#e53f3c',
  color6: '#ffb64d',
  colorBtn: '#ffffff',
  diyBtn: false,
  swiper_change_bg_color: '',

  // Tenant settings.
  show_market_price: 0 as number | string | boolean,
  dis_mode: 0 as number | string,
  order_allowOutOfStock: false,
  order_checkAddress: null as { enable?: boolean; [field: string]: unknown } | null,
  customer_service_type: 2,
  show_fast_add_cart: false,
  mall_user_config: false as MallUserConfig | false,
  all_config: {} as Record<string, unknown>,

  // Enterprise and login redirect.
  firm_info: null as FirmInfo | null,
  firm_code: [] as string[],
  /** False from a sign-in until the server has told whether the user may act for an enterprise. */
  knowsFirm: true as boolean,
  /** Whom the user buys and manages for, as the tabs of the user centre have it: 0 for oneself, 1 for the enterprise. */
  TabsNum: 0 as number,
  /** Whether an ended session leads to the login page. Who is signed in, `getUser()` of the session tells. */
  isLogin: true,

  // Hand-overs and page states.
  canShow: false,
  canDeduct: false,
  app_url: '',
  app_h5_pay: false,
  base_url: import.meta.env.VITE_DECORATION_URL || '',
  veltrix_url: import.meta.env.VITE_VELTRIX_URL || '',
  tenant_id: import.meta.env.VITE_DECORATION_TENANT_ID || '',
  p_id: import.meta.env.VITE_DECORATION_P_ID || '',
  sm_store_id: import.meta.env.VITE_DECORATION_STORE_ID || '',
  stakeHolderLogLatestList: [] as unknown[],
  miro_index: 0,
  nav_current: 0,
  gift: { waitGif: '', openGif: '' },
  isConnect: false,
  selectClass: {} as { name?: string; id?: string },
  /** The student's offline classes. */
  classList: [] as { name: string; id: string }[],
  /** Lines in the cart, for the badge of the tab bar. */
  cartNumber: 0,
}

export type StoreState = typeof initial
export type StoreKey = keyof StoreState

export const persistedStateKeys = [
  'page_type',
  'shop_id',
  'current_shop_id',
  'shop_mode',
  'shop_name',
  'TabsNum',
  'firm_info',
  'firm_code',
  'knowsFirm',
  'active_color',
  'color1',
  'color2',
  'color3',
  'theme_color',
  'background_color',
  'bindShop_data',
  'show_market_price',
  'dis_mode',
  'customer_service_type',
  'show_fast_add_cart',
  'mall_user_config',
  'all_config',
  'CustomBar',
] as const satisfies readonly StoreKey[]

const persisted = new Set<StoreKey>(persistedStateKeys)
const storageKey = (key: StoreKey) => `store.${key}`

function restored(): StoreState {
  const state: StoreState = { ...initial }
  for (const key of persistedStateKeys) {
    // Wrapped, so that a stored empty text differs from a field that was never stored.
    const saved = getStorage<{ value: never }>(storageKey(key))
    if (saved) state[key] = saved.value
  }
  return state
}

/** The state that all pages share. A field's value is replaced through `setStoreValue`, never changed inside. */
export const AppStore: Readonly<StoreState> = shallowReactive(restored())

export function setStoreValue<K extends StoreKey>(key: K, value: StoreState[K]) {
  ;(AppStore as StoreState)[key] = value
  if (persisted.has(key)) setStorage(storageKey(key), { value })
}

export const setSwiperChangeBgColor = (color: string) => setStoreValue('swiper_change_bg_color', color)
export const setFirmInfo = (firm: FirmInfo | null) => setStoreValue('firm_info', firm)
export const setTabsNum = (identity: number) => setStoreValue('TabsNum', identity)
export const setFirmCode = (codes: string[]) => setStoreValue('firm_code', codes)

/** The user buys and manages for an enterprise. */
export const actsForFirm = () => Boolean(AppStore.firm_info) && AppStore.TabsNum === 1

/** What the shop's home shows and what goods and orders are asked for, changed in one turn. */
export function setCurrentShop(id: ShopId, name: string | undefined, pageType = 'DIY_SHOP_INDEX') {
  setStoreValue('shop_id', id)
  setStoreValue('current_shop_id', id)
  if (name !== undefined) setStoreValue('shop_name', name)
  setStoreValue('page_type', pageType)
}
