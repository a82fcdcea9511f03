import { getUser } from '@/app/session'
import { AppStore } from '@/app/store'
import { phpRequest } from '@/utils/php'
import { phpRouteMap } from '@/utils/phpRouteMap'

/** The business card of somebody who works in a shop. */
export interface BusinessCardRecord {
  id: string | number
  name: string
  avatar?: string | null
  shop_name?: string | null
  shop_role?: string | null
  phone?: string | number | null
  /** With "#" in the place of "@". */
  email?: string | null
  address?: string | null
  weixin_code?: string | number | null
  /** About the company. */
  shop_msg?: string | null
  /** Addresses of pictures, joined by commas. */
  user_image?: string | null
}

export interface CardGoods {
  goods_id: string | number
  goods_image?: string | null
  goods_name: string
  /** Yuan. */
  goods_price: string | number
}

export interface CardDetail {
  info?: BusinessCardRecord | null
  goods_list?: CardGoods[] | null
  likeCount?: number | string | null
  viewCount?: number | string | null
}

type Count = { count?: number | string | null } | null

const ask = <T>(method: string, params: Record<string, unknown>, showLoading = false) =>
  phpRequest<T>({ method, ...params }, 'post', undefined, undefined, showLoading)

/** The cards of the current shop; on the platform those of all shops. */
export const cardList = (page: number, limit: number) =>
  ask<{ list?: BusinessCardRecord[] | null; count?: number | string | null } | null>(phpRouteMap.cardList, {
    page,
    limit,
    if_show: 1,
    status: 1,
    shop_id: AppStore.shop_mode === 1 ? '' : AppStore.shop_id,
  })

/** Without an id the user's own card. */
export const showCardDetail = (cardId: string) =>
  ask<CardDetail | null>(
    phpRouteMap.showCardDetail,
    cardId ? { id: cardId } : { user_id: getUser().id ?? '' },
    true,
  )

const likeOf = (card_id: string | number) => ({ type: '1', card_id, user_id: getUser().id ?? '' })

/** How often the user has liked the card. */
export const getLikeCount = (cardId: string | number) => ask<Count>(phpRouteMap.getLikeCount, likeOf(cardId))
export const getLikeList = (cardId: string | number) =>
  ask<{ list?: { avatar?: string | null }[] | null } | null>(phpRouteMap.getLikeList, likeOf(cardId))

export function likeCard(cardId: string | number) {
  const { headimgUrl = '', nickName = '' } = getUser()
  const like = { ...likeOf(cardId), avatar: headimgUrl, user_name: nickName }
  return ask(phpRouteMap.changeCardAllCount, like, true)
}
