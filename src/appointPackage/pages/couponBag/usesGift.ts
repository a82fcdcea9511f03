/*
 * Sets up `useGifts` for uses of package cards: how they leave a card, come back, and are found to
 * be still there. Each gift carries its title, link and earlier count, so the callbacks work from
 * the gift and the server's replies.
 */
import { t } from '@/app/translator'
import { useGifts } from '@/components/gifts/useGifts'
import { readUrl } from '@/platform/pages'
import {
  cancelCard,
  launchPackageCard,
  listOf,
  packageDetail,
  type GivenUses,
  type PackageCardItem,
} from '@/utils/api'
import { isUnlimited } from './uses'

interface Given extends GivenUses {
  title: string
  path: string
  /** How many were left before. */
  count?: PackageCardItem['count']
}

const pathOf = ({ goodsPackageDetailId, giveNum, goodsPackageId }: GivenUses) =>
  readUrl('appointPackage/pages/couponBag/bagList/bagList', {
    status: 0,
    give_card_id: goodsPackageDetailId,
    give_num: giveNum,
    id: goodsPackageId,
  }).url

/** Uses of package cards on their way from one user to another. */
export function useUsesGift(changed: () => unknown) {
  const { unsent, send, give } = useGifts<Given>({
    kind: 'givenUses',
    linkOf: (given) => given,
    launch: async (given) => {
      const { goodsPackageDetailId, giveNum } = given
      const { data } = await launchPackageCard({ goodsPackageDetailId, giveNum })
      // Fields of the reply win over those asked for, but only in the link; the rest of the gift
      // stays.
      return { ...given, path: pathOf({ ...given, ...data }) }
    },
    question: () => ({ title: t('bagDetail.tips'), content: t('bagDetail.forwardText') }),
    takeBack: ({ goodsPackageDetailId, giveNum }) =>
      cancelCard({ goodsPackageDetailId, reduceCount: giveNum, type: 1 }),
    isHeld: async ({ goodsPackageId, goodsPackageDetailId, count }) => {
      const { data } = await packageDetail({ id: String(goodsPackageId), gived: 0 })
      // Without a card there is nothing to compare, so this fails rather than say the uses are
      // gone.
      if (!data) return Promise.reject('no card')
      // With 5 before and 2 given, 3 are left: 3 >= 5 fails, so they aren't held. Nor is a service
      // that isn't listed.
      const item = listOf(data.details).find(({ id }) => id === goodsPackageDetailId)
      // Whoever has as many as they like misses none.
      return Boolean(item && (isUnlimited(item) || Number(item.count) >= Number(count)))
    },
    changed,
  })

  return {
    unsent,
    send,
    give: (goodsPackageId: string, { id, spuName, count }: PackageCardItem, giveNum: number) => {
      const uses = { goodsPackageDetailId: id, giveNum, goodsPackageId }
      // The key joins service and number, as in "7 2".
      return give(`${id} ${giveNum}`, { ...uses, title: spuName ?? '', path: pathOf(uses), count })
    },
  }
}
