/**
 * What is wrong with an amount as it was typed, before the server is asked: `wrong` when it is none, `little` when it is
 * less than a cent. Nothing for one that can be paid.
 */
export function amountFault(typed: string): 'wrong' | 'little' | undefined {
  const text = typed.trim()
  if (!/^(\d+\.?\d*|\.\d+)$/.test(text) || !/[1-9]/.test(text)) return 'wrong'
  if (Number(text) < 0.01) return 'little'
  // No shop takes parts of a cent.
  return /\.\d\d.*[1-9]/.test(text) ? 'wrong' : undefined
}
