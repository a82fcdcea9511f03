import { t } from '@/app/translator'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { dropMessages, showLoading, showToast } from '@/platform/dialogs'
import { readUrl } from '@/platform/pages'
import {
  cancelCard,
  isUnanswered,
  launchPackageCard,
  type GivenUses,
  type PackageCardItem,
} from '@/utils/api'
import { useGifts, type Gift } from './useGifts'

/** Uses of package cards that are on their way to a friend. `reload` asks again for what is left. */
export const usePackageGifts = (reload: () => Promise<unknown>) =>
  useGifts<Gift & GivenUses>('givenUses', {
    question: () => ({ title: t('bagDetail.tips'), content: t('bagDetail.forwardText') }),
    takeBack: ({ goodsPackageDetailId, giveNum }) =>
      cancelCard({ goodsPackageDetailId, reduceCount: giveNum, type: 1 }),
    changed: reload,
  })

const giftOf = (title: string, uses: GivenUses): Gift & GivenUses => ({
  ...uses,
  title,
  path: readUrl('appointPackage/pages/couponBag/bagList/bagList', {
    status: 0,
    give_card_id: uses.goodsPackageDetailId,
    give_num: uses.giveNum,
    id: uses.goodsPackageId,
  }).url,
})

interface Card {
  id: string
  /** Asks again for what is left. */
  reload: () => Promise<unknown>
  find: (id: PackageCardItem['id']) => PackageCardItem | undefined
}

/** Gives uses of a package card to another user. */
export function usePackageGift({ id: goodsPackageId, reload, find }: Card) {
  const { unsent, send, give } = usePackageGifts(reload)

  /** Has them leave the card; nothing when they haven't. */
  async function launch(item: PackageCardItem, asked: GivenUses): Promise<GivenUses | undefined> {
    const { goodsPackageDetailId, giveNum } = asked
    try {
      const { data } = await launchPackageCard({ goodsPackageDetailId, giveNum })
      await reload()
      return { ...asked, ...data }
    } catch (failure) {
      if (failure instanceof Error) throw failure
      if (!isUnanswered(failure)) return undefined
    }
    // When only the answer got lost, they have gone, and nobody could receive them without their link.
    await reload()
    if (!(Number(find(item.id)?.count) < Number(item.count))) return undefined
    dropMessages()
    return asked
  }

  const { submit } = useSubmitGuard(async (item: PackageCardItem, quantity: number) => {
    const title = item.spuName ?? ''
    const asked = { goodsPackageDetailId: item.id, giveNum: quantity, goodsPackageId }
    const hasLeft = await give(giftOf(title, asked), async () => {
      const hide = showLoading(t('showLoadingTitle.give'), true)
      const left = await launch(item, asked).finally(hide)
      return left && giftOf(title, left)
    })
    if (!hasLeft) showToast('赠送失败')
  })

  return { unsent, send, give: submit }
}
