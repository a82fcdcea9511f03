import { freights, homeProvince } from '../tenant/freight.ts'
import type { Item } from './items.ts'
import { fen, shares, sum } from './money.ts'

/** A rider's way within the city, for each shop. */
const riderFreight = 1200

/**
 * What the goods of one shop cost to send, shared out to them. Nobody sends what the buyer comes for, nor services and
 * cards. Each freight template is paid for once.
 */
export function addFreight(items: Item[], way: string, areaCodes: string[] | undefined) {
  const sent = items.filter(({ spu }) => spu.goodsType === 1)
  const charge = (amount: number, to: Item[]) =>
    shares(
      amount,
      to.map(({ num }) => num),
    ).forEach((part, at) => (to[at]!.freight += part))
  if (way === '3') charge(riderFreight, sent)
  if (way !== '1') return
  for (const template of Object.values(freights)) {
    const by = sent.filter(({ spu }) => spu.freightTemplat.id === template.id)
    if (!by.length || template.type === '2') continue
    const more = Math.max(0, sum(by.map(({ num }) => num)) - template.firstNum)
    const isFar = areaCodes?.length && !areaCodes.includes(homeProvince)
    charge(
      fen(template.firstFreight) +
        fen(template.continueFreight) * more +
        (isFar ? fen(template.farFreight) : 0),
      by,
    )
  }
}
