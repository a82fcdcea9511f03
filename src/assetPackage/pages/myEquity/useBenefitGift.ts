import { shallowRef } from 'vue'
import { t } from '@/app/translator'
import { hasCode, isCode } from '@/common/isCode'
import { onShare } from '@/common/js/share'
import { shareToChat } from '@/components/sharing/useShareMenu'
import { useLeaveLater } from '@/components/use/useLeaveLater'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { dropMessages, showModal, showToast } from '@/platform/dialogs'
import { usePage, writeUrl } from '@/platform/pages'
import { attempt, benefitCardLaunch, cancelBenefit, type BenefitCardRecord } from '@/utils/api'

interface Lists {
  /** Asks again for what is there. */
  reload: () => unknown
  /** Begins the list anew. */
  restart: () => unknown
  /** Whether the list still has the card. */
  holds: (id: string) => boolean
}

/** Equity cards on their way from one user to another. */
export function useBenefitGift({ reload, restart, holds }: Lists) {
  const page = usePage()
  const later = useLeaveLater()
  const given = shallowRef('')
  onShare(() => ({
    title: t('myEquity.equitycard'),
    path: writeUrl('assetPackage/pages/myEquity/equity', { benefitCardId: given.value }),
    imageUrl: '',
  }))

  /** Until it is sent, the card can be taken back. */
  async function send(): Promise<void> {
    const { confirm } = await showModal({
      title: t('myEquity.Tips'),
      content: t('myEquity.forwardfriend'),
      confirmText: t('myEquity.Sendfriends'),
    })
    if (!confirm) return void (await attempt(cancelBenefit({ id: given.value })))
    const outcome = await attempt(shareToChat(page))
    if (outcome === 'copied') showToast(t('widgets.linkCopied'))
    if (!outcome || outcome === 'cancelled') await send()
  }

  const { submit: give } = useSubmitGuard(async ({ id }: BenefitCardRecord) => {
    if (!(await attempt(benefitCardLaunch({ id })))) {
      // When only the answer got lost, the card has gone and waits to be sent.
      await reload()
      if (holds(id)) return
      dropMessages()
    }
    given.value = id
    await send()
    await reload()
  })

  const { submit: takeBack } = useSubmitGuard(async ({ id }: BenefitCardRecord) => {
    if (!hasCode(await attempt(cancelBenefit({ id })), 0)) return
    showToast(t('myEquity.Cancellationsucceeded'))
    await later(500, async () => void (await restart()))
  })

  /** Some cards can't be given away any more once they are activated. */
  const askToActivate = async ({ cardTransfer }: BenefitCardRecord) =>
    !isCode(cardTransfer, 1) ||
    (
      await showModal({
        title: t('myEquity.Tips'),
        content: t('myEquity.cannotTransfer'),
        confirmText: t('goodsDetail.determines'),
        cancelText: t('shareComponent.cancel'),
      })
    ).confirm

  return { give, takeBack, askToActivate }
}
