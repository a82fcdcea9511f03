import { replaceStorage } from '@/platform/storage'
import { push, type QueryValues } from '@/platform/pages'
import { attempt, getSysconfig, goodsGet, shopInfoGet } from '@/utils/api'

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

/** Opens the booking of a service goods; `params` go into the page's query. Opens nothing when a call fails. */
export async function toAppointProject({
  rightId = '',
  params = {},
}: {
  rightId?: string
  params?: QueryValues
}): Promise<void> {
  const goods = (await attempt(goodsGet<ServiceGoods>(rightId)))?.data
  if (!goods) return
  const shop = await attempt(shopInfoGet<{ name?: string }>(goods.shopId ?? ''))
  if (!shop) return
  replaceStorage('param-orderConfirm', [serviceLine(goods, shop.data)])

  const setting = await attempt(getSysconfig<AppointSettings | undefined>({ key: 'appointment' }))
  if (!setting) return
  const { modes = [], ...flags } = setting.data ?? defaults
  const tickets = modes.includes('baby')
  await push(
    tickets
      ? '/appointPackage/pages/buyticket/buyticket'
      : '/appointPackage/pages/appointProject/appointProject',
    {
      shop_id: goods.shopId ?? '',
      shop_name: shop.data?.name ?? '',
      serviceTime: goods.serviceExp?.serviceTime ?? 0,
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
  )
}
