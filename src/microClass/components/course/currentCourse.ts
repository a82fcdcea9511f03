import { replaceStorage } from '@/platform/storage'
import type { Id } from '@/utils/api'

/** The course that the page after a payment leads to. */
export function noteCourse(id: Id, isSeries: boolean) {
  replaceStorage('currentCourseType', isSeries ? 'seriesCourse' : 'signalCourse')
  replaceStorage('currentCourseId', id)
}
