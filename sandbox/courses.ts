/*
 * Joins each online course to the goods that sell it, once as the module loads, and answers
 * lookups and category lists from that table. Lessons held in person are listed alongside, marked
 * by another type. What users add, their words and favourites, lives in book and is reached
 * through the request's context. A course and its purchase are tied by merchant_id, which holds
 * the id of the goods: purchaseOfCourse and isOfCourses both go by it.
 */
import type { Context } from 'hono'
import { ordersOf } from './orders/book.ts'
import {
  categoriesIn,
  courseId,
  courseSeeds,
  courseWords,
  offlineLessons,
  teachers,
  wordsId,
  type Seed,
} from './tenant/courses.ts'
import { goods, goodsById, goodsForCourses } from './tenant/goods.ts'
import { grades } from './tenant/memberships.ts'
import { daysAgo, timeText } from './tenant/time.ts'
import type { User } from './tenant/users.ts'
import { picture } from './pictures.ts'
import { part } from './world.ts'

/** Courses online as the education service tells of them, each with the goods of the mall that sell it. */
const courses = courseSeeds.map((seed: Seed) => {
  const { content, lessons } = seed
  // The goods made for courses are searched first and win if a name is in both lists. The name
  // must match exactly: without a match, reading picUrls below throws while the module loads.
  const spu = [...goodsForCourses, ...goods].find(({ name }) => name === seed.goods)!
  return {
    category: seed.category,
    record: {
      ...content,
      image_list: spu.picUrls.slice(0, 3).join(','),
      price: spu.priceDown,
      mark_price: spu.marketPrice,
      give_grade: seed.credits,
      lesson_time: content.lesson_time,
      sellCount: seed.sold,
      general: seed.general,
      teacherInfo: teachers[seed.teacher]!,
      merchant_id: spu.id,
      if_more: lessons ? 1 : -1,
      type: '1',
      ...(lessons && { childLessonList: lessons }),
    },
  }
})

export type CourseRecord = (typeof courses)[number]['record']

/**
 * Gives undefined for an unknown id, as courseOfGoods does for goods that sell no course.
 */
export const courseById = (id: string) => courses.find(({ record }) => record.id === id)?.record
export const courseOfGoods = (spuId: string) =>
  courses.find(({ record }) => record.merchant_id === spuId)?.record

/** Those of a category and of all below it; of every category without one. */
export const coursesIn = (category: string) => {
  // The rows returned lack info and the list of child lessons; courseById gives the whole record.
  const names = categoriesIn(category)
  return courses
    .filter((one) => !category || names.includes(one.category))
    .map(({ record: { childLessonList: _lessons, info: _info, ...row } }) => row)
}

// Held in person

const shownLesson = ({
  packages: _packages,
  category: _category,
  ...lesson
}: (typeof offlineLessons)[number]) => ({
  ...lesson,
  type: '2',
  if_more: -1,
})
export const offlineLessonsIn = (category: string) => {
  const names = categoriesIn(category)
  // The filter has to come before the map, since shownLesson drops the category.
  return offlineLessons.filter((one) => !category || names.includes(one.category)).map(shownLesson)
}
/** A lesson with its packages. */
export const offlineLessonById = (id: string) => {
  const lesson = offlineLessons.find((one) => one.id === id)
  return lesson && { lesson: shownLesson(lesson), packages: lesson.packages }
}

// What users do with them

interface Words {
  id: string
  lesson_id: string
  /**
   * Set only for words about a single lesson; wordsOn keeps those apart from words about the whole
   * course.
   */
  child_lesson_id?: string
  /**
   * The id of the words answered, or empty for words that start a thread.
   */
  parent_id: string
  user_name: string
  user_image: string
  content: string
  created_at: string
  isReply?: 1
  replayName?: string
}

const book = part(() => {
  const words: Words[] = []
  // A number above 9999 stands for a lesson, and its course is what remains without the last three
  // digits: 1002003 would be a lesson of course 1002. Dates start nine days back and move 0.4 days
  // forward with each entry, so from the 24th on they would lie in the future.
  const say = (about: number, user_name: string, content: string, parent_id = '') => {
    // Numbering by length keeps ids unique only as long as words are never removed; comment
    // carries on the same way.
    const id = wordsId(words.length + 1)
    const isLesson = about > 9999
    const lesson_id = courseId(isLesson ? Math.floor(about / 1000) : about)
    const child_lesson_id = isLesson ? courseId(about) : undefined
    const user_image = picture('avatar', user_name)
    words.push({
      id,
      lesson_id,
      child_lesson_id,
      parent_id,
      user_name,
      user_image,
      content,
      created_at: daysAgo(9 - words.length * 0.4),
    })
    return id
  }
  // Answers are filed under the same course or lesson as the words they answer, with the id of
  // those as parent.
  for (const [about, name, content, ...answers] of courseWords) {
    const id = say(about, name, content)
    for (const [who, answer] of answers) say(about, who, answer, id)
  }
  return {
    words,
    /** As "<user> <course>". */
    favourites: new Set<string>(),
  }
})

/** What is said of a course, or of one of its lessons. */
export const wordsOn = (c: Context, courseId: string, lessonId = '') =>
  book(c).words.filter((one) => one.lesson_id === courseId && (one.child_lesson_id ?? '') === lessonId)

export function comment(
  c: Context,
  user: User,
  said: { lesson_id: string; child_lesson_id?: string; parent_id?: string; content: string },
) {
  const { words } = book(c)
  // parent_id comes before the spread as a mere default, while the name, picture and time come
  // after it and win over what said holds.
  words.push({
    id: wordsId(words.length + 1),
    parent_id: '',
    ...said,
    user_name: user.nickName,
    user_image: user.headimgUrl,
    created_at: timeText(Date.now()),
  })
}

export const isFavourite = (c: Context, user: User, courseId: string) =>
  book(c).favourites.has(`${user.id} ${courseId}`)
export function toggleFavourite(c: Context, user: User, courseId: string) {
  const { favourites } = book(c)
  const one = `${user.id} ${courseId}`
  // delete tells whether the entry was there, so a single call either removes it or goes on to add
  // it.
  if (!favourites.delete(one)) favourites.add(one)
}

/** Members of the highest grade study whatever they like. */
export const opensCourses = (gradeId: string) => gradeId === grades.at(-1)!.id

/** The paid order that brought the user a course. */
export function purchaseOfCourse(c: Context, user: User, course: Pick<CourseRecord, 'id' | 'merchant_id'>) {
  // Payment alone isn't enough: the order's status must also be outside the three listed. Without
  // such an order the result is undefined.
  const entry = ordersOf(c, user).find(
    ({ purchase, order }) =>
      purchase.paidAt &&
      !['0', '5', '6'].includes(order.status) &&
      order.items.some(({ spuId }) => spuId === course.merchant_id),
  )
  return entry && { id: entry.order.id, order_sn: entry.order.orderNo, lesson_id: course.id }
}

/** Whether all that an order holds is courses, with what comes with them. */
export const isOfCourses = (items: { spuId: string }[]) =>
  items.every(({ spuId }) => goodsById(spuId) && courseOfGoods(spuId))
