/*
 * Pages through bank records, with the mask option on.
 */
import { call } from '@/utils/api/shared'

export const getMasterBankPage = call('/payapi/upi/masterBank/page', 'get', { mask: true })
export const getBankInfoPage = call('/payapi/upi/bankInfo/page', 'get', { mask: true })
