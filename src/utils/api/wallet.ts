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

export const tonglianSendCode = call<{ phone: string; userId?: string; tenantId: string }>(
  '/payapi/upi/special/tonglianbiz/sendCode',
  'post',
  {
    headers: formEncoded,
  },
)
export const tonglianBindPhone = call<{ code: string; phone: string; userId?: string; tenantId: string }>(
  '/payapi/upi/special/tonglianbiz/bindPhone',
  'post',
  {
    headers: formEncoded,
  },
)
export const tonglianSignContract = call<
  { webUrl: string; userId?: string; tenantId: string },
  ContractStart | null
>('/payapi/upi/special/tonglianbiz/signContract', 'post', { headers: formEncoded })
export const getPayUserInfo = call<{ userId?: string; tenantId: string }, AllinpayMemberInfo | null>(
  '/payapi/upi/user/queryPayUserInfo',
  'get',
  { mask: true },
)
