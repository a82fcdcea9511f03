/*
 * Sells a recharge card through `useTopUp`: the callbacks here create the order, request its
 * payment, look up the result where needed and lead home afterwards. They read the card when they
 * are called, so it may be loaded after setup.
 */
import { computed, type Ref } from 'vue'
import { AppStore } from '@/app/store'
import { t } from '@/app/translator'
import { useTopUp } from '@/components/payment/useTopUp'
import { useLeaveLater } from '@/components/use/useLeaveLater'
import { showToast } from '@/platform/dialogs'
import { switchTab } from '@/platform/pages'
import {
  attempt,
  getInvestPayStatus,
  postAllPurposePay,
  postPayRechargeCard,
  shopInfoPage,
  withoutMask,
  type RechargeCardRecord,
} from '@/utils/api'

/**
 * A card type that isn't one of these numbers gives an empty scene.
 */
const scenes = new Map<unknown, string>([
  [1, 'RECHARGEABLE'],
  [2, 'CYCLE_CARD_PAY'],
  [3, 'ONCE_CARD_PAY'],
])

/** The shop that the user is in; in a client of all shops, the first of them. */
async function sellingShop() {
  // A `shop_id` of -1 stands for no single shop. It is also what remains when the list of shops
  // can't be read or is empty.
  const { shop_id } = AppStore
  if (Number(shop_id) !== -1) return shop_id
  const first = { searchCount: false, current: 1, size: 1, descs: '' }
  const reply = await attempt(withoutMask(() => shopInfoPage(first)))
  return reply?.data?.records?.[0]?.id ?? shop_id
}

/** Has the user pay for a card, by the balance too, and then leads home. `renew` reads the card. */
export function useCardPurchase(card: Ref<RechargeCardRecord | undefined>, renew: () => unknown) {
  const scene = () => scenes.get(card.value?.cardType) ?? ''
  const leaveLater = useLeaveLater()
  const bought = computed(() => ({ name: card.value?.name, price: card.value?.amount }))
  const topUp = useTopUp({
    bought: () => bought.value,
    scene: () => ({ scene: scene() }),
    fromBalance: true,
    order: async ({ paymentTypeValue: payType, tradeType }, begin) => {
      // The card has to be loaded by the time an order is placed.
      const { id: cardId, amount, name } = card.value!
      // The order comes first, as its number is what the payment refers to; `begin` gets that
      // number before the payment is requested.
      const { data } = await postPayRechargeCard({ cardId }, await sellingShop())
      const outTradeNo = data?.outTradeNo ?? ''
      begin(outTradeNo)
      return postAllPurposePay({
        outTradeNo,
        amount: amount ?? 0,
        body: name ?? '',
        payType,
        tradeType,
        scene: scene(),
      })
    },
    // Only channel 11 with an `investId` gets a status query of its own; otherwise there is none.
    confirm: ({ payChannel, investId }) =>
      payChannel === 11 && investId ? () => getInvestPayStatus(investId) : undefined,
    renew,
    done: () => {
      showToast({ title: t('orderPayResult.Paymentsucceeded'), icon: 'success' })
      return leaveLater(900, () => attempt(switchTab('/pages/index/index')))
    },
  })
  return { bought, ...topUp }
}
