// Member account of the wallet, banks.
import { call, formEncoded } from './shared'

// Records

export interface AllinpayMemberInfo {
  /** 3: no phone is bound yet; 4: one is. */
  status?: number | string | null
  bankUserInfo?: { isSignContract?: boolean | null } | null
}

/** Where the user signs, or why there is nothing to sign. */
export interface ContractStart {
  signUrl?: string | null
  bizMsg?: string | null
}

// Calls

export const tonglianSendCode = call('/payapi/upi/special/tonglianbiz/sendCode', 'post', false, formEncoded)
export const tonglianBindPhone = call('/payapi/upi/special/tonglianbiz/bindPhone', 'post', false, formEncoded)
export const tonglianSignContract = call<ContractStart | null>(
  '/payapi/upi/special/tonglianbiz/signContract',
  'post',
  false,
  formEncoded,
)
export const getPayUserInfo = call<AllinpayMemberInfo | null>(
  '/payapi/upi/user/queryPayUserInfo',
  'get',
  true,
)
export const getMasterBankPage = call('/payapi/upi/masterBank/page', 'get', true)
export const getBankInfoPage = call('/payapi/upi/bankInfo/page', 'get', true)
