/*
 * Gives away uses of a package card: it has the server take them off the card, builds the link
 * that the receiver opens, and hands over to `sendGift` for sharing or taking back. The link lives
 * in one shared ref that the page's share handler reads, so it has to be filled before the sharing
 * begins.
 */
import { shallowRef } from 'vue'
import { t } from '@/app/translator'
import { onShare } from '@/common/js/share'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { dropMessages, showLoading, showToast } from '@/platform/dialogs'
import { readUrl, usePage } from '@/platform/pages'
import { cancelCard, isUnanswered, launchPackageCard, type PackageCardItem } from '@/utils/api'
import { sendGift } from '../sendGift'

interface Gift {
  goodsPackageDetailId: string | number
  giveNum: number | string
  goodsPackageId: string | number
}

interface Card {
  id: string
  /** Asks again for what is left. */
  reload: () => Promise<unknown>
  find: (id: PackageCardItem['id']) => PackageCardItem | undefined
}

/** Uses of a package card on their way from one user to another. */
export function usePackageGift({ id: goodsPackageId, reload, find }: Card) {
  const page = usePage()
  const given = shallowRef({ title: '', path: '' })
  onShare(() => ({ ...given.value, imageUrl: '' }))

  /** Has them leave the card; nothing when they haven't. */
  async function launch(item: PackageCardItem, giveNum: number): Promise<Gift | undefined> {
    const asked = { goodsPackageDetailId: item.id, giveNum }
    try {
      const { data } = await launchPackageCard<Gift | null>({ ...asked })
      await reload()
      // The server's fields come last and win over what was asked; null data adds nothing.
      return { goodsPackageId, ...asked, ...data }
    } catch (failure) {
      // Real exceptions go on to the caller. An answered refusal ends as undefined, and only a
      // lost answer reaches the check below.
      if (failure instanceof Error) throw failure
      if (!isUnanswered(failure)) return undefined
    }
    // When only the answer got lost, they have gone, and nobody could receive them without their link.
    await reload()
    // Relies on `item` still carrying the count from before the call: 5 there and 3 after the
    // reload means that the uses have left.
    if (!(Number(find(item.id)?.count) < Number(item.count))) return undefined
    dropMessages()
    return { goodsPackageId, ...asked }
  }

  return useSubmitGuard(async (item: PackageCardItem, quantity: number) => {
    const hide = showLoading(t('showLoadingTitle.give'), true)
    const gift = await launch(item, quantity).finally(hide)
    if (!gift) return showToast('赠送失败')
    const { goodsPackageDetailId, giveNum } = gift
    given.value = {
      title: item.spuName ?? '',
      path: readUrl('appointPackage/pages/couponBag/bagList/bagList', {
        status: 0,
        give_card_id: goodsPackageDetailId,
        give_num: giveNum,
        id: gift.goodsPackageId,
      }).url,
    }
    await sendGift(page, {
      title: t('bagDetail.tips'),
      content: t('bagDetail.forwardText'),
      // Takes back the id and the number that the launch gave, which may differ from the ones
      // asked for.
      takeBack: () => cancelCard({ goodsPackageDetailId, reduceCount: giveNum, type: 1 }),
      changed: reload,
    })
  })
}
