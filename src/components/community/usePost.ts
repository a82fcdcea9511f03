import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { useDraft } from '@/components/use/useDraft'
import { usePagedList } from '@/components/use/usePagedList'
import { useRecord } from '@/components/use/useRecord'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showToast } from '@/platform/dialogs'
import { onUnanswered } from '@/platform/pages'
import {
  attempt,
  createComment,
  getPostComment,
  getPostDetail,
  inBackground,
  type CommentRecord,
  type PostRecord,
} from '@/utils/api'
import { commUser, follows, identity, isOwn, moved, toggle, toggleFollow } from './behaviour'

interface PostOptions {
  /** The viewer goes along with each question. */
  named?: boolean
  /** The comments stand in a sheet, which tells when its end is reached. */
  inSheet?: boolean
  /** Comes before the post is shown: it may have a page of its own. */
  handOn?: (post: PostRecord) => unknown
}

/** A post with its comments, and what the user does about them. */
export function usePost(id: string, { named = false, inSheet = false, handOn }: PostOptions = {}) {
  const viewer = () => (named ? { cuid: commUser()?.cuid } : {})

  const follow = ref<boolean>()
  async function load() {
    const reply = id ? await getPostDetail({ ...viewer(), id }) : undefined
    if (reply?.data) await handOn?.(reply.data)
    return reply
  }
  const detail = useRecord(load, {
    mayBeGone: true,
    // The text needn't wait for it.
    use: (post) => void inBackground(() => readFollow(post)),
  })
  const { record: post } = detail
  const own = computed(() => Boolean(post.value && isOwn(post.value)))

  async function readFollow({ cuid }: PostRecord) {
    // A guest follows nobody yet; asking would lead to the login page.
    if (!cuid || isOwn({ cuid }) || !commUser()) return void (follow.value = false)
    follow.value = (await follows(cuid)) ?? follow.value
  }

  const counted = ref(0)
  const comments = usePagedList<CommentRecord>({
    followPage: !inSheet,
    async load(page) {
      const fills = named ? 'commentUser' : ['commentUser', 'comment']
      const { data } = await getPostComment({ refId: id, fills, ...page, ...viewer() })
      counted.value = Number(data?.total ?? 0)
      // Their count isn't kept exactly: only a page without anything new ends them.
      return { data: { records: data?.records } }
    },
  })
  const total = computed(() => counted.value || comments.total.value)

  async function open() {
    await identity()
    await Promise.all([detail.reload(), comments.refresh()])
  }

  const change = (changes: Partial<PostRecord>) => {
    if (post.value) post.value = { ...post.value, ...changes }
  }

  const { submit: followAuthor } = useSubmitGuard(async () => {
    const cuid = post.value?.cuid
    if (!cuid) return
    const isOn = follow.value ?? (await follows(cuid))
    const isNow = isOn === undefined ? undefined : await toggleFollow(cuid, isOn)
    if (isNow === undefined) return
    follow.value = isNow
    change({ authorFansCount: moved(post.value?.authorFansCount, isNow) })
  })

  async function like() {
    const isNow = await toggle('upvote', id, Boolean(post.value?.isUpvote))
    if (isNow !== undefined) change({ isUpvote: isNow, praiseTotal: moved(post.value?.praiseTotal, isNow) })
  }

  async function likeComment(comment: CommentRecord) {
    const isNow = await toggle('upvoteComment', comment.id, Boolean(comment.isUpvote))
    if (isNow === undefined) return
    const praiseTotal = moved(comment.praiseTotal, isNow)
    comments.records.value = comments.records.value.map((one) =>
      one.id === comment.id ? { ...one, isUpvote: isNow, praiseTotal } : one,
    )
  }

  const text = shallowRef('')
  useDraft({ text }, 'comment')
  let later: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(later))

  let saidAt = -Infinity
  /** Gives whether the comment is out. */
  const { busy: sending, submit: send } = useSubmitGuard(async () => {
    const sent = text.value
    const begun = performance.now()
    // The keyboard's "done" is easily pressed twice.
    if (!sent.trim() || begun - saidAt < 1000) return false
    const cuid = (await identity())?.cuid
    if (!(await attempt(createComment({ cuid, refId: id, type: 1, title: sent, comment: sent }))))
      return false
    saidAt = begun
    // What was typed meanwhile belongs to the next.
    if (text.value === sent) text.value = ''
    showToast('发布成功')
    change({ commentTotal: moved(post.value?.commentTotal, true) })
    later = setTimeout(() => void comments.refresh(), 100)
    return true
  })

  void open()
  onUnanswered(() => inBackground(detail.reload))
  return { detail, own, follow, comments, total, followAuthor, like, likeComment, text, sending, send }
}
