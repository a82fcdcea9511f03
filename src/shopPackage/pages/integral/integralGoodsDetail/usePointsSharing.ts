/*
 * Prepares goods for points for being shared, through the promotion panel and through the
 * platform's own sharing. Both take the goods from the ref when they run, so they work with what
 * has been loaded by then. Goods with integralAssist 1 take another way: a request for help is
 * recorded, and the link leads to this page's route instead of the ordinary goods page.
 */
import { computed, type Ref } from 'vue'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { onShare } from '@/common/js/share'
import { goodsDetail } from '@/components/goods/openGoods'
import { usePromotionShare } from '@/components/promotions/usePromotionShare'
import { readUrl, usePage } from '@/platform/pages'
import { attempt, integralAssistRecord, type SpuRecord } from '@/utils/api'

/** Goods for points as friends are told of them; some are sold only to whom friends help. */
export function usePointsSharing(id: Readonly<Ref<string>>, goodsSpu: Readonly<Ref<SpuRecord>>) {
  const { route } = usePage()
  const assistFullPoint = computed(() => isCode(goodsSpu.value.integralAssist, 1))
  // Rounds up, so '2.1' gives 3; a missing number becomes NaN and then 0.
  const assistNum = computed(() => Math.ceil(Number(goodsSpu.value.assistNum)) || 0)

  const panel = usePromotionShare(() => {
    const { name, picUrls, priceDown, saleNum, sellPoint } = goodsSpu.value
    return {
      id: goodsSpu.value.id,
      query: { id: goodsSpu.value.id },
      title: t('goodsDetail.recommendyou'),
      name,
      picture: picUrls?.[0],
      sellPoint,
      priceLabel: '只需',
      price: priceDown,
      side: `${t('shopList.Sold')}${saleNum ?? 0}`,
      call: t('shopDetail.comebuy'),
    }
  })

  // Chats are told more than the panel's friends: who asks, and for which goods.
  onShare(async () => {
    const { id: spuId, name = '', picUrls } = goodsSpu.value
    const query = { id: spuId, sharer_user_code: getUser().userCode || undefined, pointsId: id.value }
    const imageUrl = picUrls?.[0] ?? ''
    if (!assistFullPoint.value) return { title: name, path: readUrl(goodsDetail, query).url, imageUrl }
    // The link waits for this call to settle, but its result is not looked at: the path is the
    // same either way.
    await attempt(integralAssistRecord({ spuId, pointsId: id.value }))
    return { title: '你的好友正在寻求助力，是兄弟就帮他一把', path: readUrl(route, query).url, imageUrl }
  })

  return { assistFullPoint, assistNum, ...panel }
}
