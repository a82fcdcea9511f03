import { computed, inject, provide, ref, shallowRef, type InjectionKey } from 'vue'
import type { UserInfo } from '@/app/session'
import { actsForFirm, AppStore } from '@/app/store'
import { accAdd, accMul } from '@/common/decimal'
import { fullReductions, orderDiscounts, yuan } from '@/components/checkout/promotions'
import type { Cashier } from '@/components/payment/cashier/toCashier'
import { pageQuery, usePage } from '@/platform/pages'
import type {
  ComputePriceReply,
  CouponRecord,
  OrderConfirmLine,
  RemarkAnswer,
  ShopRecord,
  UserAddress,
} from '@/utils/api'
import { copyOf, type ChosenCoupon } from './couponChoice'
import { purchaseOf, wayOf, type PurchaseQuery, type Way } from './deliveryWays'
import { labourAmounts, labourExceeded, labourKinds, labourMost } from './labourPoints'

/** The goods of one shop. */
export interface ShopGoods {
  id: string
  shopInfo: Partial<ShopRecord>
  goodsList: OrderConfirmLine[]
  /** What they cost before anything is taken off. */
  payAmount: number
}

/** Shops stand in the order in which their first goods do. */
function byShop(lines: OrderConfirmLine[]): ShopGoods[] {
  const idOf = ({ shopInfo }: OrderConfirmLine) => shopInfo?.id ?? ''
  return [...new Set(lines.map(idOf))].map((id) => {
    const goodsList = lines.filter((line) => idOf(line) === id)
    return {
      id,
      shopInfo: goodsList[0]!.shopInfo ?? {},
      goodsList,
      payAmount: goodsList.reduce(
        (sum, { quantity, salesPrice }) => accAdd(sum, accMul(quantity, salesPrice)),
        0,
      ),
    }
  })
}

/** What a page's orders have of their own. */
export interface OrderKind {
  /** Who takes the payment, if not the mall. */
  cashier?: Cashier
  /** Names orders that the page alone places. */
  orderTag?: string
  /** Asked before an order goes out. */
  mayOrder?: (lines: OrderConfirmLine[]) => Promise<boolean>
}

export const actingFirmId = () => (actsForFirm() ? AppStore.firm_info!.id : undefined)

/** The state of the page. Server records are replaced, never changed inside. */
function createCheckout({ cashier, orderTag, mayOrder }: OrderKind) {
  const asked = pageQuery<PurchaseQuery>()
  const query = orderTag ? { ...asked, orderTag } : asked
  const purchase = computed(() => purchaseOf(query, AppStore.shop_mode))

  const listTwo = shallowRef<OrderConfirmLine[]>([])
  const shopArr = computed(() => byShop(listTwo.value))
  const first = computed(() => listTwo.value[0])

  /** What the buyer has chosen; the goods may not allow it. */
  const chosenWay = ref<Way>()
  const deliveryWay = computed(() => wayOf(first.value?.logisticsWay, purchase.value, chosenWay.value))

  /** A form without fields asks for nothing. */
  const remarkGroup = computed(() => {
    const group = purchase.value.isCourse ? undefined : first.value?.remarkGroup
    return group?.id && group.goodsRemarkList?.length ? group : undefined
  })

  const enableLabour = ref(false)
  /** As typed. */
  const labourTyped = ref({ gold: '', silver: '', copper: '' })
  const labourGiven = computed(() => labourAmounts((kind) => Number(labourTyped.value[kind]) || 0))
  const labourBalance = shallowRef(labourAmounts(() => 0))
  const labourLimit = computed(() => labourMost(listTwo.value))

  const coupons = shallowRef<ChosenCoupon[]>([])
  const computerObj = shallowRef<ComputePriceReply>()

  /** By shop, the coupon for freight first: what the server has made use of. */
  const usedCoupons = computed(() => {
    const used = [computerObj.value?.userShopFreightCouponId, computerObj.value?.userShopCouponId].flat()
    const shops: Record<string, CouponRecord[]> = {}
    for (const copy of used) {
      const found = coupons.value.find(({ coupon }) => copyOf(coupon) === copy)
      if (found) (shops[found.owner] ??= []).push(found.coupon)
    }
    return shops
  })

  return {
    page: usePage(),
    query,
    cashier,
    mayOrder,
    /** Set for an order that an enterprise places. Pages above this one may act for it again. */
    enterpriseId: actingFirmId(),
    /** Whoever was led here by their sign-in may act for one that nobody knows yet. */
    knowsFirm: AppStore.knowsFirm,
    purchase,
    /** `loading` until the goods are there, or are known not to come. */
    state: ref<'loading' | 'ready' | 'failed'>('loading'),

    // What is bought.
    listTwo,
    shopArr,
    /** The full reductions that the goods count towards. */
    promotions: computed(() => fullReductions(listTwo.value)),
    /** What the buyer saves as a distributor, by variant. */
    canDeduct: shallowRef<Record<string, number>>({}),
    disAwardPriceSum: ref(0),
    /** Goods that the outside procurement platform doesn't deliver. */
    noPassJDGoods: shallowRef<OrderConfirmLine[]>([]),
    /** The question whether the platform delivers its goods, while it is asked. */
    supplierCheck: shallowRef<Promise<void>>(),

    // Where it goes, and to whom.
    chosenWay,
    deliveryWay,
    userAddress: shallowRef<Partial<UserAddress>>({}),
    buyersPhone: ref(''),
    /** The account has a phone number, so that nobody need ask for one. */
    knowsPhone: ref(false),

    // What the order says besides.
    remarkGroup,
    goodsRemarkData: shallowRef<RemarkAnswer[]>([]),
    reportId: ref(''),
    reportName: ref(''),
    userMessage: ref(''),

    // What pays a part of it.
    userInfo: shallowRef<UserInfo>({}),
    isPoint: computed(() => listTwo.value.some((line) => String(line.pointsDeductSwitch) === '1')),
    isSelectPoint: ref(false),
    enableLabour,
    labourTyped,
    labourGiven,
    labourBalance,
    labourLimit,
    /** The kinds of which too much is given. */
    labourTooMuch: computed(() => labourExceeded(labourGiven.value, labourLimit.value, labourBalance.value)),
    laborTotal: computed(() => labourKinds.reduce((sum, kind) => accAdd(sum, labourBalance.value[kind]), 0)),
    coupons,
    /** What may be chosen from, by shop; a shop is missing until its coupons are known. */
    shopCoupons: shallowRef<Record<string, CouponRecord[]>>({}),
    CouponTenantIdList: shallowRef<CouponRecord[]>([]),

    // The price.
    /** The server's last answer. */
    computerObj,
    /** A newer answer is on its way. */
    isPricing: ref(false),
    /** The newest question was answered. */
    canPlaceOrders: ref(true),
    /** What the order came to at first: the measure for the platform's coupons. */
    firstPrice: ref(0),
    laborTotalDeduction: computed(() => {
      const { goldDeductAmount, sliverDeductAmount, copperDeductAmount } = computerObj.value ?? {}
      return yuan(accAdd(accAdd(goldDeductAmount, sliverDeductAmount), copperDeductAmount))
    }),
    usedCoupons,
    discounts: computed(
      () => computerObj.value && orderDiscounts(computerObj.value, listTwo.value, usedCoupons.value),
    ),

    // What is open.
    showLabor: ref(false),
  }
}

export type Checkout = ReturnType<typeof createCheckout>

const key: InjectionKey<Checkout> = Symbol('checkout')

/** Called by the page, for itself and for its parts. */
export function provideCheckout(kind: OrderKind = {}): Checkout {
  const checkout = createCheckout(kind)
  provide(key, checkout)
  return checkout
}

/** The state of the page that the calling part belongs to. */
export const useCheckout = (): Checkout => inject(key)!
