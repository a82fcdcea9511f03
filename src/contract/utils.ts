import { push } from '@/platform/pages'
import { showShop, type ShopRecord } from '@/utils'
import { attempt } from '@/utils/api/request'

export { formatDate } from '@/common/date'
export { accAdd, accMul, accSub } from '@/common/decimal'
export { saveSharerUserCode } from '@/common/js/share'
export { backLoginPage } from '@/utils/loginGuard'

/** This client is the phone app, wherever it runs: neither a mini program nor a page of WeChat's browser. */
export const isMiniPg = () => false
export const isWeiXinBrowser = () => false

/** The source that a poster draws for a picture: posters take addresses as they are. */
export const imgUrlToBase64 = (url: string) => url
export const goNavigatePage = (url: string) => void attempt(push(url))

/** `showShop` for the shop that a tapped element carries. */
export const changeShopIndex = (
  _page: unknown,
  event: { currentTarget: { dataset: { item: ShopRecord } } },
) => showShop(event.currentTarget.dataset.item)
