import { ref, shallowRef } from 'vue'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { onShare } from '@/common/js/share'
import { goodsPoster } from '@/components/sharing/goodsPoster'
import type { ShareParams } from '@/components/sharing/share'
import { usePage, writeUrl, type PageQuery } from '@/platform/pages'

type Text = string | number | null | undefined

/** A promotion as friends are told of it. */
export interface SharedPromotion {
  /** The record that the friend sees, and the query that the page opens it with. */
  id: string
  query: PageQuery
  title: Text
  /** The name of the goods. */
  name: Text
  picture: Text
  sellPoint: Text
  priceLabel: string
  price: Text
  /** The price without the promotion. */
  side: string
  /** What the friend is called on to do. */
  call: string
  /** The link of cards and codes, where it isn't the page's own. */
  url?: string
}

const text = (value: Text) => String(value ?? '')

/**
 * Lets a page share its promotion: as a card to a chat, and by the share panel with a poster that is laid out when the
 * panel opens. For `<ShareComponent v-model:value="showShare" :share-params="shareParams" />`.
 */
export function usePromotionShare(promotion: () => SharedPromotion) {
  const { route } = usePage()
  const showShare = ref(false)
  const shareParams = shallowRef<ShareParams>({})

  onShare(() => {
    const { query, title, picture } = promotion()
    const { userCode } = getUser()
    return {
      title: text(title),
      path: writeUrl(route, userCode ? { ...query, sharer_user_code: userCode } : query),
      imageUrl: text(picture),
    }
  })

  function shareShowFun() {
    const { id, url, title, name, picture, price, sellPoint, priceLabel, side, call } = promotion()
    shareParams.value = {
      title: text(title),
      desc: text(name),
      imgUrl: text(picture),
      url,
      scene: id,
      page: route,
      posterConfig: goodsPoster({
        headline: text(title),
        name: text(name),
        priceLabel,
        price: text(price),
        side,
        sellPoint: text(sellPoint),
        prompt: t('shopDetail.QRcode'),
        call,
        picture: text(picture),
      }),
    }
    showShare.value = true
  }

  return { showShare, shareParams, shareShowFun }
}
