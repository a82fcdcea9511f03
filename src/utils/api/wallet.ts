// Member account of the wallet, banks.
import type { Params } from './request'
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

export const tonglianSendCode = call('/payapi/upi/special/tonglianbiz/sendCode', 'post', {
  headers: formEncoded,
})
export const tonglianBindPhone = call('/payapi/upi/special/tonglianbiz/bindPhone', 'post', {
  headers: formEncoded,
})
export const tonglianSignContract = call<Params, ContractStart | null>(
  '/payapi/upi/special/tonglianbiz/signContract',
  'post',
  { headers: formEncoded },
)
export const getPayUserInfo = call<Params, AllinpayMemberInfo | null>(
  '/payapi/upi/user/queryPayUserInfo',
  'get',
  { mask: true },
)
export const getMasterBankPage = call('/payapi/upi/masterBank/page', 'get', { mask: true })
export const getBankInfoPage = call('/payapi/upi/bankInfo/page', 'get', { mask: true })
