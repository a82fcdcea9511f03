import { ledger } from '@/app/ledger'

/** Skin tests that are paid for and haven't led to a report yet, by their numbers. */
export const paidTests = ledger<true>('skinTests', { days: 30 })

/** The same for the constitution, by their payment numbers. `refused`: the server has made no report for it. */
export const paidConstitutionTests = ledger<{ refused?: true }>('constitutionTests', { days: 30 })
