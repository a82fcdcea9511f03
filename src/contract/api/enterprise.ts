/*
 * Asks for the result of one repayment, whose id ends the path.
 */
import { request } from '@/utils/api/request'
import { path, type Id } from '@/utils/api/shared'

export const isPay = (id: Id) =>
  request(`/mallapi/repaymentPayRecord/pay.result/${path(id)}`, 'get', undefined, true)
