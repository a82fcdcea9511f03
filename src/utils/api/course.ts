// Courses, their lessons online, and what users say of them.
import { operation } from './operation'
import type { Id } from './shared'
import { creating } from './creating'

// Records

/** The education service writes numbers as numbers or as texts. */
export type Figure = number | string | null

/** 1 pictures and text, 2 audio, 3 video. */
export type CourseKind = 1 | 2 | 3

/** What can be studied: a course in one piece, or a lesson of a series. */
export interface CourseContent {
  id: Id
  name?: string | null
  /** HH:MM:SS. */
  lesson_time?: string | null
  exh_type?: Figure
  /** Minutes that everybody may hear or see; 0: none. */
  free_time?: Figure
  /** HTML. */
  info?: string | null
  audio_url?: string | null
  video_url?: string | null
  /** Addresses, joined by ",". */
  image_list?: string | null
  /** 3: being played. */
  status?: Figure
}

export interface CourseTeacher {
  image_url?: string | null
  name?: string | null
  introduce?: string | null
}

export interface Course extends CourseContent {
  /** Yuan. */
  price?: Figure
  mark_price?: Figure
  /** Credits that it earns. */
  give_grade?: Figure
  /** Registrations. */
  sellCount?: Figure
  general?: string | null
  teacherInfo?: CourseTeacher | null
  /** The goods of the mall that sell it. */
  merchant_id?: string | null
  /** Of a series. */
  childLessonList?: CourseContent[] | null
  /** 1 a series, -1 in one piece. */
  if_more?: Figure
  /** 2: held in person. */
  type?: Figure
  /** Places, of a lesson in person. */
  stock?: Figure
}

export interface CourseCategory {
  id: Id
  cate_name?: string | null
  image_url?: string | null
  usableChildList?: CourseCategory[] | null
}

/** What is sent of a comment. */
export interface CourseComment {
  lesson_id: string
  /** When it belongs to one lesson of a series. */
  child_lesson_id?: string
  user_name?: string | null
  user_image?: string | null
  content: string
  /** Stars. */
  score?: number
  /** The comment that it answers, if any. */
  parent_id: string
  /** Addresses with "," between them. */
  image_url: string
  type?: number
}

export interface CourseCommentRecord {
  id: Id
  parent_id?: Id | null
  user_name?: string | null
  user_image?: string | null
  content?: string | null
  created_at?: string | null
  /** On an answer to an answer: whom it answers. */
  isReply?: Figure | boolean
  replayName?: string | null
}

/** What counts of the ways in which a course is used. */
export const courseBehaviours = { favourite: 1, opened: 2, stayed: 3, shared: 4 } as const

interface CoursesAsked {
  /** The empty text: all. */
  cate_id?: Id
  /** The empty text: series and others. */
  if_more?: string
  /** Whoever's own courses are asked for. */
  buyer_id?: string
  page: number
  limit?: number
}
export interface CoursePage<Row = Course> {
  list?: Row[] | null
  /** In all pages. */
  count?: Figure
}

// Calls

/** How the categories are shown. */
export const getCategoryStyle = operation<void, { name?: string | null } | null>(
  'course',
  'education.cate_normalStyle',
  { answer: 'data.info' },
)
/** `level_1` 1: of the top level. */
export const getCourseCategories = operation<
  { status: 1; parent_id: Id; level_1?: 1 },
  CourseCategory[] | null
>('course', 'education.cate_getLessonCateList', { answer: 'data.list' })
export const getCourses = operation<CoursesAsked, CoursePage | null>(
  'course',
  'education.lesson_getApiLessonList',
  { user: true },
)
/** The same, whoever asks. */
export const getCoursesForAll = operation<CoursesAsked, CoursePage | null>(
  'course',
  'education.lesson_getApiLessonList',
)

export const getCourse = operation<{ id: string }, Course | null>(
  'course',
  'education.lesson_findApiLessonInfo',
  { user: true, answer: 'data.data' },
)
/** The course that belongs to goods of the mall. */
export const getCourseOfGoods = operation<{ merchant_id: string }, Course | null>(
  'course',
  'education.lesson_findApiLessonInfo',
  { user: true, answer: 'data.data' },
)
export const getTeacher = operation<{ id?: string }, CourseTeacher | null>(
  'course',
  'education.teacher_findTeacherInfo',
  { user: true, answer: 'data.info' },
)

/** Whether a membership opens the course: only the message "无权限" says that it doesn't. */
export const checkCourseRight = operation<{ lesson_id: string; user_level_id: Id }>(
  'course',
  'education.lesson_checkLessonBusRight',
  { user: true, ok: [-1] },
)
/** The order that bought the course, or nothing. A refusal says no more than that. */
export const getCoursePurchase = operation<{ id: string; user_level_id: Id }, object | null>(
  'course',
  'education.lesson_checkUserByLessonInfo',
  { user: true, ok: [-1], answer: 'data.orderInfo' },
)

/** 1: it is one of the user's favourites. */
export const getCourseFavourite = operation<{ lesson_id: string }, Figure>(
  'course',
  'education.lesson_isFavorite',
  { user: true, answer: 'data.isFavorite' },
)
/** One of `courseBehaviours`. That of the favourites keeps the course, or gives it up. */
export const recordCourseBehaviour = operation<{ lesson_id: string; type: number }>(
  'course',
  'education.lesson_favorite',
  { user: true },
)

export const getCourseComments = operation<
  { lesson_id: string; status: 1; child_lesson_id?: string },
  CourseCommentRecord[] | null
>('course', 'education.discuss_getDiscussLessonList', { answer: 'data.list' })
export const commentOnLesson = creating(
  'course comment',
  operation<CourseComment>('course', 'education.discuss_userDiscussLesson', { user: true }),
)
