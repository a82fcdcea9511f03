/*
 * Answers the course operations: browsing the catalogue, checking who may study, and keeping
 * favourites and comments. Handlers read their arguments, let the courses module do the lookup or
 * change, and wrap the result for the router. Two helpers stop a request early: signedIn when
 * there is no user, course when the id leads to no course. Browsing works without signing in.
 */
import type { Context } from 'hono'
import * as courses from '../courses.ts'
import type { Operations } from '../index.ts'
import { found, Refusal } from '../refusal.ts'
import { refuse, routerOk, routerPage } from '../reply.ts'
import { userOf } from '../session.ts'
import { categoriesIn, courseCategories, teachers } from '../tenant/courses.ts'

interface ListAsked {
  /** Only what this user has bought. */
  buyer_id?: string
  cate_id?: string
  if_more?: string
  page?: number
  limit?: number
}

/** An operation that only a signed-in user may ask for. */
const signedIn = (c: Context) => found(userOf(c), '请先登录')

/**
 * A limit in the request replaces the 15, because asked is spread last. count is the length of the
 * full list, not of the page.
 */
const page = <T>(c: Context, list: T[], asked: ListAsked) =>
  routerOk(c, { list: routerPage(list, { limit: 15, ...asked }), count: list.length })

const course = (id = '') => found(courses.courseById(id), '该课程不存在或已下架')

export const operations: Operations = {
  course: {
    // The catalogue
    'education.cate_normalStyle': (c) => routerOk(c, { info: { name: '课程列表样式' } }),
    'education.cate_getLessonCateList': (c, { parent_id = '' }: { parent_id?: string }) =>
      routerOk(c, {
        list: parent_id
          ? (courseCategories.find(({ id }) => id === parent_id)?.usableChildList ?? [])
          : courseCategories,
      }),
    'education.lesson_getApiLessonList': (c, asked: ListAsked) => {
      const { cate_id = '', buyer_id } = asked
      // Only a category that was named is checked; an empty one goes on to coursesIn as it is.
      if (cate_id && !categoriesIn(cate_id).length) return refuse(c, '该分类不存在', -1)
      const all = courses.coursesIn(cate_id)
      const buyer = userOf(c)
      const own = buyer && all.filter((one) => courses.purchaseOfCourse(c, buyer, one))
      // buyer_id merely switches to bought courses. Whose purchases count is decided by the
      // session, so the id sent has no effect on that, and a visitor who is not signed in gets an
      // empty list.
      return page(c, buyer_id ? (own ?? []) : all, asked)
    },
    'education.lesson_getApiGoodsLessonList': (c, asked: ListAsked) =>
      page(c, courses.offlineLessonsIn(asked.cate_id ?? ''), asked),

    // One course, one teacher
    'education.lesson_findApiLessonInfo': (
      c,
      { id = '', merchant_id = '' }: { id?: string; merchant_id?: string },
    ) => {
      // Offline lessons go first and bring their packages along. For the rest, a merchant_id takes
      // precedence over id, and an unknown course gives null, not a refusal.
      const offline = courses.offlineLessonById(id)
      if (offline) return routerOk(c, { data: offline.lesson, ratesInfo: { childList: offline.packages } })
      const data = merchant_id ? courses.courseOfGoods(merchant_id) : courses.courseById(id)
      return routerOk(c, { data: data ?? null })
    },
    'education.teacher_findTeacherInfo': (c, { id = '' }: { id?: string }) =>
      routerOk(c, { info: teachers.find((one) => one.id === id) ?? null }),

    // Who may study
    'education.lesson_checkLessonBusRight': (
      c,
      { lesson_id, user_level_id = '' }: { lesson_id?: string; user_level_id?: string },
    ) => {
      // Called for its refusal alone: an unknown course is reported before a missing sign-in.
      course(lesson_id)
      const { userLevelId } = signedIn(c)
      // Two conditions must hold: the level sent is the user's own, and that level opens courses.
      // Naming a higher level than one's own is refused.
      return userLevelId === user_level_id && courses.opensCourses(user_level_id)
        ? routerOk(c, null)
        : refuse(c, '无权限', -1)
    },
    'education.lesson_checkUserByLessonInfo': (c, { id = '' }: { id?: string }) =>
      routerOk(c, { orderInfo: courses.purchaseOfCourse(c, signedIn(c), course(id)) ?? null }),

    // What users do with it
    'education.lesson_isFavorite': (c, { lesson_id = '' }: { lesson_id?: string }) => {
      // Visitors get 0 instead of a refusal, so a course page can ask without a sign-in.
      const user = userOf(c)
      return routerOk(c, { isFavorite: user && courses.isFavourite(c, user, lesson_id) ? 1 : 0 })
    },
    /** 1 keeps it or gives it up; the others only count. */
    'education.lesson_favorite': (c, { lesson_id = '', type }: { lesson_id?: string; type?: number }) => {
      // Number lets "1" count like 1. Other types change nothing and need no signed-in user.
      if (Number(type) === 1) courses.toggleFavourite(c, signedIn(c), lesson_id)
      return routerOk(c, true)
    },
    'education.discuss_getDiscussLessonList': (
      c,
      { lesson_id = '', child_lesson_id }: { lesson_id?: string; child_lesson_id?: string },
    ) => routerOk(c, { list: courses.wordsOn(c, lesson_id, child_lesson_id) }),
    'education.discuss_userDiscussLesson': (
      c,
      asked: { lesson_id: string; child_lesson_id?: string; parent_id?: string; content?: string },
    ) => {
      const { lesson_id, child_lesson_id, parent_id, content = '' } = asked
      if (content.includes('广告')) throw new Refusal('内容含有敏感词')
      // The user is checked before the course, as arguments are evaluated in order. A comment that
      // answers no other gets an empty parent_id.
      courses.comment(c, signedIn(c), {
        lesson_id: course(lesson_id).id,
        child_lesson_id,
        parent_id: parent_id ?? '',
        content,
      })
      return c.json({ code: 0, msg: '评论成功', data: true })
    },
  },
}
