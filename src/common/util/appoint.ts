import { currentCause, stillInFront } from '@/platform/cause'
import { replaceStorage } from '@/platform/storage'
import { push, type QueryValues } from '@/platform/pages'
import { attempt, getSysconfig, goodsGet, listOf, shopInfoGet } from '@/utils/api'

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

interface ServiceSku {
  id: string
  salesPrice?: number | string
  picUrl?: string
  weight?: number
  volume?: number
}

export interface ServiceGoods {
  id: string
  name: string
  shopId?: string
  parentId?: string
  /** "0": one specification. */
  specType?: string
  skus?: ServiceSku[]
  picUrls?: string[]
  serviceExp?: { serviceTime?: number }
  [field: string]: unknown
}

const defaults: AppointSettings = { modes: ['normal'], enableShareTechnician: false, orderOnlyToStore: false }

/** The order line of a service, which the booking pages find under `param-orderConfirm`. */
export function serviceLine(goods: ServiceGoods, shopInfo: unknown) {
  const sku = goods.specType === '0' ? goods.skus?.[0] : undefined
  return {
    spuId: goods.id,
    skuId: sku?.id,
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

/** A service goods with its shop; nothing when a call fails. */
export async function readService(goodsId: string) {
  const goods = (await attempt(goodsGet<ServiceGoods>(goodsId)))?.data
  const shop = goods && (await attempt(shopInfoGet<{ name?: string }>(goods.shopId ?? '')))
  return shop && { goods, shop: shop.data }
}

/**
 * Leaves the service for the booking pages and opens the first of them; `query` goes along. Whoever has left the page
 * while the service was read stays where they are.
 */
export async function openBooking(
  { goods, shop }: NonNullable<Awaited<ReturnType<typeof readService>>>,
  query: QueryValues = {},
  page = '/appointPackage/pages/appointProject/appointProject',
) {
  if (!stillInFront(currentCause())) return undefined
  replaceStorage('param-orderConfirm', [serviceLine(goods, shop)])
  return push(page, {
    shop_id: goods.shopId ?? '',
    shop_name: shop?.name ?? '',
    serviceTime: goods.serviceExp?.serviceTime ?? 0,
    ...query,
  })
}

/** Opens the booking of a service goods; `params` go into the page's query. Opens nothing when a call fails. */
export async function toAppointProject({
  rightId = '',
  params = {},
}: {
  rightId?: string
  params?: QueryValues
}): Promise<void> {
  const service = await readService(rightId)
  const setting =
    service && (await attempt(getSysconfig<AppointSettings | undefined>({ key: 'appointment' })))
  if (!setting) return
  const { modes: given, ...flags } = setting.data ?? defaults
  const modes = listOf(given)
  const tickets = modes.includes('baby')
  await openBooking(
    service,
    {
      appointIdWithpage: params.packageId ?? '',
      modes: modes.join(','),
      ...((tickets || modes.includes('share')) && {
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
