import { ledger } from '@/app/ledger'

/** Skin tests that are paid for and haven't led to a report yet, by their numbers. */
export const paidTests = ledger<true>('skinTests', { days: 30 })

/** The same for the constitution, by their payment numbers. */
export const paidConstitutionTests = ledger<true>('constitutionTests', { days: 30 })
