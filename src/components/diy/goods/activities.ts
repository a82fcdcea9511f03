/*
 * Keeps a ref of the activities picked for a decoration block. One reader sends the picked ids to
 * the server through the given `call`; it runs at once, for each new settings object, and through
 * `afterAbsence`.
 */
import { shallowRef, watch, type Ref } from 'vue'
import { listOf, type ApiReply, type Params } from '@/utils/api'
import type { StripHeadSettings } from './StripHead.vue'
import { shopOfGoods } from '@/components/goods/shopOfGoods'
import { afterAbsence } from '@/components/use/afterAbsence'
import { untilAnswered } from '@/components/use/untilAnswered'

export interface ActivitySettings extends StripHeadSettings {
  goodsList?: { id?: string }[]
  list?: { imageUrl?: string }
  backgroundImg?: string
  backgroundColor?: string
  marginTop?: number | string
  paddingLeft?: number | string
}

/** The activities that the tenant picked for a block, in the server's order. */
export function useActivities<T>(
  value: () => ActivitySettings,
  call: (query: Params) => Promise<ApiReply<T[] | null>>,
): Ref<T[]> {
  const items = shallowRef<T[]>([])
  const { read } = untilAnswered(async () => {
    const asked = value()
    const diyIds = listOf(asked.goodsList).flatMap(({ id }) => id || [])
    const { data } = await call({ diyIds, diyPage: 1, diyShopId: shopOfGoods(), diySize: 12 })
    // The settings may be replaced while the request is under way. The answer to the former ones
    // is then dropped, so it can't overwrite the list.
    if (asked === value()) items.value = listOf(data)
  })
  watch(value, read, { immediate: true })
  afterAbsence(read)
  return items
}
