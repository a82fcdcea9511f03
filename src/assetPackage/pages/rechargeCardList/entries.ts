import { cardValidity } from '@/assetPackage/components/cardValidity'
import type { CardUserRecord, RechargeCardRecord } from '@/utils/api'

/** A card as a list shows it, on sale or the user's. */
export interface CardListEntry {
  id: string
  icon: string
  name: string
  shopName: string
  /** How long it would last; only of a card on sale. */
  validity?: string
  endTime: string
  amount: number | string
  /** What comes with a card on sale. */
  giveAmount?: number | string
  givable?: boolean
}

export const saleEntry = (card: RechargeCardRecord): CardListEntry => ({
  id: card.id,
  icon: card.icon ?? '',
  name: card.name ?? '',
  shopName: card.shopName ?? '',
  validity: cardValidity(card),
  endTime: card.endTime ?? '',
  amount: card.amount ?? 0,
  giveAmount: card.giveAmount ?? 0,
})

export const ownEntry = ({
  id,
  card,
  shopName,
  amount,
  endTime,
  remainNum,
}: CardUserRecord): CardListEntry => ({
  id,
  icon: card?.icon ?? '',
  name: card?.name ?? '',
  shopName: shopName ?? '',
  endTime: endTime ?? '',
  amount: amount ?? 0,
  givable: Number(remainNum) > 0,
})
