import { cancelBenefit } from '@/utils/api/equityCard'

// Second names of calls that pages make.
export const benefitCardCancel = cancelBenefit
