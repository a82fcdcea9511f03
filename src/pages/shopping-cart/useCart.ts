import { computed, inject, provide, ref, shallowRef, type InjectionKey } from 'vue'
import { setCartCount } from '@/app/launch'
import { AppStore } from '@/app/store'
import { moveToActivity, joined, type ActivityChoice } from '@/components/checkout/activities'
import {
  fullReductions,
  orderDiscounts,
  specialPrice,
  yuan,
  type Discounts,
} from '@/components/checkout/promotions'
import { accAdd } from '@/common/decimal'
import {
  attempt,
  computePrice,
  countOf,
  isSessionRefused,
  listOf,
  shoppingCartPage,
  shoppingCartUpdate,
  withoutMask,
  type CartLine,
  type ComputePriceReply,
} from '@/utils/api'
import { isOnSale, readCart, type CartEntry, type CartShop } from './cartLines'

const nothing = { settlePrice: '0', fullPrice: '0', is_fulloffer: 0, special: 0 }

const amountsOf = (reply: ComputePriceReply) => {
  const { shopFullDecrement, platformFullDecrement, shopDeductHalfPriceAmount, marketPrice, payAmount } =
    reply
  const is_fulloffer = accAdd(accAdd(shopFullDecrement, platformFullDecrement), shopDeductHalfPriceAmount)
  return {
    settlePrice: yuan(payAmount),
    /** All that is taken off the price. */
    fullPrice: yuan(accAdd(is_fulloffer, marketPrice)),
    /** What full reductions and half prices take off. */
    is_fulloffer,
    /** What special prices take off. */
    special: Number(marketPrice) || 0,
  }
}

/** `onQuantity` is called when the server has a new quantity. */
function createCart(onQuantity: () => void) {
  /** The lines that can be bought, newest first. */
  const shoppingCartData = shallowRef<CartEntry[]>([])
  const shoppingCartDataInvalid = shallowRef<CartLine[]>([])
  const shopInfoShoppingCartData = shallowRef<CartShop[]>([])
  const status = ref<'loading' | 'failed' | 'signedOut' | 'ready'>('loading')
  /** False while the cart is managed: everything can be marked then, and nothing is priced. */
  const operation = ref(true)

  const selected = computed(() => shoppingCartData.value.filter(({ checked }) => checked))

  // Amounts

  /** What the chosen lines come to: the server's amounts. */
  const amounts = shallowRef(nothing)
  const discounts = shallowRef<Discounts<CartEntry>>({ shops: [] })
  /** The amounts belong to an earlier choice: new ones are on their way, or didn't come. */
  const stale = ref<'asked' | 'failed'>()
  let asked = 0

  /** Has the choice priced anew. Only the newest question counts. */
  async function countSelect() {
    const turn = ++asked
    stale.value = undefined
    const lines = selected.value
    if (!lines.length) {
      amounts.value = nothing
      discounts.value = { shops: [] }
      for (const line of shoppingCartData.value) line.newbornDecs = undefined
    }
    if (!lines.length || !operation.value) return
    stale.value = 'asked'
    const skuItems = lines.map(({ skuId, spuId, quantity, shopInfo, newbornId, quotationId }) => ({
      skuId,
      spuId,
      num: quantity,
      shopId: shopInfo.id,
      marketId: newbornId,
      quotationId,
    }))
    const reply = await attempt(withoutMask(() => computePrice({ ...fullReductions(lines), skuItems })))
    if (turn !== asked) return
    stale.value = reply ? undefined : 'failed'
    if (!reply) return
    amounts.value = amountsOf(reply.data)
    discounts.value = orderDiscounts(reply.data, lines)
    noteSpecialPrices(reply.data, lines)
  }

  /** Notes the special prices on their lines. Those of shops that nothing was priced of keep their note. */
  function noteSpecialPrices(reply: ComputePriceReply, priced: CartEntry[]) {
    const shops = new Set(priced.map(({ shopInfo }) => shopInfo.id))
    for (const line of shoppingCartData.value) {
      if (!shops.has(line.shopInfo.id)) continue
      const special = line.checked ? specialPrice(reply, line) : undefined
      const note = special && { endTime: special.marketPriceVo.endTime, marketPrice: special.marketSalePrice }
      // The same note again must not draw the line anew.
      if (JSON.stringify(note) !== JSON.stringify(line.newbornDecs)) line.newbornDecs = note
    }
  }

  // Selection

  const inStock = ({ quantity, goodsSku }: CartEntry) =>
    quantity > 0 && (AppStore.order_allowOutOfStock || quantity <= (goodsSku.stock ?? 0))
  const canSelect = (line: CartEntry) => !operation.value || (isOnSale(line) && inStock(line))

  /** Marks those that are wanted, as far as they can be marked. */
  function select(wanted: (line: CartEntry) => boolean) {
    for (const line of shoppingCartData.value) line.checked = wanted(line) && canSelect(line)
    return countSelect()
  }

  const checkboxChange = (line: CartEntry) => select((one) => (one === line) !== one.checked)

  const isAllSelect = computed(
    () => shoppingCartData.value.length > 0 && selected.value.length === shoppingCartData.value.length,
  )
  const isAllDisabled = computed(
    () =>
      operation.value &&
      !AppStore.order_allowOutOfStock &&
      shoppingCartData.value.every(({ goodsSku }) => !goodsSku.stock),
  )
  function checkboxAllClick() {
    const all = !isAllSelect.value
    return select(() => all)
  }

  function operationFun() {
    operation.value = !operation.value
    return select(({ checked }) => checked)
  }

  // Changes

  const saving = new Map<CartEntry, Promise<void>>()
  let changes = 0

  /** Quantities that change while one is being sent go out as one. */
  async function save(line: CartEntry) {
    let quantity: number
    do {
      ;({ quantity } = line)
      await attempt(withoutMask(() => shoppingCartUpdate({ id: line.id, quantity })))
    } while (quantity !== line.quantity)
    saving.delete(line)
    onQuantity()
  }

  async function cartNumChang(quantity: number, line: CartEntry) {
    line.quantity = quantity
    changes++
    if (!saving.has(line)) saving.set(line, save(line))
    await Promise.all([saving.get(line), countSelect()])
  }

  /** The choice lasts until the cart is loaded again: the server doesn't keep it. */
  function changeActivity({ id }: CartEntry, choice: ActivityChoice) {
    // The cart may have been loaded while the user chose.
    const line = shoppingCartData.value.find((one) => one.id === id)
    if (!line || choice.value === line.marketId) return undefined
    Object.assign(line, joined(choice))
    const shop = shopInfoShoppingCartData.value.find(({ info }) => info.id === line.shopInfo.id)!
    shop.newCartData = moveToActivity(shop.newCartData, line, choice)
    return countSelect()
  }

  // Loading

  let loads = 0

  async function shoppingCartLoad(): Promise<void> {
    const turn = ++loads
    await Promise.all(saving.values())
    const before = changes
    if (status.value === 'failed') status.value = 'loading'
    let missing: 'failed' | 'signedOut' = 'failed'
    const reply = await attempt(
      shoppingCartPage({
        current: 1,
        size: 50,
        ascs: '',
        descs: 'create_time',
        ...(AppStore.shop_mode === 2 && { shopId: AppStore.shop_id }),
      }).catch((failure: unknown) => {
        if (isSessionRefused(failure)) missing = 'signedOut'
        throw failure
      }),
    )
    if (turn !== loads) return
    if (!reply) {
      if (status.value !== 'ready') status.value = missing
      return
    }
    // What was changed meanwhile isn't in it.
    if (before !== changes) return shoppingCartLoad()
    setCartCount(countOf(reply.data))
    const marked = new Set(selected.value.map(({ id }) => id))
    const { lines, invalid, shops } = readCart(listOf(reply.data?.records))
    shoppingCartData.value = lines
    shoppingCartDataInvalid.value = invalid
    shopInfoShoppingCartData.value = shops
    status.value = 'ready'
    if (!lines.length) operation.value = true
    await select(({ id }) => marked.has(id))
  }

  return {
    shoppingCartData,
    shoppingCartDataInvalid,
    shopInfoShoppingCartData,
    status,
    operation,
    selected,
    amounts,
    discounts,
    stale,
    inStock,
    isAllSelect,
    isAllDisabled,
    canSelect,
    countSelect,
    select,
    checkboxChange,
    checkboxAllClick,
    operationFun,
    cartNumChang,
    changeActivity,
    shoppingCartLoad,
  }
}

export type Cart = ReturnType<typeof createCart>

const key: InjectionKey<Cart> = Symbol('cart')

export function provideCart(onQuantity: () => void): Cart {
  const cart = createCart(onQuantity)
  provide(key, cart)
  return cart
}

/** For the parts of the cart's page. */
export const useCart = () => inject(key)!
