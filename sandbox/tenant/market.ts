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

const day = 24 * hour

/** When an activity that isn't running begins and ends; the seckill halls have hours of their own. */
const periods = { 1: [1, 4], 2: [-2, 3], 3: [-6, -1] } as const

/**
 * The activity that a goods item is sold under, with its price for each variant. A seckill is announced before it
 * begins; other activities stay out of sight until then, except to who asks for them.
 */
export function activityOf(spu: Spu, activityId?: string) {
  const { offer } = spu
  const hidden = offer?.state === 1 && offer.kind !== 'seckill' && offer.id !== activityId
  if (!offer || offer.kind === 'member' || hidden) return { marketBaseRule: null, marketSkus: [] }
  const [begin, end] = periods[offer.state]
  const [hall] = halls()
  const own = offer.kind === 'seckill' && offer.state === 2 && hall
  return {
    marketBaseRule: {
      id: offer.id,
      type: { special: 0, newcomers: 1, seckill: 2 }[offer.kind],
      activityType: offer.activityType,
      state: offer.state,
      name: offer.name,
      beginTime: own ? own.beginTime : timeText(Date.now() + begin * day),
      endTime: own ? own.endTime : timeText(Date.now() + end * day),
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
