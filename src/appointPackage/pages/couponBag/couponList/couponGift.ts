import { ref } from 'vue'
import { tenantHas } from '@/app/tenants'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { onShare } from '@/common/js/share'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showModal, showToast } from '@/platform/dialogs'
import { readUrl, usePage } from '@/platform/pages'
import {
  attempt,
  drawUsetCouponsX,
  gvUsetCouponsX,
  inBackground,
  qxCouponCountX,
  type HeldCoupon,
} from '@/utils/api'
import { endOf, sendGift } from '../sendGift'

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
    await sendGift(page, {
      title: t(title),
      content: `${t(sent)}\n${t('bagDetail.returnedText')}`,
      confirmColor: confirmColor(),
      takeBack: () => qxCouponCountX(coupon.id),
      changed,
    })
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
