/** Sums are counted in fen and leave in yuan. */
export const fen = (yuan: number | string | null | undefined) => Math.round(Number(yuan ?? 0) * 100) || 0
export const yuan = (fen: number) => fen / 100

export const sum = (amounts: number[]) => amounts.reduce((all, one) => all + one, 0)

/** So many percent of an amount; a percentage may have one decimal. */
export const percent = (amount: number, part: number) => Math.round((amount * Math.round(part * 10)) / 1000)

/** Shares an amount out by weight, to the last fen. Where the weights cover it, nobody gets more than theirs. */
export function shares(amount: number, weights: number[]): number[] {
  const all = sum(weights)
  if (!all || !amount) return weights.map(() => 0)
  const exact = weights.map((weight) => (amount * weight) / all)
  const parts = exact.map(Math.floor)
  const byRest = exact.map((part, at) => ({ at, rest: part - parts[at]! })).sort((a, b) => b.rest - a.rest)
  for (const { at } of byRest.slice(0, amount - sum(parts))) parts[at]!++
  return parts
}
