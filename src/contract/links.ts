import { systemInfo } from '@/platform/device'
import type { QueryValues } from '@/platform/pages'
import type { DiyLink } from '@/utils/api/decoration'
import {
  copy,
  countDown,
  getDefaultImage,
  getDistance,
  goCustomer,
  img,
  openLink,
  replaceFields,
} from '@/utils/links'

// `openLink` for a link, and for a route with a record of values.
export const diyRedirectTo = (link: DiyLink | string | null | undefined) => openLink(link, 'others')
export const redirectTo = (url: string, params?: QueryValues | null) => openLink(url, 'others', params ?? {})

/** Whether the phone keeps a strip at its bottom to itself. */
export const isIPhoneX = () => systemInfo().safeAreaBottom > 0

export const inArray = <T>(value: T, list: readonly T[] | null | undefined) => list?.indexOf(value) ?? -1

export const $util = {
  diyRedirectTo,
  redirectTo,
  img,
  getDefaultImage,
  isIPhoneX,
  inArray,
  countDown,
  copy,
  getDistance,
  goCustomer,
  replaceFields,
}
