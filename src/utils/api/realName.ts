// Who the user is by law, and where they are paid to.
import type { Params } from './request'
import { call } from './shared'

// Records

/** The bank account that the user is paid to, and who it belongs to. */
export interface PayoutAccount {
  realName?: string | null
  certNo?: string | null
  /** "1": the identity card is valid without end, "0": until `certEndDate`. */
  certValidityType?: string | null
  /** Days as "20270131". */
  certBeginDate?: string | null
  certEndDate?: string | null
  belongBank?: string | null
  cardNum?: string | null
  /** The mobile number that the bank knows. */
  mp?: string | null
  bankProvince?: string | null
  bankCity?: string | null
  bankArea?: string | null
  /** 0 under review, 1 approved, others refused. */
  status?: number | string | null
  /** What the reviewer says. */
  applyMsg?: string | null
}

export interface RealName {
  realName?: string | null
  idCard?: string | null
}

// Calls

export const getIdCardCheck = call<Params, boolean | null>('/mallapi/userinfo/real/name/check', 'get')
export const getIdCard = call<Params, RealName | null>('/mallapi/userinfo/real/name/authentication', 'get')
export const saveIdCard = call<{ realName: string; idCard: string }>(
  '/mallapi/userinfo/real/name/authentication',
  'post',
  { mask: true },
)
export const saveCardAndName = call<PayoutAccount>('/mallapi/user/verified', 'post', { mask: true })
export const getCardAndName = call<Params, PayoutAccount | null>('/mallapi/user/verified', 'get', {
  mask: true,
})
