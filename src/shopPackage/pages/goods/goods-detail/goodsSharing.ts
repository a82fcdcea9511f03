/*
 * Prepares the goods page for sharing in two ways: the menu and the panel get their texts, query
 * and poster through shareParams, while a chat gets a finished title, path and image. For the
 * chat, a recommendation is first recorded on the server and its id kept in storage, from where
 * the link picks it up. The shop mode, a pick-up point and a group buy decide which parameters the
 * link carries, and a group that was just paid for leads to a page of its own.
 */
import { getUser } from '@/app/session'
import { AppStore } from '@/app/store'
import { t } from '@/app/translator'
import type { SharePayload } from '@/common/js/share'
import { goodsPoster } from '@/components/sharing/goodsPoster'
import { writeUrl, type PageQuery } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import { attempt, inBackground, shareBindPolited, shareCreatPolited } from '@/utils/api'
import type { GoodsDetail } from './goodsDetail'
import { setMarketStatisticsFunc } from './goodsLoads'

const page = 'shopPackage/pages/goods/goods-detail/index'

/** Opens the share menu for the goods. */
export function shareShowFun({ goodsSpu, id, shareParams, showAppShare }: GoodsDetail) {
  const { name = '', picUrls, priceDown, saleNum, sellPoint } = goodsSpu.value
  const picture = picUrls?.[0] ?? ''
  shareParams.value = {
    ...shareParams.value,
    title: t('goodsDetail.recommendyou'),
    desc: name,
    imgUrl: picture,
    scene: id.value,
    page,
    urlSearchParams: `?id=${id.value}`,
    posterConfig: goodsPoster({
      headline: t('goodsDetail.recommendyou'),
      name,
      priceLabel: t('goodsDetail.originalPrice'),
      price: priceDown ?? '',
      side: t('goodsDetail.soldOf', { num: saleNum ?? 0 }),
      sellPoint: sellPoint ?? '',
      prompt: t('shopDetail.Longpress'),
      call: t('shopDetail.comebuy'),
      picture,
    }),
  }
  // Shown last, so that the menu opens with the parameters of these goods already in place.
  showAppShare.value = true
}

/** Opens the share panel for the group buy, and for the group in it that the user came for. */
export function groupShareBtn({
  dough_obj,
  goodsSku,
  id,
  doughId,
  groupId,
  shareParams,
  showShare,
}: GoodsDetail) {
  const { name = '', shareTitle, picUrl, grouponPrice, sellPoint } = dough_obj.value
  const query: PageQuery = { id: id.value, doughId: doughId.value }
  // Without a group the key stays out of the query altogether, and the link leads to the group buy
  // as such.
  if (groupId.value) query.groupId = groupId.value
  shareParams.value = {
    ...shareParams.value,
    title: shareTitle ?? '',
    desc: name,
    imgUrl: picUrl ?? '',
    scene: id.value,
    page,
    urlSearchParams: writeUrl('', query).slice(1),
    posterConfig: goodsPoster({
      headline: shareTitle ?? '',
      name,
      priceLabel: t('grouponDetail.Groupprice'),
      price: grouponPrice ?? '',
      side: t('grouponDetail.originalprice') + (goodsSku.value.salesPrice ?? ''),
      sellPoint: sellPoint ?? '',
      prompt: t('shopDetail.QRcode'),
      call: t('grouponDetail.fightme'),
      picture: picUrl ?? '',
    }),
  }
  showShare.value = true
}

/** Thanks the user who recommended the goods. */
export async function acceptRecommendation(detail: GoodsDetail, recomHasGiftUserId: string): Promise<void> {
  // The id may arrive as the text "null", which is not empty and would otherwise be sent as if it
  // were a real one.
  if (!getUser().id || recomHasGiftUserId === 'null') return
  // Truncating undefined or a text that is no number gives NaN, which becomes 0, so the server
  // gets a whole number in any case.
  await inBackground(() =>
    shareBindPolited({ recomHasGiftUserId, justNowRegister: Math.trunc(detail.justNowRegister.value) || 0 }),
  )
}

/** The link that a chat gets waits for this record, which earns the user a gift. */
async function recommend(goodsId: string) {
  if (!getUser().id || !goodsId) return
  const reply = await attempt(shareCreatPolited(goodsId))
  // Only a call that succeeded writes here; a failed one doesn't stop the share. chatPayload reads
  // the same key when it builds the goods link.
  if (reply) setStorage('cRecomId', reply.data)
}

/** Of the groups that can be joined, the user's own is shared before the one that brought them here. */
const sharedGroup = ({ openGroups, groupId }: GoodsDetail) => {
  // A guest has no id, and without the check for it a record lacking a userId would count as the
  // guest's own. Someone invited to group 5 whose own open group is 6 shares 6; with no group of
  // their own, 5 stays.
  const { id } = getUser()
  return openGroups.records.value.find(({ userId }) => id && userId === id)?.groupId ?? groupId.value
}

/**
 * Leaves out undefined, null and empty text, which would otherwise travel as words such as
 * "undefined". Zero and false are kept, as "0" and "false".
 */
const given = (values: Record<string, unknown>): PageQuery =>
  Object.fromEntries(
    Object.entries(values)
      .filter(([, value]) => value !== undefined && value !== null && value !== '')
      .map(([key, value]) => [key, String(value)]),
  )

/** What a chat gets: the goods as they are sold here, in the sharer's name. */
export async function chatPayload(detail: GoodsDetail): Promise<SharePayload> {
  const { id, goodsSpu, doughId, isFromPay, grouponUser, dough_obj, Micro } = detail
  // Has to be finished before the link is built, because the id it stores is read from storage
  // further down.
  await recommend(id.value)
  setMarketStatisticsFunc(detail)

  const sharer = { sharer_user_code: getUser().userCode }
  const { shop_mode, current_shop_id, shop_name, page_type, MicroShopInfo } = AppStore
  // Outside shop mode 2 this is false, and spreading false adds no parameters.
  const shop = shop_mode === 2 && { shopId: current_shop_id, shopName: shop_name, pageType: page_type }
  const groupId = sharedGroup(detail)
  // Each condition is needed: if one fails, the share falls back to the goods themselves. This
  // link carries the id of grouponUser, and neither the goods id nor the recommendation.
  if (!Micro.value && isFromPay.value === '1' && doughId.value && groupId && grouponUser.value)
    return {
      title: dough_obj.value.shareTitle ?? '',
      path: writeUrl(
        'shopPackage/pages/groupon/groupon-user-detail/index',
        given({ id: grouponUser.value.id, ...sharer, ...shop }),
      ),
      imageUrl: dough_obj.value.picUrl ?? '',
    }
  // A pick-up point wins over a group buy, so its link never names a group. With neither, the
  // empty doughId is spread and adds nothing.
  const sale = Micro.value
    ? { Micro: 1, MicroShopInfo: JSON.stringify(MicroShopInfo) }
    : doughId.value && { groupId, doughId: doughId.value }
  return {
    title: goodsSpu.value.name ?? '',
    path: writeUrl(
      page,
      given({
        id: id.value,
        ...sale,
        ...sharer,
        cRecomHasGiftUserId: getStorage<string>('cRecomId'),
        ...shop,
      }),
    ),
    imageUrl: goodsSpu.value.picUrls?.[0] ?? '',
  }
}
