// What the goods page asks the servers for. Only the goods themselves are waited for: what stands around them comes
// when it comes, and is left out when it doesn't.
import { takeShop } from '@/app/currentShop'
import { globalData } from '@/app/globalData'
import { renewCartCount } from '@/app/launch'
import { AppStore } from '@/app/store'
import type { AppointSettings } from '@/common/util/appoint'
import { knowRewardTerms } from '@/components/goods/rewardTerms'
import { withCause } from '@/platform/cause'
import { readJson } from '@/platform/json'
import { log } from '@/platform/log'
import { switchTab } from '@/platform/pages'
import {
  attempt,
  couponinfonewGetBySpuId,
  cycleMarketSku,
  getGoodsAttribute,
  getNewbornGoodsInfo,
  getPre,
  getSysconfig,
  getTenantInfo,
  goodsAppraisesPage,
  goodsGet as readGoods,
  goodsPage,
  goodsSpecGet as readSpecs,
  inBackground,
  listEnsureBySpuId,
  listOf,
  setMarketStatistics,
  simpleShopInfoGet,
  withoutMask,
  type ApiReply,
  type GoodsAttribute,
  type SpuRecord,
} from '@/utils/api'
import { activityList, hasBegun, isOver, ruleOf, startOf, underActivity } from './activityPrices'
import { saysGone } from '@/utils/saysGone'
import type { GoodsDetail, RewardQuestion } from './goodsDetail'
import { isAhead } from './priceBand'

/** What a call knows of the goods; nothing when it has failed, or when there are none any more. */
export async function answerOf<T>(
  { gone }: GoodsDetail,
  call: Promise<ApiReply<T | null>>,
): Promise<T | undefined> {
  try {
    const { data } = await call
    gone.value = !data
    return data ?? undefined
  } catch (failure) {
    if (failure instanceof Error) throw failure
    gone.value = saysGone(failure)
    return undefined
  }
}

/** The goods at their own page: in an activity that has begun they already stand under its terms. */
export async function goodsGet(detail: GoodsDetail): Promise<void> {
  const found = await answerOf(detail, readGoods(detail.id.value))
  if (!found) return
  // A quantity that the user has chosen stays when the goods are read again.
  if (!detail.goodsSpu.value.id)
    detail.startSaleNum.value = detail.cartNum.value = Number(found.startSaleNum) || 1
  // Packages have prices of their own, whatever activity the goods are in by themselves.
  const goods = detail.packageId.value ? { ...found, marketBaseRule: null } : found
  takeGoods(detail, goods)

  const rule = ruleOf(goods)
  if (!rule) return
  const ahead = isAhead(rule)
  if (!ahead && !hasBegun(rule)) return void (detail.specialOfferBeStart.value = true)
  if (!takeActivity(detail)) return
  detail.newborn_obj.value = { ...startOf(rule), activityId: ahead ? '' : rule.id }
  detail.priceTitle_type.value = 1
}

/** The goods as the activity of the query offers them. */
export async function getNewbornGoodsInfoFunc(detail: GoodsDetail): Promise<void> {
  const { activityId = '' } = detail.options.value
  const goods = await answerOf(
    detail,
    // The page tells itself what has become of it.
    withCause({ withoutMask: true, withoutMessage: true }, () =>
      getNewbornGoodsInfo({ activityId, spuId: detail.id.value }),
    ),
  )
  if (!goods) {
    if (!detail.gone.value) return
    // The activity is over: the goods may still be sold by themselves.
    detail.options.value = { ...detail.options.value, activityId: undefined }
    return goodsGet(detail)
  }
  takeGoods(detail, goods)

  const rule = ruleOf(goods)
  if (!rule) return
  if (!hasBegun(rule)) return void (detail.specialOfferBeStart.value = true)
  const over = isOver(rule)
  if (!over && !takeActivity(detail)) return
  detail.newborn_obj.value = { ...startOf(rule), activityId: over ? '' : activityId }
  // Whoever comes for a seckill is told that it is over.
  if (!over || Number(rule.type) === 2) detail.priceTitle_type.value = 1
}

function takeGoods(detail: GoodsDetail, goods: SpuRecord) {
  const { marketActivities, goodsType, serviceExp, packageExp } = goods
  const activities = listOf(marketActivities)
  const isFirst = !detail.goodsSpu.value.id
  // What was in force when the goods were read before may be over.
  detail.newborn_obj.value = {
    ...detail.newborn_obj.value,
    activityId: detail.options.value.activityId ?? '',
  }
  detail.specialOfferBeStart.value = false
  detail.priceTitle_type.value = -1
  detail.goodsSpu.value = activities.length ? { ...goods, activityList: activityList(activities) } : goods
  detail.market_full_ids.value = activities.map(({ id }) => id)
  detail.card.value = Boolean(packageExp)
  detail.isShowCart.value = Number(goodsType) === 2 && Number(serviceExp?.isReserve) === 1 ? 1 : 0
  takeOnlySku(detail)
  if (isFirst) accompany(detail)
}

/** Goods without a choice are bought as their first variant. One that the user has chosen stays chosen. */
export function takeOnlySku({ goodsSpu, goodsSku }: GoodsDetail) {
  const { specType, skus } = goodsSpu.value
  const chosen =
    String(specType) === '0' ? skus?.[0] : listOf(skus).find(({ id }) => id === goodsSku.value.id)
  goodsSku.value = chosen ?? {}
}

function takeActivity(detail: GoodsDetail): boolean {
  const goods = underActivity(detail.goodsSpu.value)
  if (!goods) return false
  detail.goodsSpu.value = goods
  takeOnlySku(detail)
  return true
}

/** Starts what comes with any goods, once they stand in `goodsSpu` at the prices that the server sent. */
export function accompany(detail: GoodsDetail) {
  const { shopId, fromSource, description } = detail.goodsSpu.value
  void goodsSpecGet(detail)
  void shopInfoGet(detail, shopId)
  void couponInfoPage(detail, shopId)
  void setPreeChild(detail)
  if (Number(fromSource) === 8 && description) detail.JDDescriptionImgs.value = picturesOf(description)
  // The first screen is drawn before the long text below it.
  setTimeout(() => (detail.article_description.value = description ?? ''), 300)
}

/** The description of goods from the outside procurement platform is a list of pictures. */
function picturesOf(description: string): string[] {
  try {
    const pictures = readJson(description)
    return Array.isArray(pictures) ? pictures.filter((one): one is string => typeof one === 'string') : []
  } catch (fault) {
    log.warn('a description that is no list of pictures', fault)
    return []
  }
}

/** The periodic purchase that the page was opened for. */
export async function getCycleMarket({ packageId, cycleMarketSkuInfo }: GoodsDetail): Promise<void> {
  const reply = await attempt(withoutMask(() => cycleMarketSku(packageId.value)))
  cycleMarketSkuInfo.value = reply?.data ?? {}
}

async function goodsSpecGet({ id, goodsSpecData }: GoodsDetail) {
  const reply = await attempt(withoutMask(() => readSpecs({ spuId: id.value })))
  // The user may have chosen from an earlier reply.
  if (!goodsSpecData.value.length)
    goodsSpecData.value = listOf(reply?.data).map((group) => ({ ...group, checked: '' }))
}

/** Asks again for what a purchase needs and the page has missed. */
export function catchUp(detail: GoodsDetail) {
  const { goodsSpu, goodsSpecData, shopInfo, packageId, cycleMarketSkuInfo } = detail
  const { specType, shopId } = goodsSpu.value
  if (!shopInfo.value) void shopInfoGet(detail, shopId)
  if (packageId.value) {
    if (!cycleMarketSkuInfo.value.skuId) void getCycleMarket(detail)
  } else if (String(specType) !== '0' && !goodsSpecData.value.length) void goodsSpecGet(detail)
}

async function shopInfoGet(detail: GoodsDetail, shopId: SpuRecord['shopId']) {
  if (!shopId) return
  const reply = await inBackground(() => simpleShopInfoGet(shopId))
  if (!reply?.data) return
  detail.shopInfo.value = detail.toFollow.value = reply.data
  followShop(detail)
}

/**
 * Users who are locked to shops see their goods only, and are customers of the one whose goods they look at. Who has
 * gone on to another page keeps it until they are back.
 */
export function followShop({ page, toFollow }: GoodsDetail) {
  const shop = toFollow.value
  if (!shop || !page.shown) return
  toFollow.value = undefined
  const { id } = shop
  const { shop_mode, bindShop_data, shop_id, current_shop_id } = AppStore
  if (shop_mode !== 2 || Number(bindShop_data.switchShopType) !== 1) return
  const shops = bindShop_data.availableShops ?? []
  const isTheirs = shops.some((shop) => String(shop.shopId) === id || String(shop.id) === id)
  if (shops.length && !isTheirs) return void attempt(switchTab('/pages/index/index'))
  // Home would be drawn anew, and lose the user's place.
  if (String(current_shop_id) === id && (isTheirs || String(shop_id) === id)) return
  takeShop(shop)
  globalData.needRefreshIndex = true
}

async function couponInfoPage({ goodsSpu, couponInfoList }: GoodsDetail, shopId: SpuRecord['shopId']) {
  const reply = await inBackground(() =>
    couponinfonewGetBySpuId({
      searchCount: false,
      current: 1,
      size: 50,
      ascs: 'sort',
      descs: '',
      spuId: goodsSpu.value.id,
      ...(shopId && { belongId: shopId, belongFlag: 2 }),
    }),
  )
  couponInfoList.value = listOf(reply?.data?.records)
}

/** What stands on the page besides the goods and needs only their id. */
export function loadSurroundings(detail: GoodsDetail) {
  const spuId = detail.id.value
  void renewCartCount()
  void inBackground(() => listEnsureBySpuId({ spuId })).then(
    (reply) => (detail.ensureList.value = listOf(reply?.data)),
  )
  void inBackground(() => getGoodsAttribute({ spuId })).then(
    (reply) => (detail.spuAttribute.value = listOf(reply?.data).map(withChosenOptions)),
  )
  if (detail.contactAgent.value)
    void inBackground(() => getTenantInfo()).then((reply) => (detail.tenantInfo.value = reply?.data ?? null))
}

/** What buyers say, and more from the same shop: for those who read on. */
export function loadBelow({ id, goodsSpu, goodsAppraises, goodsListRecom }: GoodsDetail) {
  const spuId = id.value
  void inBackground(() => goodsAppraisesPage({ current: 1, size: 3, descs: 'create_time', spuId })).then(
    (reply) => (goodsAppraises.value = reply?.data ?? {}),
  )
  const { shopId } = goodsSpu.value
  if (!shopId) return
  void inBackground(() => goodsPage({ current: 1, size: 6, shopId })).then(
    (reply) => (goodsListRecom.value = listOf(reply?.data?.records)),
  )
}

const withChosenOptions = (attribute: GoodsAttribute): GoodsAttribute => ({
  ...attribute,
  goodsAttributeOptionList: listOf(attribute.goodsAttributeOptionList).filter(({ checked }) => checked),
})

/** How the tenant takes appointments, for services. */
export async function loadAppointConfig({ appointConfig }: GoodsDetail): Promise<void> {
  const reply = await attempt(getSysconfig<AppointSettings | null>({ key: 'appointment' }))
  if (reply?.data) appointConfig.value = reply.data
}

/** What the chooser tells of a new quantity or variant. */
export interface EstimateChange {
  quantity?: number
  skuId?: string
  salesPrice?: number | string
}

/** Asks what the user would earn with the purchase. Only the newest question counts. */
export async function setPreeChild(detail: GoodsDetail, change: EstimateChange = {}): Promise<void> {
  const { id, skus, marketBaseRule } = detail.goodsSpu.value
  const first = skus?.[0]
  if (!first) return
  const { PreObj, PreNum } = detail
  const known: RewardQuestion = PreObj.value ?? {
    spuId: id,
    skuId: first.id,
    quantity: 1,
    salePrice: first.salesPrice,
    ...(marketBaseRule && { marketId: marketBaseRule.id }),
  }
  const asked = {
    ...known,
    ...(change.quantity && { quantity: change.quantity }),
    ...(change.skuId && { skuId: change.skuId }),
    ...(change.salesPrice && { salePrice: change.salesPrice }),
  }
  PreObj.value = asked
  await knowRewardTerms()
  // What the order doesn't take off would be a promise that nobody keeps.
  if (!AppStore.canShow || !AppStore.canDeduct) return
  const reply = await inBackground(() => getPre([asked]))
  if (reply && PreObj.value === asked) PreNum.value = reply.data?.[0]?.disAwardPrice ?? 0
}

/** Counts a share for the activities that the goods are in. */
export function setMarketStatisticsFunc({ market_full_ids, newborn_obj }: GoodsDetail) {
  const activityIds = [...market_full_ids.value, newborn_obj.value.activityId].filter(Boolean)
  if (activityIds.length) void inBackground(() => setMarketStatistics({ activityIds }))
}
