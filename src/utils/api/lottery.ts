// Prize wheels, raffles, blind boxes.
import type { Code } from '@/common/isCode'
import { request, type ApiPage, type Params, type PageQuery } from './request'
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

export const checkActive = (id: Id) => request(`/mallapi/lucky/draw/check/${path(id)}`, 'get')
export const getActive = (id: Id) =>
  request<LuckyDrawActivity | null>(`/mallapi/lucky/draw/activity/${path(id)}`, 'get')
export const luckDraw = (id: Id) =>
  request<number | string | null>(`/mallapi/lucky/draw/turntable/${path(id)}`, 'post')
export const getMyprize = (activityId: Id, params?: Params) =>
  request<ApiPage<LuckyDrawPrizeRecord>>(`/mallapi/lucky/draw/myprize/${path(activityId)}`, 'get', params)
export const postActiveCount = creating(
  'draws',
  (activityId: Id, count: Id) =>
    request(`/mallapi/lucky/draw/exchange/count/${path(activityId)}/${path(count)}`, 'post'),
  { question: 'turntable.maybeExchanged' },
)
export const drawActive = call('/mallapi/lucky/draw/pickUp', 'post')
export const getRaffleActivityInfoPage = call<PageQuery & { shopId: Id }, ApiPage<RaffleActivityRecord>>(
  '/mallapi/raffleActivityInfo/shop/page',
  'get',
  { mask: true },
)
export const getWinningBarrage = (params: Params & { activeId: Id }) =>
  request<string[] | null>(
    `/mallapi/raffleActivityInfo/winningBarrage/${path(params.activeId)}`,
    'get',
    params,
    true,
  )
export const getLuckNum = (id: Id) =>
  request<RaffleAllowance | null>(`/mallapi/raffleActivityInfo/luckNum/${path(id)}`, 'get', undefined, true)
export const getPartake = (id: Id) =>
  request<RaffleParticipants | null>(
    `/mallapi/raffleActivityInfo/partake/${path(id)}`,
    'get',
    undefined,
    true,
  )
export const getWinningList = (id: Id) =>
  request<RaffleWinner[] | null>(
    `/mallapi/raffleActivityInfo/winningList/${path(id)}`,
    'get',
    undefined,
    true,
  )
export const getActiveRule = (id: Id) =>
  request<RaffleRules | null>(`/mallapi/raffleActivityInfo/rule/${path(id)}`, 'get', undefined, true)
export const getLeadInfo = (id: Id) =>
  request<RaffleLead | null>(`/mallapi/raffleActivityInfo/leadInfo/${path(id)}`, 'get', undefined, true)
export const getActiveDetail = (id: Id) =>
  request<RaffleDetail | null>(`/mallapi/raffleActivityInfo/detail/${path(id)}`, 'get', undefined, true)
export const getBigWheel = (id: Id) =>
  request<RaffleWheel | null>(`/mallapi/raffleActivityInfo/bigWheel/${path(id)}`, 'get', undefined, true)
export const getShareInfo = (id: Id) =>
  request<RaffleShare | null>(`/mallapi/raffleActivityInfo/shareInfo/${path(id)}`, 'get', undefined, true)
export const getRaffleActivityInfoConfig = (activeId: Id) =>
  request<RaffleShowConfig | null>(
    `/mallapi/raffleActivityShowConfig/showConfig/${path(activeId)}`,
    'get',
    undefined,
    true,
  )
export const getRaffleInfo = (id: Id) =>
  request<BlindPrize[] | null>(`/mallapi/rafflePurchase/prize/${path(id)}`, 'get', undefined, true)
/** A draw that won nothing is `null`. */
const extract = <T>(url: string) => request<T>(url, 'put', undefined, false, {}, true, { keepsNull: true })
export const getRaffleResult = ({ spuId, count }: { spuId: Id; count: Id }) =>
  extract<(BlindPrize | null)[] | null>(`/mallapi/rafflePurchase/extract/${path(spuId)}/${path(count)}`)
export const getRaffleCheckStock = call<{ spuId?: string; activityId?: string; count: number }>(
  '/mallapi/rafflePurchaseSpu/check',
  'get',
  { mask: true },
)
export const getRaffleLottery = call<PageQuery, ApiPage<BlindDrawRecord>>(
  '/mallapi/rafflePurchaseUser/page',
  'get',
)
export const getRaffleRecordsList = call<
  PageQuery & { userId: string; giveStatus: string },
  ApiPage<BlindDrawRecord>
>('/mallapi/rafflePurchaseUser/page', 'get', { mask: true })
export const setRaffleBoxReceiveInfo = call('/mallapi/rafflePurchaseUser/receive', 'post', { mask: true })
export const getBlindInfo = (id: Id) =>
  request<BlindPrize[] | null>(`/mallapi/blindBox/prize/${path(id)}`, 'get', undefined, true)
export const getBlindResult = ({ spuId, count }: { spuId: Id; count: Id }) =>
  extract<(BlindPrize | null)[] | null>(`/mallapi/blindBox/extract/${path(spuId)}/${path(count)}`)
export const getBlindBoxDetailInfo = (id: Id) =>
  request<BlindBox | null>(`/mallapi/blindBox/${path(id)}`, 'get', undefined, true)
export const getBlindCheckStock = call<{ spuId?: string; boxId?: string }>(
  '/mallapi/blindBoxSpu/check',
  'get',
  { mask: true },
)
export const getBlindLottery = call<PageQuery, ApiPage<BlindDrawRecord>>('/mallapi/blindBoxUser/page', 'get')
export const getRecordsList = call<PageQuery & { giveStatus: string }, ApiPage<BlindDrawRecord>>(
  '/mallapi/blindBoxUser/list',
  'get',
  { mask: true },
)
export const setBlindBoxReceiveInfo = call('/mallapi/blindBoxUser/receive', 'post', { mask: true })
