import type { UserInfo } from '@/app/session'
import { t } from '@/app/translator'
import { formatDate } from '@/common/date'
import { readAmount } from '@/common/decimal'
import type { Region } from '@/common/regions'
import type { LaunchActivityRequest } from '@/utils/api'

/** A field that everybody who enrols is asked for. */
export interface AskedField {
  label: string
  must: boolean
  /** Others see it masked. */
  sensitive: boolean
}

export interface Place {
  address: string
  longitude: number
  latitude: number
}

/** What the organiser fills in. */
export const emptyForm = () => ({
  title: '',
  subTitle: '',
  cost: '',
  imgs: [] as string[],
  /** 1 everybody, 2 special users, 3 a group. */
  enrollTarget: 1,
  /** 1: a form for each person, 2: one for all who come together. */
  mutiInfo: 1,
  tableForm: [{ label: '姓名', must: true, sensitive: false }] as AskedField[],
  showInfo: false,
  /** "2027-01-05" and "14:30". */
  startDate: '',
  startTime: '',
  endDate: '',
  endTime: '',
  region: undefined as Region | undefined,
  location: undefined as Place | undefined,
  isLimit: false,
  peopleQuantity: '0',
  /** Enrolment closes 1 when the activity starts, 2 at `deadlineDate`. */
  deadline: 1,
  /** "2027/01/05 14:30", as is `releaseDate`. */
  deadlineDate: '',
  /** 1 now, 2 not yet, 3 at `releaseDate`. */
  releaseType: 1,
  releaseDate: '',
})
export type LaunchForm = ReturnType<typeof emptyForm>

/** What is still to be said; empty when the activity can be launched. */
export function missingOf(form: LaunchForm): string {
  const { startDate, startTime, endDate, endTime } = form
  if (!form.title.trim()) return '请输入活动标题'
  if (readAmount(form.cost) === undefined) return t('activity.wrongFee')
  if (!startDate || !startTime || !endDate || !endTime) return '请选择活动时间'
  if (!form.region) return '请选择活动地点'
  if (!form.location?.address) return '请选择详细地址'
  if (form.isLimit && !Number(form.peopleQuantity)) return '请输入限制人数'
  if (form.deadline === 2 && !form.deadlineDate) return '请选择指定截止时间'
  if (form.releaseType === 3 && !form.releaseDate) return '请选择指定发布时间'
  return ''
}

export function launchRequest(form: LaunchForm, organiser: UserInfo, now: number): LaunchActivityRequest {
  const { province, city, area } = form.region!
  const { address, longitude, latitude } = form.location!
  const startTime = `${form.startDate} ${form.startTime}:00`
  return {
    shopId: String(organiser.shopId ?? ''),
    shopName: String(organiser.shopName ?? ''),
    activityName: form.title,
    discription: form.subTitle,
    amount: readAmount(form.cost) ?? '',
    picture: form.imgs.join(','),
    signUpPerson: form.enrollTarget,
    signType: form.mutiInfo,
    otherParam: form.tableForm.map(({ label, must, sensitive }) => ({
      key: label,
      is_require: must,
      is_secret: sensitive,
    })),
    isShow: form.showInfo ? 1 : 0,
    startTime,
    endTime: `${form.endDate} ${form.endTime}:00`,
    province: province.value,
    city: city.value,
    county: area.value,
    provinceName: province.label,
    cityName: city.label,
    countyName: area.label,
    activityAddress: address,
    longitude,
    latitude,
    isRecruitNum: form.isLimit ? 2 : 1,
    recruitNum: form.peopleQuantity,
    signCloseTimeSetting: form.deadline,
    signCloseTime: form.deadline === 2 ? `${form.deadlineDate}:00` : startTime,
    status: form.releaseType,
    pushTime: form.releaseType === 3 ? `${form.releaseDate}:00` : formatDate('YYYY-mm-dd HH:MM:SS', now),
    cancelStyle: 1,
  }
}
