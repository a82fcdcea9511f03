// Appointments and technicians.
import { call } from './shared'

// Records

/** What holds for the cancellation of a booked service. */
export interface AppointOrderSettings {
  /** 1: it can be cancelled. */
  isCancel?: number | null
  description?: string | null
  isCancelMoney?: number | null
}

// Calls

export const appointCommentPage = call('/workorder/api/appointment/appointComment/page', 'get')
export const getAppointPlanTime = call('/workorder/api/appointment/planTime', 'get')
export const appointCommentSave = call('/workorder/api/appointment/appointComment/save', 'post')
export const getAppointShopperList = call('/workorder/api/appointment/shopper/list', 'get')
export const calculateCancelCost = call('/workorder/api/appointOrder/calculateCancelCost', 'get')
export const appointOrderSettingList = call<AppointOrderSettings | null>(
  '/workorder/api/appointSettings/list',
  'get',
)
export const appointProjectPage = call('/workorder/api/appointProject/page', 'get')
export const appointTechnicianPage = call('/workorder/api/appointTechnician/page', 'get')
export const appointTechnicianList = call('/workorder/api/appointTechnician/list', 'get')
export const appointOrderCancelCost = call('/workorder/api/appointOrder/calculateCancelCost', 'get')
export const appointTechnicianUpdate = call('/workorder/api/appointTechnician/update', 'post')
export const appointOrderUpdate = call('/workorder/api/appointOrder/update', 'post')
export const appointOrderPlaceOrder = call('/workorder/api/appointOrder/placeOrder', 'post')
export const appointOrderPaySuccess = call('/workorder/api/appointOrder/orderPaySuccess', 'post')
export const appointOrderPage = call('/workorder/api/appointOrder/page', 'get')
export const appointplanTime = call('/workorder/api/appointment/appointPlanTime', 'get')
export const getAppointTimeList = call('/workorder/api/appointment/getTimeList', 'get')
export const getTechnicianOrderPage = call('/workorder/api/technicianOrder/page', 'get')
export const getAppointTechnicianCommentFirst = call('/workorder/api/appointTechnicianComment/first', 'get')
export const appointTechnicianCommentSave = call('/workorder/api/appointTechnicianComment/save', 'post')
export const getAppointOrderDetail = call('/workorder/api/appointOrder/detail', 'get')
export const getAppointOrderQrDetail = call('/workorder/api/appointOrder/qrDetail', 'get')
export const getAppointSettingsDetail = call('/workorder/api/appointSettings/equipment/detail', 'get')
export const userCancelAppointOrder = call('/workorder/api/appointOrder/cancel', 'post')
export const getAppointTechnicianCommentPage = call('/workorder/api/appointTechnicianComment/first', 'get')
