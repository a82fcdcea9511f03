import { shallowReactive, shallowRef } from 'vue'
import { shoppingCartCount } from '@/app/launch'
import { attempt, inBackground, listOf, shoppingCartAdd, type SkuRecord, type SpuRecord } from '@/utils/api'
import { useSubmitGuard } from '../use/useSubmitGuard'
import { cardPrice } from './offers'
import { goodsPicture } from './pictures'

export interface QuickGoods extends Pick<SpuRecord, 'agentUpgrade' | 'remarkGroupId' | 'extras'> {
  id: string
  name?: string
  specType?: number | string | null
  skus?: SkuRecord[] | null
  marketId?: string | null
  quotationId?: string | null
}

/**
 * Goods that leave nothing to choose go into the cart from their card. Those that ask for a form or a referrer are only
 * sold on their page, which asks for it.
 */
export const canQuickAdd = ({ specType, skus, agentUpgrade, remarkGroupId, extras }: QuickGoods) =>
  String(specType) === '0' &&
  skus?.length === 1 &&
  !Number(agentUpgrade) &&
  !remarkGroupId &&
  Number(extras?.isCollectionDocument) !== 1

/** Pieces added since a record came. Records stay as they are, so a new count draws one card and no list. */
const added = shallowReactive(new WeakMap<object, number>())

/** The number on a card's add button; none for goods that have no such button. */
export const piecesInCart = (goods: QuickGoods): number | undefined =>
  canQuickAdd(goods) ? (goods.skus![0]!.shoppingCartCount ?? 0) + (added.get(goods) ?? 0) : undefined

export interface QuickAddLine {
  /** The price that the card shows. */
  addPrice: number | string | null | undefined
  /** What the cart line keeps as its picture. */
  picUrl: string
  /** What flies into the cart. */
  picture: string
}

/** What a tap on the add button of a `NewGoodsCard` puts into the cart. */
export function cardLine(goods: SpuRecord): QuickAddLine {
  const picUrl = goods.picUrls?.[0] ?? ''
  return { addPrice: cardPrice(goods), picUrl, picture: goodsPicture(picUrl) }
}

/**
 * Adds one piece from a goods card; `add` tells whether it is in the cart. `flight` belongs to the list's
 * `<FlyToCart v-model="flight" />`. A failure has been shown by the call.
 */
export function useQuickAdd() {
  const flight = shallowRef<string>()

  const { submit: add } = useSubmitGuard(async (goods: QuickGoods, line: QuickAddLine) => {
    const [sku] = listOf(goods.skus)
    if (!sku) return false
    const reply = await attempt(
      shoppingCartAdd({
        spuId: goods.id,
        skuId: sku.id,
        quantity: 1,
        addPrice: line.addPrice,
        shopId: sku.shopId,
        spuName: goods.name,
        specInfo: '',
        picUrl: line.picUrl,
        marketId: goods.marketId || '',
        quotationId: goods.quotationId || '',
      }),
    )
    if (!reply) return false
    added.set(goods, (added.get(goods) ?? 0) + 1)
    flight.value = line.picture
    void inBackground(shoppingCartCount)
    return true
  })

  return { flight, add }
}
