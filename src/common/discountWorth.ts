import { accMul, accSub, type Numeric } from './decimal'

/** Chinese names the tenths that are paid (8.8折), a unit that begins with "%" what is taken off (12% off). */
export const discountWorth = (tenths: Numeric, unit: string) => ({
  amount:
    unit.startsWith('%') && Number(tenths) ? String(accMul(accSub(10, tenths), 10)) : String(tenths ?? ''),
  unit,
})
