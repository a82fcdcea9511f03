import { shallowRef, watch, type Ref } from 'vue'
import { attempt, listOf, type ApiReply, type Params } from '@/utils/api'
import type { StripHeadSettings } from './StripHead.vue'
import { shopOfGoods } from '@/components/goods/shopOfGoods'
import { afterAbsence } from '@/components/use/afterAbsence'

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
  async function read() {
    const asked = value()
    const diyIds = listOf(asked.goodsList).flatMap(({ id }) => id || [])
    const reply = await attempt(call({ diyIds, diyPage: 1, diyShopId: shopOfGoods(), diySize: 12 }))
    if (reply && asked === value()) items.value = listOf(reply.data)
  }
  watch(value, read, { immediate: true })
  afterAbsence(read)
  return items
}
