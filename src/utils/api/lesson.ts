// Lessons held in person: packages of hours, students, classes and their timetable.
import { settings } from '@/app/config'
import type { Course, CoursePage, Figure } from './course'
import { operation } from './operation'
import type { Id } from './shared'

// Records

/** So many hours of a lesson, sold together. */
export interface LessonPackage {
  id: Id
  menu_name?: string | null
  class_hours?: Figure
  /** Yuan. */
  price?: Figure
}

/** `lesson_list` is JSON: {lesson_id, quantity, rates_menu_id, presenter_hours} for each package. */
interface LessonOrderAsked {
  lesson_list: string
}

/** The order of the mall that pays for an order of lessons. */
export interface MallOrderOfLessons {
  isPay?: Figure
  orderId?: Id
  orderInfos?: { orderNo?: string }[] | null
}

export interface LessonOrder {
  id: Id
  order_sn: string
  /** 11 to be paid, 20 paid, anything else cancelled. */
  pay_status?: Figure
  lessonInfo?: { name?: string | null; image_list?: string | null } | null
  total_hours?: Figure
  quantity?: Figure
  total_amount?: Figure
  create_order_info?: MallOrderOfLessons | null
  /** Where the payment is reported to, under the gateway. */
  notifyUrl?: string | null
}

export interface Student {
  id?: Id
  real_name: string
  name: string
  /** 1 male, -1 female, 0 not said. */
  sex: Figure
  sn: string
  /** YYYY-MM-DD. */
  birthday: string
  phone: string
  identity_no: string
}

export interface StudentClass {
  id: Id
  name?: string | null
}

type Named = { name?: string | null } | null

/** One lesson of a class, as its student sees it. */
export interface ScheduledLesson {
  id: Id
  lessonInfo?: Named
  roomInfo?: Named
  teacherInfo?: Named
  classInfo?: Named
  day_date?: string | null
  start_time?: string | null
  end_time?: string | null
  /** 0 to come, 1 and 2 signed in, 3 late, 4 missed, 5 left early. */
  signStatus?: Figure
}

/** A day of the month. */
export interface LessonDay {
  is_course?: number | string
  signStatus?: number | string
}

interface OfClass {
  class_id: Id
}

// Calls

export const getOfflineLessons = operation<
  { cate_id: Id; if_more?: string; page: number; limit: number },
  CoursePage | null
>('course', 'education.lesson_getApiGoodsLessonList', { user: true })
export const getOfflineLesson = operation<
  { id: string },
  { data?: Course | null; ratesInfo?: { childList?: LessonPackage[] | null } | null } | null
>('course', 'education.lesson_findApiLessonInfo', { user: true })

/** What an order would cost, in fen. */
export const priceLessons = operation<LessonOrderAsked & { action: 0 }, Figure>(
  'course',
  'education.order_lessonOrder',
  { user: 'buyer_id', answer: 'data.orderInfo.total_amount' },
)
export const orderLessons = operation<LessonOrderAsked & { action: 1 }, { orderSn?: string } | null>(
  'course',
  'education.order_lessonOrder',
  { user: 'buyer_id' },
)
export const getMallOrderOfLessons = operation<
  { order_sn: string },
  { s2b2c_order_info?: MallOrderOfLessons | null; notify_url?: string } | null
>('course', 'education.order_getOutOrderSn')
/** `pay_status` as in the records, -1 for the cancelled ones, the empty text for all. */
export const getLessonOrders = operation<
  { pay_status: Id; page: number; limit: number },
  { list?: LessonOrder[] | null; pageCount?: Figure } | null
>('course', 'education.order_getApiOrderList', { user: true })
export const cancelLessonOrder = operation<{ order_sn: string }>('course', 'education.order_clearOrder')

const directory = operation<{ page: number; limit: number; user_token: string }, Student[] | null>(
  'admin',
  'education.student_managerStudentList',
  { user: true, answer: 'data.list' },
)
/** The user's students; the first is who attends. */
export const getStudents = (limit = 1) =>
  directory({ page: 1, limit, user_token: settings.studentDirectoryToken })
/** Makes a student, or changes the one whose `id` is given. */
export const saveStudent = operation<Student>('course', 'education.student_wxCreateStudent', { user: true })

/** The classes that the user's student attends. */
export const getStudentClasses = operation<void, StudentClass[] | null>(
  'course',
  'education.team_getStudentTeamList',
  { user: true, answer: 'data.list' },
)
export const getLessonsOfDay = operation<OfClass & { date: string }, ScheduledLesson[] | null>(
  'course',
  'education.schedule_lessonInfoByDate',
  { user: true, answer: 'data.list' },
)
export const getLessonDays = operation<OfClass & { bg_date: string; end_date: string }, LessonDay[] | null>(
  'course',
  'education.schedule_studentScheduleList',
  { user: true, answer: 'data.list' },
)
/** Hours in a class: bought, used up, left. */
export const getClassHours = operation<
  OfClass,
  { total_hours?: Figure; consumer_hours?: Figure; residue?: Figure } | null
>('course', 'education.hours_studentHoursHead', { user: true })
/** The lessons that have used hours up. */
export const getUsedHours = operation<OfClass, ScheduledLesson[] | null>(
  'course',
  'education.hours_studentHoursList',
  { user: true, answer: 'data.list' },
)
/** Signs the student in to a lesson of the timetable. */
export const signInToLesson = operation<{ course_schedule_id?: string }>(
  'course',
  'education.sign_studentSignIn',
  { user: true },
)
