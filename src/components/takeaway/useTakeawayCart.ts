import { computed, ref, shallowRef, triggerRef } from 'vue'
import { t } from '@/app/translator'
import { accSub } from '@/common/decimal'
import { showToast } from '@/platform/dialogs'
import { getStorage } from '@/platform/storage'
import {
  addShopCart,
  attempt,
  clearShopCart,
  computePrice,
  getShopCart,
  getSkuBySpec,
  isSessionRefused,
  isUnanswered,
  listOf,
  withoutMask,
  type Dish,
  type TakeawayCart,
  type TakeawayCartLine,
} from '@/utils/api'
import {
  cartKey,
  chosenPiece,
  discountOf,
  fullReductionGroups,
  isSameLine,
  linePiece,
  materialsOf,
  piecesByDish,
  plainPiece,
  withSteps,
  type DishChoice,
  type Piece,
} from './cartLines'

/** One piece on its way to the server, or there but not read back yet. */
interface Step {
  piece: Piece
  by: 1 | -1
  /** Goes along where the page's packaging total does. */
  withPackaging: boolean
  taken?: boolean
}

interface Position {
  latitude?: number
  longitude?: number
}

/** A second tap on the same control within so many ms is the first one's echo. */
const echo = 500

/** Stands for the variant of a plain dish until it has been looked up. */
const unknownSku = (spuId: string) => `dish ${spuId}`

/**
 * The user's cart at one shop. It lives on the server, which changes it by a piece a request: taps count at once and
 * travel one after the other, then the cart is read back and priced.
 */
export function useTakeawayCart(shopId: string) {
  const { latitude, longitude } = getStorage<Position>('user_location') || {}
  const held = shallowRef<TakeawayCart>()
  const steps = shallowRef<Step[]>([])
  /** What the cart comes to, and what activities take off it: both of one cart, told together. */
  const sums = shallowRef({ total: 0, discount: 0 })
  /** What stands there is the server's word, not only the sum of the taps. */
  const settled = ref(false)

  const heldLines = computed(() => listOf(held.value?.foodShopCartItemList))
  const lines = computed<TakeawayCartLine[]>(() => withSteps(heldLines.value, steps.value))
  const pieces = computed(() => piecesByDish(lines.value))
  const count = computed(() => [...pieces.value.values()].reduce((sum, one) => sum + one, 0))
  const total = computed(() => (count.value ? sums.value.total : 0))
  const packaging = computed(() => held.value?.totalPackagingAmount || 0)
  const deliveryMoney = computed(() => held.value?.deliveryMoney || 0)
  const deliveryTime = computed(() => Number(held.value?.deliveryTime) || 30)
  const discount = computed(() => (count.value ? sums.value.discount : 0))
  const toPay = computed(() => Math.max(0, accSub(total.value, discount.value)))

  const skus = new Map<string, string>()
  async function skuOf(spuId: string): Promise<string | undefined> {
    if (!skus.has(spuId)) {
      const sku = await getSkuBySpec({ spuId })
      if (sku) skus.set(spuId, sku.id)
    }
    return skus.get(spuId)
  }

  const drop = (gone: (step: Step) => boolean) => (steps.value = steps.value.filter((step) => !gone(step)))

  async function send(step: Step) {
    const { spuId, skuId: given } = step.piece
    try {
      if (given === unknownSku(spuId)) {
        const skuId = await skuOf(spuId)
        if (!skuId) {
          drop(({ piece }) => piece.skuId === given)
          return showToast(t('takeaway.noVariant'))
        }
        for (const one of steps.value) if (one.piece.skuId === given) one.piece = { ...one.piece, skuId }
        triggerRef(steps)
      }
      await addShopCart({
        ...step.piece,
        type: step.by > 0 ? '1' : '2',
        ...(step.withPackaging && { totalPackagingAmount: packaging.value }),
      })
      step.taken = true
    } catch (failure) {
      // Without an answer the others wouldn't get one either, and the cart itself tells what was taken. Without a session
      // they would go into the cart of whoever signs in next.
      const endsAll = isUnanswered(failure) || isSessionRefused(failure)
      drop((one) => one === step || (endsAll && !one.taken))
      if (failure instanceof Error) throw failure
    }
  }

  let pricing = 0
  let pricedCart = ''
  async function price() {
    const mine = ++pricing
    const asked = heldLines.value
    const total = Number(held.value?.allMoney) || 0
    const cart = cartKey(asked)
    const reply =
      asked.length > 0 &&
      (await attempt(
        withoutMask(() =>
          computePrice({
            orderTag: '3',
            skuItems: asked.map(({ skuId, spuId, quantity }) => ({ skuId, spuId, shopId, num: quantity })),
            shopFullReductionSpu: fullReductionGroups(asked, shopId),
          }),
        ),
      ))
    if (mine !== pricing) return
    // Without an answer the former discount holds for the same cart alone.
    const kept = cart === pricedCart ? sums.value.discount : 0
    sums.value = { total, discount: reply ? discountOf(reply.data) : kept }
    pricedCart = cart
  }

  async function read() {
    const known = steps.value.filter(({ taken }) => taken)
    const reply = await attempt(
      getShopCart({ latitude, longitude, shopId, totalPackagingAmount: packaging.value }),
    )
    if (!reply) return
    held.value = reply.data ?? {}
    drop((step) => known.includes(step))
    settled.value = !steps.value.length
    void price()
  }

  let stale = false
  let working: Promise<void> | undefined
  async function work() {
    try {
      for (;;) {
        const next = steps.value.find(({ taken }) => !taken)
        if (next) await send(next)
        else if (stale) {
          stale = false
          await read()
        } else return
      }
    } finally {
      working = undefined
    }
  }

  /** Reads the cart once all steps have been taken. */
  function load(): Promise<void> {
    stale = true
    return (working ??= work())
  }

  function step(piece: Piece, by: 1 | -1, withPackaging: boolean) {
    settled.value = false
    steps.value = [...steps.value, { piece, by, withPackaging }]
    void load()
  }

  const tapped = new Map<string, number>()
  /** Whether a tap on this control is a tap of its own. */
  function isFresh(control: string) {
    const now = performance.now()
    if (now - (tapped.get(control) ?? -Infinity) < echo) return false
    tapped.set(control, now)
    return true
  }

  /** One piece more or less of a dish that comes in one way only. */
  function stepDish(dish: Dish, by: 1 | -1) {
    if ((by < 0 && !pieces.value.get(dish.id)) || !isFresh(dish.id)) return
    const skuId = skus.get(dish.id) ?? heldLines.value.find(({ spuId }) => spuId === dish.id)?.skuId
    step(plainPiece(dish, shopId, skuId ?? unknownSku(dish.id)), by, true)
  }

  const piecesOfChoice = ({ skuId, extras }: Pick<DishChoice, 'skuId' | 'extras'>) =>
    lines.value.find((line) => isSameLine(line, { skuId, orderMaterials: materialsOf(extras) }))?.quantity ??
    0

  function stepChoice(choice: DishChoice, by: 1 | -1) {
    const there = piecesOfChoice(choice)
    if ((by < 0 && !there) || !isFresh(`choice ${choice.dish.id}`)) return
    step(chosenPiece(choice, shopId), by, there > 0)
  }

  function stepLine(line: TakeawayCartLine, by: 1 | -1) {
    // As the server has told it, where it has.
    const known = heldLines.value.find((one) => isSameLine(one, line))
    step(linePiece(known ?? { ...line, quantity: 1 }), by, false)
  }

  /** Throws everything out, what is still on its way too. */
  async function clear() {
    drop(({ taken }) => !taken)
    await working
    if (!(await attempt(clearShopCart({ shopId })))) {
      // It may be empty all the same.
      void load()
      return false
    }
    steps.value = []
    held.value = { ...held.value, allMoney: 0, foodShopCartItemList: [] }
    void price()
    return true
  }

  /** Waits until the server has the cart as it stands here, and gives its total. Nothing when it can't be told. */
  async function settle(): Promise<number | undefined> {
    if (working || !settled.value) await load()
    return settled.value ? Number(held.value?.allMoney) || 0 : undefined
  }

  return {
    lines,
    pieces,
    count,
    total,
    toPay,
    discount,
    packaging,
    deliveryMoney,
    deliveryTime,
    settled,
    load,
    stepDish,
    stepChoice,
    stepLine,
    piecesOfChoice,
    clear,
    settle,
    groups: () => fullReductionGroups(heldLines.value, shopId),
  }
}

export type TakeawayCartState = ReturnType<typeof useTakeawayCart>
