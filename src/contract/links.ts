import { copyText, systemInfo } from '@/platform/device'
import type { QueryValues } from '@/platform/pages'
import type { DiyLink } from '@/utils/api/decoration'
import { getDistance } from '@/common/distance'
import { replaceFields } from '@/common/replaceFields'
import { goCustomer } from '@/utils/goCustomer'
import { countDown } from '@/common/countDown'
import { getDefaultImage, img, openLink } from '@/utils/links'

// `openLink` for a link, and for a route with a record of values.
export const diyRedirectTo = (link: DiyLink | string | null | undefined) => openLink(link, 'others')
export const redirectTo = (url: string, params?: QueryValues | null) => openLink(url, 'others', params ?? {})

export async function copy(text: string, onDone?: () => void): Promise<void> {
  await copyText(text)
  onDone?.()
}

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
