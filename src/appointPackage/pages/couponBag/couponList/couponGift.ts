/*
 * Lets a holder give or share a coupon and lets another user receive it. Giving runs through
 * `useGifts`, which gets the wording, the calls and the link from here; receiving asks first and
 * then goes through `takeGift`. Both sides meet in the coupon's id, which travels in the link as
 * `juanId`, and both use the same lookup of held coupons.
 */
import { tenantHas } from '@/app/tenants'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { takeGift } from '@/components/gifts/takeGift'
import { isListed, useGifts } from '@/components/gifts/useGifts'
import { showModal, showToast } from '@/platform/dialogs'
import { readUrl, usePage } from '@/platform/pages'
import {
  drawUsetCouponsX,
  getUsetCouponsX,
  gvUsetCouponsX,
  inBackground,
  qxCouponCountX,
  type HeldCoupon,
} from '@/utils/api'

/** What the holder may do with a coupon besides spending it. */
export const giftOf = ({ shareConfig }: HeldCoupon) =>
  isCode(shareConfig, 1) ? 'give' : isCode(shareConfig, 2) ? 'share' : undefined

/**
 * Translation keys by way: `title` also labels the consent button, `question` asks before the
 * launch, `sent` opens the text of the later question.
 */
const words = {
  give: { title: 'bagDetail.subgift', question: 'couponList.isSubgift', sent: 'couponList.freeCoupon' },
  share: { title: 'couponList.share', question: 'couponList.isShare', sent: 'couponList.shareCoupon' },
}

/**
 * Type 1 with 100 and 20 reads "满100元减20优惠券"; a type other than 1 and 2 gets an empty title.
 */
function titleOf({ type, premiseAmount, reduceAmount, discount }: HeldCoupon) {
  if (isCode(type, 1)) return `满${premiseAmount}元减${reduceAmount}优惠券`
  return isCode(type, 2) ? `满${premiseAmount}元打${discount}折券` : ''
}

/** Both dark enough for text. */
const confirmColor = () => (tenantHas('orangeGifts') ? '#9a5b0d' : '#0277ad')

interface GivenCoupon {
  id: string
  way: keyof typeof words
  title: string
  path: string
}

/**
 * Looks through the coupons of status 0 only, part by part.
 */
const isHeld = (id: string) => isListed(id, (part) => getUsetCouponsX({ ...part, status: '0' }))

/** Coupons on their way from one user to another. `changed` is called when the server may have moved one. */
export function useCouponGift(changed: () => unknown) {
  const page = usePage()
  const { unsent, send, give } = useGifts<GivenCoupon>({
    kind: 'givenCoupons',
    linkOf: (given) => given,
    consent: ({ way }) => {
      const { title, question } = words[way]
      return { title: t(title), content: t(question), confirmText: t(title), confirmColor: confirmColor() }
    },
    // Hands back what it was given, as the link needs nothing from the server's reply: `give` has
    // already built it from the coupon's id.
    launch: async (given) => {
      await gvUsetCouponsX({ id: given.id })
      return given
    },
    question: ({ way }) => ({
      title: t(words[way].title),
      content: `${t(words[way].sent)}\n${t('bagDetail.returnedText')}`,
      confirmColor: confirmColor(),
    }),
    takeBack: ({ id }) => qxCouponCountX(id),
    isHeld: ({ id }) => isHeld(id),
    changed,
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
    const how = await takeGift(
      'juanId',
      () => drawUsetCouponsX({ id }),
      () => isHeld(id),
    )
    // Any other ending shows no success, yet `changed` still runs, in the background.
    if (how !== 'taken') return void inBackground(async () => changed())
    showToast({ title: t('couponList.receivedSuccess'), icon: 'success', duration: 2000 })
    changed()
  }

  return {
    unsent,
    send,
    give: (coupon: HeldCoupon) => {
      const { id } = coupon
      // The link leads to the page that is open now, with the coupon's id added. A coupon whose
      // `shareConfig` is neither 1 nor 2 goes out as a gift.
      const path = readUrl(page.route, { juanId: id }).url
      return give(id, { id, way: giftOf(coupon) ?? 'give', title: titleOf(coupon), path })
    },
    receive,
  }
}
