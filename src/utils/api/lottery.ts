// Prize wheels, raffles, blind boxes.
import type { Code } from '@/common/isCode'
import { request, type ApiPage, type Params } from './request'
import { call, path, type Id } from './shared'
import { creating } from './creating'

// Records

/** A prize of a wheel, in the order of its sectors. */
export interface WheelPrize {
  name?: string | null
  imgUrl?: string | null
}

/** A prize wheel and the draws that the user has left. */
export interface LuckyDrawActivity {
  userRemainCount?: number | string | null
  /** Whether points buy draws, and how many of them buy one. */
  integralExchangeFlag?: boolean | number | string | null
  integralExchange?: number | string | null
  rule?: string | null
  prizes?: WheelPrize[] | null
}

/** A prize that the user has won at a wheel. */
export interface LuckyDrawPrizeRecord {
  id: string
  name?: string | null
  winPrizeTime?: string | null
  giveStatus?: Code | null
  /** The number 1 for a prize that is sent. */
  prizeType?: Code | null
  /** Its parcel. */
  logisticsId?: string | null
}

/** A prize of a blind box or a raffle. */
export interface BlindPrize {
  name?: string | null
  /** An address, or the JSON list of several. */
  imgUrl?: string | null
  /** 1: goods. */
  prizeType?: Code | null
  /** Of the main prize alone: the JSON list of `BlindBuyOption`. */
  prizeCouponId?: string | null
  /** Of the main prize alone: the rules. */
  adjustCountRemark?: string | null
  /** Of the main prize alone: the id of the box or the raffle. */
  prizeDownTitle?: string | null
}

/** So many draws at one price. Yuan. */
export interface BlindBuyOption {
  amount: number | string
  originalPrice?: number | string | null
  /** The number 1 for a single draw. */
  count: number | string
}

/** What a draw of a blind box or a raffle has won. */
export interface BlindDrawRecord {
  id: string
  relationName?: string | null
  createTime?: string | null
  giveStatus?: Code | null
  /** The number 1 for a prize that is sent. */
  relationType?: Code | null
  /** Its parcel. */
  logisticsId?: string | null
  userInfo?: { nickName?: string | null; headimgUrl?: string | null } | null
}

/** What is shared of a blind box. */
export interface BlindBox {
  title?: string | null
  picUrls?: string[] | null
}

/** A lottery of a shop, in its list. */
export interface RaffleActivityRecord {
  id: string
  name?: string | null
  imgUrl?: string | null
  beginTime?: string | null
  endTime?: string | null
  /** In words. */
  status?: string | null
  /** How many have taken part, and how many have won. */
  partakeNum?: number | string | null
  prizeNum?: number | string | null
}

/** Which blocks the page of a shop's lottery has: those with the text "1". */
export type RaffleShowConfig = Partial<
  Record<
    'isScreenShow' | 'isAppointShow' | 'isPartakeShow' | 'isWonShow' | 'isRuleShow' | 'isLeadShow',
    Code | null
  >
>

export interface RaffleWheel {
  /** "1" not begun, "2" running, "3" over. */
  status?: Code | null
  /** In the order of the sectors. */
  prizeList?: { prizeLevel?: string | null; imgUrl?: string | null }[] | null
}

export interface RaffleDetail {
  /** HTML. */
  detail?: string | null
  imgUrl?: string | null
}

/** What bounds the draws: `isLuckLimit` "0" nothing, "1" a number, which `isLuckDay` "1" gives anew every day. */
interface DrawLimit {
  isLuckLimit?: Code | null
  isLuckDay?: Code | null
}

export interface RaffleAllowance extends DrawLimit {
  activityLuckNum?: number | string | null
  /** What the user has left. */
  userLuckNum?: number | string | null
}

export interface RaffleParticipants {
  partakeNum?: number | string | null
  /** Their faces. */
  urlList?: string[] | null
}

export interface RaffleWinner {
  headingUrl?: string | null
  userName?: string | null
  prizeName?: string | null
}

export interface RaffleRules extends DrawLimit {
  name?: string | null
  beginTime?: string | null
  endTime?: string | null
  prizeList?: { prizeLevel?: string | null; prizeName?: string | null }[] | null
  luckNum?: number | string | null
}

/** Whom to ask about a lottery. */
export interface RaffleLead {
  leadName?: string | null
  /** Their QR code. */
  leadUrl?: string | null
}

export interface RaffleShare {
  shareTitle?: string | null
  shareUrl?: string | null
}

// Calls

export const checkActive = <T = unknown>(id: Id) => request<T>(`/mallapi/lucky/draw/check/${path(id)}`, 'get')
export const getActive = <T = LuckyDrawActivity | null>(id: Id) =>
  request<T>(`/mallapi/lucky/draw/activity/${path(id)}`, 'get')
export const luckDraw = <T = number | string | null>(id: Id) =>
  request<T>(`/mallapi/lucky/draw/turntable/${path(id)}`, 'post')
export const getMyprize = <T = ApiPage<LuckyDrawPrizeRecord>>(activityId: Id, params?: Params) =>
  request<T>(`/mallapi/lucky/draw/myprize/${path(activityId)}`, 'get', params)
export const postActiveCount = creating(
  'draws',
  <T = unknown>(activityId: Id, count: Id) =>
    request<T>(`/mallapi/lucky/draw/exchange/count/${path(activityId)}/${path(count)}`, 'post'),
  { question: 'turntable.maybeExchanged' },
)
export const drawActive = call('/mallapi/lucky/draw/pickUp', 'post')
export const getActivityPage = <T = unknown>(type: Id, params: Params = {}) =>
  request<T>(`/mallapi/lucky/draw/type/${path(type)}`, 'get', params, true)
export const getRaffleActivityInfoPage = call<ApiPage<RaffleActivityRecord>>(
  '/mallapi/raffleActivityInfo/shop/page',
  'get',
  true,
)
export const getWinningBarrage = <T = string[] | null>(params: Params & { activeId: Id }) =>
  request<T>(`/mallapi/raffleActivityInfo/winningBarrage/${path(params.activeId)}`, 'get', params, true)
export const getLuckNum = <T = RaffleAllowance | null>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/luckNum/${path(id)}`, 'get', undefined, true)
export const getPartake = <T = RaffleParticipants | null>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/partake/${path(id)}`, 'get', undefined, true)
export const getWinningList = <T = RaffleWinner[] | null>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/winningList/${path(id)}`, 'get', undefined, true)
export const getActiveRule = <T = RaffleRules | null>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/rule/${path(id)}`, 'get', undefined, true)
export const getLeadInfo = <T = RaffleLead | null>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/leadInfo/${path(id)}`, 'get', undefined, true)
export const getActiveDetail = <T = RaffleDetail | null>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/detail/${path(id)}`, 'get', undefined, true)
export const getBigWheel = <T = RaffleWheel | null>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/bigWheel/${path(id)}`, 'get', undefined, true)
export const getShareInfo = <T = RaffleShare | null>(id: Id) =>
  request<T>(`/mallapi/raffleActivityInfo/shareInfo/${path(id)}`, 'get', undefined, true)
export const getRaffleActivityInfoConfig = <T = RaffleShowConfig | null>(activeId: Id) =>
  request<T>(`/mallapi/raffleActivityShowConfig/showConfig/${path(activeId)}`, 'get', undefined, true)
export const getRaffleInfo = <T = BlindPrize[] | null>(id: Id) =>
  request<T>(`/mallapi/rafflePurchase/prize/${path(id)}`, 'get', undefined, true)
/** A draw that won nothing is `null`. */
const extract = <T>(url: string) => request<T>(url, 'put', undefined, false, {}, true, { keepsNull: true })
export const getRaffleResult = <T = (BlindPrize | null)[] | null>({
  spuId,
  count,
}: {
  spuId: Id
  count: Id
}) => extract<T>(`/mallapi/rafflePurchase/extract/${path(spuId)}/${path(count)}`)
export const getRaffleBoxDetailInfo = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/rafflePurchase/${path(id)}`, 'get', undefined, true)
export const getRaffleCheckStock = call('/mallapi/rafflePurchaseSpu/check', 'get', true)
export const getRaffleLottery = call<ApiPage<BlindDrawRecord>>('/mallapi/rafflePurchaseUser/page', 'get')
export const getRaffleRecordsList = call<ApiPage<BlindDrawRecord>>(
  '/mallapi/rafflePurchaseUser/page',
  'get',
  true,
)
export const setRaffleBoxReceiveInfo = call('/mallapi/rafflePurchaseUser/receive', 'post', true)
export const getRaffleDealPayRecord = call('/mallapi/activityPayRecordInfo', 'post', true)
export const getBlindInfo = <T = BlindPrize[] | null>(id: Id) =>
  request<T>(`/mallapi/blindBox/prize/${path(id)}`, 'get', undefined, true)
export const getBlindResult = <T = (BlindPrize | null)[] | null>({
  spuId,
  count,
}: {
  spuId: Id
  count: Id
}) => extract<T>(`/mallapi/blindBox/extract/${path(spuId)}/${path(count)}`)
export const getBlindBoxDetailInfo = <T = BlindBox | null>(id: Id) =>
  request<T>(`/mallapi/blindBox/${path(id)}`, 'get', undefined, true)
export const getBlindCheckStock = call('/mallapi/blindBoxSpu/check', 'get', true)
export const getBlindLottery = call<ApiPage<BlindDrawRecord>>('/mallapi/blindBoxUser/page', 'get')
export const getRecordsList = call<ApiPage<BlindDrawRecord>>('/mallapi/blindBoxUser/list', 'get', true)
export const setBlindBoxReceiveInfo = call('/mallapi/blindBoxUser/receive', 'post', true)
