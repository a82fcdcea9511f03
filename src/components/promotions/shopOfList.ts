import { ownShop } from '@/components/goods/shopOfGoods'

/**
 * The shop whose promotions a list shows, empty for all: in a client of one shop that shop, else the one that the list
 * was opened for. -1 stands for none.
 */
export function shopOfList(asked?: string): string {
  const shop = String(ownShop() ?? asked ?? '')
  return shop === '-1' ? '' : shop
}
