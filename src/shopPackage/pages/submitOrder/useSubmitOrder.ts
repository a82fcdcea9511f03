import { computed, ref, shallowRef, watch } from 'vue'
import { appConfig } from '@/app/config'
import { AppStore, setStoreValue } from '@/app/store'
import { t } from '@/app/translator'
import { accAdd, accSub } from '@/common/decimal'
import { receiverIn } from '@/components/address/addressText'
import { orderOnce } from '@/components/payment/orderOnce'
import { cartKey, handedCart } from '@/components/takeaway/cartLines'
import { chooseFoodAddress, takeAddress, type DeliveryPoint } from '@/components/takeaway/foodAddress'
import { orderList } from '@/components/takeaway/orderActions'
import { leftToPay } from '@/components/takeaway/orderSteps'
import { isInReach } from '@/components/takeaway/reach'
import { stateOf } from '@/components/takeaway/useOrderPayment'
import { useTakeawayPayment } from '@/components/takeaway/useTakeawayPayment'
import { afterAbsence } from '@/components/use/afterAbsence'
import { useDraft } from '@/components/use/useDraft'
import { backOr } from '@/components/use/useLeaveLater'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { serverTime } from '@/platform/clock'
import { isIos } from '@/platform/device'
import { showModal, showToast } from '@/platform/dialogs'
import { canGoBack, frontPage, onArrive, onUnload, openerEvents, replace, usePage } from '@/platform/pages'
import { getStorage, removeStorage, storeForTab } from '@/platform/storage'
import {
  attempt,
  checkOrderAddressAllowOrder,
  clearShopCart,
  computePrice,
  getCouponsX,
  getMyAddressList,
  getOrderstatus,
  getShopCart,
  getUserDefaultAddress,
  inBackground,
  isUnanswered,
  listOf,
  orderNew,
  type CheckoutCart,
  type CouponRecord,
  type NewTakeawayOrder,
  type TakeawayPrice,
} from '@/utils/api'
import { bestCoupon, isUsable, orderRequest, priceRequest } from './takeawayOrder'

/** The user's copies; none for ''. */
interface Coupons {
  shop: string
  platform: string
}

/** What a client that is closed leaves of an order that isn't placed yet. */
interface LeftOrder {
  cart: CheckoutCart
  address?: DeliveryPoint
  userMessage?: string
  wantedAt?: number
}

/** Turns the cart of a shop into an order: where it goes, what it costs, and its payment. */
export function useSubmitOrder() {
  const page = usePage()
  const cart = shallowRef<CheckoutCart>()
  const address = shallowRef<DeliveryPoint>()
  const userMessage = ref('')
  const deliveryMinutes = ref(30)
  /** When the user wants the food, in ms; 0 as soon as it is ready. */
  const wantedAt = ref(0)
  const shopCoupon = ref('')
  const platformCoupon = ref('')
  /** The address may be delivered to; otherwise how far the server would go. */
  const isAllowed = ref(true)
  const deliveryScope = ref<number | string>('')
  const price = shallowRef<TakeawayPrice>()
  /** The food without its delivery, at first: what coupons are measured by. */
  const firstSum = ref(0)
  const placed = shallowRef<NewTakeawayOrder>()

  const payment = useTakeawayPayment({
    useBalance: true,
    isCashier: true,
    loading: t('submitOrder.Insettlement'),
  })
  void payment.loadWays()

  const shopCoupons = computed(() => listOf(cart.value?.couArr).filter(isUsable))
  const platformCoupons = shallowRef<CouponRecord[]>([])
  const query = { searchCount: false, current: 1, size: 50, descs: 'create_time' }
  const ownCoupons = attempt(getCouponsX({ ...query, belongId: appConfig.tenantId, belongFlag: 1 })).then(
    (reply) => (platformCoupons.value = listOf(reply?.data?.records).filter(isUsable)),
  )

  const saved = computed(() => {
    const { platformDiscountAmount, shopDiscountAmount, platformFullDecrement, shopFullDecrement } =
      price.value ?? {}
    return [
      platformDiscountAmount,
      shopDiscountAmount,
      platformFullDecrement,
      shopFullDecrement,
    ].reduce<number>((sum, one) => accAdd(sum, one), 0)
  })

  /** What the price is asked with; a price of other choices must not be ordered. */
  const choices = computed(() =>
    cart.value && address.value?.id
      ? priceRequest(cart.value, {
          userAddressId: address.value.id,
          shopCoupon: shopCoupon.value,
          platformCoupon: platformCoupon.value,
        })
      : undefined,
  )
  let pricedWith: unknown
  const isPriced = () => Boolean(choices.value) && choices.value === pricedWith
  /** The coupons that the last price was made with. */
  let accepted: Coupons = { shop: '', platform: '' }
  /** Runs once: the best coupons may still be on their way. */
  let choosing: Promise<void> | undefined
  /**
   * The coupons that the page has chosen by itself, then those that it would choose next: if they don't suit, nobody
   * needs to know.
   */
  let own: Coupons[] = []
  const choose = ({ shop, platform }: Coupons) => {
    shopCoupon.value = shop
    platformCoupon.value = platform
  }

  async function setPrice() {
    const asked = choices.value
    // What is ordered has its price.
    if (!asked || placed.value) return
    const coupons = { shop: shopCoupon.value, platform: platformCoupon.value }
    const isOwn = own[0]?.shop === coupons.shop && own[0].platform === coupons.platform
    const ask = () => computePrice(asked)
    const reply = await (isOwn ? inBackground(ask) : attempt(ask()))
    if (asked !== choices.value) return
    if (!reply?.data) {
      own = isOwn ? own.slice(1) : []
      return choose(own[0] ?? accepted)
    }
    own = []
    price.value = reply.data
    pricedWith = asked
    accepted = coupons
    await (choosing ??= chooseBest(reply.data))
  }

  /** Chooses the best coupons after the first price; then the user may choose otherwise. */
  async function chooseBest({ payAmount, freightPrice }: TakeawayPrice) {
    firstSum.value = accSub(payAmount, freightPrice)
    await ownCoupons
    if (shopCoupon.value || platformCoupon.value || placed.value) return
    const platform = bestCoupon(platformCoupons.value, firstSum.value)?.couponUser?.id ?? ''
    const shop = bestCoupon(shopCoupons.value, firstSum.value)?.couponUser?.id ?? ''
    if (!shop && !platform) return
    // One of two may have been used elsewhere, or they don't go together.
    const alone =
      shop && platform
        ? [
            { shop: '', platform },
            { shop, platform: '' },
          ]
        : []
    own = [{ shop, platform }, ...alone]
    choose(own[0]!)
  }

  watch(choices, () => void setPrice())
  afterAbsence(setPrice)

  /** Where addresses are chosen they can be changed and deleted, too. */
  let mayDiffer = false
  const openAddresses = () => {
    mayDiffer = true
    const { latitude, longitude, scope } = cart.value?.shopInfo ?? {}
    return chooseFoodAddress({ isGo: 'true', latitude, longitude, scope })
  }

  async function renewAddress() {
    const former = address.value
    const reply = former?.id && (await inBackground(getMyAddressList))
    if (!reply || address.value !== former || placed.value) return
    const now = listOf(reply.data).find(({ id }) => id === former.id)
    if (JSON.stringify(now) !== JSON.stringify(former)) address.value = now
  }

  async function checkRange({ id }: DeliveryPoint) {
    const reply = await attempt(checkOrderAddressAllowOrder({ shopId: cart.value!.shopId, userAddresId: id }))
    if (id !== address.value?.id) return
    // A failed check lets the order go on: the server decides when it is placed.
    isAllowed.value = reply?.data?.allow ?? true
    deliveryScope.value = isAllowed.value ? '' : (reply?.data?.centerDistance ?? '')
    if (isAllowed.value || frontPage() !== page) return
    const { confirm } = await showModal({
      title: t('shopDetail.Tips'),
      content: (reply?.msg !== 'success' && reply?.msg) || t('takeaway.outOfReach'),
      confirmText: t('userAddressForm.Addressselection'),
    })
    if (confirm) await openAddresses()
  }

  /** The server's cart, as it would be brought there. */
  const readCart = ({ latitude, longitude }: DeliveryPoint, { shopId, totalPackagingAmount }: CheckoutCart) =>
    attempt(getShopCart({ latitude, longitude, shopId, totalPackagingAmount }))

  /** How long it takes there, and whether the shop goes so far. */
  async function reach(point: DeliveryPoint) {
    const given = cart.value!
    if (AppStore.order_checkAddress?.enable) void checkRange(point)
    else isAllowed.value = isInReach(point, given.shopInfo)
    const reply = await readCart(point, given)
    const minutes = Number(reply?.data?.deliveryTime)
    if (minutes && address.value === point) deliveryMinutes.value = minutes
  }
  watch(
    () => cart.value && address.value,
    (point) => point?.id && void reach(point),
  )

  async function begin(given: CheckoutCart) {
    // What an ended session had left here belongs to another order.
    placed.value = undefined
    price.value = undefined
    wantedAt.value = 0
    cart.value = given
    deliveryMinutes.value = Number(given.deliveryTime) || 30
    const reply = await attempt(getUserDefaultAddress())
    if (reply?.data?.id && !address.value) address.value = reply.data
  }
  useDraft({ cart, address, userMessage, wantedAt, price, firstSum, placed })
  openerEvents().on('getShopCarData', (given: CheckoutCart) => void begin(given))
  // After a reload there is no menu beneath to hand it over.
  const left = canGoBack() || cart.value ? undefined : getStorage<LeftOrder>(handedCart)
  if (left) {
    address.value = left.address
    userMessage.value = left.userMessage ?? ''
    void begin(left.cart)
    wantedAt.value = left.wantedAt ?? 0
  }
  watch([address, userMessage, wantedAt], ([address, userMessage, wantedAt]) => {
    if (cart.value && !placed.value)
      storeForTab(handedCart, { cart: cart.value, address, userMessage, wantedAt } satisfies LeftOrder)
  })

  const toOrders = async () => void (frontPage() === page && (await attempt(replace(orderList))))

  // An earlier order may have been paid from the list.
  setStoreValue('app_h5_pay', false)
  onArrive(() => {
    // Back from the page of a payment: the order tells how it went.
    if (AppStore.app_h5_pay) return toOrders()
    const chosen = takeAddress()
    if (chosen?.id && !placed.value) address.value = chosen
    else if (mayDiffer) void renewAddress()
    mayDiffer = false
  })
  onUnload(() => setStoreValue('app_h5_pay', false))

  /** Whether the price that the user has seen is that of their choices. */
  async function isPriceSeen(): Promise<boolean> {
    await choosing
    if (isPriced()) return true
    const seen = price.value?.payAmount
    await setPrice()
    if (isPriced() && price.value?.payAmount === seen) return true
    showToast(t('takeaway.newPrice'))
    return false
  }

  /** Whether the cart still holds what is ordered: another phone may have ordered it meanwhile, or changed it. */
  async function isInCart(given: CheckoutCart): Promise<boolean> {
    const reply = await readCart(address.value!, given)
    if (!reply || frontPage() !== page) return false
    if (cartKey(listOf(reply.data?.foodShopCartItemList)) === cartKey(given.foodShopCartItemList)) return true
    const { confirm, cancel } = await showModal({
      title: t('shopDetail.Tips'),
      content: t('takeaway.otherCart'),
      confirmText: t('takeaway.toMenu'),
      cancelText: t('takeaway.orders'),
    })
    if (confirm) await backOr('/shopPackage/pages/productDdetails/index', { id: given.shopId })
    else if (cancel) await toOrders()
    return false
  }

  /** When food that is ordered now would be there. */
  const earliest = () => serverTime() + ((Number(cart.value?.mealTime) || 0) + deliveryMinutes.value) * 60_000

  /** Whether the time that the user wants can still be kept. */
  function isInTime(): boolean {
    if (!wantedAt.value || wantedAt.value > earliest()) return true
    wantedAt.value = 0
    showToast(t('takeaway.tooLate'))
    return false
  }

  /** What is ordered is still in the cart, where the menu would offer it once more. */
  let isLeft = false
  const emptyCart = async (shopId: string) =>
    void (isLeft = !(await inBackground(() => clearShopCart({ shopId }))))

  /** `false`: the user would rather not, has to look at the price again, or nobody knows whether it was placed. */
  async function place(given: CheckoutCart): Promise<NewTakeawayOrder | false | undefined> {
    if (!(await isPriceSeen())) return false
    const food = { shop: given.shopId, pieces: cartKey(given.foodShopCartItemList) }
    let isRefused = false
    let isNew = false
    const found = await orderOnce<NewTakeawayOrder>({
      wanted: { ...food, place: receiverIn(address.value), message: userMessage.value, at: wantedAt.value },
      about: JSON.stringify(food),
      bought: { name: given.shopInfo?.name, price: price.value?.payAmount },
      // Only the list knows it.
      sayNoNumber: () => void toOrders(),
      ask: stateOf,
      staysHere: true,
      question: 'orderConfirm.maybePlaced',
      async place() {
        if (!(await isInCart(given)) || !isInTime()) return undefined
        const time = { expected: wantedAt.value || earliest(), isAhead: wantedAt.value > 0 }
        const request = orderRequest(given, price.value!, { userMessage: userMessage.value, ...time })
        try {
          const order = (await orderNew(request)).data ?? { id: '', orderNo: '' }
          isNew = true
          // Its payments are noted by this number.
          return { id: order.id, outTradeNo: order.id, order }
        } catch (failure) {
          isRefused = !isUnanswered(failure)
          throw failure
        }
      },
    })
    if (isRefused) {
      // Its price may have changed: the next order goes by a new one.
      pricedWith = undefined
      void setPrice()
      return undefined
    }
    if (found || isNew) {
      removeStorage(handedCart)
      await emptyCart(given.shopId)
    }
    if (!found) return false
    if (isNew) return (placed.value = found.order)
    // It costs what it did then, and is paid where it stands.
    await toOrders()
    showToast(t('takeaway.sameOrder'))
    return false
  }

  /** Opens the ways to pay. Without an address nothing has a price yet. */
  async function offer() {
    if (!address.value?.id) return showToast(t('takeaway.noAddress'))
    if (!price.value) await setPrice()
    if (price.value) payment.offer()
  }

  /** Orders once, whatever becomes of the payment, and pays what was ordered. */
  const { busy, submit: pay } = useSubmitGuard(async () => {
    if (!cart.value) return
    if (!address.value?.id) return showToast(t('takeaway.noAddress'))
    if (!isAllowed.value) return
    const order = placed.value ?? (await place(cart.value))
    if (order === false) return
    if (order && frontPage() !== page) return showToast(t('takeaway.held'))
    if (!order) return showToast(t('takeaway.payFailed'))
    const end = await payment.pay(order.id, order)
    if (isLeft) void emptyCart(cart.value.shopId)
    if (end === 'unpaid') {
      // What was refused may have been paid elsewhere, or given up by the server after its time: the list tells.
      const isOver = order.createTime && !leftToPay(order, serverTime())
      if (isOver || (await inBackground(() => getOrderstatus(order.orderNo)))?.data === true)
        return toOrders()
      return frontPage() === page ? showToast(t('takeaway.otherWay')) : undefined
    }
    payment.isPayShow.value = false
    // Phones that stay in the client while a mini program is paid in show the order meanwhile.
    const isInProgram = end === 'elsewhere' && !AppStore.app_h5_pay
    if (end === 'paid' || end === 'unknown' || (isInProgram && isIos())) await toOrders()
  })

  return {
    cart,
    address,
    userMessage,
    wantedAt,
    earliest,
    isAllowed,
    deliveryScope,
    price,
    saved,
    firstSum,
    placed,
    shopCoupons,
    platformCoupons,
    shopCoupon,
    platformCoupon,
    payment,
    busy,
    offer,
    pay,
    openAddresses,
    toOrders,
  }
}
