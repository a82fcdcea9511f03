import { ledger } from '@/app/ledger'

/** `refused`: the server has made no report for it. It may not have heard of the payment yet. */
interface PaidTest {
  refused?: true
  /** When the server was asked for the report, by its own clock, in ms. No answer has come: the report may stand. */
  sent?: number
}

/** Skin tests that are paid for and haven't led to a report yet, by their numbers. */
export const paidTests = ledger<PaidTest>('skinTests', { days: 30 })

/** The same for the constitution, by their payment numbers. */
export const paidConstitutionTests = ledger<PaidTest>('constitutionTests', { days: 30 })
