import { readAmount } from '@/common/decimal'

/**
 * What is wrong with an amount as it was typed, before the server is asked: `wrong` when it is none, `little` when it is
 * less than a cent. Nothing for one that can be paid.
 */
export function amountFault(text: string): 'wrong' | 'little' | undefined {
  if (!/^(\d+\.?\d*|\.\d+)$/.test(text) || !/[1-9]/.test(text)) return 'wrong'
  if (Number(text) < 0.01) return 'little'
  // No shop takes parts of a cent; "1.000" may be meant for a thousand.
  return readAmount(text) === undefined ? 'wrong' : undefined
}
