import { t } from '@/app/translator'
import { isSignedInToBuy } from '@/components/askLogin'
import { plainLine, promotionLine } from '@/components/goods/chooser/orderLine'
import { confirmOrder, traitsOf } from '@/components/promotions/confirmOrder'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showToast } from '@/platform/dialogs'
import {
  attempt,
  grouponInfoGet,
  grouponUserGet,
  grouponUserPage as readMembers,
  listOf,
  orderMarketTypes,
  type OrderConfirmLine,
} from '@/utils/api'
import { useGoodsDetail, type GoodsDetail } from './goodsDetail'
import { accompany, answerOf, takeOnlySku } from './goodsLoads'

/** Loads the group buy in place of the goods: they stand under its name and picture, with the one variant it sells. */
export async function getDoughInfoFunc(detail: GoodsDetail): Promise<void> {
  const found = await answerOf(detail, grouponInfoGet(detail.doughId.value))
  if (!found) return
  const { goodsSpu, goodsSku, shopInfo, ...groupBuy } = found
  const isFirst = !detail.goodsSpu.value.id
  const goods = goodsSpu ?? { id: detail.id.value }
  detail.card.value = Boolean(goods.packageExp)
  detail.dough_obj.value = { ...groupBuy, priceDown: goods.priceDown ?? '' }
  detail.goodsSku_Dough.value = goodsSku ?? null
  detail.goodsSpu.value = {
    ...goods,
    name: groupBuy.name,
    picUrls: groupBuy.picUrl ? [groupBuy.picUrl] : [],
    videoUrls: null,
    skus: goodsSku ? [goodsSku] : null,
    // A seckill that the goods are in besides would offer its buttons here.
    marketBaseRule: null,
  }
  detail.shopInfo.value ??= shopInfo ?? null
  detail.isShowCart.value = Number(goods.goodsType) === 2 && Number(goods.serviceExp?.isReserve) === 1 ? 1 : 0
  detail.priceTitle_type.value = 2
  takeOnlySku(detail)
  if (isFirst) accompany(detail)
  void detail.openGroups.refresh()
}

/** Reads who is in the group that a link names. Gives whether it has come. */
export async function readGroup(detail: GoodsDetail): Promise<boolean> {
  const { doughId, groupId, grouponUser, grouponUserDetailList } = detail
  if (!doughId.value || !groupId.value) return false
  const [group, members] = await Promise.all([
    attempt(grouponUserGet(groupId.value)),
    attempt(
      readMembers({
        groupId: groupId.value,
        searchCount: false,
        current: 1,
        size: 100,
        descs: 'create_time',
      }),
    ),
  ])
  if (!group?.data || !members) return false
  grouponUser.value = group.data
  grouponUserDetailList.value = listOf(members.data?.records)
  return true
}

/** Opens the invitation of a link that names a group. */
export async function grouponUserPage(detail: GoodsDetail): Promise<void> {
  if (await readGroup(detail)) detail.groupShare_visible.value = true
}

/** Goods of a group buy are bought without a choice: it sells one variant. */
export function useGroupBuy() {
  const { goodsSpu, goodsSku_Dough, dough_obj, shopInfo } = useGoodsDetail()

  const variant = () => ({ goods: goodsSpu.value, sku: goodsSku_Dough.value!, shopInfo: shopInfo.value })
  const confirm = (line: OrderConfirmLine) =>
    confirmOrder(line, { ...traitsOf(goodsSpu.value), goodsType: goodsSpu.value.goodsType })

  /** Buys at the ordinary price, alone. */
  const { submit: tobuy } = useSubmitGuard(async () => {
    if (!isSignedInToBuy()) return
    if (!goodsSku_Dough.value) return showToast(t('grouponDetail.commodities'))
    await confirm(plainLine(variant()))
  })

  /** Buys at the group's price: joins the group, or launches one. */
  const { submit: toGroupon } = useSubmitGuard(async (groupId: string = '') => {
    if (!isSignedInToBuy()) return
    const { id = '', status, enable, grouponPrice } = dough_obj.value
    if (String(status) !== '1') return showToast(t('grouponDetail.grouptemporarily'))
    if (String(enable) === '0') return showToast(t('grouponDetail.groupclosed'))
    if (!(Number(goodsSku_Dough.value?.stock) > 0)) return showToast(t('grouponDetail.commodities'))
    await confirm(
      promotionLine(variant(), {
        salesPrice: grouponPrice,
        orderType: '2',
        newbornId: id,
        orderMarketType: orderMarketTypes.groupBuy,
        relationId: groupId,
      }),
    )
  })

  return { tobuy, toGroupon }
}
