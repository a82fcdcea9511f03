// Exams, exercises and the user's attempts at them.
import { appConfig } from '@/app/config'
import { getSession } from '@/app/session'
import type { Figure } from './course'
import { operation } from './operation'
import type { Id } from './shared'
import { uploadFile } from './upload'

// Records

/** "已交卷" or "未交卷". */
type HandInState = string

/** What a course, a level or a knowledge point gives to practise, with the user's latest attempt. */
export interface Exercise {
  id: Id
  name?: string | null
  examJoinInfo?: ExerciseAttempt | null
}
export interface ExerciseAttempt {
  id: Id
  exam_id: Id
  is_full_txt?: HandInState | null
  created_at?: string | null
  full_time?: string | null
  auto_submit?: Figure
}
export interface CourseExercise extends Exercise {
  exercisesCount?: Figure
  exercisesSumScore?: Figure
}
export interface ExerciseLevel extends Exercise {
  sumExercisesCount?: Figure
  sumExercisesScore?: Figure
  userRightCount?: Figure
}
export interface PointPaper extends Exercise {
  unaccomplished?: boolean | Figure
}

/** Levels to work through. */
export interface ChallengeSet {
  id: Id
  name?: string | null
  image_url?: string | null
  examCount?: Figure
  /** Users who have cleared it. */
  userFullCount?: Figure
}

export interface ExamCategory {
  id: Id
  cate_name?: string | null
}
export interface KnowledgePoint extends ExamCategory {
  msg?: string | null
  /** What counts as mastered: so many questions, so many of a hundred right. */
  mini_pass_nun?: Figure
  mini_pass_right_ratio?: Figure
  userCount?: Figure
}

export interface ExamPaper {
  id: Id
  name?: string | null
  type?: Figure
  /** How often the client may be left during an attempt. */
  auto_submit?: Figure
  /** Seconds. */
  exam_time?: Figure
  /** Attempts. */
  max_num?: Figure
  min_score?: Figure
  score?: Figure
  /** Credits for passing. */
  integral?: Figure
  userJoinInfo?: {
    userJoinCount?: Figure
    lastUnderway?: object | null
    lastFullInfo?: { score?: Figure } | null
  } | null
}

/** An attempt that has just begun. */
export interface NewAttempt {
  id: Id
  exam_id: Id
  auto_submit?: Figure
}

/** What became of an attempt. */
export interface ExamAttempt {
  id: Id
  score?: Figure
  right_ratio?: Figure
  /** Of a hundred other users, those who did worse. */
  other_user_contrast?: Figure
  add_time?: string | null
  created_at?: string | null
  full_time?: string | null
  is_full_txt?: HandInState | null
  is_correct_txt?: string | null
}

export interface ExamQuestion {
  exercises_id?: Id
  title?: string | null
  /** 1 one choice, 2 several, 31 text, 32 pictures, 33 a recording, 34 videos. */
  type?: Figure
  type_txt?: string | null
  /** JSON of `ExamOption`s. */
  option?: string | null
  exercises_image?: string | null
  error_analyze?: string | null
  // Of a question that has been answered:
  user_answer?: string | null
  userExercises?: { file_answer_url?: string | null } | null
  /** 1 or -1. */
  is_right?: Figure
}
export interface ExamOption {
  /** Its letter, which the answer names. */
  item: string
  msg?: string | null
  is_right?: Figure
}

export interface ExamAnswer {
  answer: string
  file_answer_url: string
  sn_id: Id
  exercises_id: Id
}

interface Enrolment {
  user_name?: string | null
  user_phone?: string | null
}
interface PageOfList {
  page: number
  limit: number
}

// Calls

export const getCourseExercises = operation<PageOfList & { lesson_id: string }, CourseExercise[] | null>(
  'course',
  'education.exam_getApiExamListType1',
  { user: true, answer: 'data.list' },
)
export const getPointPapers = operation<PageOfList & { point_id: string }, PointPaper[] | null>(
  'course',
  'education.exam_getApiExamListType2',
  { answer: 'data.list' },
)
/** `is_full` 0: all, -1: not handed in, 1: handed in. */
export const getExamPapers = operation<{ is_full: number; subject_id: Id; cate_id?: Id }, ExamPaper[] | null>(
  'course',
  'education.exam_getApiExamListType10',
  { user: true, answer: 'data.list' },
)

export const getExamCategories = operation<PageOfList, ExamCategory[] | null>(
  'course',
  'education.cate_getExamCateList',
  { answer: 'data.list' },
)
export const getSubjects = operation<{ page: number; status?: 1 }, ExamCategory[] | null>(
  'course',
  'education.cate_getSubjectCateList',
  { answer: 'data.list' },
)
export const getUnits = operation<{ page: number; status: 1; parent_id?: Id }, ExamCategory[] | null>(
  'course',
  'education.cate_getUnitCateList',
  { answer: 'data.list' },
)
export const getKnowledgePoints = operation<
  PageOfList & { status: 1; query_learn_num: 1; query_exercises_count: 1; parent_id?: Id },
  KnowledgePoint[] | null
>('course', 'education.cate_getPointCateList', { answer: 'data.list' })

export const getChallengeSets = operation<PageOfList, ChallengeSet[] | null>(
  'course',
  'education.gather_userGetGatherList',
  { answer: 'data.list' },
)
/** The levels of a set; `userExistId` is the user's enrolment. */
export const getChallengeSet = operation<
  { gather_id: string },
  { userExistId?: Id | null; examList?: ExerciseLevel[] | null } | null
>('course', 'education.gather_userFindGatherInfo', { user: true })
export const enrolInChallenge = operation<Enrolment & { gather_id: string }, { id?: Id } | null>(
  'course',
  'education.gather_createGatherSn',
  { user: true },
)

/** Begins an attempt. `gather_sn_id` is the enrolment in the set whose level it is. */
export const joinExam = operation<Enrolment & { exam_id: Id; gather_sn_id?: Id }, NewAttempt | null>(
  'course',
  'education.exam_createExamSn',
  { user: true },
)
/** The questions that an attempt hasn't answered yet. Without `sn_id` it is the one under way. */
export const getOpenQuestions = operation<
  { exam_id: Id; sn_id?: Id },
  { list?: { exercises_id: Id }[] | null; sn_id?: Id; count?: Figure } | null
>('course', 'education.exam_getExamSnNotPushExercisesList', { user: true })
/** One question, as the first of a list. `end_time` is local, and empty without a limit. */
export const getQuestion = operation<
  { exam_id: Id; type?: Id; exercises_id: Id; sn_id: Id },
  { list?: ExamQuestion[] | null; sn_id?: Id; end_time?: string | null } | null
>('course', 'education.exam_getExamExercises', { user: true })
/** Stores a picture, a video or a recording of an answer; `link` of the reply is its address. */
export const storeAnswerFile = (path: string, loading: string) =>
  uploadFile(
    { file: path, url: `${appConfig.basePath}/upms/file/upload?fileType=image&dir=user/` },
    {},
    loading,
    { Authorization: `Bearer ${getSession()}` },
    false,
  )
export const pushAnswer = operation<ExamAnswer>('course', 'education.exam_pushAnswer', { user: true })
/** Hands an attempt in. What has been handed in before is answered with a refusal, which counts as done. */
export const submitExam = operation<{ exam_id: Id; sn_id: Id }>('course', 'education.exam_submitExamSn', {
  user: true,
  ok: [-1],
})

export const getAttempts = operation<
  PageOfList & { exam_id: string },
  { list?: ExamAttempt[] | null; pageCount?: Figure } | null
>('course', 'education.exam_getExamSnList', { user: true })
export const getAttempt = operation<{ sn_id: Id; query_contrast: 1 }, ExamAttempt | null>(
  'course',
  'education.examExercises_findUserExamExercisesInfo',
  { user: true },
)
/** `show_error` 1: only what was answered wrong. */
export const getAnsweredQuestions = operation<
  PageOfList & { sn_id: Id; show_error: 0 | 1 },
  ExamQuestion[] | null
>('course', 'education.examExercises_getUserExamExercisesList', { user: true, answer: 'data.list' })
