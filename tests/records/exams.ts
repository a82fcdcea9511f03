/*
 * Opens the exam, exercise and offline lesson pages on sample records. Results pages share the
 * finished exam and question pages the unfinished one, so a change to either constant reaches both
 * the examination and the challenge folder.
 */
import { courseId } from '../../sandbox/tenant/courses.ts'
import { challengeSets, exams, points } from '../../sandbox/tenant/exams.ts'
import type { PageRecords } from '../pages.ts'

/** The exam that the demo user has handed in, and the one that they are in the middle of. */
const handedIn = `snId=${courseId(700_001)}`
/**
 * The object is encoded as one value, while type stays outside it as a parameter of its own. The
 * second exam of the list is used, so its place there matters.
 */
const underWay = `examData=${encodeURIComponent(JSON.stringify({ exam_id: exams[1]!.id, auto_submit: 1 }))}&type=10`

const records: PageRecords = {
  'microClass/pages/examination/examinationResults/examinationResults': { query: handedIn },
  'microClass/pages/examination/questionMaking/questionMaking': { query: underWay },
  'microClass/pages/examination/scoreList/scoreList': { query: `examId=${exams[0]!.id}` },
  'microClass/pages/exerciseChallenge/exerciseGroup/exerciseGroup': { query: `id=${challengeSets[0]!.id}` },
  'microClass/pages/exerciseChallenge/exerciseResults/exerciseResults': { query: handedIn },
  'microClass/pages/exerciseChallenge/knowledgePointExercises/kpePaper': { query: `id=${points[0]!.id}` },
  'microClass/pages/exerciseChallenge/questionMaking/questionMaking': { query: underWay },
  'microClass/pages/offlineLession/offlineLessionDetail': { query: `lession_id=${courseId(2001)}` },
  'microClass/pages/offlineLession/offlineSubmit': {
    query: `lession_id=${courseId(2001)}&lesson_list=${courseId(20_010)}`,
  },
}
export default records
