import { formatDate, today } from '@/common/date'
import type { Figure } from '@/utils/api/course'

/** The fields of a form about a person. */
export interface Person {
  realName: string
  /** 1 male, 2 female. */
  sex: number | string
  /** YYYY-MM-DD. */
  birthday: string
  phone: string
  height: string
  weight: string
}

export interface PersonLine {
  name: keyof Person
  label: string
  hint?: string
  must?: boolean
  unit?: string
  /** Stands there in place of the control. */
  fixed?: string
}

/** Whole years up to today; 0 without a birthday. */
export function ageOf(birthday: string | null | undefined, day = today()): number {
  const born = formatDate('YYYYmmdd', birthday ?? '')
  return born ? Math.floor((Number(formatDate('YYYYmmdd', day)) - Number(born)) / 10_000) : 0
}

export const isMale = ({ sex }: { sex?: Figure }) => Number(sex) === 1
