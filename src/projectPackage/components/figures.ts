import { accAdd, priceIn, readAmount, withPoint } from '@/common/decimal'

/**
 * The yuan in a field, or nothing for what is no amount. The service fills its own up with zeros: "1000.0000". "1,000" is
 * none: it would be read as 1.
 */
export const yuanIn = (typed: string) => readAmount(typed.trim().replace(/(\.\d\d)00$/, '$1')) || undefined

/** What is wrong with the yuan in a field, if anything is: `missing` says that there are none. */
export const yuanFault = (typed: string, missing: string): string | undefined =>
  typed.trim() ? (yuanIn(typed) ? undefined : '请输入正确的金额，最多两位小数') : missing

/** The percentage or another number in a field, NaN for what is none. */
export const ratioIn = (typed: string) => priceIn(withPoint(typed).replace(/^\./, '0.').replace(/\.$/, ''))

/** Whether these percentages, as typed, make up a whole or a part of it. */
export function isDivided(ratios: string[]): boolean {
  const parts = ratios.map((ratio) => (ratio.trim() ? ratioIn(ratio) : 0))
  const total = parts.reduce((sum, part) => accAdd(sum, part), 0)
  return !parts.some(Number.isNaN) && total > 0 && total <= 100
}
