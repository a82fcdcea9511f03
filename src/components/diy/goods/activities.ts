import { shallowRef, watch, type Ref } from 'vue'
import { attempt, type ApiReply, type Params } from '@/utils/api'
import type { StripHeadSettings } from './StripHead.vue'
import { shopOfGoods } from '@/components/goods/shopOfGoods'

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
  watch(
    value,
    async (asked) => {
      const diyIds = (asked.goodsList ?? []).flatMap(({ id }) => id || [])
      const reply = await attempt(call({ diyIds, diyPage: 1, diyShopId: shopOfGoods(), diySize: 12 }))
      if (reply && asked === value()) items.value = reply.data ?? []
    },
    { immediate: true },
  )
  return items
}
