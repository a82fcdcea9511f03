import { Big } from 'big.js'

/** A number, or a text that reads as one. */
export type Numeric = number | string | null | undefined

/**
 * What was typed as an amount. Many keyboards have another sign where the point should be; left out, it would make 205
 * of 20.5.
 */
export const withPoint = (typed: string) => typed.normalize('NFKC').replace(/[,。]/g, '.').trim()

/**
 * The yuan that were typed into any field, as every server reads them: "0.5" for ".5", "88" for "088.". Empty where
 * nothing was typed, and nothing for what is no amount to the cent.
 */
export function readAmount(typed: string): string | undefined {
  const text = withPoint(typed)
  if (!text) return ''
  const [, whole, cents] = /^0*(\d*)\.?(\d{0,2})$/.exec(text) ?? []
  if (whole === undefined || !/\d/.test(text)) return undefined
  return (whole || '0') + (cents && `.${cents}`)
}

/** What something costs, as a server says it. NaN for what is no amount: only exactly 0 is free. */
export const priceIn = (value: Numeric) =>
  /^\d+(\.\d+)?$/.test(String(value ?? '').trim()) ? Number(value) : NaN

/** A sum of an account or a bill, with its sign: "391.40" for 391.4. What is no amount stays as it is. */
export const sumText = (value: Numeric) =>
  String(value ?? '').replace(/^([-+]? ?)(\d+(\.\d+)?)$/, (_, sign, sum) => sign + Number(sum).toFixed(2))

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
