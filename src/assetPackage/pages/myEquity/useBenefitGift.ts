/*
 * Sets up `useGifts` for equity cards and adds two steps of its own: taking a card back straight
 * from the list, and a question before activation. The card's id is the key throughout, which ties
 * a card in the list to its noted gift.
 */
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { isListed, useGifts } from '@/components/gifts/useGifts'
import { useLeaveLater } from '@/components/use/useLeaveLater'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showModal, showToast } from '@/platform/dialogs'
import { writeUrl } from '@/platform/pages'
import {
  attempt,
  benefitCardLaunch,
  benefitCardList,
  cancelBenefit,
  type BenefitCardRecord,
} from '@/utils/api'

interface Lists {
  /** Asks again for what is there. */
  reload: () => unknown
  /** Begins the list anew. */
  restart: () => unknown
}

/** Equity cards on their way from one user to another. */
export function useBenefitGift({ reload, restart }: Lists) {
  const later = useLeaveLater()
  const { unsent, send, give, forget } = useGifts<{ id: string; name: string }>({
    kind: 'givenEquityCards',
    linkOf: ({ id, name }) => ({
      name,
      title: t('myEquity.equitycard'),
      path: writeUrl('assetPackage/pages/myEquity/equity', { benefitCardId: id }),
    }),
    // The link needs only the card's id, which is known beforehand, so the gift is handed back
    // unchanged.
    launch: async (given) => {
      await benefitCardLaunch({ id: given.id })
      return given
    },
    question: () => ({ title: t('myEquity.Tips'), content: t('myEquity.forwardfriend') }),
    takeBack: ({ id }) => cancelBenefit({ id }),
    isHeld: ({ id }) => isListed(id, (part) => benefitCardList({ ...part, pages: 0 })),
    changed: reload,
  })

  // This one starts from a card in the list, while the `takeBack` above is handed to `useGifts`.
  // When the call fails, it ends before `forget`, so the noted gift stays.
  const { submit: takeBack } = useSubmitGuard(async ({ id }: BenefitCardRecord) => {
    if (!(await attempt(cancelBenefit({ id })))) return
    forget(id)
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

  return {
    unsent,
    send,
    // The id is both key and content: `forget(id)` finds the gift only as long as the two agree.
    give: ({ id, cardName }: BenefitCardRecord) => give(id, { id, name: cardName ?? '' }),
    takeBack,
    askToActivate,
  }
}
