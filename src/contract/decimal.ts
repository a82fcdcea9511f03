import { Big } from 'big.js'
import type { Numeric } from '@/common/decimal'

/** The number of decimal places of a value. */
export function deal(value: Numeric): number {
  const number = Number(value) || 0
  if (!Number.isFinite(number)) return 0
  const { c: digits, e: exponent } = new Big(number)
  return Math.max(0, digits.length - exponent - 1)
}
