/*
 * Builds the refund request, a POST with the mask option on.
 */
import { call } from '@/utils/api/shared'

export const refunfOrderMoney = call('/upi/trans/refund', 'post', { mask: true })
