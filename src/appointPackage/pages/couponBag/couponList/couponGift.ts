import { ref } from 'vue'
import { tenantHas } from '@/app/tenants'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { onShare } from '@/common/js/share'
import { shareToChat } from '@/components/use/useShareMenu'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showModal, showToast } from '@/platform/dialogs'
import { readUrl, usePage } from '@/platform/pages'
import { attempt, drawUsetCouponsX, gvUsetCouponsX, qxCouponCountX, type HeldCoupon } from '@/utils/api'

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

/** Coupons on their way from one user to another. `changed` is called when the server has moved one. */
export function useCouponGift(changed: () => unknown) {
  const page = usePage()
  const given = ref<HeldCoupon>({ id: '' })
  onShare(() => ({
    title: titleOf(given.value),
    path: readUrl(page.route, { juanId: given.value.id }).url,
    imageUrl: '',
  }))

  /** Until it is sent, the coupon can be taken back. */
  async function send(coupon: HeldCoupon, title: string, content: string) {
    const { confirm } = await showModal({
      title,
      content: `${content}\n${t('bagDetail.returnedText')}`,
      confirmText: t('bagDetail.sendOut'),
      confirmColor: confirmColor(),
    })
    if (!confirm) {
      if (await attempt(qxCouponCountX(coupon.id))) changed()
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
    if (!confirm || !(await attempt(gvUsetCouponsX({ id: coupon.id })))) return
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
    if (!confirm || !(await attempt(drawUsetCouponsX({ id })))) return
    showToast({ title: t('couponList.receivedSuccess'), icon: 'success', duration: 2000 })
    changed()
  }

  return { give, receive }
}
