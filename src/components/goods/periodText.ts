import { t } from '@/app/translator'

/** How long something is good for: servers send a number of days with its unit or without, and other periods in words. */
export function periodText(value: number | string | null | undefined): string {
  const text = String(value ?? '').trim()
  const days = /^(\d+)\s*[天日]?$/.exec(text)?.[1]
  return days ? days + t('goodsDetail.day') : text
}
