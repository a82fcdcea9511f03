// Piano rooms for rent, and the partners who practise there.
import { operation } from './operation'
import { call, type Id } from './shared'
import { creating } from './creating'

// Records

/** A place where pianos stand. */
export interface RentPoint {
  dt_id: Id
  dt_name?: string | null
  address?: string | null
  picture?: string | null
  start_time?: string | null
  end_time?: string | null
  /** km from the position that was sent. */
  distance?: number | string | null
  device_info?: { device_id: Id }[] | null
}

export interface RentDeviceDetail {
  device_dt_info?: {
    /** Addresses, joined by ",". */
    picture?: string | null
    dt_name?: string | null
    address?: string | null
    start_time?: string | null
    end_time?: string | null
    lat?: number | string | null
    lng?: number | string | null
  } | null
  /** Yuan for so many minutes. */
  device_template_info?: {
    template_unit_price?: number | string | null
    template_unit_num?: number | string | null
  } | null
  /** The first one names the room in the appointment service. */
  appoint_id?: Id[] | null
}

export interface ChargingOrder {
  order_no: string
  /** 0 to be paid, 1 in effect, 2 over, -1 cancelled. */
  fee_status?: number | string | null
  start_time?: string | null
  end_time?: string | null
  /** Yuan. */
  lease_fee?: number | string | null
  /** What has to be paid. */
  package_fee?: number | string | null
  /** The partner, if there is one. */
  service_user_name?: string | null
  lat?: number | string | null
  lng?: number | string | null
  device_sn?: string | null
  dt_name?: string | null
  owner_user_id?: string | null
  created_at?: string | null
  pay_time?: string | null
}

/** Somebody who practises with the user, in a list. */
export interface SparringPartner {
  /** The first one names them in the appointment service. */
  appointId?: Id[] | Id | null
  name?: string | null
  avatar?: string | null
  /** People served, and lessons given. */
  serviceUserCount?: number | string | null
  serviceCount?: number | string | null
  /** Yuan. */
  templateUnitPrice?: number | string | null
  /** By which an order names the price. */
  templateId?: Id | null
  /** What they are. */
  pos?: string | null
}

export interface PartnerProfile {
  avatar?: string | null
  name?: string | null
  level?: string | null
  /** When they have time. */
  job_time?: string | null
  course?: string | null
  course_plan?: string | null
  feature?: string | null
  profession_level?: string | null
  experience_discription?: string | null
  service_person_num?: number | string | null
  service_time?: number | string | null
}

/** Somebody wants to become a partner. Pictures are addresses, joined by ",". */
export interface PartnerApplication {
  name: string
  phone: string
  image1: string
  image2: string
  other_image: string
}

interface OfOrder {
  /** Its number. */
  order_id: string
}
interface PageOfList {
  currentPage: number
  perPage: number
}

// Calls

export const getDtList = operation<
  PageOfList & { lat: number | string; lng: number | string; dt_name?: string },
  RentPoint[] | null
>('rental', 'rent.dtList', { method: 'GET', answer: 'data.list' })
export const getDeviceDetails = operation<{ device_sn: string }, RentDeviceDetail | null>(
  'rental',
  'rent.GetDeviceDetails',
  { method: 'GET' },
)
export const chargingOrderConfirm = operation<
  {
    dt_id: string
    device_sn: string
    action_type: 2
    str_time: string
    end_time: string
    service_template_id?: Id
  },
  { order_no?: string } | null
>('rental', 'rent.chargingOrderConfirm', { user: true, answer: 'order' })
export const getChargingPayParam = operation<
  OfOrder & { pay_type: 'weixin' | 'yue'; user_client: 'JSAPI'; openid?: string | null },
  Record<string, unknown> | null
>('rental', 'rent.getChargingPayParam', { user: true, answer: 'result_sign' })
export const chargingOrderDetail = operation<OfOrder, ChargingOrder | null>(
  'rental',
  'rent.chargingOrderDetail',
  { user: true, answer: 'list', isRecord: true },
)
export const chargingOrderList = operation<
  PageOfList & { fee_status: string | number },
  ChargingOrder[] | null
>('rental', 'rent.chargingOrderList', { method: 'GET', user: true, answer: 'list' })
export const getAppointStaffData = operation<{ appoint_id: string }, PartnerProfile | null>(
  'rental',
  'appoint.getAppointStaffData',
  { method: 'GET', answer: 'result' },
)

/** The partners of a place, or all of them. `isRest` 1: who has time now, 2: who hasn't. */
export const getPartners = call<
  { dtId?: string; isRest?: number },
  { appointListResponses?: SparringPartner[] | null } | null
>('/workorder/api/appointment/shopper/list', 'get')

export const findPartnerApplication = operation<
  void,
  (PartnerApplication & { status?: number | string | null }) | null
>('course', 'education.partner_findApplication', { user: true, answer: 'data.info' })
export const applyAsPartner = creating(
  'partner',
  operation<PartnerApplication>('course', 'education.partner_apply', { user: true }),
  { by: [] },
)
