/*
 * Works out what course pages show from the server's records: lengths of time, short texts, what a
 * lesson offers and comments in threads. The functions keep no state and put up with missing
 * values.
 */
import { isCode } from '@/common/isCode'
import type { CourseCommentRecord, CourseContent } from '@/utils/api/course'

const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0')

/** HH:MM:SS, less whole days. */
export const durationText = (seconds: number) =>
  [(seconds / 3600) % 24, (seconds / 60) % 60, seconds % 60].map(twoDigits).join(':')

/**
 * Each step multiplies the sum by 60 and adds the next part: '00:05:30' goes 0, 5, 330. A part
 * that isn't a number counts as 0.
 */
const secondsOf = (duration: string | null | undefined) =>
  (duration ?? '').split(':').reduce((sum, part) => sum * 60 + (Number(part) || 0), 0)

export const totalDuration = (lessons: Pick<CourseContent, 'lesson_time'>[]) =>
  durationText(lessons.reduce((sum, { lesson_time }) => sum + secondsOf(lesson_time), 0))

/** The beginning of a longer text. */
export const shortText = (text: string | null | undefined, most = 30) =>
  text && text.length > most ? `${text.slice(0, most)}...` : (text ?? '')

/** 1 pictures and text, 2 audio, 3 video; 0 for anything else. */
export const kindOf = ({ exh_type }: Pick<CourseContent, 'exh_type'>) => {
  const kind = Number(exh_type)
  return kind === 1 || kind === 2 || kind === 3 ? kind : 0
}

/** Seconds that everybody may hear or see. */
export const trialOf = ({ free_time }: Pick<CourseContent, 'free_time'>) => (Number(free_time) || 0) * 60

const contentFields = { 0: undefined, 1: 'info', 2: 'audio_url', 3: 'video_url' } as const

export type LessonState = 'locked' | 'trial' | 'open' | 'playing' | 'missing'

/** What somebody finds who wants to open a lesson. */
export function lessonState(lesson: CourseContent, studies: boolean): LessonState {
  // The order decides: the server's status comes before the right to study, and a trial before the
  // check for content.
  if (isCode(lesson.status, 3)) return 'playing'
  if (studies) return 'open'
  if (trialOf(lesson) > 0) return 'trial'
  // Kind 0 has no field to look at, so such a lesson is 'locked' and never 'missing'.
  const field = contentFields[kindOf(lesson)]
  return field && !lesson[field] ? 'missing' : 'locked'
}

export interface CommentThread {
  comment: CourseCommentRecord
  answers: CourseCommentRecord[]
}

/** Comments with the answers to them. */
export function threadsOf(list: CourseCommentRecord[]): CommentThread[] {
  // Keys are text because ids come as numbers and as strings; '' gathers the comments without a
  // parent.
  const answers = new Map<string, CourseCommentRecord[]>()
  for (const one of list) {
    const parent = String(one.parent_id ?? '')
    const siblings = answers.get(parent)
    if (siblings) siblings.push(one)
    else answers.set(parent, [one])
  }
  return (answers.get('') ?? []).map((comment) => ({
    comment,
    answers: answers.get(String(comment.id)) ?? [],
  }))
}
