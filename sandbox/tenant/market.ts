import type { Spu } from './goods.ts'
import { id } from './ids.ts'
import { timeText } from './time.ts'

const hour = 3_600_000
const length = 4 * hour

/** The seckill halls from the running one on; each lasts four hours. */
export function halls(now = Date.now()) {
  const first = Math.floor(now / length) * length
  return [0, 1, 2, 3].map((at) => ({
    id: String(at + 1),
    name: at ? '即将开抢' : '正在抢购',
    beginTime: timeText(first + at * length),
    endTime: timeText(first + (at + 1) * length),
    state: at ? 1 : 2,
  }))
}

const priced = ({ skus, offer }: Spu) =>
  skus.map((sku) => ({
    skuId: sku.id,
    activityPrice: Math.round((sku.salesPrice - offer!.less) * 100) / 100,
    activeInventory: Math.min(sku.stock, 60),
    purchaseLimit: 5,
  }))

/** The activity that a goods item is sold under, with its price for each variant. */
export function activityOf(spu: Spu) {
  const { offer } = spu
  if (!offer || offer.kind === 'member') return { marketBaseRule: null, marketSkus: [] }
  const [hall] = halls()
  const seckill = offer.kind === 'seckill'
  return {
    marketBaseRule: {
      id: offer.id,
      type: seckill ? 2 : 0,
      activityType: 0,
      state: 2,
      name: offer.name,
      beginTime: hall!.beginTime,
      endTime: seckill ? hall!.endTime : timeText(Date.now() + 3 * 24 * hour),
    },
    marketSkus: priced(spu),
  }
}

/** A goods item as the seckill list shows it. */
export function seckillRecord(spu: Spu) {
  const { description: _, spec: __, offer, ...goodsSpu } = spu
  const prices = priced(spu)
  const all = 100 + (spu.saleNum % 5) * 20
  return {
    id: id('activity', 1000 + Number(spu.id.slice(-4))),
    spuId: spu.id,
    activityId: offer!.id,
    shopId: spu.shopId,
    goodsSpu,
    skus: prices.map((price) => ({
      id: price.skuId,
      ...price,
      activeSales: Math.floor(all * (0.35 + (spu.saleNum % 50) / 100)),
      allInventory: all,
    })),
  }
}
