import { id } from './ids.ts'

/** How goods travel. What `firstFreight` pays for and what comes on top is in yuan and pieces. */
export interface Freight {
  id: string
  name: string
  /** "2": free. */
  type: '1' | '2'
  firstFreight: number
  firstNum: number
  continueFreight: number
  /** On top, outside the province. */
  farFreight: number
  /** `isSendGood` 0: not sent to the `areas`. */
  config: { isSendGood: 0 | 1 }
  areas: string[]
}

const template = (n: number, name: string, terms: Partial<Freight> = {}): Freight => ({
  id: id('other', n),
  name,
  type: '1',
  firstFreight: 0,
  firstNum: 1,
  continueFreight: 0,
  farFreight: 0,
  config: { isSendGood: 1 },
  areas: [],
  ...terms,
})

const city = { firstFreight: 6, firstNum: 3, continueFreight: 1.5, farFreight: 10 }

export const freights = {
  free: template(10, '全场包邮', { type: '2' }),
  city: template(11, '同城配送', city),
  /** Cakes don't survive the old town's lanes. */
  cake: template(12, '冷链专送', {
    firstFreight: 15,
    continueFreight: 5,
    config: { isSendGood: 0 },
    areas: ['440103'],
  }),
  bulky: template(13, '大件送货上门', { firstFreight: 30, continueFreight: 20, farFreight: 60 }),
}

/** The province that the shops are in, and the city where riders deliver. */
export const homeProvince = '440000'
export const homeCity = '440100'
