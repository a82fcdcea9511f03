import { inject, provide, ref, shallowRef, type InjectionKey } from 'vue'
import { onShare } from '@/common/js/share'
import { firstPicture } from '@/components/courses/course'
import { useRecord } from '@/components/use/useRecord'
import { onShow, pageQuery, setPageWindow, usePage, writeUrl } from '@/platform/pages'
import { inBackground, listOf } from '@/utils/api'
import {
  courseBehaviours,
  getCourse,
  recordCourseBehaviour,
  type Course,
  type CourseContent,
} from '@/utils/api/course'
import { img } from '@/utils/links'
import { useComments } from './comments'
import { noteCourse } from './currentCourse'
import { useFavourite } from './favourite'
import { mayOrderCourse, mayStudy } from '@/components/courses/purchase'

/** Counts that the course was opened, that the user has stayed, that it was shared. */
const count = (lesson_id: string, type: number) =>
  void inBackground(() => recordCourseBehaviour({ lesson_id, type }))

/** The state of a course's page: of a series, or of a course in one piece. */
function createCourse(series: boolean) {
  const page = usePage()
  const { id = '' } = pageQuery<{ id: string }>()
  noteCourse(id, series)

  /**
   * Whether the user may study the course. Undefined while nobody knows: then nothing is bought before it was asked
   * again.
   */
  const studies = ref<boolean>()
  /** What is shown and played: of a series nothing until the user opens a lesson or may study. */
  const current = shallowRef<CourseContent>()

  function opened(course: Course) {
    current.value = series ? (studies.value ? listOf(course.childLessonList)[0] : undefined) : course
    if (course.name) setPageWindow({ navigationBarTitleText: course.name }, page)
    if (series) void comments.load()
    void favourite.load()
  }
  const course = useRecord(
    async () => {
      const [reply, may] = await Promise.all([getCourse({ id }), mayStudy(id)])
      studies.value = may
      return reply
    },
    { use: opened, mayBeGone: true },
  )
  const comments = useComments(id, () => (series ? current.value?.id : undefined))
  const favourite = useFavourite(id, series ? 3000 : undefined)

  /** Shows what the course is to the user by now; undefined: that can't be told. */
  function learn(answer: boolean | undefined) {
    if (studies.value) return
    studies.value = answer
    if (answer && course.record.value) opened(course.record.value)
  }

  /** Asked at every tap: the course may have been bought or ordered meanwhile, on another phone too. */
  const mayBuy = () => mayOrderCourse({ id, merchant_id: course.record.value?.merchant_id }, { learn })

  void course.reload()
  if (!series) void comments.load()
  count(id, courseBehaviours.opened)
  setTimeout(() => count(id, courseBehaviours.stayed), 500)
  // It may have been bought on a page above this one.
  onShow(() => {
    if (course.status.value === 'there' && !studies.value)
      void inBackground(async () => learn(await mayStudy(id)))
  })
  onShare(() => {
    count(id, courseBehaviours.shared)
    const { name, image_list } = course.record.value ?? {}
    return { title: name ?? '', path: writeUrl(page.route, { id }), imageUrl: img(firstPicture(image_list)) }
  })

  return { id, series, course, studies, current, comments, favourite, mayBuy }
}

export type CourseState = ReturnType<typeof createCourse>

const key: InjectionKey<CourseState> = Symbol('course')

/** Called by the page, for itself and for its parts. */
export function provideCourse(series: boolean): CourseState {
  const state = createCourse(series)
  provide(key, state)
  return state
}
export const useCourse = (): CourseState => inject(key)!
