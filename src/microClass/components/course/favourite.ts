/*
 * Keeps one flag for whether a course is a favourite. Loading asks the server and can only raise
 * the flag. Toggling records the behaviour at the server first and flips the flag afterwards, so a
 * failed request leaves it as it was.
 */
import { ref } from 'vue'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { isSignedIn } from '@/components/askLogin'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showToast } from '@/platform/dialogs'
import { attempt, inBackground } from '@/utils/api'
import { isCode } from '@/common/isCode'
import { courseBehaviours, getCourseFavourite, recordCourseBehaviour } from '@/utils/api/course'

/** Whether the course is one of the user's favourites. `duration`, in ms, is how long a change of it is told. */
export function useFavourite(lesson_id: string, duration?: number) {
  const isCollect = ref(false)

  async function load() {
    if (!getUser().id) return
    const reply = await inBackground(() => getCourseFavourite({ lesson_id }))
    if (isCode(reply?.data, 1)) isCollect.value = true
  }

  const { submit: toggle } = useSubmitGuard(async () => {
    if (!isSignedIn({ content: t('courses.signInToKeep'), confirmText: t('goodsDetail.goToLogin') })) return
    if (!(await attempt(recordCourseBehaviour({ lesson_id, type: courseBehaviours.favourite })))) return
    // The same request is sent in both directions, so the new state comes from the flag and not
    // from the reply.
    isCollect.value = !isCollect.value
    showToast({ title: isCollect.value ? '收藏成功' : '取消收藏', duration })
  })

  return { isCollect, load, toggle }
}
