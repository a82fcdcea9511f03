import { timeOf } from '@/common/date'
import type { ExerciseAttempt, ExerciseLevel } from '@/utils/api/exam'
import { isHandedIn } from '../../../components/exercises'

type Done = ExerciseLevel & { examJoinInfo: ExerciseAttempt }
export const isDone = (level: ExerciseLevel): level is Done => isHandedIn(level.examJoinInfo)

/** The stars of a level: three for more than nine of ten right, two for more than six; none before it is handed in. */
export function starsOf(level: ExerciseLevel) {
  if (!isDone(level)) return 0
  const ratio = (Number(level.userRightCount) / Number(level.sumExercisesCount)) * 100
  return 1 + Number(ratio > 60) + Number(ratio > 90)
}

/** The minutes that a level took, with two decimals; nothing before it is handed in. */
export function minutesOf(level: ExerciseLevel) {
  if (!isDone(level)) return ''
  const { created_at, full_time } = level.examJoinInfo
  const ms = timeOf(full_time ?? '') - timeOf(created_at ?? '')
  return Number.isNaN(ms) ? '' : (ms / 60_000).toFixed(2)
}
