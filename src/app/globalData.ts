import { reactive, shallowReactive } from 'vue'
import type { SystemInfo } from '@/platform/device'

export interface GlobalData {
  tenantId: string | null
  /** The theme's class names. Changed in place: pages hold on to this record. */
  theme: { themeColor: string | null; backgroundColor: string | null }
  currencySymbol: string
  existLanguage: string[]
  systemInfo: Partial<SystemInfo>
  shoppingCartCount: string | 0
  needRefreshIndex: boolean
  isUploading: boolean
  listOrderItem: { list?: unknown[]; info?: unknown }
  cash_user_info_data: { bank_info: unknown }
  userInfo: { userSig: string; userID: string } | null
  customGoods?: unknown
  SDKAppID?: number
  logining: boolean
  logining2: boolean
  /** Badges of the tab pages by their index. */
  tabBadges: Record<number, string>
}

/** Hand-overs and latches of one run; nothing of it is kept. */
export const globalData: GlobalData = shallowReactive({
  tenantId: null,
  theme: reactive({ themeColor: null, backgroundColor: null }),
  currencySymbol: '￥',
  existLanguage: ['zh-CN', 'zh-HK', 'en', 'zhHans_maRlo', 'zh-Hans-maRlo'],
  systemInfo: {},
  shoppingCartCount: 0,
  needRefreshIndex: false,
  isUploading: false,
  listOrderItem: {},
  cash_user_info_data: { bank_info: -1 },
  userInfo: null,
  logining: false,
  logining2: false,
  tabBadges: {},
})
