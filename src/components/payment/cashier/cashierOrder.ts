import { computed, ref, shallowRef, type Ref } from 'vue'
import { $onLaunched } from '@/app/launch'
import { AppStore } from '@/app/store'
import { tenantHas } from '@/app/tenants'
import { t } from '@/app/translator'
import { priceIn } from '@/common/decimal'
import { creditLeft } from '@/components/enterprise/creditLeft'
import { awaitsPayment, isGivenUp, isPaid, isUnderReview, orderIn } from '@/components/orders/codes'
import { readBalance } from '@/components/payment/balance'
import { hasEnrolment } from '@/components/payment/enrolments'
import { isWay, offeredWays, type OfferedWay } from '@/components/payment/paymentTypes'
import { noteNumber, purchaseBy } from '@/components/payment/purchases'
import { useCountDown } from '@/components/use/useCountDown'
import { showModal } from '@/platform/dialogs'
import {
  attempt,
  getCredits,
  getOrderRechargeCardList,
  listOf,
  orderGet,
  orderNoPayGet,
  withoutMask,
  type OrderInfo,
  type PayableOrder,
  type PaymentTypeItem,
} from '@/utils/api'
import { isCodeFun } from '@/utils/globalFun'
import { countDown } from '@/common/countDown'
import type { CashierQuery } from './toCashier'

export interface PayingCard {
  id: string
  name: string
  remainAmount: number
}

const readOrder = ({ orderId = '', isPay }: Partial<CashierQuery>) =>
  attempt<{ data: PayableOrder | null }>(isPay === '1' ? orderGet(orderId) : orderNoPayGet(orderId))

async function readCards() {
  const reply = await attempt(getOrderRechargeCardList({ shopId: AppStore.current_shop_id }))
  return (
    reply &&
    listOf(reply.data).map(({ cardId, cardName, remainAmount }): PayingCard => ({
      id: cardId ?? '',
      name: cardName ?? '',
      remainAmount: Number(remainAmount) || 0,
    }))
  )
}

/** What the user's enterprise may still owe. */
async function readCredit() {
  const firmId = AppStore.firm_info?.id
  if (!firmId) return 0
  const credit = (await attempt(getCredits(firmId)))?.data
  return credit && creditLeft(credit)
}

/** Nobody pays on their enterprise's credit what they have ordered for themselves, however they come back to it. */
const isOwn = (orderId = '') => purchaseBy(orderId)?.firm === ''

/** What an enterprise has to allow its buyers, by the way of paying. */
const permissions: Record<string, string> = {
  3: 'mallapi:enterprise:order:balance:pay',
  10: 'mallapi:enterprise:order:credit:pay',
}

/** The way of what costs nothing. */
export const byServer: PaymentTypeItem = {
  id: '',
  paymentTypeName: '',
  paymentTypeValue: '3',
  tradeType: 'MWEB',
}

export const balanceWord = () => t(tenantHas('storedValue') ? 'pay.storedValue' : 'userCenter.balance')

/**
 * The order at the cashier, with all that can pay for it. What can't be read again stays as it was. `over` is called
 * when the time to pay has run out.
 */
export function useCashierOrder(
  query: Partial<CashierQuery>,
  over: () => unknown,
  scene: string | null = query.oid ? 'OTHER' : 'ORDER',
) {
  const state = ref<'loading' | 'ready' | 'failed'>('loading')
  const orderInfo = shallowRef<OrderInfo>()
  // Nobody is told to have too little as long as that isn't known: the server knows.
  const currentBalance = ref(Infinity)
  const creditsNum = ref(Infinity)
  const rechargeCardList = shallowRef<PayingCard[]>([])
  /** Nothing until the server has told them. */
  const offered = shallowRef<PaymentTypeItem[]>()
  const { left, start } = useCountDown(over)

  const price = computed(() => priceIn(orderInfo.value?.paymentPrice))
  /** Nobody is asked how to pay nothing: the server settles it. */
  const isFree = computed(() => price.value === 0 && !Number(orderInfo.value?.paymentPoints))
  /** Nobody reviews a transfer for what stands in no list of orders: a bill at the counter, a place in an activity. */
  const isReviewed = computed(
    () => Boolean(orderInfo.value?.listOrderItem?.length) && !hasEnrolment(query.orderId ?? ''),
  )
  const paymentTypes = computed(() =>
    offered.value
      ?.filter((way) => !isWay(way, 4) && (isReviewed.value || !isWay(way, 0)))
      .map((way): OfferedWay => {
        const short = isWay(way, 3) && price.value > currentBalance.value
        return { ...way, disabled: short && !tenantHas('shortBalance') }
      }),
  )
  const showRechargeCardPay = computed(() => offered.value?.some((way) => isWay(way, 4)))

  const chosenId = ref<string>()
  const current = computed(() =>
    isFree.value
      ? byServer
      : (paymentTypes.value?.find(({ id }) => id === chosenId.value) ?? paymentTypes.value?.[0]),
  )

  let turn = 0
  /** Gives the order, unless a later reading has overtaken this one. */
  async function load(): Promise<OrderInfo | undefined> {
    const mine = ++turn
    if (!orderInfo.value) state.value = 'loading'
    await $onLaunched
    const [reply, ways, balance, cards, credit] = await withoutMask(() =>
      Promise.all([
        readOrder(query),
        offeredWays({ scene: scene ?? undefined }, ...(isOwn(query.orderId) ? [10] : [])),
        readBalance(),
        readCards(),
        readCredit(),
      ]),
    )
    if (mine !== turn) return undefined
    offered.value = ways ?? offered.value
    currentBalance.value = balance ?? currentBalance.value
    rechargeCardList.value = cards ?? rechargeCardList.value
    creditsNum.value = credit ?? creditsNum.value
    const order = orderIn(reply?.data)
    if (!order) {
      if (!orderInfo.value) state.value = 'failed'
      return undefined
    }
    noteNumber(query.orderId ?? '', query.oid || order.orderNo)
    orderInfo.value = order
    state.value = 'ready'
    start((Number(order.outTime) || 0) * 1000)
    return order
  }

  /**
   * Whether the order can be paid, and what there is to say of it: how long it can, or why not. A payment that is under way
   * may still arrive when the time is over.
   */
  function judge(isPaying: Readonly<Ref<boolean>>) {
    const canPay = computed(
      () =>
        Boolean(orderInfo.value && awaitsPayment(orderInfo.value)) &&
        price.value >= 0 &&
        (left.value > 0 || isPaying.value),
    )
    const word = computed(() => {
      const order = orderInfo.value
      if (!order) return ''
      if (isPaid(order)) return t(isGivenUp(order) ? 'pay.over' : 'orderPayResult.Paymentsucceeded')
      if (isUnderReview(order)) return t('orderPayResult.reviewing')
      if (!(price.value >= 0)) return t('pay.noAmount')
      if (!canPay.value) return (left.value && order.statusDesc) || t('pay.timeout')
      const { i, s } = countDown(Math.ceil(left.value / 1000))
      return left.value ? t('pay.Please') + t('pay.canceled', { msg: `${i}:${s}` }) : ''
    })
    return { canPay, word }
  }

  /** Whether the buyer's enterprise lets them pay so, and has credit enough. What keeps them from it has been said. */
  async function mayPayBy(way: PaymentTypeItem): Promise<boolean> {
    if (isFree.value) return true
    const permission = !isOwn(query.orderId) && permissions[String(way.paymentTypeValue)]
    if (permission && !isCodeFun(permission)) return false
    if (!isWay(way, 10) || price.value <= creditsNum.value) return true
    await showModal({
      title: t('shopDetail.Tips'),
      content: t('pay.creditShort', { balance: balanceWord() }),
      showCancel: false,
      confirmText: t('goodsDetail.determines'),
    })
    return false
  }

  return {
    state,
    orderInfo,
    price,
    judge,
    mayPayBy,
    isFree,
    paymentTypes,
    current,
    chosenId,
    currentBalance,
    rechargeCardList,
    showRechargeCardPay,
    load,
  }
}
