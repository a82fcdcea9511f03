import { askWhose, passOn } from '@/platform/cause'
import { onForeground } from '@/platform/device'
import { abandonRequests, setSessionServer } from '@/platform/http'
import { askForWords, startAgain } from '@/platform/renew'
import {
  clearForTab,
  getStorage,
  keepForTab,
  keptForTab,
  onStoredElsewhere,
  removeStorage,
  replaceStorage,
  setStorage,
  storedKeys,
} from '@/platform/storage'
import { appConfig } from './config'
import { forgetOwnShop } from './currentShop'
import { globalData } from './globalData'
import { forgetHandedOver } from './handOver'
import { setFirmCode, setFirmInfo, setStoreValue, setTabsNum } from './store'

setSessionServer(appConfig.basePath)

/** The signed-in user as the server describes it. */
export interface UserInfo {
  id?: string
  userCode?: string
  nickName?: string | null
  headimgUrl?: string | null
  /** Whoever signs in with an e-mail address may have none. */
  phone?: string | null
  /** 3: agent. */
  disType?: string | number
  enterpriseId?: string
  /** The grade of their membership. */
  userLevelId?: string | null
  /** What they have of points. */
  point?: number | string | null
  thirdSession?: string
  token?: string
  user_token_list?: Record<string, string>
  [field: string]: unknown
}

export const getUser = (): UserInfo => getStorage<UserInfo | null>('user_info') || {}

export const getSession = (): string => getStorage<string | null>('third_session') || ''

/** The user whose pages these are. Another tab may sign them out, and somebody else in. */
let owner: string | undefined
function own(id?: string) {
  owner = id
  keepForTab('owner', id ?? '')
}
// What this tab's pages have handed on is the former user's.
if (![getUser().id, ''].includes(keptForTab('owner'))) {
  clearForTab()
  forgetHandedOver()
}
own(getUser().id)
askWhose(() => owner)
askForWords(() => Object.values(globalData.drafts).some(Boolean))

/**
 * Starts the client again when the stored user is no longer the one whose pages are open: what they have entered would
 * go out with the other's session. A guest's pages are for whoever signs in. `instead` gives another page where the
 * address itself holds what is the user's.
 */
export function followOwner(instead: () => string | undefined) {
  const look = () => {
    if (owner && getUser().id !== owner) startAgain(instead())
  }
  // One user takes another's place in two steps.
  onStoredElsewhere('user_info', () => setTimeout(look, 100))
  // A tab that slept has heard nothing.
  onForeground(look, () => {})
}

/**
 * Stores the signed-in user. Another user finds nothing of the former one, and acts for no enterprise yet. What a guest
 * has begun goes on after the sign-in.
 */
export function setUser(user: UserInfo) {
  const { id } = getUser()
  if (id !== user.id) forgetEnterprise()
  if (id && id !== user.id) forgetPersonal()
  const store = id === user.id ? setStorage : replaceStorage
  store('user_info', user)
  own(user.id)
  if (id !== owner) passOn()
}

/**
 * Takes what a server tells anew of the signed-in user. A record without their id signs nobody out. Where only the session
 * is known, the record says whose it is.
 */
export function renewUser(user: UserInfo | null | undefined): boolean {
  const { id = getSession() && user?.id } = getUser()
  // One server may write it as a number, the other as a text.
  if (!id || String(user?.id) !== String(id)) return false
  setUser({ ...user, id })
  return true
}

export const setSession = (token: string) => replaceStorage('third_session', token)

/** Whose pages the way back leads to: the user's, or theirs who has signed out here last. */
export const formerOwner = () => getUser().id || keptForTab('signedOut')

/** Forgets the user, the session and all that this device has kept of the user. */
export function forgetUser() {
  keepForTab('signedOut', formerOwner())
  own()
  removeStorage('user_info')
  removeStorage('third_session')
  forgetEnterprise()
  forgetPersonal()
  passOn()
}

/**
 * What is stored for whoever uses this device: its language, what was read and agreed to, the tenant's settings, and by
 * whose code or link the client was found. Every other record counts as the user's and goes with them, but for what is
 * still owed to them.
 */
const ofDevice = new Set([
  'user_info',
  'third_session',
  'lang',
  'languageConfigArr',
  'timestamp4Lang',
  'noShowGuide',
  'privacyConsent',
  'index_popwindow_count',
  'index_pop_officewindow_count',
  'bottomNav',
  'btnPaths',
  'default_img',
  'payWay',
  'shopData',
  'store_name',
  'website_id',
  'sharer_user_code',
  'shareShopData',
  'headGroup',
  'qrCodeMicroShopId',
  'parentFansId',
  'grandFansId',
])

/**
 * How the keys begin under which `app/ledger` keeps what is a user's, by their id: it is there again when they come
 * back.
 */
export const ledgerOf = (id = '') => `ledger.${id}.`
export const isOfLedger = (key: string) => key.startsWith('ledger.')

function forgetPersonal() {
  abandonRequests()
  for (const key of storedKeys())
    if (!ofDevice.has(key) && !key.startsWith('store.') && !isOfLedger(key)) removeStorage(key)
  Object.assign(globalData, {
    listOrderItem: {},
    cash_user_info_data: { bank_info: -1 },
    customGoods: undefined,
    drafts: {},
  })
  forgetHandedOver()
  setStoreValue('selectClass', {})
  setStoreValue('classList', [])
  forgetOwnShop()
}

function forgetEnterprise() {
  setTabsNum(0)
  setFirmInfo(null)
  setFirmCode([])
}
