/*
 * Answers the operations of the course service about exams: lists of papers and categories, sets
 * of levels, and attempts from their start to their result. Papers and questions come from the
 * tenant data, while attempts and enrolments are kept by the book module and looked up per user.
 * An attempt is created first, then its open questions are fetched one by one and answered, and
 * handing it in closes the sequence. The id given at creation ties these calls together as sn_id.
 * Records of questions hold back what is right until they are built for answered questions.
 */
import type { Context } from 'hono'
import * as book from '../exams.ts'
import type { Operations } from '../index.ts'
import { found } from '../refusal.ts'
import { routerOk, routerPage } from '../reply.ts'
import { userOf } from '../session.ts'
import {
  challengeSets,
  courseExercises,
  examCategories,
  exams,
  papersOfPoint,
  points,
  subjects,
  units,
  worth,
  type Paper,
  type Question,
} from '../tenant/exams.ts'
import { timeText } from '../tenant/time.ts'

/**
 * For operations that make no sense without a user. Those that also serve visitors call userOf
 * directly and cope with its absence.
 */
const signedIn = (c: Context) => found(userOf(c), '请先登录')

interface Paged {
  page?: number
  limit?: number
}
/**
 * The default limit is put back into the request, so that cutting the page and counting the pages
 * use the same size. count is the length of the whole list, not of the page: 23 entries at 10 a
 * page give count 23 and pageCount 3, and an empty list gives 0 pages.
 */
const pageOf = <T>(c: Context, list: T[], asked: Paged) => {
  const { limit = 10 } = asked
  return routerOk(c, {
    list: routerPage(list, { ...asked, limit }),
    count: list.length,
    pageCount: Math.ceil(list.length / limit),
  })
}

/** What is right stays with the service until the question is answered. */
const questionRecord = (
  { id, title, type, type_txt, image, analysis, options }: Question,
  told: boolean,
) => ({
  exercises_id: id,
  title,
  type,
  type_txt,
  exercises_image: image,
  option: JSON.stringify(
    options.map(({ item, msg, isRight }) => ({ item, msg, ...(told && { is_right: isRight ? 1 : 0 }) })),
  ),
  ...(told && { error_analyze: analysis }),
})

/**
 * Follows the order of the paper, not the order in which answers came in, and leaves out
 * unanswered questions. That filter is what makes the non-null assertion below hold.
 */
const answeredRecords = ({ paper, answers }: book.Attempt) =>
  paper.questions
    .filter(({ id }) => answers.has(id))
    .map((question) => {
      const given = answers.get(question.id)!
      return {
        ...questionRecord(question, true),
        user_answer: given.answer,
        userExercises: { file_answer_url: given.file_answer_url },
        is_right: book.isRight(question, given),
      }
    })

/**
 * All questions carry the same weight, so a paper's full score depends only on how many it has.
 */
const sumOf = ({ questions }: Paper) => questions.length * worth

export const operations: Operations = {
  course: {
    // What there is to practise and to sit
    'education.exam_getApiExamListType10': (
      c,
      { is_full = 0, subject_id, cate_id }: { is_full?: number; subject_id?: string; cate_id?: string },
    ) => {
      const user = signedIn(c)
      // Both filters on subject and category are skipped when their value is missing. is_full is
      // applied last because it needs the user's attempts: 0 keeps everything, a positive number
      // keeps papers with an attempt handed in, and a negative one keeps those without. Number()
      // lets it arrive as text too.
      const list = exams
        .filter(
          ({ subject, category }) =>
            (!subject_id || subject === subject_id) && (!cate_id || category === cate_id),
        )
        .map((exam) => {
          // The questions are dropped here because they hold the right options, which must not
          // travel with a list. The score is still computed from the full exam.
          const { questions: _, ...paper } = exam
          const own = book.attemptsOf(c, user, exam.id)
          // Takes the first attempt handed in, in the order that attemptsOf gives, so lastFullInfo
          // depends on that order.
          const last = own.find(({ handedIn }) => handedIn)
          return {
            ...paper,
            type: 10,
            score: sumOf(exam),
            userJoinInfo: {
              userJoinCount: own.length,
              lastUnderway: book.joinOf(own.find(({ handedIn }) => !handedIn)),
              lastFullInfo: last ? book.resultOf(last) : null,
            },
          }
        })
        .filter(
          ({ userJoinInfo: { lastFullInfo } }) =>
            !Number(is_full) || Boolean(lastFullInfo) === Number(is_full) > 0,
        )
      return routerOk(c, { list })
    },
    'education.exam_getApiExamListType1': (c, asked: Paged) => {
      // Visitors may see this list too; without a user there are no attempts to look up and
      // examJoinInfo is null.
      const user = userOf(c)
      const list = courseExercises.map((paper) => ({
        id: paper.id,
        name: paper.name,
        exercisesCount: paper.questions.length,
        exercisesSumScore: sumOf(paper),
        examJoinInfo: user ? book.joinOf(book.attemptsOf(c, user, paper.id)[0]) : null,
      }))
      return pageOf(c, list, asked)
    },
    'education.exam_getApiExamListType2': (c, { point_id = '', ...asked }: Paged & { point_id?: string }) => {
      const user = signedIn(c)
      const list = papersOfPoint(point_id).map(({ id, name }) => ({
        id,
        name,
        unaccomplished: book.attemptsOf(c, user, id).length > 0,
      }))
      return pageOf(c, list, asked)
    },
    'education.cate_getExamCateList': (c) => routerOk(c, { list: examCategories }),
    'education.cate_getSubjectCateList': (c) => routerOk(c, { list: subjects }),
    'education.cate_getUnitCateList': (c, { parent_id }: { parent_id?: string }) =>
      routerOk(c, { list: units.filter((one) => !parent_id || one.parent_id === parent_id) }),
    'education.cate_getPointCateList': (c, { parent_id, ...asked }: Paged & { parent_id?: string }) =>
      pageOf(
        c,
        points.filter((one) => !parent_id || one.parent_id === parent_id),
        asked,
      ),

    // Levels
    'education.gather_userGetGatherList': (c, asked: Paged) =>
      pageOf(
        c,
        challengeSets.map(({ levels, ...set }) => ({ ...set, examCount: levels.length })),
        asked,
      ),
    'education.gather_userFindGatherInfo': (c, { gather_id = '' }: { gather_id?: string }) => {
      const user = signedIn(c)
      const { levels } = found(
        challengeSets.find(({ id }) => id === gather_id),
        '该习题组不存在',
      )
      const userExistId = book.enrolmentIn(c, user, gather_id) ?? ''
      // A level without a counted attempt shows 0 right answers, and examJoinInfo stays null for
      // every level until the user has enrolled in the set.
      const examList = levels.map((level) => {
        // Only what was practised as a level of the set counts for it.
        const [last] = book.attemptsOf(c, user, level.id).filter(({ gatherSn }) => gatherSn === userExistId)
        return {
          id: level.id,
          name: level.name,
          sumExercisesCount: level.questions.length,
          sumExercisesScore: sumOf(level),
          userRightCount: last ? book.rightOf(last) : 0,
          examJoinInfo: userExistId ? book.joinOf(last) : null,
        }
      })
      return routerOk(c, { userExistId, examList })
    },
    'education.gather_createGatherSn': (c, { gather_id = '' }: { gather_id?: string }) =>
      routerOk(c, { id: book.enrol(c, signedIn(c), gather_id) }),

    // Attempts
    'education.exam_createExamSn': (
      c,
      { exam_id = '', gather_sn_id }: { exam_id?: string; gather_sn_id?: string },
    ) => {
      // Passing gather_sn_id on lets the attempt count for a set of levels. A paper that doesn't
      // say whether it submits itself is reported with auto_submit 1.
      const { id, paper } = book.begin(c, signedIn(c), exam_id, gather_sn_id)
      return routerOk(c, { id, exam_id: paper.id, auto_submit: paper.auto_submit ?? 1 })
    },
    'education.exam_getExamSnNotPushExercisesList': (
      c,
      { exam_id = '', sn_id }: { exam_id?: string; sn_id?: string },
    ) => {
      // Only the ids of the questions still open are sent; the client fetches each question by
      // itself with getExamExercises.
      const attempt = book.underWay(c, signedIn(c), exam_id, sn_id)
      const open = book.openQuestions(attempt)
      return routerOk(c, {
        list: open.map(({ id }) => ({ exercises_id: id })),
        sn_id: attempt.id,
        count: open.length,
      })
    },
    'education.exam_getExamExercises': (
      c,
      { sn_id = '', exercises_id }: { sn_id?: string; exercises_id?: string },
    ) => {
      // The client names only the attempt here, so the exam id is left empty and sn_id does the
      // finding.
      const attempt = book.underWay(c, signedIn(c), '', sn_id)
      const question = attempt.paper.questions.find(({ id }) => id === exercises_id)
      // An exercises_id that isn't on the paper gives an empty list, not a refusal. The question
      // is built with told false, so neither is_right nor the analysis is in it. An attempt
      // without a time limit has Infinity as its end, which can't be written as a date, so
      // end_time is empty then.
      return routerOk(c, {
        list: question ? [questionRecord(question, false)] : [],
        sn_id: attempt.id,
        end_time: attempt.end === Infinity ? '' : timeText(attempt.end),
      })
    },
    'education.exam_pushAnswer': (
      c,
      { sn_id = '', exercises_id = '', answer = '', file_answer_url = '' }: Record<string, string>,
    ) => {
      book.answer(c, signedIn(c), sn_id, exercises_id, { answer, file_answer_url })
      return routerOk(c, true)
    },
    'education.exam_submitExamSn': (c, { sn_id = '' }: { sn_id?: string }) => {
      book.handIn(book.attemptBy(c, signedIn(c), sn_id))
      return routerOk(c, true)
    },
    'education.exam_getExamSnList': (c, { exam_id = '', ...asked }: Paged & { exam_id?: string }) =>
      pageOf(c, book.attemptsOf(c, signedIn(c), exam_id).map(book.resultOf), asked),
    'education.examExercises_findUserExamExercisesInfo': (c, { sn_id = '' }: { sn_id?: string }) =>
      routerOk(c, book.resultOf(book.attemptBy(c, signedIn(c), sn_id))),
    'education.examExercises_getUserExamExercisesList': (
      c,
      { sn_id = '', show_error, ...asked }: Paged & { sn_id?: string; show_error?: number },
    ) => {
      // The mistakes are picked before the page is cut, so count and pageCount refer to the
      // filtered list. Only -1 counts as a mistake; any other value of is_right is left out when
      // show_error is set.
      const answered = answeredRecords(book.attemptBy(c, signedIn(c), sn_id))
      return pageOf(
        c,
        Number(show_error) ? answered.filter(({ is_right }) => is_right === -1) : answered,
        asked,
      )
    },
  },
}
