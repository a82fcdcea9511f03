import type { MarketBaseRule } from '@/utils/api'

type Ground = [from: string, to: string]

export interface BandLook {
  /** Key of the title; the activity's own name stands where there is none. */
  title?: string
  ground: Ground
  ink?: string
  /** The title stands apart, on a ground of its own. */
  label?: { background: string; color: string }
}

/** Also the ground of a group buy. */
export const running: Ground = ['#ff7d13', '#ff4b6c']

/** Special prices by their `activityType`. */
const specials: BandLook[] = [
  { title: 'goodsDeatil.limitTimeDepreciate', ground: ['#6b00c5', '#a000c8'] },
  { title: 'goodsDeatil.NewProductPrice', ground: ['#57ab04', '#6cc928'] },
  { title: 'goodsDeatil.Hundred-yuansubsidy', ground: ['#ff6c00', '#ffa200'] },
  { title: 'goodsDeatil.fixedPrice', ground: ['#ed1466', '#f31d91'] },
  {
    title: 'goodsDeatil.exclusive',
    ground: running,
    label: { background: '#fff', color: '#ff5a51' },
  },
  {
    title: 'goodsDetail.Discount',
    ground: ['#2b1004', '#6c432d'],
    ink: '#f4d7af',
    label: { background: '#f4d7af', color: '#573422' },
  },
]
const newcomers: BandLook = { ground: ['#fb2b39', '#ff6156'] }
const ended: BandLook = { ground: ['#a8a9b0', '#c8cad5'] }

/** A seckill that is still to come is announced; until then the goods have their ordinary price. */
export const isAhead = ({ type, state }: MarketBaseRule) => Number(type) === 2 && Number(state) === 1

/** How the price of goods in an activity is drawn. */
export function bandLook(rule: MarketBaseRule): BandLook {
  if (Number(rule.type) === 0) return specials[Number(rule.activityType)] ?? { title: '', ground: running }
  if (Number(rule.type) === 1) return newcomers
  if (isAhead(rule)) return { ground: ['#fff', '#fff'], ink: '#d92d20' }
  return Number(rule.state) === 3 ? ended : { ground: running }
}
