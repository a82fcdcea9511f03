import { computed, ref, shallowRef } from 'vue'
import { getUser } from '@/app/session'
import { useDraft } from '@/components/use/useDraft'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showToast } from '@/platform/dialogs'
import { onUnanswered } from '@/platform/pages'
import { attempt, inBackground, listOf, type Id } from '@/utils/api'
import { commentOnLesson, getCourseComments, type CourseCommentRecord } from '@/utils/api/course'
import { threadsOf } from './rules'

/** What is said of a course, or of the lesson of it that `lessonId` gives, and what the user writes about it. */
export function useComments(lesson_id: string, lessonId: () => Id | undefined) {
  const list = shallowRef<CourseCommentRecord[]>([])
  const threads = computed(() => threadsOf(list.value))
  /** The comment that the user answers. */
  const answered = shallowRef<CourseCommentRecord>()
  const text = ref('')
  useDraft({ text })

  const about = () => {
    const id = lessonId()
    return { lesson_id, child_lesson_id: id === undefined ? undefined : String(id) }
  }

  let turn = 0
  async function load() {
    const mine = ++turn
    const reply = await inBackground(() => getCourseComments({ ...about(), status: 1 }))
    if (reply && mine === turn) list.value = listOf(reply.data)
  }
  onUnanswered(load)

  /** Another lesson has comments of its own. What the user is writing stays. */
  function restart() {
    list.value = []
    answered.value = undefined
    return load()
  }

  const { busy, submit: send } = useSubmitGuard(async () => {
    const content = text.value.trim()
    if (!content) return showToast('请输入评价内容')
    const { nickName: user_name, headimgUrl: user_image } = getUser()
    const parent_id = String(answered.value?.id ?? '')
    const reply = await attempt(
      commentOnLesson({ ...about(), user_name, user_image, content, parent_id, image_url: '' }),
    )
    if (!reply) return
    if (reply.msg) showToast({ title: reply.msg, duration: 2000 })
    // Whoever has gone on writing meanwhile keeps it.
    if (text.value.trim() === content) text.value = ''
    answered.value = undefined
    await load()
  })

  return { threads, answered, text, busy, load, restart, send }
}
