// Courses and their lessons.
import { operation } from './operation'

// Records

export interface CourseComment {
  lesson_id: string
  user_name?: string
  user_image?: string
  content: string
  /** Stars. */
  score?: number
  parent_id: string
  /** Addresses with "," between them. */
  image_url: string
  type: number
}

// Calls

/** The course that belongs to goods of the mall. */
export const getCourseOfGoods = operation<{ merchant_id: string }, { id?: string | number } | null>(
  'course',
  'education.lesson_findApiLessonInfo',
  { user: true, answer: 'data.data' },
)
export const commentOnLesson = operation<CourseComment>('course', 'education.discuss_userDiscussLesson', {
  user: true,
})
/** Signs the student in to a lesson of the timetable. */
export const signInToLesson = operation<{ course_schedule_id?: string }>(
  'course',
  'education.sign_studentSignIn',
  { user: true },
)
