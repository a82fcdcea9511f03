/*
 * Opens the course pages on two courses, the first category and the first teacher. Registration
 * gets its course as an encoded object with nothing but the id, while the others take a plain id.
 */
import { courseCategories, courseId, teachers } from '../../sandbox/tenant/courses.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'microClass/pages/seriesCourseDetail/seriesCourseDetail': { query: `id=${courseId(1002)}` },
  'microClass/pages/signalClassDetails/signalClassDetails': { query: `id=${courseId(1003)}` },
  'microClass/pages/childrenCategory/childrenCategory': { query: `id=${courseCategories[0]!.id}` },
  'microClass/pages/teacherDetails/teacherDetails': { query: `id=${teachers[0]!.id}` },
  'microClass/pages/courseRgistration/courseRgistration': {
    query: `courseDetails=${encodeURIComponent(JSON.stringify({ id: courseId(1002) }))}`,
  },
}
export default records
