import { Big } from 'big.js'

/** A number, or a text that reads as one. */
export type Numeric = number | string | null | undefined

/**
 * What was typed as an amount. Many keyboards have another sign where the point should be; left out, it would make 205
 * of 20.5.
 */
export const withPoint = (typed: string) => typed.normalize('NFKC').replace(/[,。]/g, '.').trim()

const Decimal = Big()
Decimal.DP = 40

const read = (value: Numeric) => Number(value) || 0

type Operation = 'plus' | 'minus' | 'times'

/** What can't be read counts as 0. */
function exact(operation: Operation, a: Numeric, b: Numeric): number {
  const [left, right] = [read(a), read(b)]
  if (!Number.isFinite(left) || !Number.isFinite(right)) return 0
  return Number(new Decimal(left)[operation](right))
}

/** The number of decimal places of a value. */
export function deal(value: Numeric): number {
  const number = read(value)
  if (!Number.isFinite(number)) return 0
  const { c: digits, e: exponent } = new Decimal(number)
  return Math.max(0, digits.length - exponent - 1)
}

export const accAdd = (a: Numeric, b: Numeric) => exact('plus', a, b)
export const accSub = (a: Numeric, b: Numeric) => exact('minus', a, b)
export const accMul = (a: Numeric, b: Numeric) => exact('times', a, b)

/** Nothing divided, or divided by nothing given, is 0; a text that is no number gives NaN, the divisor 0 Infinity. */
export function accDiv(a: Numeric, b: Numeric): number {
  const [dividend, divisor] = [Number(a ?? 0), Number(b)]
  if (dividend === 0 || b === undefined || b === null) return 0
  if (!Number.isFinite(dividend) || !Number.isFinite(divisor) || divisor === 0) return dividend / divisor
  return Number(new Decimal(dividend).div(divisor))
}
