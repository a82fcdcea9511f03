import { t } from '@/app/translator'
import { currentCause, stillInFront } from '@/platform/cause'
import { showToast } from '@/platform/dialogs'
import { storeForTab } from '@/platform/storage'
import { push, type QueryValues } from '@/platform/pages'
import {
  attempt,
  getSysconfig,
  goodsGet,
  listOf,
  shopInfoGet,
  type SkuRecord,
  type SpuRecord,
} from '@/utils/api'
import { knowsBuyer } from '@/utils/globalFun'
import { isCode } from '../isCode'

/** The tenant's setting "appointment". */
export interface AppointSettings {
  /** "normal", "share", "baby" (tickets), "multiShop". */
  modes: string[]
  enableShareTechnician?: boolean
  orderOnlyToStore?: boolean
  orderOnlyToTechnician?: boolean
  allowRobOrder?: boolean
  allowAddShareTechnician?: boolean
}

/** A service, whose variants may have the price of a list. */
type ServiceGoods = Omit<SpuRecord, 'skus'> & {
  skus?: (Omit<SkuRecord, 'salesPrice'> & { salesPrice?: number | string })[] | null
}

const defaults: AppointSettings = { modes: ['normal'], enableShareTechnician: false, orderOnlyToStore: false }

/** A variant of a service, as the line of an order names it. */
interface Variant {
  skuId?: string
  specInfo?: string | null
}

/** The order line of a service, which the booking pages find under `param-orderConfirm`. */
export function serviceLine(goods: ServiceGoods, shopInfo: unknown, chosen?: Variant) {
  const skus = listOf(goods.skus)
  const sku =
    skus.find(({ id }) => isCode(chosen?.skuId, id)) ?? (isCode(goods.specType, 0) ? skus[0] : undefined)
  return {
    spuId: goods.id,
    skuId: chosen?.skuId ?? sku?.id,
    specInfo: chosen?.specInfo || undefined,
    shopId: goods.shopId ?? '',
    quantity: 1,
    salesPrice: sku?.salesPrice,
    spuName: goods.name,
    shopInfo,
    picUrl: sku?.picUrl || goods.picUrls?.[0],
    pointsDeductSwitch: goods.pointsDeductSwitch,
    pointsDeductScale: goods.pointsDeductScale,
    pointsDeductAmount: goods.pointsDeductAmount,
    pointsGiveSwitch: goods.pointsGiveSwitch,
    pointsGiveNum: goods.pointsGiveNum,
    freightTemplat: goods.freightTemplat,
    weight: sku?.weight,
    volume: sku?.volume,
    remarkGroup: goods.remarkGroup,
    parentId: goods.parentId,
    serviceSupport: goods.serviceSupport,
  }
}

/** Says that a call has failed which doesn't say so by itself. */
function tellFailure() {
  if (stillInFront(currentCause())) showToast(t('goodsDetail.networkBusy'))
}

interface Service {
  goods: ServiceGoods
  shop: { name?: string } | null
  /** The variant that an order has paid for. */
  paid?: Variant
}

/** A service goods with its shop; nothing when a call fails, which the user has been told. */
export async function readService(goodsId: string): Promise<Service | undefined> {
  const reply = await attempt(goodsGet(goodsId))
  if (!reply) return undefined
  const { data: goods } = reply
  const shop = goods && (await attempt(shopInfoGet(goods.shopId ?? '')))
  if (shop) return { goods, shop: shop.data }
  tellFailure()
}

/**
 * Leaves the service for the booking pages and opens the first of them; `query` goes along. Where there are variants to
 * choose among, that is the page of the goods. Whoever has left the page while the service was read stays where they are.
 */
export async function openBooking(
  { goods, shop, paid }: Service,
  query: QueryValues = {},
  page = '/appointPackage/pages/appointProject/appointProject',
) {
  if (!stillInFront(currentCause())) return undefined
  const line = serviceLine(goods, shop, paid)
  if (!line.skuId && !paid && listOf(goods.skus).length) {
    const { appointIdWithpage } = query
    return push('/shopPackage/pages/goods/goods-detail/index', { id: goods.id, appointIdWithpage })
  }
  storeForTab('param-orderConfirm', [line])
  if (!(await knowsBuyer())) return undefined
  return push(page, {
    shop_id: goods.shopId ?? '',
    serviceTime: goods.serviceExp?.serviceTime ?? 0,
    ...query,
  })
}

/**
 * Opens the booking of a service goods; `params` go into the page's query, `paid` is the variant that an order has paid
 * for. Opens nothing when a call fails.
 */
export async function toAppointProject({
  rightId = '',
  params = {},
  paid,
}: {
  rightId?: string
  params?: QueryValues
  paid?: Variant
}): Promise<void> {
  const service = await readService(rightId)
  if (!service) return
  const setting = await attempt(getSysconfig<AppointSettings | undefined>({ key: 'appointment' }))
  if (!setting) return tellFailure()
  const { modes: given, ...flags } = setting.data ?? defaults
  const modes = listOf(given)
  // What a card holds has been paid for: a ticket would be sold once more.
  const tickets = modes.includes('baby') && !params.packageId
  await openBooking(
    { ...service, paid },
    {
      appointIdWithpage: params.packageId ?? '',
      modes: modes.join(','),
      ...((modes.includes('baby') || modes.includes('share')) && {
        type: 2,
        enableShareTechnician: flags.enableShareTechnician ?? '',
        orderOnlyToStore: flags.orderOnlyToStore ?? '',
        orderOnlyToTechnician: flags.orderOnlyToTechnician ?? '',
      }),
      ...params,
    },
    tickets ? '/appointPackage/pages/buyticket/buyticket' : undefined,
  )
}
