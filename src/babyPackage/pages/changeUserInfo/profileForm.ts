/*
 * Turns a community profile from the server into a form without gaps and checks single fields of
 * it. Both the empty and the filled form build their regions through the same helper, so a region
 * has its six fields as strings even when the server sends null. The other functions convert
 * between such a region and what the region sheet gives, starts from and displays.
 */
import { isCode } from '@/common/isCode'
import type { Region } from '@/common/regions'
import { validateIdCard } from '@/common/validators'
import type { CommUserProfile, CommUserRegion } from '@/utils/api'

/** What users tell the community of themselves. */
export interface ProfileForm {
  avatar: string
  nickname: string
  realName: string
  identityNo: string
  /** "1" for a man, "2" for a woman, empty for somebody who hasn't said. */
  gender: string
  birthday: string
  nowCity: CommUserRegion
  homeCity: CommUserRegion
}

const regionFields = [
  'provinceCode',
  'provinceName',
  'cityCode',
  'cityName',
  'districtCode',
  'districtName',
] as const
/**
 * Copies just the six listed fields, so anything else the server puts on a region is dropped; a
 * missing region gives six empty strings.
 */
const regionOf = (known?: Partial<CommUserRegion> | null) =>
  Object.fromEntries(regionFields.map((field) => [field, String(known?.[field] ?? '')])) as Record<
    keyof CommUserRegion,
    string
  >

export const emptyForm = (): ProfileForm => ({
  avatar: '',
  nickname: '',
  realName: '',
  identityNo: '',
  gender: '',
  birthday: '',
  nowCity: regionOf(),
  homeCity: regionOf(),
})

/**
 * A gender other than 1 or 2 becomes empty, the same as one that was never given.
 */
export const formOf = (profile: CommUserProfile): ProfileForm => ({
  avatar: profile.avatar ?? '',
  nickname: profile.nickname ?? '',
  realName: profile.realName ?? '',
  identityNo: String(profile.identityNo ?? ''),
  gender: isCode(profile.gender, 1, 2) ? String(profile.gender) : '',
  birthday: profile.birthday ?? '',
  nowCity: regionOf(profile.nowCity),
  homeCity: regionOf(profile.homeCity),
})

export const chosenRegion = ({ province, city, area }: Region): CommUserRegion => ({
  provinceCode: province.value,
  provinceName: province.label,
  cityCode: city.value,
  cityName: city.label,
  districtCode: area.value,
  districtName: area.label,
})

/**
 * Without a province the result is the empty string, not "--".
 */
export const regionText = ({ provinceName, cityName, districtName }: CommUserRegion) =>
  provinceName && [provinceName, cityName, districtName].join('-')

/** Where the region sheet begins. Other clients keep codes of six digits at every level. */
export const regionCodes = ({ provinceCode, cityCode, districtCode }: CommUserRegion) =>
  [provinceCode.slice(0, 2), cityCode.slice(0, 4), districtCode].filter(Boolean)

/**
 * Avatar and nickname are required, the identity number is checked only when something is typed,
 * and other fields have no fault.
 */
export function faultOf(form: ProfileForm, name: keyof ProfileForm): string | undefined {
  if (name === 'avatar' && !form.avatar) return '请设置头像'
  if (name === 'nickname' && !form.nickname.trim()) return '请设置昵称'
  const identityNo = form.identityNo.trim()
  return name === 'identityNo' && identityNo && !validateIdCard(identityNo) ? '身份证号码有误' : undefined
}
