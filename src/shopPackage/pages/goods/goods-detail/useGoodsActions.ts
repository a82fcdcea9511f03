/*
 * Gives the goods page's bottom bar one function for each action, gathered in run, together with
 * what useGoodsWays offers. The functions share the page's detail: some open the variant chooser
 * or another page, while the reminder changes something on the server and then has the goods read
 * again.
 */
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { phoneCall } from '@/platform/device'
import { showModal } from '@/platform/dialogs'
import { codeForTap } from '@/platform/lateCode'
import { frontPage, push } from '@/platform/pages'
import { attempt, getTenantInfo, inBackground } from '@/utils/api'
import { toLogin } from '@/utils/loginGuard'
import { useGoodsWays } from '@/shopPackage/components/useGoodsWays'
import type { GoodsAction } from './actionButtons'
import { showModalSku, useGoodsDetail } from './goodsDetail'
import { getNewbornGoodsInfoFunc, goodsGet } from './goodsLoads'
import { useGroupBuy } from './useGroupBuy'

const blindShop = '/activePackage/pages/blind-shop/index'

/** What the bar at the bottom of the goods page does. */
export function useGoodsActions() {
  const detail = useGoodsDetail()
  const { id, goodsSpu, tenantInfo } = detail
  const { tobuy, toGroupon } = useGroupBuy()

  async function callAgentPhone() {
    const { id: userId, parentUserInfo } = getUser()
    if (!userId) return toLogin()
    // The parent user's number comes first. The tenant is asked only if that is missing and
    // tenantInfo is still empty; a failed request leaves null, so the next tap asks again.
    const own = (parentUserInfo as { phone?: string | null } | null | undefined)?.phone
    // The tenant's settings may have come too late for the page to ask for its number.
    if (!own) tenantInfo.value ??= (await attempt(getTenantInfo()))?.data ?? null
    const phone = own || tenantInfo.value?.phone
    // The user may have left while the number was being fetched, and the dialog would then open
    // over another page.
    if (!phone || frontPage() !== detail.page) return
    const { confirm } = await showModal({
      title: t('shopDetail.Tips'),
      content: `${t('showModal.phoneNumber')}：${phone}`,
      confirmText: t('showModal.callPhone'),
      cancelText: t('shareComponent.cancel'),
    })
    if (confirm) phoneCall(phone)
  }

  const { submit: remind } = useSubmitGuard(async (on: boolean) => {
    const { id: spuId, marketBaseRule } = goodsSpu.value
    const { setReminder } = await codeForTap(() => import('@/components/promotions/reminder'))
    // Nothing is read again unless the reminder was really changed.
    if (!(await setReminder({ activityId: marketBaseRule?.id ?? '', spuId }, on))) return
    // The goods are read the way the page got them, by activity or by themselves. A chosen
    // quantity survives this, and so does a chosen variant that is still among the skus.
    await inBackground(() =>
      detail.options.value.activityId ? getNewbornGoodsInfoFunc(detail) : goodsGet(detail),
    )
  })

  const run: Record<GoodsAction, () => unknown> = {
    // The second argument tells the chooser which button opened it: '1' for the cart, '2' for
    // buying at once.
    cart: () => showModalSku(detail, '1'),
    buy: () => showModalSku(detail, '2'),
    callAgentPhone,
    toSubscribe: () => remind(true),
    // The same button says that the seckill is over.
    diSubscribe: () => Number(goodsSpu.value.marketBaseRule?.state) === 1 && remind(false),
    tobuy,
    // Wrapped so that nothing a caller passes to the action reaches toGroupon as an argument.
    toGroupon: () => toGroupon(),
    gotoBlindShop: () => attempt(push(blindShop, { blindId: id.value, type: 'blind' })),
    gotoRaffleShop: () => {
      // Read at the tap rather than at setup, when the goods may not have arrived yet. Empty rules
      // become undefined.
      const { commissionRules, handlingfeeRule } = goodsSpu.value
      return attempt(
        push(blindShop, {
          raffleId: id.value,
          type: 'raffle',
          distributionRuleId: commissionRules || undefined,
          handlingfeeRule: handlingfeeRule || undefined,
        }),
      )
    },
  }

  return { ...useGoodsWays(detail), run }
}
