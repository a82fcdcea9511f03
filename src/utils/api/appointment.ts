// Appointments and technicians.
import { complete } from './complete'
import { operation } from './operation'
import type { ApiPage, Params, PageQuery } from './request'
import { call, type Id } from './shared'

// Records

/** What holds for the tenant's appointments, their cancellation above all. */
export interface AppointOrderSettings {
  /** 1: they are paid by an order of the mall. 2: they are placed without one. */
  appointModel?: number | string | null
  /** 1: it can be cancelled. */
  isCancel?: number | null
  description?: string | null
  isCancelMoney?: number | null
}

/** Who performs a service. */
export interface AppointTechnician {
  staffId?: Id
  /** Names them among the technicians, whichever shop they work for. */
  appointId?: Id
  name?: string | null
  avatar?: string | null
  latitude?: number | string | null
  longitude?: number | string | null
  /** As the server words it. */
  distance?: number | string | null
  skill?: string[] | null
  /** Up to 5. */
  score?: number | string | null
  shopId?: Id
  shopName?: string | null
  phone?: string | null
  email?: string | null
  /** Spelled as the servers do. */
  discription?: string | null
}

/** A service that a technician performs. */
export interface TechnicianProject {
  /** The goods under which it is sold. */
  projectId: Id
  project?: string | null
  picUrls?: string[] | null
  /** Minutes. */
  serviceTime?: number | string | null
  salesPrice?: number | string | null
}

/** A booking. Each way of booking sends the members that it knows. */
export interface AppointPlaceOrderRequest {
  shopId?: Id
  shopName?: string
  /** The contact. */
  name?: string
  phoneTel?: string
  remark?: string
  customRemark?: string
  /** The ids of all slots, joined by ",". */
  schedulingId: string
  project?: string
  projectId?: Id
  /** 1: with a package card. 2: paid. 3: a ticket. */
  orderType?: string | number
  staffId?: Id
  appointId?: Id
  /** The server knows the user by the session. */
  isGetIdAuto?: boolean
  /** 1: in the shop. 2: at the user's address. */
  serviceType?: number
  address?: string | null
  latitude?: number | string
  longitude?: number | string
  userHeadImage?: string | null
  goodsList?: {
    goodsId?: Id
    skuId?: Id
    goodsName?: string
    num: number
    unitPrice: number
    totalAmount: number
  }[]
  /** The mall order that pays for it. */
  parentId?: Id
  orderNo?: string
  salesPrice?: number | string
  packageCard?: Id
  couponId?: Id
  /** JSON: `[{ orderItemId, num }]`. */
  orderItems?: string
  serviceTime?: string
  /** Ids in some ways of booking, order numbers in others. */
  subOrderNos?: Id[]
  shopPlanId?: string
  skuId?: { sku_id: Id; sku_code: string; num: number }[]
  userName?: string | null
  userId?: Id
  appointType?: string
  /** The place of a rented room. */
  dtId?: Id
}

/** A booked appointment in a list. */
export interface AppointOrderRecord {
  orderId: Id
  /**
   * 1 awaits the shop, 2 awaits the service, 3 under way, 4 done, 5 cancelled. Without mall orders: 8 awaits the user,
   * 9 arrived, 10 billed.
   */
  status?: number | string
  statusName?: string | null
  project?: string | null
  projectId?: Id
  projectSubject?: string | null
  appointId?: Id
  appointName?: string | null
  /** The technician's name in the chat. */
  staffId?: Id
  /** 1: in the shop. */
  serviceType?: number | string
  shopId?: Id
  shopName?: string | null
  address?: string | null
  latitude?: number | string | null
  longitude?: number | string | null
  startTime?: string | null
  endTime?: string | null
  dateTime?: string | null
  salesPrice?: number | string | null
  subOrderNos?: Id[] | null
  orderNo?: string | null
  /** The text "null" counts as none. */
  commentId?: Id | null
  goodsList?: { goodsName?: string | null }[] | null
  userName?: string | null
  createdAt?: string | null
  payTime?: string | null
}

export interface TicketKind {
  project?: string | null
  project_id?: Id
  sku_id: Id
  /** Its name. */
  sku_code?: string | null
}

/** An appointment as its own page and the page after its booking show it. */
export interface AppointOrderDetail {
  orderId?: Id
  shopPicture?: string | null
  shopName?: string | null
  shopPhone?: string | null
  shopAddress?: string | null
  latitude?: number | string | null
  longitude?: number | string | null
  appointStartTime?: string | null
  appointEndTime?: string | null
  appointProjectName?: string | null
  goodsList?: { goodsName?: string | null }[] | null
  shopStaff?: string | null
  contact?: string | null
  contactMobile?: string | null
  projectRemark?: string | null
}

// Calls

export const appointCommentSave = call<Params, { id?: Id } | null>(
  '/workorder/api/appointment/appointComment/save',
  'post',
)
export const getAppointShopperList = call<
  { projectId: string; shopId?: string; isCanAppointOutside?: string; latitude?: number; longitude?: number },
  { appointListResponses?: AppointTechnician[] | null } | null
>('/workorder/api/appointment/shopper/list', 'get')
export const appointOrderSettingList = call<Params, AppointOrderSettings | null>(
  '/workorder/api/appointSettings/list',
  'get',
)
export const appointProjectPage = call<PageQuery & { appointId?: string }, ApiPage<TechnicianProject> | null>(
  '/workorder/api/appointProject/page',
  'get',
)
export const appointTechnicianPage = call<
  PageQuery & { projectId?: string; shopId?: string; distance?: number; appointId?: string },
  ApiPage<AppointTechnician> | null
>('/workorder/api/appointTechnician/page', 'get')
/** What comes back, in yuan. */
export const appointOrderCancelCost = complete(
  call<{ orderId?: Id | null; cost?: Id }, number | string>(
    '/workorder/api/appointOrder/calculateCancelCost',
    'get',
  ),
  ({ data }) => data,
)
export const appointOrderUpdate = call<{
  orderId: Id
  status: number
  writeOffUserId?: string
  writeOffTime?: string
  writeOffShopName?: string | null
  writeOffShopId?: Id
}>('/workorder/api/appointOrder/update', 'post')
export const appointOrderPlaceOrder = call<AppointPlaceOrderRequest, Id | null>(
  '/workorder/api/appointOrder/placeOrder',
  'post',
)
export const appointOrderPaySuccess = call<AppointPlaceOrderRequest, { orderId?: Id } | null>(
  '/workorder/api/appointOrder/orderPaySuccess',
  'post',
)
export const appointOrderPage = call<
  PageQuery & { orderId?: string; parentId?: string },
  ApiPage<AppointOrderRecord> | null
>('/workorder/api/appointOrder/page', 'get')
export const appointplanTime = call<{ staffId?: Id; appointId?: Id; shopId?: string }>(
  '/workorder/api/appointment/appointPlanTime',
  'get',
)
export const getAppointOrderDetail = call<{ shopId: string; orderId: string }, AppointOrderDetail | null>(
  '/workorder/api/appointOrder/detail',
  'get',
)
export const getAppointOrderQrDetail = call<{ orderId?: Id; parentId?: string | null }, string | null>(
  '/workorder/api/appointOrder/qrDetail',
  'get',
)
export const getAppointSettingsDetail = call<Params, { appointModel?: number | string } | null>(
  '/workorder/api/appointSettings/equipment/detail',
  'get',
)
/** The bookable days of a whole shop. */
export const getShopPlanTime = operation<{ shop_id: string }>('php', 'Appoint.getShopPlanTime', {
  method: 'GET',
  user: true,
})
/** What a tenant sells visits as. */
export const getTicketKinds = operation<void, TicketKind[] | null>('php', 'appoint.getSkuByProjectId', {
  method: 'GET',
})
