import { getUser } from '@/app/session'
import { AppStore } from '@/app/store'
import type { AppointSettings } from '@/common/util/appoint'
import { readUrl, type QueryValues } from '@/platform/pages'
import {
  listOf,
  type CycleMarketSku,
  type CyclePackage,
  type ShopRecord,
  type SkuRecord,
  type SpuRecord,
} from '@/utils/api'
import type { DeliveryOption } from './delivery'
import { soldForPoints } from './orderLine'

const orderConfirm = '/shopPackage/pages/order/order-confirm/index'
const courseConfirm = '/microClass/pages/order/order-confirm/index'

/** The person who brings the buyer in as an agent. */
export interface Referrer {
  uid?: string | number
}

/** Some goods make their buyer an agent; then somebody has to have brought the buyer in. */
export const needsReferrer = ({ agentUpgrade }: Partial<SpuRecord>) =>
  Boolean(agentUpgrade) && Number(AppStore.dis_mode) === 0 && Number(getUser().disType) !== 3

const referred = (goods: SpuRecord, referrer?: Referrer | null): QueryValues => ({
  agent_userid: needsReferrer(goods) ? referrer?.uid : undefined,
})

export const isService = ({ goodsType }: Partial<SpuRecord>) => Number(goodsType) === 2
export const isBookable = (goods: Pick<SpuRecord, 'goodsType' | 'serviceExp'>) =>
  isService(goods) && Number(goods.serviceExp?.isReserve) === 1

interface Purchase {
  goods: SpuRecord
  sku: Partial<SkuRecord>
  shopInfo: Partial<ShopRecord>
  appointConfig: AppointSettings
  /** Collected at a pick-up point. */
  Micro?: boolean
  /** A package card. */
  card?: boolean
  /** A course, which has a confirmation of its own. */
  isClassOrder?: boolean
  /** The technician whose page led to the goods. */
  appointId?: string
  /** The package card that pays for the booking. */
  appointIdWithpage?: string
  referrer?: Referrer | null
}

function booking(purchase: Purchase): [string, QueryValues] {
  const { goods, sku, appointConfig, appointId, appointIdWithpage } = purchase
  const { enableShareTechnician = false, orderOnlyToStore = false } = appointConfig
  const modes = listOf(appointConfig.modes)
  // Only the ordinary booking takes a visit off a card.
  const sells = (mode: string) => modes.includes(mode) && !appointIdWithpage
  const place = {
    shop_id: sku.shopId,
    serviceTime: goods.serviceExp?.serviceTime,
  }
  const shared = { ...place, type: 2, enableShareTechnician, orderOnlyToStore }
  if (sells('baby')) return ['/appointPackage/pages/buyticket/buyticket', shared]
  if (sells('share'))
    return [
      '/appointPackage/pages/comfirmOrder/interComfirmOrder',
      { ...shared, orderOnlyToTechnician: appointConfig.orderOnlyToTechnician ?? false },
    ]
  return [
    '/appointPackage/pages/appointProject/appointProject',
    { ...place, modes: modes.join(','), appoint_id: appointId || undefined },
  ]
}

function ordinary(purchase: Purchase): [string, QueryValues] {
  const { goods, card, appointIdWithpage } = purchase
  const document = Number(goods.extras?.isCollectionDocument) === 1
  const [path, query] = isBookable(purchase.goods)
    ? booking(purchase)
    : [
        orderConfirm,
        {
          goodsType: goods.goodsType,
          card: card ? 1 : undefined,
          isCollectionDocument: document ? 1 : undefined,
        },
      ]
  return [path, { ...query, appointIdWithpage: (isService(goods) && appointIdWithpage) || undefined }]
}

/** The page on which the purchase of a variant goes on: a booking page or the order confirmation. */
export function purchaseRoute(purchase: Purchase): string {
  const { goods, Micro, isClassOrder, referrer } = purchase
  const { goodsType } = goods
  if (isClassOrder)
    return readUrl(courseConfirm, Micro ? { Micro: 1 } : soldForPoints(goods) ? { coin: 1 } : {}).url
  const [path, query] = Micro
    ? [orderConfirm, { Micro: 1, goodsType }]
    : soldForPoints(goods)
      ? [orderConfirm, { coin: 1, goodsType }]
      : ordinary(purchase)
  return readUrl(path, { ...query, ...referred(goods, referrer) }).url
}

interface PackagePurchase {
  goods: SpuRecord
  cycle: CycleMarketSku
  chosen: CyclePackage
  delivery?: DeliveryOption
  referrer?: Referrer | null
}

/** The page on which the purchase of a cycle package goes on. */
export const packageRoute = ({ goods, cycle, chosen, delivery, referrer }: PackagePurchase): string =>
  readUrl(orderConfirm, {
    orderTag: 7,
    // The word "null" where there is nothing to choose.
    selectedDeliveryTime: String(delivery?.key ?? null),
    marketId: chosen.id,
    deliveryCycle: cycle.deliveryCycle,
    ...referred(goods, referrer),
  }).url
