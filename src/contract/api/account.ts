/*
 * Both logins may answer with null instead of a SignedInUser, so callers have to check before
 * reading it.
 */
import type { SignedInUser } from '@/utils/api/account'
import type { Params } from '@/utils/api/request'
import { call } from '@/utils/api/shared'

export const loginWxMa = call<Params, SignedInUser | null>('/mallapi/login/ma', 'post', { mask: true })
export const loginWxMp = call<Params, SignedInUser | null>('/mallapi/login/mp', 'post', { mask: true })
