/*
 * Binds the shared quick add to goods records: it passes `flight` through and wraps `add`, so that
 * a card hands over its record and price and picture are derived here.
 */
import { cardPrice } from '@/components/goods/offers'
import { firstPicture } from '@/components/goods/pictures'
import { useQuickAdd } from '@/components/goods/quickAdd'
import type { DiyGoodsRecord } from '@/utils/api'

/** Quick add for the cards of a decorated list. */
export function useCardCart() {
  const { flight, add } = useQuickAdd()
  const addCart = (goods: DiyGoodsRecord) =>
    add(goods, {
      addPrice: cardPrice({ ...goods, priceDown: goods.price }),
      picUrl: goods.mainPicture ?? '',
      picture: firstPicture(goods.mainPicture),
    })
  return { flight, addCart }
}
