/*
 * Takes the money for the order that the cashier has loaded. payNow pays by the chosen way and
 * changeEnableRecharge by a recharge card; both run under one submit guard and go through payable,
 * which stops them when an earlier payment, places or a service stand in the way. Most sums then
 * end in payForOrder, whose outcome decides whether the page is left through finish, the order is
 * read anew, or nothing more happens. The flag isDone outlives a failed departure, so that another
 * tap tries the way on again and doesn't pay twice.
 */
import { ref } from 'vue'
import { settings } from '@/app/config'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { accSub } from '@/common/decimal'
import { isGivenUp, isPaid } from '@/components/orders/codes'
import { mayPayService } from '@/components/courses/purchase'
import { keepForPayment, keepWhilePayable, mayPayPlaces } from '@/components/payment/enrolments'
import { fillUp } from '@/components/payment/fillUps'
import { isWay } from '@/components/payment/paymentTypes'
import { usePayment } from '@/components/payment/usePayment'
import { useLeaveLater } from '@/components/use/useLeaveLater'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { dropMessages, showModal, showToast } from '@/platform/dialogs'
import { launchMiniProgram, programPath } from '@/platform/weChat'
import { push } from '@/platform/pages'
import { attempt, type OrderInfo, type PayRequest, type PaymentTypeItem } from '@/utils/api'
import { balanceWord, type PayingCard, type useCashierOrder } from './cashierOrder'
import type { CashierQuery } from './toCashier'
import type { useReturnRoute } from './returnRoute'

/**
 * What each caller of payForOrder has to decide; whatever else it sets replaces the defaults
 * there.
 */
type Sum = Pick<PayRequest, 'amount' | 'payType' | 'tradeType' | 'scene'> & Partial<PayRequest>

const byWeChat = { payType: '1', tradeType: 'JSAPI' }

const ask = async (content: string, confirmText: string) =>
  (
    await showModal({
      title: t('shopDetail.Tips'),
      content,
      confirmText,
      cancelText: t('shareComponent.cancel'),
    })
  ).confirm

/**
 * The price is that of the whole order, even when the sum being paid is just the part that a
 * balance or card lacks.
 */
const boughtIn = ({ name, paymentPrice, orderNo }: OrderInfo) => ({ name, price: paymentPrice, orderNo })

/** The ways in which the cashier's order can be paid, one at a time. */
export function usePaying(
  query: Partial<CashierQuery>,
  cashier: ReturnType<typeof useCashierOrder>,
  {
    callbackUrl,
    backRoute,
    next,
  }: Pick<ReturnType<typeof useReturnRoute>, 'callbackUrl' | 'backRoute' | 'next'>,
) {
  const { orderInfo, price, current, currentBalance } = cashier
  const payment = usePayment()
  const leaveLater = useLeaveLater()
  // A consultation's number goes before the order's own. Paying, looking for an earlier payment
  // and saying that it is paid must all use this same number, or they would speak of different
  // payments.
  const numberOf = ({ orderNo }: OrderInfo) => query.oid || orderNo
  /** The money is there; only the way on may have failed. */
  let isDone = false

  async function finish() {
    // Set before the page is left: if backRoute fails, payable still finds the order paid and
    // comes back here.
    isDone = true
    // That an answer got lost, or that the order had been paid before.
    dropMessages()
    await backRoute()
  }

  /** Reads the order anew, and leaves when it turns out to be paid. */
  async function refresh() {
    const order = await cashier.load()
    if (!order) return
    // Of an order that was cancelled meanwhile its payer reads here who returns the money.
    if ((await payment.hasBeenPaid(numberOf(order), isPaid(order))) && !isGivenUp(order)) await finish()
  }

  // The scene is taken out of the sum because a consultation overrides it with OTHER. The rest of
  // the sum is spread last, so that a caller's relationId and subScene win over the empty
  // defaults.
  async function payForOrder(order: OrderInfo, { scene, ...sum }: Sum) {
    // With a sub-scene the money fills up the user's own balance or card first.
    const fillsUp = sum.subScene ? await fillUp(Number(sum.amount), sum.relationId) : undefined
    // Lifts the one-day limit on the people filled in for the order's places before any money can
    // move, since the enrolment needs them afterwards.
    keepForPayment(order.id)
    const end = await payment.pay(
      {
        outTradeNo: numberOf(order),
        relationId: '',
        subScene: '',
        body: order.name,
        scene: query.oid ? 'OTHER' : scene,
        callbackUrl: callbackUrl(),
        ...sum,
      },
      {
        free: price.value === 0,
        bought: boughtIn(order),
        ofOrder: query.orderId,
        ...(fillsUp && { fillsUp, asked: 'fillUps' }),
        next,
      },
    )
    // Without a payment the short limit returns, unless the money may have gone all the same.
    if (end !== 'settled' && end !== 'paid') keepWhilePayable(order.id)
    // A free order, or one settled by another type, skips this message and goes straight to
    // finish.
    if (end === 'settled' && sum.payType === '4' && price.value > 0) {
      // The next page says so itself.
      const glance = 1100
      // The wait is as long as the toast, because finish drops the messages.
      showToast({ title: t('orderPayResult.Paymentsucceeded'), icon: 'success', duration: glance })
      payment.sayPaid(numberOf(order))
      await leaveLater(glance, finish)
    } else if (end === 'settled' || end === 'paid') await finish()
    // Perhaps it was refused because the order is paid, or is no longer to be had.
    else if (end === 'refused' || end === 'faulty' || end === 'unknown') void refresh()
  }

  // Name, time and phone may be missing and are then sent empty. Unlike payForOrder, this doesn't
  // act on the outcome of the payment.
  async function openWX_APP(order: OrderInfo) {
    const { id, name, orderNo, createTime, paymentPrice } = order
    const { phone } = getUser()
    const path = programPath('/shopPackage/pages/pay/apppay', {
      orderId: id,
      name: name ?? '',
      orderNo,
      createTime: createTime ?? '',
      paymentPrice: String(paymentPrice),
      phone: phone ?? '',
    })
    await payment.payWith({
      payType: '15',
      tradeType: 'APP_WX',
      outTradeNo: numberOf(order),
      ofOrder: query.orderId,
      bought: boughtIn(order),
      // The program asks the server itself.
      post: () => Promise.resolve({ code: 0, data: null }),
      opens: () => launchMiniProgram({ ...settings.miniProgram, path }),
      lacking: t('showModal.undetectedPhoneWeiXinApp'),
    })
  }

  // Starts no payment here; it hands the order and the chosen way to the page for transfers.
  const transfer = (order: OrderInfo, way: PaymentTypeItem) =>
    attempt(
      push('/shopPackage/pages/pay/underline-pay', {
        order_id: query.orderId,
        payment_type: way.paymentTypeValue,
        trade_type: way.tradeType,
        isShopPay: query.isShopPay,
        Micro: query.Micro && 1,
        orderNo: order.orderNo,
        subscriptionCode: order.subscriptionCode,
      }),
    )

  async function payBy(order: OrderInfo, way: PaymentTypeItem) {
    const amount = order.paymentPrice
    // With a price of 100 and a balance of 30, the payer is asked to add 70 by WeChat. The
    // sub-scene ORDER makes payForOrder treat the 70 as filling up the balance for this order.
    // Whoever declines pays nothing.
    if (isWay(way, 3) && price.value > currentBalance.value) {
      const missing = accSub(amount, currentBalance.value)
      const text = t('pay.missing', { balance: balanceWord(), sum: missing })
      if (await ask(text, t('blindShopPay.WeChatpayment')))
        await payForOrder(order, { amount: missing, ...byWeChat, scene: 'INVEST', subScene: 'ORDER' })
      return
    }
    // Comes before mayPayBy, so a transfer isn't subject to that check.
    if (isWay(way, 0)) return transfer(order, way)
    if (!(await cashier.mayPayBy(way))) return
    // Type 15 with another trade type is paid like the rest, below.
    if (isWay(way, 15) && way.tradeType === 'APP_WX') return openWX_APP(order)
    const { paymentTypeValue: payType, tradeType } = way
    await payForOrder(order, { amount, payType, tradeType, scene: 'ORDER' })
  }

  /** The order, unless it has been paid meanwhile. */
  async function payable(): Promise<OrderInfo | undefined> {
    const order = orderInfo.value
    if (!order) return undefined
    // Once isDone is set, nobody is asked about an earlier payment. Any end found here stops the
    // new payment, but only "paid" leaves the page; the questions about places and service come up
    // just when there is none.
    const end = isDone ? 'paid' : await payment.endOfEarlier(numberOf(order))
    if (end === 'paid') await finish()
    if (end || !(await mayPayPlaces(order.id)) || !(await mayPayService(order))) return undefined
    return order
  }

  const enableRechargeCard = ref(false)
  // Shared by payNow and changeEnableRecharge, which therefore show the same loading state.
  const { busy: loading, submit } = useSubmitGuard((work: () => Promise<unknown>) => work())

  const payNow = () =>
    submit(async () => {
      // Read before the questions in payable, so that a choice changed meanwhile doesn't alter
      // what is paid.
      const way = current.value
      if (!way) {
        showToast({ title: t('pay.instrument'), duration: 2000 })
        // The list may have failed to load.
        void refresh()
        return
      }
      const order = await payable()
      if (order) await payBy(order, way)
    })

  const changeEnableRecharge = (card: PayingCard | undefined) =>
    submit(async () => {
      // Without a card nothing remains, and the whole price counts as missing.
      const remain = card?.remainAmount ?? 0
      enableRechargeCard.value = true
      try {
        const order = await payable()
        if (!order) return
        const amount = order.paymentPrice
        // A price of 100 and a card with 40 leave 60 to add by WeChat; with 150 on the card the
        // result is -50, and the full 100 comes off the card as type 4. A card that covers the
        // price exactly isn't short.
        const missing = accSub(amount, remain)
        const isShort = missing > 0
        const agreed = isShort
          ? await ask(
              t('pay.cardShort', { balance: balanceWord(), sum: missing }),
              t('blindShopPay.WeChatpayment'),
            )
          : await ask(t('pay.useCard'), t('pay.confirm'))
        if (!agreed) return
        const sum: Sum = isShort
          ? { amount: missing, ...byWeChat, scene: 'RECHARGE_CARD_RECHARGE', subScene: 'ORDER' }
          : { amount, payType: '4', tradeType: 'MWEB', scene: 'ORDER' }
        await payForOrder(order, { ...sum, relationId: card?.id ?? '' })
      } finally {
        // Reset on every way out, including a declined question and a failure.
        enableRechargeCard.value = false
      }
    })

  return { loading, payNow, changeEnableRecharge, enableRechargeCard, refresh }
}
