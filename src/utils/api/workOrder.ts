// Work orders.
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call, type Id } from './shared'

// Records

type Code = number | string | null
type Amount = number | string | null
type Text = string | null

/** An add-on of a service. */
export interface AddedGoods {
  name?: Text
  price?: Amount
}

/** Of each group one add-on is chosen. */
export interface AddedGoodsGroup {
  cateName?: Text
  addedGoods?: AddedGoods[] | null
}

/** A service that can be ordered. */
export interface WorkGoodsRecord {
  id: string
  goodsName?: string
  /** Its name, from the older back end. */
  goods_name?: Text
  /** Addresses with "," between them. */
  images?: Text
  introduction?: Text
  /** Rich text. */
  details?: Text
  sales?: Code
  /** 0: free, or to be quoted, as `modelType` says. */
  price?: Amount
  refer_price?: Amount
  /** 1: a price of 0 is free of charge. */
  modelType?: Code
  /** 0: hidden among its category. */
  if_show?: Code
  /** 1: has a page of its own; 2: its form stands on its page, and a deposit is paid. */
  goodsMode?: Code
  /** The form that is filled in before it is ordered. */
  formId?: Text
  workModel?: { name?: Text; flowPath?: (number | string)[] | null; doorFee?: Amount } | null
  addedGoods?: AddedGoodsGroup[] | null
  shopId?: Text
  /** Set for what needs no visit. */
  online_type?: Code
  workTypeId?: Text
}

export interface WorkCategory {
  id: string
  cateName?: Text
}

export interface WorkGoodsGroup {
  cateName?: Text
  goodsList?: WorkGoodsRecord[] | null
}

/** Whoever carries out work orders. Lists, orders and offers each fill a part of it. */
export interface WorkerRecord {
  id: string
  /** Who they are in the chats. */
  userId?: Text
  user_id?: Text
  shopId?: Text
  shop_id?: Text
  picUrl?: Text
  name?: Text
  realName?: Text
  levelName?: Text
  score?: Code
  /** How often they have served. */
  totalOrderCount?: Code
  serviceCount?: Code
  description?: Text
  province?: Text
  city?: Text
  area?: Text
  /** What they do, in words. */
  goodsList?: Text
  /** Certificates. */
  flairImg?: string[] | null
  goods?: WorkGoodsRecord[] | null
  commentList?: { headimg_url?: Text; nick_name?: Text; add_time?: Text; comment?: Text }[] | null
}

/** A line of a work order. */
export interface WorkOrderLine {
  goodsName?: Text
  quantity?: Code
  /** Of the line. */
  salesPrice?: Amount
  picUrl?: Text
  addedGoods?: AddedGoods[] | null
}

/** What a worker asks for a job. */
export interface WorkOffer {
  /** Its payment number. */
  id: string
  price?: Amount
  memo?: Text
  serviceScore?: Code
  serviceCount?: Code
  /** The path that is called once it is paid. */
  callback?: Text
  workerUser?: Partial<WorkerRecord> | null
}

/** Amounts are yuan, shown as they come. */
export interface WorkOrderRecord {
  id: string
  orderNo: string
  /** See `statuses` of the work orders' pages. */
  status?: Code
  statusText?: Text
  orderTypeName?: Text
  goods?: WorkOrderLine[] | null
  appointmentDate?: Text
  appointmentTime?: Text
  createTime?: Text
  /** Empty until it is paid. */
  paymentTime?: Text
  /** 1 WeChat, 3 balance. */
  paymentType?: Code
  salesPrice?: Amount
  platformDiscountAmount?: Amount
  totalAmount?: Amount
  paymentPrice?: Amount
  workerName?: Text
  workerPhoneMob?: Text
  /** Who the worker is in the chats: `chatIdOf` knows all names of it. */
  workerUserId?: Text
  worker?: Partial<WorkerRecord> | null
  onlineComm?: boolean | Code
  /** A quotation to be paid; `Callback` is a whole address. */
  orderProgramme?: { id: string; amount?: Amount; Callback?: Text } | null
  /** Seconds that are left for quotations. */
  endOfferTime?: Code
  doorFee?: Amount
  /** Set when the worker asks for more money. */
  increaseType?: boolean | Code
  /** After-sales: 0 none, 1 asked for, 2 done, anything else refused. */
  isSales?: Code
  /** 0: not rated yet. */
  appraisesStatus?: Code
  /** The number that the order is paid by. */
  thirdOutTradeNo?: Text
  /** The mall's order behind it. */
  thirdOrderId?: Text
  /** What is called once the order is paid, where the server tells it: the whole address, or its path. */
  Callback?: Text
  callback?: Text
  /** Only of a single order. */
  offer?: WorkOffer[] | null
}

/** An order that has just been placed. */
export interface SubmittedWorkOrder extends Pick<
  WorkOrderRecord,
  'id' | 'orderNo' | 'totalAmount' | 'callback'
> {
  /** The number that it is paid by. */
  orderSn: string
}

/** More money that a worker asks for. */
export interface WorkSupItem {
  /** Its payment number. */
  id: string
  workAmount?: Amount
  remark?: Text
  /** 1 paid, 0 open, -1 refused. */
  status?: Code
}

export interface WorkSupInfo {
  workOrderSup?: WorkSupItem[] | null
  /** The path that is called once one of them is paid. */
  callback?: Text
  workerUser?: Partial<WorkerRecord> | null
}

/** What a worker plans to do, with a file and a price. */
export interface WorkProgramme {
  id: string
  amount?: Amount
  comment?: Text
  title?: Text
  wordUrl?: Text
}

/** An entry of the progress of an order. */
export interface WorkDynamic {
  id?: string
  addTime?: Text
  /** Addresses with "," between them, or a list. */
  imgUrl?: string | string[] | null
  videoUrl?: Text
  goodsList?: { name?: Text }[] | null
  audioUrl?: Text
  /** s */
  audioDuration?: Code
  comment?: Text
  describe?: Text
  address?: Text
}

/** What the worker reports of the finished work. */
export interface WorkCheckInfo {
  dispatch?: {
    memo?: Text
    goodsList?: { name?: Text; quantity?: Code }[] | null
    completeTime?: Text
    describe?: Text
    imgUrl?: string[] | null
  } | null
}

/** What can be done with an order, each with the answer that it brings. */
interface WorkOrderCommands {
  SeeWork: WorkOrderRecord
  SeeCheck: WorkCheckInfo
  CancelWork: unknown
  SupRefuse: unknown
  BuyerCheck: unknown
  UserComment: unknown
  /** The payment that settles the visit when no offer is taken. */
  DoorFeePay: { id: string; price?: Amount; callback?: Text }
}

// Calls

export const workGoodsCmd = call<{ id: string; cmd: string }, WorkGoodsRecord | null>(
  '/workorder/api/workGoods/cmd',
  'post',
)
export const workGoodsPage = call<
  { current?: number; size?: Id; cateId?: Id; goodsNameLike?: string },
  ApiPage<WorkGoodsRecord>
>('/workorder/api/workGoods/page', 'get')
export const workOrderPay = call<Params, SubmittedWorkOrder>('/workorder/api/workOrder/submitOrder', 'post', {
  mask: true,
})
export const ordeWorkOrderCmd = <Cmd extends keyof WorkOrderCommands>(command: { cmd: Cmd } & Params) =>
  request<WorkOrderCommands[Cmd]>('/workorder/api/workOrder/cmd', 'post', command)
export const getWorkOrderList = call<
  PageQuery & { userId?: string; orderType: Id },
  ApiPage<WorkOrderRecord>
>('/workorder/api/workOrder/page', 'get')
export const workGoodsCateList = call<PageQuery & { level: number }, ApiPage<WorkCategory>>(
  '/workorder/api/workGoods/workGoodsCateList',
  'get',
)
export const getGoodsCateAll = call<{ cateId?: string }, WorkGoodsGroup[] | null>(
  '/workorder/api/workGoods/getGoodsCateAll',
  'get',
)
export const getDynamicList = call<PageQuery & { orderId: string }, ApiPage<WorkDynamic>>(
  '/workorder/api/workOrder/getDynamicList',
  'get',
)
export const getWorkSupInfo = call<{ orderId: string }, WorkSupInfo | null>(
  '/workorder/api/workOrder/getWorkSupInfo',
  'get',
)
export const getWorkerList = call<
  PageQuery & { shopId: Id; levelId?: Id; orderBy?: string[]; city?: string; cateId?: string },
  ApiPage<WorkerRecord>
>('/workorder/api/worker/page', 'get')
export const getWorkerCmd = call<{ id: string; cmd: string; cmdValue: number }, WorkerRecord | null>(
  '/workorder/api/worker/cmd',
  'post',
)
export const getProgrammeList = call<{ orderId: string }, Pick<ApiPage<WorkProgramme>, 'records'> | null>(
  '/workorder/api/workOrder/getProgrammeList',
  'get',
)
export const WorkProgrammeCmd = call('/workorder/api/workOrder/programmeCmd', 'post')
