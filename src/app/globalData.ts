import { reactive, shallowReactive } from 'vue'
import type { SystemInfo } from '@/platform/device'

interface CustomGoods {
  title: string
  imageUrl?: string
  price?: number | string | null
  goods_id: string
}

export interface GlobalData {
  tenantId: string | null
  /** The theme's class names. Changed in place: pages hold on to this record. */
  theme: { themeColor: string | null; backgroundColor: string | null }
  currencySymbol: string
  existLanguage: string[]
  systemInfo: Partial<SystemInfo>
  shoppingCartCount: string | 0
  needRefreshIndex: boolean
  /** The user is away in a picker, the scanner or a payment: see `whileAway`. */
  isUploading: boolean
  listOrderItem: { list?: unknown[]; info?: unknown }
  cash_user_info_data: { bank_info: unknown }
  userInfo: { userSig: string; userID: string } | null
  /** The goods that the next customer-service chat begins with. */
  customGoods?: CustomGoods
  /** What was typed and not sent, by what it is about: there it is again when the user comes back to it. */
  drafts: Record<string, unknown>
  SDKAppID?: number
  /**
   * The number and the code of a registration that still lacks its password. Kept from the address: the code proves the
   * number.
   */
  newAccount?: { phone: string; code: string }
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
  drafts: {},
  logining: false,
  logining2: false,
  tabBadges: {},
})

let backAgain: ReturnType<typeof setTimeout> | undefined

/**
 * Work that leads out of the page and back: a picker, the scanner, a payment. Home takes the way back for a new visit
 * and would load again and build its forms anew, so it looks at `isUploading` first. The mark outlasts the work a
 * little, since some phones tell of the outcome before they bring the page back.
 */
export async function whileAway<T>(work: () => Promise<T>): Promise<T> {
  clearTimeout(backAgain)
  globalData.isUploading = true
  try {
    return await work()
  } finally {
    clearTimeout(backAgain)
    backAgain = setTimeout(() => (globalData.isUploading = false), 500)
  }
}
