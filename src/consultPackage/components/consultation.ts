import { appConfig } from '@/app/config'
import { pageQuery } from '@/platform/pages'
import { readJson } from '@/platform/json'
import { getStorage } from '@/platform/storage'
import { isObject } from '@/utils/isObject'

/** A question, and two more about the answer. */
export const questionsAllowed = 3

/** The record that the page's address holds; nothing when it holds none. */
export function givenRecord<T extends object>(): T | undefined {
  try {
    const record = readJson(pageQuery<{ data: string }>().data ?? '')
    return isObject(record) ? (record as T) : undefined
  } catch {
    return undefined
  }
}

/** Who gives advice, as far away as `distance` metres from where home's shops are looked for. */
export function adviserQuery(distance: number) {
  const { latitude, longitude } =
    getStorage<{ latitude?: number | string; longitude?: number | string }>('index-location') || {}
  return {
    distance,
    latitude: latitude || '23.12463',
    longitude: longitude || '113.36199',
    goodsType: 4,
    tenantId: appConfig.tenantId,
  }
}
