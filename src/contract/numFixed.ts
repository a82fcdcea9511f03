import * as decimal from '@/common/decimal'

// The sums of this module take a text like "12元" for 12.

type Value = number | string | null | undefined
type Code = number | string | null | undefined

/** The number that a text begins with, NaN without one. */
const leading = (value: Value) => Number.parseFloat(String(value))
const counted = (value: Value) => leading(value) || 0

/** Two decimals, rounded; nothing for no value. */
export const fixedNum = (value: Value) =>
  value === null || value === undefined ? undefined : leading(value).toFixed(2)

/** Cut to so many decimals, never rounded up; the number 0 for what is none. */
export function fixedNumTwo(value: Value, digits = 2): string | 0 {
  const number = Number(value)
  if (value === '' || value === null || Number.isNaN(number)) return 0
  const scale = 10 ** digits
  return decimal.accDiv(Math.trunc(decimal.accMul(number, scale)), scale).toFixed(digits)
}

export const parseFloatNum = (value: Value) =>
  value === null || value === undefined ? undefined : leading(value)
export const floatNum = (value: Value | boolean) => (value ? leading(value as Value) : 0)

export const includeBool = (container: string | readonly unknown[], item: unknown) =>
  container.indexOf(item as string) !== -1
export const getPercent = (a: Value, b: Value) => ((Number(a) / Number(b)) * 100).toFixed(2)
export const differences = (a: Value, b: Value) => Number(b) - Number(a)
export const listToString = (list: readonly unknown[]) => list.join(',')
export const accAdd = (a: Value, b: Value) => decimal.accAdd(counted(a), counted(b))
export const accSub = (a: Value, b: Value) => decimal.accSub(counted(a), counted(b))
export const accMul = (a: Value, b: Value) => decimal.accMul(counted(a), counted(b))
export const accDiv = (a: Value, b: Value) => decimal.accDiv(counted(a), counted(b))

/** The whole percent of a part; worked out exactly, since 29 of 100 would else read 28%. */
export const percentage = (a: Value, b: Value) => `${Math.trunc(accMul(accDiv(a, b), 100))}%`

const finished: Record<number, string> = {
  0: '待完成',
  1: '已完成',
  2: '已取消',
  10: '提现中',
  11: '已提现',
  12: '已审批拒绝',
}

export const getOrderStatusName = (code: Code) => finished[Number(code ?? NaN)] ?? '其他'

const refunds: Record<number, string> = {
  0: '待发货',
  1: '退款中',
  2: '审核中',
  11: '已退款',
  12: '已驳回',
  20: '待退货',
  21: '退货中',
  22: '已退款',
  212: '已驳回',
}
/** A code that comes as a text means something else. */
export const orderStatusText = (code: Code) => (typeof code === 'number' && refunds[code]) || ''
