import { onScopeDispose, ref, shallowRef } from 'vue'
import { getUser } from '@/app/session'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import {
  attempt,
  getVideoComment,
  getVideoInfoDetail,
  getVideoLikesStatus,
  videoLikesHandle,
  withoutMask,
  type VideoComment,
  type VideoRecord,
} from '@/utils/api'

/** A video, whether the user likes it, and what viewers have said. Each answer fills its own part. */
export function useVideo(videoId: string) {
  const video = shallowRef<VideoRecord | null>()
  const failed = ref(false)
  const likeStatus = ref(false)
  const comments = shallowRef<VideoComment[]>()
  const commentsFailed = ref(false)

  async function readVideo() {
    failed.value = false
    const reply = await attempt(getVideoInfoDetail(videoId))
    if (reply) video.value = reply.data
    else failed.value = true
  }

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

  let commentTurn = 0
  async function readComments() {
    const mine = ++commentTurn
    commentsFailed.value = false
    const reply = await attempt(getVideoComment({ videoId }))
    if (mine !== commentTurn) return
    commentsFailed.value = !reply
    if (reply) comments.value = reply.data ?? []
  }
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))
  /** Once the user has read that the comment is out. */
  function readCommentsLater() {
    clearTimeout(timer)
    timer = setTimeout(() => withoutMask(readComments), 1000)
  }

  const load = () => withoutMask(() => Promise.all([readVideo(), readLike(), readComments()]))

  const { submit: like } = useSubmitGuard(async () => {
    // The server turns the like over, so the count goes by what it was.
    if (!likeIsKnown) await readLike()
    if (!video.value || !(await attempt(videoLikesHandle(liker())))) return
    const likes = Number(video.value.likes ?? 0) + (likeStatus.value ? -1 : 1)
    video.value = { ...video.value, likes }
    await readLike()
  })

  return { video, failed, likeStatus, comments, commentsFailed, load, like, readComments, readCommentsLater }
}
