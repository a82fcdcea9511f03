import { $onLaunched } from '@/app/launch'
import { appConfig } from '@/app/config'
import { getUser, renewUser } from '@/app/session'
import { AppStore } from '@/app/store'
import { accAdd } from '@/common/decimal'
import { getStorage, storeForTab } from '@/platform/storage'
import {
  attempt,
  getCouponsBeforeOrder,
  getPre,
  getUserSumary,
  inBackground,
  listOf,
  orderMarketTypes,
  userAddressPage,
  userInfoGet,
  withoutMask,
  type CouponRecord,
  type OrderConfirmLine,
  type SparedReward,
} from '@/utils/api'
import { readAddress } from '@/components/address/ownAddress'
import { knowRewardTerms } from '@/components/goods/rewardTerms'
import { hasCode } from '@/common/isCode'
import { knowsBuyer } from '@/utils/globalFun'
import { actingFirmId, type Checkout, type ShopGoods } from './checkout'
import { keepOffered, platform } from './couponChoice'
import { labourAmounts } from './labourPoints'
import { expectPrice, setPriceComputer } from './pricing'
import { checkOutSku } from './supplier'

/** The phone number that the last order was placed with. */
export interface LastOrder {
  buyersPhone?: string
  currentTimeStamp?: number
}

/** Whose order it is and where it goes, then its goods. */
export async function loadOrder(checkout: Checkout): Promise<void> {
  if (!checkout.knowsFirm) {
    if (!(await knowsBuyer())) return void (checkout.state.value = 'failed')
    Object.assign(checkout, { enterpriseId: actingFirmId(), knowsFirm: true })
  }
  const terms = knowRewardTerms()
  await loadBuyer(checkout)
  const knewTerms = AppStore.canDeduct
  await orderConfirmDo(checkout)
  // The order doesn't wait for what a distributor saves.
  await terms
  if (!knewTerms && AppStore.canDeduct) await inBackground(() => readSpared(checkout, checkout.listTwo.value))
}

/** Fills the page. */
export async function openCheckout(checkout: Checkout): Promise<void> {
  await $onLaunched
  // Some servers send a number, or null for none.
  const phone = String(getUser().phone ?? '')
  checkout.knowsPhone.value = Boolean(phone)
  checkout.buyersPhone.value ||= checkout.purchase.value.Micro
    ? (getStorage<LastOrder>('userConfirmOrderInfo') || {}).buyersPhone || ''
    : phone
  await loadOrder(checkout)
}

async function readDefault() {
  const { data } = await userAddressPage({ searchCount: false, current: 1, size: 1, isDefault: '1' })
  return { data: listOf(data?.records)[0] }
}

/** Reads what isn't known yet of the buyer, and where the goods go. */
async function loadBuyer(checkout: Checkout): Promise<void> {
  const { userInfo, userAddress } = checkout
  if (!userInfo.value.id) {
    void loadBalances(checkout)
    void loadUser(checkout)
  }
  const { id } = userAddress.value
  // It may have been corrected or deleted on another phone.
  const reply = await attempt(id ? readAddress(id) : readDefault())
  // The buyer may have picked one meanwhile.
  if (reply && userAddress.value.id === id) userAddress.value = reply.data ?? {}
}

async function loadUser({ userInfo }: Checkout) {
  const reply = await attempt(userInfoGet())
  if (reply?.data && renewUser(reply.data)) userInfo.value = reply.data
}

async function loadBalances({ labourBalance }: Checkout) {
  const reply = await attempt(
    getUserSumary({
      assetTypes: '50,51,52',
    }),
  )
  const types = { gold: 50, silver: 51, copper: 52 }
  const balanceOf = (type: number) =>
    Number(listOf(reply?.data).find(({ assetType }) => Number(assetType) === type)?.current) || 0
  labourBalance.value = labourAmounts((kind) => balanceOf(types[kind]))
}

/** The line that starts a group names its activity alone: as what a full reduction is named by elsewhere. */
function withMarks(line: OrderConfirmLine): OrderConfirmLine {
  if (line.orderType !== '2' || line.orderMarketType) return line
  const newbornId = line.marketId ?? ''
  return { ...line, marketId: '', newbornId, orderMarketType: orderMarketTypes.groupBuy, relationId: '' }
}

const handOverKey = 'param-orderConfirm'

/** The goods that another page has handed over. */
export function handedOver(): OrderConfirmLine[] {
  const stored = getStorage<OrderConfirmLine[]>(handOverKey)
  return (Array.isArray(stored) ? stored : []).map(withMarks)
}

/** A purchase begun from a page above has left its goods there: after a reload or a sign-in they would stand here. */
export function handOverAgain({ listTwo }: Checkout) {
  if (listTwo.value.length) storeForTab(handOverKey, listTwo.value)
}

/** Reads the goods that another page has handed over, and prices them. The choices that they allow stay. */
export async function orderConfirmDo(checkout: Checkout): Promise<void> {
  const isNewest = expectPrice(checkout)
  // By now the record may hold another purchase, begun from a page above this one.
  const lines = checkout.listTwo.value.length ? checkout.listTwo.value : handedOver()
  const isTold = await readSpared(checkout, lines)
  if (!isNewest()) return
  if (!isTold) {
    checkout.isPricing.value = false
    checkout.canPlaceOrders.value = false
    if (!checkout.listTwo.value.length) checkout.state.value = 'failed'
    return
  }
  checkout.listTwo.value = lines
  checkout.state.value = 'ready'
  if (!lines.length) return
  checkOutSku(checkout)
  void isCouponShop(checkout)
  void isCouponTenantId(checkout)
  await setPriceComputer(checkout)
}

/** Reads what a distributor saves with the goods. False when the server doesn't tell. */
async function readSpared(checkout: Checkout, lines: OrderConfirmLine[]): Promise<boolean> {
  const spared = await distribution(lines)
  if (!spared) return false
  checkout.canDeduct.value = Object.fromEntries(
    spared.map(({ skuId, disAwardPrice }) => [skuId, Number(disAwardPrice) || 0]),
  )
  checkout.disAwardPriceSum.value = spared.reduce((sum, { disAwardPrice }) => accAdd(sum, disAwardPrice), 0)
  return true
}

/** What a distributor saves with the goods; nothing when the server doesn't say. */
async function distribution(lines: OrderConfirmLine[]): Promise<SparedReward[] | undefined> {
  if (!AppStore.canDeduct || !lines.length) return []
  const reply = await attempt(
    getPre(
      lines.map(({ quantity, salesPrice, spuId, skuId, newbornId }) => ({
        quantity,
        salePrice: salesPrice,
        spuId,
        skuId,
        marketId: newbornId || undefined,
      })),
    ),
  )
  return reply && listOf(reply.data)
}

/** The coupons that the user holds and may use for the goods; nothing when the server doesn't say. */
async function couponUserPage(
  { purchase }: Checkout,
  belongId: string,
  belongFlag: 1 | 2,
  lines: OrderConfirmLine[],
): Promise<CouponRecord[] | undefined> {
  const reply = await attempt(
    getCouponsBeforeOrder({
      searchCount: false,
      current: 1,
      size: 50,
      descs: 'create_time',
      belongId,
      belongFlag,
      spus: lines.map(({ spuId, marketId, activityId }) => ({
        spuId,
        marketId: purchase.value.isCycle ? '' : marketId || '',
        activityId: activityId || '',
      })),
    }),
  )
  if (!hasCode(reply, 0)) return undefined
  return listOf(reply!.data?.records).filter(({ couponUser, canUse }) => couponUser && canUse)
}

function keepChosen(checkout: Checkout, owner: string, offered: CouponRecord[]) {
  const kept = keepOffered(checkout.coupons.value, owner, offered)
  if (kept.length === checkout.coupons.value.length) return
  checkout.coupons.value = kept
  void setPriceComputer(checkout)
}

/** Each shop answers for itself. */
const isCouponShop = (checkout: Checkout) =>
  Promise.all(checkout.shopArr.value.map((shop) => loadShopCoupons(checkout, shop)))

async function loadShopCoupons(checkout: Checkout, { id, goodsList }: ShopGoods) {
  const offered = await couponUserPage(checkout, id, 2, goodsList)
  if (!offered) return
  const own = offered.filter(({ shopInfo }) => shopInfo?.id === id)
  checkout.shopCoupons.value = { ...checkout.shopCoupons.value, [id]: own }
  keepChosen(checkout, id, own)
}

async function isCouponTenantId(checkout: Checkout) {
  const offered = await couponUserPage(checkout, appConfig.tenantId, 1, checkout.listTwo.value)
  if (!offered) return
  checkout.CouponTenantIdList.value = offered
  keepChosen(checkout, platform, offered)
}

/**
 * Prices the goods anew after a refusal or an outage. What didn't come before is read first. The refusal may have been
 * about a coupon that was spent on another phone, or is over: what the server no longer offers is given back.
 */
export async function priceAnew(checkout: Checkout): Promise<void> {
  const isNewest = expectPrice(checkout)
  await withoutMask(() =>
    Promise.all([loadBuyer(checkout), isCouponShop(checkout), isCouponTenantId(checkout)]),
  )
  checkOutSku(checkout)
  // Something was given back, which has been priced.
  if (isNewest()) await setPriceComputer(checkout)
}
