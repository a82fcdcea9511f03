/*
 * Handles the calls of a school: students, lesson orders, class schedules, signing in and hours
 * used. The operations unpack the request, find the user with signedIn and leave the records to
 * the lessons module, imported as book. Calls about one class first get the team from book.teamBy
 * with that user, then ask for its lessons.
 */
import type { Context } from 'hono'
import type { Operations } from '../index.ts'
import * as book from '../lessons.ts'
import { found } from '../refusal.ts'
import { routerOk, routerPage } from '../reply.ts'
import { userOf } from '../session.ts'

const signedIn = (c: Context) => found(userOf(c), '请先登录')

interface Ordered {
  action?: number
  lesson_list?: string
}
/**
 * The lines arrive as JSON text; without lesson_list the result is an empty list. The type is
 * borrowed from the third parameter of book.order and follows that signature.
 */
const linesOf = ({ lesson_list = '[]' }: Ordered) =>
  JSON.parse(lesson_list) as Parameters<typeof book.order>[2]

interface OfClass {
  class_id?: string
}

export const operations: Operations = {
  admin: {
    /** The newest of the user's students comes last. */
    'education.student_managerStudentList': (c, asked: { page?: number; limit?: number }) =>
      routerOk(c, { list: routerPage(book.studentsOf(c, signedIn(c)), asked) }),
  },
  course: {
    'education.student_wxCreateStudent': (c, student: book.Student) => {
      book.saveStudent(c, signedIn(c), student)
      return routerOk(c, true)
    },

    // Orders
    'education.order_lessonOrder': (c, asked: Ordered) => {
      const user = signedIn(c)
      const total_amount = book.priceOf(linesOf(asked))
      // Without an action, or with 0, the call just quotes the price and orderSn stays undefined.
      // Price and order are worked out from the same lines.
      const orderSn = Number(asked.action) ? book.order(c, user, linesOf(asked)).order_sn : undefined
      return routerOk(c, { orderInfo: { total_amount }, orderSn })
    },
    'education.order_getOutOrderSn': (c, { order_sn = '' }: { order_sn?: string }) =>
      routerOk(c, book.mallOrderOf(c, signedIn(c), order_sn)),
    'education.order_getApiOrderList': (
      c,
      { pay_status = '', page, limit = 10 }: { pay_status?: string | number; page?: number; limit?: number },
    ) => {
      const own = book
        .ordersOf(c, signedIn(c))
        .filter((one) => pay_status === '' || one.pay_status === Number(pay_status))
      // The page count rounds up: 21 orders at 10 a page make 3 pages, and no orders make 0.
      return routerOk(c, {
        list: routerPage(own, { page, limit }),
        pageCount: Math.ceil(own.length / limit),
      })
    },
    'education.order_clearOrder': (c, { order_sn = '' }: { order_sn?: string }) => {
      book.cancel(c, signedIn(c), order_sn)
      return c.json({ code: 0, msg: '订单已取消', data: true })
    },

    // Classes
    'education.team_getStudentTeamList': (c) =>
      routerOk(c, { list: book.teamsOf(signedIn(c)).map(({ id, name }) => ({ id, name })) }),
    'education.schedule_lessonInfoByDate': (c, { class_id = '', date = '' }: OfClass & { date?: string }) =>
      routerOk(c, { list: [book.lessonOn(c, book.teamBy(signedIn(c), class_id), date)].filter(Boolean) }),
    'education.schedule_studentScheduleList': (
      c,
      { class_id = '', bg_date = '', end_date = '' }: OfClass & { bg_date?: string; end_date?: string },
    ) => {
      const team = book.teamBy(signedIn(c), class_id)
      // Days without a lesson keep their place, because the entries carry no date and are told
      // apart by position. A lesson on the second of three days gives is_course 0, 1, 0.
      const list = book.daysBetween(bg_date, end_date).map((date) => {
        const lesson = book.lessonOn(c, team, date)
        return { is_course: lesson ? 1 : 0, signStatus: lesson?.signStatus ?? 0 }
      })
      return routerOk(c, { list })
    },
    'education.sign_studentSignIn': (c, { course_schedule_id = '' }: { course_schedule_id?: string }) => {
      // Called for its check alone; book.signIn is not given the user.
      signedIn(c)
      book.signIn(c, course_schedule_id)
      return c.json({ code: 0, msg: '签到成功', data: true })
    },
    'education.hours_studentHoursHead': (c, { class_id = '' }: OfClass) => {
      const team = book.teamBy(signedIn(c), class_id)
      // Each past lesson uses one hour, signed or not as far as this sum goes: 20 hours with 6
      // past lessons leave 14.
      const used = book.pastLessons(c, team).length
      return routerOk(c, {
        total_hours: team.hours,
        consumer_hours: used,
        residue: team.hours - used,
      })
    },
    'education.hours_studentHoursList': (c, { class_id = '' }: OfClass) =>
      routerOk(c, { list: book.pastLessons(c, book.teamBy(signedIn(c), class_id)) }),
  },
}
