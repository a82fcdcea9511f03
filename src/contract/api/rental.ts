/*
 * Binds rental operations to functions, split between the prefixes rent. for devices and payment
 * and appoint. for appointments. Most ask for GET by name.
 */
import { operation } from '@/utils/api/operation'

export const getAppointDeviceList = operation('rental', 'rent.appointDeviceList', { method: 'GET' })
export const getDtDeviceList = operation('rental', 'rent.GetDtDeviceList', { method: 'GET' })
/**
 * Names no method, as createAppointOrder doesn't, so both take the default of `operation`.
 */
export const checkUserDeviceRent = operation('rental', 'rent.checkUserDeviceRent')
export const appointmentOrderConfirme = operation('rental', 'rent.orderConfirm', { method: 'GET' })
export const appointmentGetPayParam = operation('rental', 'rent.getPayParam', { method: 'GET' })
export const getSelectShopper = operation('rental', 'appoint.selectShopper', { method: 'GET' })
export const getRentalPlanTime = operation('rental', 'appoint.getAppointPlanTime', { method: 'GET' })
export const createAppointOrder = operation('rental', 'appoint.createAppointOrder')
