/*
 * Reads and saves at one address: GET fetches the card, POST stores it.
 */
import { call } from '@/utils/api/shared'

export const getCashInfo = call('/mallapi/user/bank/card', 'get')
export const saveCashInfo = call('/mallapi/user/bank/card', 'post')
