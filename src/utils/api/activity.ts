// Activities and custom forms.
import type { Region } from '@/common/regions'
import { request } from './request'
import { call, path, type Id } from './shared'

// Records

/** A group of options in a field of choices, or what was chosen from it. */
export interface RemarkChoice {
  key: string
  value: string[]
}

/** One field of a custom form. */
export interface RemarkField {
  id: string
  name: string
  /**
   * 1 date or time, 2 and 15 short text, 3 long text, 4 single choice, 5 multiple choice, 6 pictures, 7 files, 11 region,
   * 12 and 14 number.
   */
  type: number | string
  sort?: number | null
  /** 1: must be answered. */
  required?: number | string | null
  /** Stands in the field until it is answered. */
  prompt?: string | null
  /** The format of a date, or the groups of options. */
  value?: (string | RemarkChoice)[] | null
  /** The largest file, in megabytes. */
  maxSize?: number | string | null
  maxNumber?: number | string | null
}

export interface RemarkGroup {
  id?: string
  name?: string | null
  goodsRemarkList?: RemarkField[] | null
}

/** What a choice of one option gives: the text, or an empty list before. */
export interface RemarkPick {
  key: string
  value: string | string[]
}

export interface RemarkAnswer {
  /** The field's id. */
  remarkId: string
  name: string
  type: number | string
  sort?: number | null
  /** Texts, picks by group, the records of uploaded pictures and files, or a region. */
  value: unknown[] | Region
}

// Calls

export const getActivityList = call('/mallapi/amActivityManage/page', 'get', true)
export const launchActivity = call('/mallapi/amActivityManage', 'post', true)
export const getUserSignCode = call('/mallapi/amActivityManage/getQrCodeForSignIn', 'post')
export const getActivityMember = call('/mallapi/amActivityCount/page', 'get')
export const enrollActivity = call('/mallapi/amActivityCount', 'post', true)
export const signActivity = call('/mallapi/amActivityCount', 'put')
export const delEnroll = <T = unknown>(id: Id) => request<T>(`/mallapi/amActivityCount/${path(id)}`, 'delete')
export const getCustomByFormId = call<RemarkGroup | null>('/mallapi/remarkGroup/one', 'get')
export const postFormDataById = call('/mallapi/remarkGroup/activity', 'post')
export const getScanSignCode = call('/mall/amActivityManage/getWxQrImage', 'post')
