import { computed, ref, shallowRef } from 'vue'
import { accAdd } from '@/common/decimal'
import {
  attempt,
  getSkuBySpec,
  getSpuMaterialInfo,
  goodsSpecGet,
  listOf,
  type Dish,
  type DishExtra,
  type SkuRecord,
  type SpecGroup,
  type SpecValue,
} from '@/utils/api'
import type { DishChoice } from './cartLines'

type Sku = Pick<SkuRecord, 'id' | 'salesPrice'>

/**
 * What is chosen of a dish: a value of each group, and extras. With `keepsExtras` they are still chosen when it opens
 * again.
 */
export function useDishChooser({ keepsExtras = false } = {}) {
  const show = ref(false)
  const dish = shallowRef<Dish>()
  const groups = shallowRef<SpecGroup[]>([])
  const extras = shallowRef<DishExtra[]>([])
  /** In the order of the groups; a group without values has none. */
  const values = shallowRef<(SpecValue | undefined)[]>([])
  const extraIds = shallowRef<string[]>([])
  /** The variant of the values. While it is looked up there is none; null: the dish isn't made like that. */
  const sku = shallowRef<Sku | null>()

  const chosenExtras = computed(() => extras.value.filter(({ id }) => extraIds.value.includes(id)))
  const valueTexts = computed(() => values.value.flatMap((value) => (value ? [value.value] : [])))
  const unitPrice = computed(() =>
    sku.value
      ? chosenExtras.value.reduce(
          (sum, { foodPrice }) => accAdd(sum, foodPrice),
          Number(sku.value.salesPrice) || 0,
        )
      : 0,
  )
  const words = computed(() =>
    [...valueTexts.value, ...chosenExtras.value.map(({ name }) => name)].join('、'),
  )

  let known = new Map<string, Promise<Sku | null | undefined>>()
  /** Each combination is asked for once as long as the chooser is open; what got no answer is asked for again. */
  function skuOf(chosen: (SpecValue | undefined)[]) {
    const ids = chosen.flatMap((value) => (value ? [value.id] : [])).join()
    const found = known.get(ids) ?? attempt(getSkuBySpec({ spuId: dish.value!.id, specValueIds: ids }))
    known.set(ids, found)
    void found.then((one) => one === undefined && known.delete(ids))
    return found
  }

  /** A late answer belongs to values that are no longer chosen. */
  async function look() {
    const mine = values.value
    sku.value = undefined
    const found = await skuOf(mine)
    if (mine === values.value) sku.value = found
  }

  let opening = 0
  async function open(one: Dish) {
    const mine = ++opening
    const [tree, materials] = await Promise.all([
      attempt(goodsSpecGet({ spuId: one.id })),
      attempt(getSpuMaterialInfo(one.id)),
    ])
    if (!tree || !materials || mine !== opening) return
    if (!keepsExtras || dish.value?.id !== one.id) extraIds.value = []
    dish.value = one
    groups.value = listOf(tree.data)
    extras.value = listOf(materials.data)
    known = new Map()
    values.value = groups.value.map(({ leaf }) => leaf?.[0])
    show.value = true
    await look()
  }

  function choose(group: number, value: SpecValue) {
    if (values.value[group]?.id === value.id) return
    values.value = values.value.map((former, index) => (index === group ? value : former))
    void look()
  }

  const toggle = ({ id }: DishExtra) =>
    (extraIds.value = extraIds.value.includes(id)
      ? extraIds.value.filter((one) => one !== id)
      : [...extraIds.value, id])

  /** What is chosen at this moment, as soon as its variant is known. Nothing when the dish isn't made like that. */
  async function choice(): Promise<DishChoice | undefined> {
    const now = { dish: dish.value!, values: valueTexts.value, extras: chosenExtras.value }
    const found = sku.value ?? (await skuOf(values.value))
    return found ? { ...now, skuId: found.id, price: found.salesPrice } : undefined
  }

  return {
    show,
    dish,
    groups,
    extras,
    values,
    extraIds,
    chosenExtras,
    sku,
    unitPrice,
    words,
    open,
    choose,
    toggle,
    choice,
  }
}

export type DishChooserState = ReturnType<typeof useDishChooser>
