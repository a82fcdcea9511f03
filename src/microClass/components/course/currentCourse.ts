import { storeForTab } from '@/platform/storage'
import type { Id } from '@/utils/api'

/** The course that the page after a payment leads to. */
export function noteCourse(id: Id, isSeries: boolean) {
  storeForTab('currentCourseType', isSeries ? 'seriesCourse' : 'signalCourse')
  storeForTab('currentCourseId', id)
}
