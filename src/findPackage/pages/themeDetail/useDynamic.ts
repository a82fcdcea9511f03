/*
 * Holds the state of one older post's page: the post, its author's number of fans, its comments
 * and the text being written. Likes are patched into the loaded records once the service has
 * accepted them, whereas following and commenting read the affected data again. A failed request
 * leaves the shown state as it was.
 */
import { computed, ref } from 'vue'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { moved, once } from '@/components/community/behaviour'
import { useDraft } from '@/components/use/useDraft'
import { usePagedList } from '@/components/use/usePagedList'
import { useRecord } from '@/components/use/useRecord'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showToast } from '@/platform/dialogs'
import { onUnanswered } from '@/platform/pages'
import { attempt, inBackground, type RouterReply } from '@/utils/api'
import {
  addDynamicComment,
  getDynamic,
  getDynamicAuthor,
  getDynamicComments,
  setDynamicCommentPraise,
  setDynamicPraise,
  setUserFollow,
  type DynamicCommentRecord,
} from '@/utils/api/olderCommunity'

const say = ({ message, msg }: RouterReply) => {
  if (message || msg) showToast(message || msg!)
}

/** A post of the older community with its comments, and what the user does about them. */
export function useDynamic(dynamicId: string, authorId: string) {
  const detail = useRecord(() => getDynamic({ dynamic_id: dynamicId }), { mayBeGone: true })
  const { record: post } = detail
  onUnanswered(() => inBackground(detail.reload))
  // Without the check for an id, a guest and a post not yet loaded would match, both being
  // undefined.
  const own = computed(() => Boolean(getUser().id) && getUser().id === post.value?.user_id)

  const fans = ref(0)
  async function readFans() {
    // Without an author nothing is asked, and a missing reply keeps the former number.
    const reply = authorId && (await inBackground(() => getDynamicAuthor({ query_user_id: authorId })))
    if (reply) fans.value = Number(reply.data?.fans_total ?? 0)
  }

  const list = usePagedList<DynamicCommentRecord>({
    key: 'comment_id',
    size: 15,
    load: ({ current, size }) =>
      getDynamicComments({
        condition: JSON.stringify({ dynamic_id: dynamicId }),
        page: current,
        limit: size,
      }),
  })

  const read = () => Promise.all([detail.reload(), list.reload(), readFans()])

  const like = () =>
    once(`older ${dynamicId}`, async () => {
      if (!post.value) return
      const isOn = Number(post.value.is_praise) === 1
      const reply = await attempt(setDynamicPraise({ dynamic_id: dynamicId, action_type: isOn ? 0 : 1 }))
      // The post is looked at again because the record may have been emptied during the request.
      if (!reply || !post.value) return
      const praise_total = moved(post.value.praise_total, !isOn)
      post.value = { ...post.value, is_praise: isOn ? 0 : 1, praise_total }
      say(reply)
    })

  const likeComment = ({ comment_id, is_praise, praise_total }: DynamicCommentRecord) =>
    once(`older comment ${comment_id}`, async () => {
      const isOn = Number(is_praise) === 1
      if (!(await attempt(setDynamicCommentPraise({ comment_id, action_type: isOn ? 0 : 1 })))) return
      const changes = { is_praise: isOn ? 0 : 1, praise_total: moved(praise_total, !isOn) }
      // Maps the list as it is now, not as it was at the tap, so pages loaded meanwhile stay.
      list.records.value = list.records.value.map((one) =>
        one.comment_id === comment_id ? { ...one, ...changes } : one,
      )
    })

  const { submit: follow } = useSubmitGuard(async () => {
    const { user_id, is_follow } = post.value ?? {}
    if (!user_id) return
    // Following takes '1' and '-1', unlike likes, which take 1 and 0.
    const action_type = Number(is_follow) === 1 ? '-1' : '1'
    const reply = await attempt(setUserFollow({ follow_user_id: user_id, action_type }))
    if (!reply) return
    say(reply)
    await Promise.all([detail.reload(), readFans()])
  })

  const text = ref('')
  useDraft({ text }, 'comment')
  const { busy: sending, submit: send } = useSubmitGuard(async () => {
    const comment = text.value
    if (!comment.trim()) return showToast('请输入评论内容')
    const said = JSON.stringify({ dynamic_id: dynamicId, comment })
    if (!(await attempt(addDynamicComment({ comment: said })))) return
    // Clears the field only if it still holds what was sent; words typed meanwhile stay.
    if (text.value === comment) text.value = ''
    showToast(t('themeDetail.Sendingsucceeded'))
    await list.reload()
  })

  return { detail, own, fans, list, read, like, likeComment, follow, text, sending, send }
}
