import { appointOrderCancelCost } from '@/utils/api/appointment'
import { call } from '@/utils/api/shared'

export const appointCommentPage = call('/workorder/api/appointment/appointComment/page', 'get')
export const getAppointPlanTime = call('/workorder/api/appointment/planTime', 'get')
export const getAppointTimeList = call('/workorder/api/appointment/getTimeList', 'get')
export const userCancelAppointOrder = call('/workorder/api/appointOrder/cancel', 'post')

/** Service orders as the older back end keeps them: the caller names the operation. */
export const handleAppointTechnician = call('/php/router/rest', 'post', { quiet: true })
export const createServiceOrder = call('/php/router/rest', 'post')
export const serviceOrderList = call('/php/router/rest', 'post')
export const getAppointTechnician = call('/php/router/rest', 'get')

// Second names of calls that pages make.
export const calculateCancelCost = appointOrderCancelCost
