import { getCourses } from '@/utils/api/course'
import { getOfflineLessons } from '@/utils/api/lesson'

/** The call for the courses that a page lists: those online, unless its query names another kind than "1". */
export const courseListOf = (lessionType = '1') => (lessionType === '1' ? getCourses : getOfflineLessons)
