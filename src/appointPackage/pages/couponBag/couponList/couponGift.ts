import { tenantHas } from '@/app/tenants'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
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
import { endOf, useGifts, type Gift } from '../useGifts'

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

interface GivenCoupon extends Gift {
  id: string
  way: keyof typeof words
}

/** Coupons on their way from one user to another. `changed` is called when the server has moved one. */
export function useCouponGift(changed: () => unknown) {
  const page = usePage()
  const gifts = useGifts<GivenCoupon>('givenCoupons', {
    question: ({ way }) => ({
      title: t(words[way].title),
      content: `${t(words[way].sent)}\n${t('bagDetail.returnedText')}`,
      confirmColor: confirmColor(),
    }),
    takeBack: ({ id }) => qxCouponCountX(id),
    changed,
  })

  const { submit: give } = useSubmitGuard(async (coupon: HeldCoupon) => {
    const { id } = coupon
    const way = giftOf(coupon) ?? 'give'
    const { title, question } = words[way]
    const { confirm } = await showModal({
      title: t(title),
      content: t(question),
      confirmText: t(title),
      confirmColor: confirmColor(),
    })
    if (!confirm) return
    const given: GivenCoupon = {
      id,
      way,
      title: titleOf(coupon),
      path: readUrl(page.route, { juanId: id }).url,
    }
    const hasLeft = await gifts.give(given, async () => {
      const end = await endOf(gvUsetCouponsX({ id }))
      if (end === 'done') {
        changed()
        return given
      }
      // Nobody has the link of a gift that has left unnoticed.
      if (end === 'unanswered') await inBackground(() => qxCouponCountX(id))
      return undefined
    })
    if (!hasLeft) void inBackground(async () => changed())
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

  return { unsent: gifts.unsent, send: gifts.send, give, receive }
}
