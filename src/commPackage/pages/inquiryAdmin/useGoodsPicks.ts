import { computed, shallowRef } from 'vue'
import { usePagedList } from '@/components/use/usePagedList'
import { withCause } from '@/platform/cause'
import { goodscategoryPage, goodsPage, type CategoryNode, type SpuRecord } from '@/utils/api'

/** The list's last line tells of a failure; the usual message would lead out of the page, with all that is filled in. */
const quietly = <T>(ask: () => Promise<T>) => withCause({ withoutMessage: true }, ask)

/**
 * Goods of the catalogue, picked category by category. What stands in the form is taken from the picks when the user has
 * done with them.
 */
export function useGoodsPicks() {
  /** The goods that were picked, in that order, by the id of the category that they were found in. */
  const picks = shallowRef<Record<string, SpuRecord[]>>({})
  const taken = shallowRef<SpuRecord[]>([])
  const category = shallowRef<CategoryNode>()
  const keyword = shallowRef('')
  /** Goods that the user has put back: they stand before the others. */
  const returned = shallowRef<SpuRecord[]>([])

  const categories = usePagedList<CategoryNode>({
    followPage: false,
    load: (query) => quietly(() => goodscategoryPage({ ...query, enable: 1 })),
  })
  const found = usePagedList<SpuRecord>({
    followPage: false,
    size: 20,
    load: (query) =>
      quietly(() =>
        goodsPage({
          ...query,
          ...(keyword.value.trim() && { name: keyword.value.trim() }),
          categoryFirst: category.value!.id,
        }),
      ),
  })

  const picked = computed(() => picks.value[category.value?.id ?? ''] ?? [])
  const without = (list: SpuRecord[], others: SpuRecord[]) => {
    const ids = new Set(others.map(({ id }) => id))
    return list.filter(({ id }) => !ids.has(id))
  }
  const candidates = computed(() =>
    without([...returned.value, ...without(found.records.value, returned.value)], picked.value),
  )
  const count = computed(() => Object.values(picks.value).flat().length)

  function reload() {
    returned.value = []
    return found.restart()
  }
  function selectCate(one: CategoryNode) {
    category.value = one
    return reload()
  }
  async function open() {
    await categories.refresh()
    const [first] = categories.records.value
    if (first && !category.value) await selectCate(first)
  }

  const change = (id: string, list: SpuRecord[]) => void (picks.value = { ...picks.value, [id]: list })
  const pick = (goods: SpuRecord) => change(category.value!.id, [...picked.value, goods])

  function drop(goods: SpuRecord, from = category.value!.id) {
    change(from, without(picks.value[from] ?? [], [goods]))
    if (from === category.value?.id) returned.value = [goods, ...without(returned.value, [goods])]
  }
  /** Category by category, in the order of their list; it may not reach as far as the picks of a restored form. */
  function take() {
    const order = new Set([...categories.records.value.map(({ id }) => id), ...Object.keys(picks.value)])
    taken.value = [...order].flatMap((id) => picks.value[id] ?? [])
  }

  /** Takes goods out of the form. */
  function remove(goods: SpuRecord) {
    taken.value = without(taken.value, [goods])
    const from = Object.keys(picks.value).find((id) => picks.value[id]!.some((one) => one.id === goods.id))
    if (from) drop(goods, from)
  }

  return {
    picks,
    taken,
    category,
    keyword,
    categories,
    found,
    picked,
    candidates,
    count,
    open,
    selectCate,
    search: reload,
    pick,
    drop,
    take,
    remove,
  }
}

export type GoodsPicks = ReturnType<typeof useGoodsPicks>
