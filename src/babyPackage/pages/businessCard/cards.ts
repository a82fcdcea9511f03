import { getUser } from '@/app/session'
import { AppStore } from '@/app/store'
import { creating, operation } from '@/utils/api'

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

type Id = string | number
type Count = { count?: number | string | null } | null

const askForCards = operation<
  { page: number; limit: number; if_show: 1; status: 1; shop_id: unknown },
  { list?: BusinessCardRecord[] | null; count?: number | string | null } | null
>('php', 'education.card_cardList', { mask: false })

/** The cards of the current shop; where there is none, those of all shops. */
export function cardList(page: number, limit: number) {
  const hasShop = AppStore.shop_mode !== 1 && Number(AppStore.shop_id) > -1
  return askForCards({ page, limit, if_show: 1, status: 1, shop_id: hasShop ? AppStore.shop_id : '' })
}

// That there is no such card is an answer too.
const askForCard = operation<{ id: string } | { user_id: string }, CardDetail | null>(
  'php',
  'education.card_showCard',
  { ok: [0, -1] },
)

/** Without an id the user's own card. */
export const showCardDetail = (cardId: string) =>
  askForCard(cardId ? { id: cardId } : { user_id: getUser().id ?? '' })

/** How often the user has liked the card. */
export const getLikeCount = operation<{ type: '1'; card_id: Id }, Count>(
  'php',
  'education.card_getLikeCount',
  {
    user: true,
    mask: false,
  },
)
export const getLikeList = operation<
  { type: '1'; card_id: Id },
  { list?: { avatar?: string | null }[] | null } | null
>('php', 'education.card_getLikeList', { user: true, mask: false })

/** Applies for a card of the user's own. */
export const createCard = creating(
  'business card',
  operation<Omit<BusinessCardRecord, 'id'> & { shop_id: unknown }>('php', 'education.card_createCard', {
    user: true,
    mask: '提交中',
  }),
  { by: ['shop_id'] },
)

const sendLike = operation<{ type: '1'; card_id: Id; avatar: string; user_name: string }>(
  'php',
  'education.card_likeCard',
  { user: true },
)
export function likeCard(card_id: Id) {
  const { headimgUrl, nickName } = getUser()
  return sendLike({ type: '1', card_id, avatar: headimgUrl ?? '', user_name: nickName ?? '' })
}
