/*
 * Covers the rules for asking a payout of commission: swapping the bank in a typed account, the
 * order in which a request is refused, and the sum that is left. The functions are pure, so each
 * case is just input and expected result.
 */
import { expect, test } from 'vitest'
import { commissionLeft } from '../commission'
import { atBank, refusalOf } from './withdrawal'

/**
 * The first name is a prefix of the second, so the last row below passes only if the longest match
 * is cut off.
 */
const banks = ['中国银行', '中国银行信用卡', '招商银行']

test.each([
  ['', '招商银行', '招商银行'],
  ['陈小满 6225', '招商银行', '招商银行 陈小满 6225'],
  ['招商银行 陈小满 6225', '中国银行', '中国银行 陈小满 6225'],
  ['中国银行信用卡陈小满 6225', '招商银行', '招商银行 陈小满 6225'],
])('%j goes to %s', (account, bank, expected) => {
  expect(atBank(account, bank, banks)).toBe(expected)
})

test.each<[number, number, number, string | undefined, string?]>([
  [0, 10, 100, 'minimumwithdrawal10'],
  [9.99, 10, 100, 'minimumwithdrawal10'],
  [10, 10, 100, undefined],
  [0, 0, 100, 'requestedamount'],
  [9, 0, 10, undefined],
  [149.5, 10, 149.5, undefined],
  [149.51, 10, 149.5, 'appliedamount', ''],
  [149.5, 10, 149.5, 'Withdrawaldetails', ' '],
])(
  '%d with at least %d and at most %d: %s',
  (applyAmount, withdrawMin, withdrawAmount, refusal, typed = '6225') => {
    // The expected texts are message keys, with the minimum appended to the first; an undefined
    // refusal passes through the && unchanged.
    expect(refusalOf({ applyAmount, paymentDetail: typed }, { withdrawMin, withdrawAmount })).toBe(
      refusal && `distributionWithdraw.${refusal}`,
    )
  },
)

test('commission is exact to the cent, and only the frozen part counts less', () => {
  expect(commissionLeft({ commissionTotal: 300, commissionWithdrawal: '100' }, 50.5)).toBe('149.50')
  expect(commissionLeft({ commissionTotal: 100.5, commissionWithdrawal: 20.25 })).toBe('80.25')
  // A request for 80 that is changed may ask for what is free besides.
  expect(commissionLeft({ commissionTotal: 300, commissionWithdrawal: '280' }, 5, '80')).toBe('95.00')
  // Plain floating-point subtraction would end slightly below zero here and print as -0.00.
  expect(commissionLeft({ commissionTotal: 0.3, commissionWithdrawal: 0.1 }, 0.2)).toBe('0.00')
})
