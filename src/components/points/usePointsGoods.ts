import { computed, ref, shallowRef, watch } from 'vue'
import { AppStore, type ShopId } from '@/app/store'
import { t } from '@/app/translator'
import { usePagedList } from '@/components/use/usePagedList'
import { push } from '@/platform/pages'
import { filterForm } from '@/utils'
import {
  attempt,
  listOf,
  pointsCategoryGet,
  pointsGoodsGet,
  pointsGoodsSpusGet,
  withoutMask,
  type SpuRecord,
} from '@/utils/api'

/** A category of goods for points, or a range of what they cost. */
interface PointsTab {
  id?: string
  name?: string
  min?: number
  max?: number
}

const ranges = (): PointsTab[] => [
  { name: t('myEquity.whole') },
  { name: '0-500', min: 0, max: 500 },
  { name: '500-1000', min: 500, max: 1000 },
  { name: '1000-2000', min: 1000, max: 2000 },
  { name: `2000${t('signrecordInfo.over')}`, min: 2000 },
]

interface PointsGoodsOptions {
  size: number
  /** A tab for the goods of all categories stands before them. */
  withAll?: boolean
  /** Whose goods; none or -1 for everybody's. */
  shopId: () => ShopId | undefined
  /** The shop has categories of its own. */
  ownCategories?: boolean
}

/** Goods for points under their tabs, which the tenant orders by category or by points. Ready for `open` at the launch. */
export function usePointsGoods({ size, withAll = false, shopId, ownCategories = false }: PointsGoodsOptions) {
  const whole = (): PointsTab[] => (withAll ? [{ id: '', name: t('integralGoods.all') }] : [])
  const tabs = shallowRef<PointsTab[]>([])
  const current = ref(0)
  /** Whether the tabs stand. */
  const state = ref<'loading' | 'ready' | 'failed'>('loading')
  const switchPointRange = computed(() => {
    const settings = AppStore.all_config.mall_points as { switchPointRange?: unknown } | null | undefined
    return settings?.switchPointRange === true
  })

  const goods = usePagedList<SpuRecord>({
    size,
    load: async (page) => {
      const { id = '', min, max } = tabs.value[current.value] ?? {}
      const shop = shopId()
      const query = { ...page, ...(Number(shop) !== -1 && filterForm({ shopId: shop })) }
      const { data } = await withoutMask(() =>
        switchPointRange.value
          ? pointsGoodsSpusGet({ ...query, ...filterForm({ min, max }) })
          : pointsGoodsGet({ ...query, categoryCascadeId: id }),
      )
      const records = listOf(data?.records).map(
        (record: SpuRecord & { goodsSpu?: SpuRecord | null }) => record.goodsSpu ?? record,
      )
      return { data: { ...data, records } }
    },
  })

  /** The categories didn't come. */
  let lacksTabs = false
  let turn = 0
  async function open() {
    const mine = ++turn
    state.value = 'loading'
    current.value = 0
    if (switchPointRange.value) tabs.value = ranges()
    else {
      const reply = await attempt(pointsCategoryGet(ownCategories ? filterForm({ shopId: shopId() }) : {}))
      if (mine !== turn) return
      lacksTabs = !reply
      tabs.value = [...whole(), ...listOf(reply?.data)]
      if (!reply && !tabs.value.length) return void (state.value = 'failed')
    }
    state.value = 'ready'
    if (tabs.value.length) await goods.restart()
  }
  // On the very first start the tenant's settings come later than the page.
  watch(switchPointRange, () => void (turn && open()))

  const choose = (tab: number) => {
    current.value = tab
    return goods.restart()
  }

  /** What kept the goods away may have kept the tabs away too. */
  const more = () => (lacksTabs && !goods.records.value.length ? open() : goods.more())

  return { tabs, current, state, goods: { ...goods, more }, open, choose }
}

export const openPointsGoods = ({ id }: SpuRecord) =>
  void attempt(push('/shopPackage/pages/integral/integralGoodsDetail/integralGoodsDetail', { id }))
