/*
 * Posts the caller's parameters to /mallapi/foodorder.
 */
import { call } from '@/utils/api/shared'

export const payOrder = call('/mallapi/foodorder', 'post')
