import { goods } from './tenant/goods.ts'
import { id } from './tenant/ids.ts'

/** Goods that are cheap for an hour; each seckill sells one variant. */
const seckills = goods
  .filter(({ goodsType, pointsBuyType }, at) => goodsType === 1 && !pointsBuyType && at % 4 === 2)
  .slice(0, 14)
  .map((spu, at) => ({ spu, at, sku: spu.skus.find((one) => one.salesPrice === spu.priceDown)! }))
  .map(({ spu, at, sku }) => ({
    id: id('activity', 650 + at),
    spuId: spu.id,
    skuId: sku.id,
    shopId: spu.shopId,
    name: spu.name,
    shareTitle: `限时秒杀「${spu.name}」`,
    picUrl: spu.picUrls[0]!,
    seckillPrice: Math.round(sku.salesPrice * 0.65),
    /** Pieces on offer, and sold. */
    limitNum: 60 + (at % 4) * 20,
    seckillNum: 11 + ((at * 17) % 48),
    seckillRule:
      '1. 秒杀价只在本场时间内有效，整点开始，整点结束。\n2. 每单限购一件，数量有限，售完即止。\n3. 提交订单后请在 20 分钟内付款，逾期自动取消。',
  }))

export interface Hall {
  id: string
  /** Hour of the day. */
  hallTime: number
}

const hallAt = (hallTime: number): Hall => ({ id: id('activity', 700 + hallTime), hallTime })

/** The halls of the day from the last one on. */
export function seckillHalls(): Hall[] {
  const hour = new Date().getHours()
  return [-1, 0, 1, 2, 3, 4]
    .map((later) => hour + later)
    .filter((one) => one >= 0 && one < 24)
    .map(hallAt)
}

/** A seckill's place in a hall: two of three are in each. */
const placeId = (hall: Hall, at: number) => id('activity', 10_000 + hall.hallTime * 100 + at)

export const seckillsIn = (hallId: string) => {
  const hall = seckillHalls().find((one) => one.id === hallId)
  return hall
    ? seckills
        .map((seckill, at) => ({ seckill, hall, placeId: placeId(hall, at), at }))
        .filter(({ at }) => (at + hall.hallTime) % 3 > 0)
    : []
}

export const seckillPlace = (place: string) =>
  seckillHalls()
    .flatMap((hall) => seckillsIn(hall.id))
    .find((one) => one.placeId === place)

export const seckillById = (seckillId: string) => seckills.find((one) => one.id === seckillId)

export function seckillPrice(seckillId: string, skuId: string) {
  const seckill = seckillById(seckillId)
  return seckill?.skuId === skuId ? seckill.seckillPrice : undefined
}

export const isRunning = ({ hallTime }: Hall) => new Date().getHours() === hallTime
