/*
 * Turns the two times of an attempt into a text of minutes and seconds.
 */
import { timeOf } from '@/common/date'
import type { ExamAttempt } from '@/utils/api/exam'

const two = (part: number) => String(part).padStart(2, '0')

/** How long an attempt took, whole days left out: 65'09''. */
export function timeTaken({ add_time, full_time }: Pick<ExamAttempt, 'add_time' | 'full_time'>): string {
  const seconds = Math.floor((timeOf(full_time ?? '') - timeOf(add_time ?? '')) / 1000) % 86_400
  // NaN fails this comparison and gives '0'; hours aren't split off, so 75 minutes stay 75.
  return seconds >= 0 ? `${two(Math.floor(seconds / 60))}'${two(seconds % 60)}''` : '0'
}
