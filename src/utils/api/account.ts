// Signing in and out, registration, codes, password and phone changes.
import type { UserInfo } from '@/app/session'
import { getStorage } from '@/platform/storage'
import { request, type Params } from './request'
import { call, changingGet, path, type Id } from './shared'

// Records

/** Whoever has just signed in. */
export type SignedInUser = UserInfo & { justNowRegister?: boolean }

// Calls

/** Signs in with {phone, password}. Each sign-in answers with the user's record and its `thirdSession`. */
export const login = call<
  { code?: string; password?: string; phone: string; areaCode?: string },
  SignedInUser | null
>('/mallapi/login/password', 'post', { mask: true })

/** A new user is tied to the inviter whose link brought them here. */
const fromSharer = (params: Params): Params => ({
  sharerUserCode: getStorage('sharer_user_code') || null,
  ...params,
})

/** Signs in with {phone, code}, the code from an SMS. A number that nobody has yet becomes a new user. */
export const loginByPhone = (params: Params) =>
  request<SignedInUser | null>('/mallapi/login/code', 'post', fromSharer(params), true)

/** Signs in with the detail of the platform's phone-number authorisation. */
export const loginByPhoneMa = (params: Params) =>
  request<SignedInUser | null>('/mallapi/login/phone', 'post', fromSharer(params), true)

/** Creates an account from the form, for the inviter whose code the registration page shows. */
export const register = (params: Params) =>
  request<SignedInUser | null>('/mallapi/register', 'post', fromSharer(params), true)

export const logout = call<Params, { thirdSession?: string } | null>('/mallapi/userinfo/logout', 'post', {
  mask: true,
})
export const cancelUser = call<{ code: string; phone: string }>('/mallapi/userinfo/cancel', 'delete', {
  mask: true,
})
export const updateUserPhone = call<{ phone: string; code: string }>('/mallapi/userinfo/phone', 'post', {
  mask: true,
})
export const updateUserPassword = call<{ phone: string; code: string; password: string }>(
  '/mallapi/userinfo/change/password',
  'post',
  { mask: true },
)
export const resetPasswordByMail = call<{ email: string; code: string; password: string }>(
  '/mallapi/userinfo/change/passwordByEmail',
  'post',
)
export const getPhoneCode = changingGet<{ type: Id; phone?: string | null; areaCode?: string }>(
  '/mallapi/phone/code',
  { mask: true },
)
export const sendMailCode = (email: Id) => request(`/mallapi/email/sendEmail?email=${path(email)}`, 'post')
/** Signs in with an e-mail address. One that nobody has yet becomes a new user, with `loginType` 4 and its code. */
export const mailLogin = (params: {
  code?: string
  password?: string
  loginType: number
  email: string
  nickName?: string
}) => request<SignedInUser | null>('/mallapi/login', 'post', fromSharer(params))
