import { inject, provide, ref, shallowRef, type InjectionKey } from 'vue'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { onShare } from '@/common/js/share'
import { firstPicture } from '@/components/courses/course'
import { useRecord } from '@/components/use/useRecord'
import { showToast } from '@/platform/dialogs'
import { onShow, pageQuery, setPageWindow, usePage, writeUrl } from '@/platform/pages'
import { attempt, getMyVipInfo, inBackground, isSessionRefused, listOf } from '@/utils/api'
import {
  checkCourseRight,
  courseBehaviours,
  getCourse,
  getCoursePurchase,
  recordCourseBehaviour,
  type Course,
  type CourseContent,
} from '@/utils/api/course'
import { img } from '@/utils/links'
import { useComments } from './comments'
import { noteCourse } from './currentCourse'
import { useFavourite } from './favourite'

/** The user's membership. A guest has none, and whoever's session has ended isn't sent away for it. */
async function membershipLevel() {
  try {
    return (await getMyVipInfo()).data?.levelId
  } catch (failure) {
    if (isSessionRefused(failure)) return undefined
    // What the server says of the membership doesn't mean that the course is gone.
    throw failure instanceof Error ? failure : 'no membership'
  }
}

/** Whether the user has bought the course or a membership opens it; nothing when that can't be told. */
async function mayStudy(id: string): Promise<boolean | undefined> {
  const { id: userId, userLevelId = '' } = getUser()
  if (!userId) return false
  const level = await membershipLevel()
  const right = level && (await inBackground(() => checkCourseRight({ lesson_id: id, user_level_id: level })))
  if (right && right.msg !== '无权限') return true
  const purchase = await inBackground(() => getCoursePurchase({ id, user_level_id: userLevelId ?? '' }))
  return purchase && Object.keys(purchase.data ?? {}).length > 0
}

/** Counts that the course was opened, that the user has stayed, that it was shared. */
const count = (lesson_id: string, type: number) =>
  void inBackground(() => recordCourseBehaviour({ lesson_id, type }))

/** The state of a course's page: of a series, or of a course in one piece. */
function createCourse(series: boolean) {
  const page = usePage()
  const { id = '' } = pageQuery<{ id: string }>()
  noteCourse(id, series)

  /** Undefined while nobody knows: then nothing is bought before it was asked again. */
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
      const reply = await getCourse({ id })
      if (reply.data) studies.value = await mayStudy(id)
      return reply
    },
    { use: opened, mayBeGone: true },
  )
  const comments = useComments(id, () => (series ? current.value?.id : undefined))
  const favourite = useFavourite(id, series ? 3000 : undefined)

  /** Asks once more whether the course is the user's. Gives whether it is; nothing when that can't be told. */
  async function askAgain(): Promise<boolean | undefined> {
    const answer = await attempt(mayStudy(id))
    studies.value = answer
    if (answer && course.record.value) opened(course.record.value)
    return answer
  }

  /** Nothing is bought that is the user's, or may be. */
  async function mayBuy(): Promise<boolean> {
    const isTheirs = studies.value === false ? false : await askAgain()
    if (isTheirs === undefined) showToast(t('widgets.loadFailed'))
    return isTheirs === false
  }

  void course.reload()
  if (!series) void comments.load()
  count(id, courseBehaviours.opened)
  setTimeout(() => count(id, courseBehaviours.stayed), 500)
  // It may have been bought on a page above this one.
  onShow(() => {
    if (course.status.value === 'there' && !studies.value) void inBackground(askAgain)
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
