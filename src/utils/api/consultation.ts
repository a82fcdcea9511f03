// Written advice from technicians: who gives it, its orders, questions and answers. Applications to become a technician.
import { operation } from './operation'
import type { ApiPage, Params, PageQuery } from './request'
import { call, type Id } from './shared'
import { creating } from './creating'

// Records

export interface ConsultComment {
  id: Id
  avatar?: string | null
  name?: string | null
  created_at?: string | null
  content?: string | null
  picture?: string[] | null
}

/** Who gives advice. */
export interface TechnicianRecord {
  appointId: Id
  name?: string | null
  title?: string | null
  avatar?: string | null
  skill?: string | null
  /** Yuan, for one consultation. */
  price?: number | string | null
  shopId?: Id | null
  shopName?: string | null
  score?: number | string | null
  /** How many answers they have given. */
  time?: number | string | null
  comment?: ConsultComment[] | null
}

/** A consultation that was bought. */
export interface ConsultOrderRecord {
  id: Id
  order_id: string
  /** The technician's. */
  name?: string | null
  avatar?: string | null
  shopInfo?: { name?: string | null } | null
  price?: number | string | null
  created_at?: string | null
  /** Of its evaluation, if there is one. */
  comment_id?: Id | null
  orderNo?: string | null
  appoint_id?: Id
}

/** A question with its answers. */
export interface ConsultPost {
  dynamic_id: Id
  created_at?: string | null
  content?: string | null
  imgs?: string[] | null
  comment?: { comment_id: Id; created_at?: string | null; comment?: string | null }[] | null
}

export interface ConsultEvaluation {
  content?: string | null
  /** Addresses, joined by ",". */
  picture?: string | null
}

export interface TechnicianApplication {
  picture: string
  /** 1 male, 0 female. */
  gender: number
  age: string
  province_code: string
  province_name: string
  city_code: string
  city_name: string
  district_code: string
  district_name: string
  /** Spelled as the servers do. */
  discription: string
  shop_id: Id
  shop_name: string
  phone_tel: string
  /** Addresses, joined by ",". */
  profession_picture: string
  contact_name: string
  contact_tel: string
  real_name: string
  identity_card: string
  /** Addresses, joined by ",". */
  identity_card_picture: string
  /** What the technician signs in with. */
  temp_secret: string
  temp_account: string
  add_user_id?: string
}

// Calls

export const getConsultTechnicians = call<
  PageQuery & {
    distance: number
    latitude: Id
    longitude: Id
    goodsType: number
    tenantId: string
    appointId?: Id
  },
  ApiPage<TechnicianRecord> | null
>('/workorder/api/appointTechnician/page', 'get')
/** Orders a consultation; what pays for it is an order of the mall. */
export const placeConsultation = call<
  Params,
  { list?: { order_id: Id; call_back_url: string } | null } | null
>('/workorder/api/appointOrder/placeOrder', 'post')
export const getTechnicianOrderPage = call<
  PageQuery & { tenantId: string; userId?: string },
  {
    list?: ConsultOrderRecord[] | null
    count?: number | string
  } | null
>('/workorder/api/technicianOrder/page', 'get')
export const getAppointTechnicianCommentPage = call<
  { tenantId: string; userId?: string; orderId: string },
  ConsultEvaluation | null
>('/workorder/api/appointTechnicianComment/first', 'get')
export const appointTechnicianCommentSave = creating(
  'rated consultation',
  call('/workorder/api/appointTechnicianComment/save', 'post'),
  { by: ['orderId'] },
)

/** `dynamic`: the question as JSON. */
export const publishQuestion = operation<{ dynamic: string }>(
  'community',
  'community.publishCommunityDynamic',
  { mask: true },
)
export const getQuestionIds = operation<
  { order_id: string },
  { dynamic_ids?: { dynamic_id: Id }[] | null } | null
>('community', 'community.getOrderDynamicIds')
/** `condition`: JSON of `{ dynamic_id: [ids] }`. */
export const getQuestions = operation<{ condition: string }, { list?: ConsultPost[] | null } | null>(
  'community',
  'community.getCommunityDynamicList',
)

/** The user's own application. */
export const appointTechnicianList = call<
  { tenantId: string; addUserId: string },
  { status?: number | string } | null
>('/workorder/api/appointTechnician/list', 'get')
export const appointTechnicianUpdate = call('/workorder/api/appointTechnician/update', 'post')
