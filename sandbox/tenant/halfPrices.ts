import { id } from './ids.ts'

/** Activities that take something off every second piece. */
export interface HalfPrice {
  id: string
  name: string
  /** Percent. */
  off: number
}

export const secondHalf: HalfPrice = { id: id('activity', 520), name: '第二件半价', off: 50 }
export const secondFree: HalfPrice = { id: id('activity', 521), name: '买一送一', off: 100 }
