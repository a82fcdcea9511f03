import { ref } from 'vue'
import { tenantHas } from '@/app/tenants'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { onShare } from '@/common/js/share'
import { shareToChat } from '@/components/sharing/useShareMenu'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showModal, showToast } from '@/platform/dialogs'
import { readUrl, usePage } from '@/platform/pages'
import {
  attempt,
  drawUsetCouponsX,
  gvUsetCouponsX,
  inBackground,
  isUnanswered,
  qxCouponCountX,
  type HeldCoupon,
} from '@/utils/api'

/** What the holder may do with a coupon besides spending it. */
export const giftOf = ({ shareConfig }: HeldCoupon) =>
  isCode(shareConfig, 1) ? 'give' : isCode(shareConfig, 2) ? 'share' : undefined

const words = {
  give: { title: 'bagDetail.subgift', question: 'couponList.isSubgift', sent: 'couponList.freeCoupon' },
  share: { title: 'couponList.share', question: 'couponList.isShare', sent: 'couponList.shareCoupon' },
}

function titleOf({ type, premiseAmount, reduceAmount, discount }: HeldCoupon) {
  if (isCode(type, 1)) return `满${premiseAmount}元减${reduceAmount}优惠券`
  return isCode(type, 2) ? `满${premiseAmount}元打${discount}折券` : ''
}

/** Both dark enough for text. */
const confirmColor = () => (tenantHas('orangeGifts') ? '#9a5b0d' : '#0277ad')

/** How a call ended that moves a coupon. Without an answer it may have been moved all the same. */
async function endOf(call: Promise<unknown>): Promise<'done' | 'refused' | 'unanswered'> {
  try {
    await call
    return 'done'
  } catch (failure) {
    if (failure instanceof Error) throw failure
    return isUnanswered(failure) ? 'unanswered' : 'refused'
  }
}

/** Coupons on their way from one user to another. `changed` is called when the server has moved one. */
export function useCouponGift(changed: () => unknown) {
  const page = usePage()
  const given = ref<HeldCoupon>({ id: '' })
  onShare(() => ({
    title: titleOf(given.value),
    path: readUrl(page.route, { juanId: given.value.id }).url,
    imageUrl: '',
  }))

  /** Until it is sent, the coupon can be taken back. Where that wasn't answered, the user has another try. */
  async function send(coupon: HeldCoupon, title: string, content: string, isLastTry = false) {
    const { confirm } = await showModal({
      title,
      content: `${content}\n${t('bagDetail.returnedText')}`,
      confirmText: t('bagDetail.sendOut'),
      confirmColor: confirmColor(),
    })
    if (!confirm) {
      if ((await endOf(qxCouponCountX(coupon.id))) !== 'unanswered') changed()
      else if (!isLastTry) await send(coupon, title, content, true)
      return
    }
    const outcome = await attempt(shareToChat(page))
    if (outcome === 'copied') showToast(t('widgets.linkCopied'))
    if (!outcome || outcome === 'cancelled') await send(coupon, title, content)
  }

  const { submit: give } = useSubmitGuard(async (coupon: HeldCoupon) => {
    const { title, question, sent } = words[giftOf(coupon) ?? 'give']
    const { confirm } = await showModal({
      title: t(title),
      content: t(question),
      confirmText: t(title),
      confirmColor: confirmColor(),
    })
    if (!confirm) return
    const end = await endOf(gvUsetCouponsX({ id: coupon.id }))
    if (end !== 'done') {
      // Nobody has the link of a gift that has left unnoticed.
      if (end === 'unanswered') await inBackground(() => qxCouponCountX(coupon.id))
      return void inBackground(async () => changed())
    }
    given.value = coupon
    changed()
    await send(coupon, t(title), t(sent))
  })

  /** Asks before it takes what another user has sent. */
  async function receive(id: string) {
    const { confirm } = await showModal({
      title: t('couponList.ReceiveCoupon'),
      content: t('couponList.isReceiveCoupon'),
      confirmText: t('bagList.receive'),
      confirmColor: confirmColor(),
    })
    if (!confirm) return
    if (!(await attempt(drawUsetCouponsX({ id })))) return void inBackground(async () => changed())
    showToast({ title: t('couponList.receivedSuccess'), icon: 'success', duration: 2000 })
    changed()
  }

  return { give, receive }
}
