import { globalData } from '@/app/globalData'
import { sumText, type Numeric } from './decimal'

/** A sum of an account or a bill within a text, as "￥326.80"; nothing given is 0. */
export const money = (sum: Numeric) => `${globalData.currencySymbol}${sumText(sum || 0)}`
