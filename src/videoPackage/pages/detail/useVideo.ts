import { onScopeDispose, ref } from 'vue'
import { getUser } from '@/app/session'
import { useRecord } from '@/components/use/useRecord'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { onUnanswered } from '@/platform/pages'
import {
  attempt,
  getVideoComment,
  getVideoInfoDetail,
  getVideoLikesStatus,
  inBackground,
  videoLikesHandle,
} from '@/utils/api'

/** A video, whether the user likes it, and what viewers have said. Each answer fills its own part. */
export function useVideo(videoId: string) {
  const detail = useRecord(async () => (videoId ? getVideoInfoDetail(videoId) : undefined))
  const { record: video } = detail
  const comments = useRecord(() => getVideoComment({ videoId }))
  onUnanswered(() => inBackground(comments.reload))
  const likeStatus = ref(false)

  const liker = () => ({ userId: getUser().id ?? '', videoId })
  let likeTurn = 0
  let likeIsKnown = false
  async function readLike() {
    const mine = ++likeTurn
    const reply = await attempt(getVideoLikesStatus(liker()))
    if (!reply || mine !== likeTurn) return
    likeStatus.value = Number(reply.data) === 1
    likeIsKnown = true
  }

  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))
  /** Once the user has read that the comment is out. */
  function readCommentsLater() {
    clearTimeout(timer)
    timer = setTimeout(comments.reload, 1000)
  }

  void detail.reload()
  if (videoId) void Promise.all([inBackground(readLike), comments.reload()])

  /** The last tap had no answer, and the server hasn't told since how the like stands. */
  let isOpen = false
  const { submit: like } = useSubmitGuard(async () => {
    const shown = likeStatus.value
    // The server turns the like over, so the count goes by what it was.
    if (!likeIsKnown) await readLike()
    if (!video.value) return
    const count = () => {
      const likes = Number(video.value?.likes ?? 0) + (likeStatus.value ? 1 : -1)
      video.value = { ...video.value!, likes }
    }
    const was = likeStatus.value
    // The last tap has done what this one asks for again.
    if (isOpen && was !== shown) {
      isOpen = false
      return count()
    }
    likeIsKnown = false
    if (await attempt(videoLikesHandle(liker()))) {
      isOpen = false
      likeStatus.value = !was
      count()
      return readLike()
    }
    // Without an answer it may have been turned over all the same.
    await inBackground(readLike)
    isOpen = !likeIsKnown
    if (likeStatus.value !== was) count()
  })

  return { detail, likeStatus, comments, like, readCommentsLater }
}
