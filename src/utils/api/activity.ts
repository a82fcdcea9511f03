// Activities and custom forms.
import type { Code } from '@/common/isCode'
import type { Region } from '@/common/regions'
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call, listBody, path, type Id } from './shared'
import { creating } from './creating'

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

/** One field of an activity's form, with what somebody has written into it. */
export interface ActivityField {
  /** Its label. */
  key: string
  is_require?: boolean | null
  /** Others see it masked. */
  is_secret?: boolean | null
  value?: string | null
}

/** An event that a user has launched and others join. */
export interface ActivityRecord {
  id: string
  activityName?: string | null
  discription?: string | null
  /** An address; older records name several, parted by commas. */
  picture?: string | null
  /** HTML, written by the organiser. */
  detail?: string | null
  /** Yuan a person. */
  amount?: number | string | null
  shopId?: string | null
  /** Who may come: 1 everybody, 2 special users, 3 a group. */
  signUpPerson?: number | string | null
  /** 1: a form for each person; otherwise one for all who come together. */
  signType?: number | string | null
  otherParam?: ActivityField[] | null
  /** 1: everybody sees who has enrolled. */
  isShow?: number | string | null
  startTime?: string | null
  endTime?: string | null
  signCloseTime?: string | null
  activityAddress?: string | null
  /** 2 not started, 3 under way, 4 ended. */
  activityStatus?: Code | null
  /** How it is released: 1 at once, 2 not at all, 3 at a time that was set. */
  status?: Code | null
  /** Of the user who asks. */
  isSignUp?: boolean | number | string | null
  isSignIn?: boolean | number | string | null
  signUpNum?: number | null
  /** 1: as many as like. */
  isRecruitNum?: number | string | null
  recruitNum?: number | null
  /** The user's enrolment, in the list of their own. */
  activityCountId?: string | null
}

/** What an organiser launches. */
export interface LaunchActivityRequest {
  shopId: string
  shopName: string
  activityName: string
  discription: string
  /** As typed. */
  amount: string
  picture: string
  signUpPerson: number
  signType: number
  otherParam: ActivityField[]
  isShow: 0 | 1
  startTime: string
  endTime: string
  province: string
  city: string
  county: string
  provinceName: string
  cityName: string
  countyName: string
  activityAddress: string
  longitude: number
  latitude: number
  isRecruitNum: 1 | 2
  recruitNum: number | string
  /** 1: enrolment closes when the activity starts. */
  signCloseTimeSetting: number
  signCloseTime: string
  /** 1 released, 2 kept back, 3 released at `pushTime`. */
  status: number
  pushTime: string
  cancelStyle: 1
}

/** A filled form. */
export interface EnrolmentEntry {
  otherParam: ActivityField[]
  remark: string
}

/** What the cashier enrols people with, once they have paid. */
export interface EnrolRequest {
  acvitityId: string
  count: number
  /** Yuan, for all. */
  cost: number
  orderId: string
  data: (EnrolmentEntry & { phone: string; userName: string; orderId: string })[]
}

export interface EnrolmentRecord {
  id?: string | null
  /** The filled forms. */
  otherParam?: { otherParam?: ActivityField[] | null; createTime?: string | null }[] | null
  createTime?: string | null
  userName?: string | null
  headimgUrl?: string | null
  userId?: string | null
  orderId?: string | null
  isSignIn?: boolean | number | string | null
  signInTime?: string | null
  cost?: number | string | null
  amount?: number | string | null
  remark?: string | null
  signUpNum?: number | null
}

export interface SignInRequest {
  signInTime: string
  acvitityId: string
  isSignIn: 1
  userId?: string
}

// Calls

export const getActivityList = call<
  PageQuery & { activityStatus?: number; id?: string; myActivity?: number; userId?: string },
  ApiPage<ActivityRecord>
>('/mallapi/amActivityManage/page', 'get', { mask: true })
export const launchActivity = creating(
  'activity',
  (activity: LaunchActivityRequest) => request('/mallapi/amActivityManage', 'post', { ...activity }, true),
  { by: ['activityName', 'startTime'] },
)
/** The pictures of the codes that the user shows at the door. */
export const getUserSignCode = call<{ id: string }, string[] | null>(
  '/mallapi/amActivityManage/getQrCodeForSignIn',
  'post',
)
export const getActivityMember = call<
  { acvitityId: string; limit: number; sort?: string; order?: string; userID?: string },
  ApiPage<EnrolmentRecord>
>('/mallapi/amActivityCount/page', 'get')
export const enrollActivity = call<EnrolRequest>('/mallapi/amActivityCount', 'post', { mask: true })
export const signActivity = (entries: SignInRequest[]) =>
  request('/mallapi/amActivityCount', 'put', listBody(entries))
export const delEnroll = (id: Id) => request(`/mallapi/amActivityCount/${path(id)}`, 'delete')
export const getCustomByFormId = call<{ remarkGroupId?: string }, RemarkGroup | null>(
  '/mallapi/remarkGroup/one',
  'get',
)
/** Keeps the answers to a form for what is ordered with them. */
export const postFormDataById = call<Params, string | null>('/mallapi/remarkGroup/activity', 'post')
/** Sends a form that is a matter of its own. */
export const sendForm = creating('form', postFormDataById)
/** The picture of the code that people scan when they come. */
export const getScanSignCode = call<{ activityId: string; page: string; scene: string }, string | null>(
  '/mall/amActivityManage/getWxQrImage',
  'post',
)
