import { showToast } from '@/platform/dialogs'
import { push } from '@/platform/pages'
import { attempt, type PostRecord, type TopicRecord } from '@/utils/api'

const isKnown = (cuid: string | null | undefined): cuid is string => Boolean(cuid) && cuid !== '0'

/** Where authors, topics and posts of the community lead. */
export function openAuthor(cuid: string | null | undefined) {
  if (!isKnown(cuid)) return showToast('暂时不可查看')
  void attempt(push('/findPackage/pages/homepage/homepage', { cuid }))
}

/** The page with all that a user tells of themselves. */
export function openProfile(cuid: string | null | undefined) {
  if (!isKnown(cuid)) return showToast('暂时不可查看')
  void attempt(push('/findPackage/pages/userHomePage/userHomePage', { user_id: cuid }))
}

export const openTopic = (topic: TopicRecord) =>
  void attempt(push('/findPackage/pages/topic/topicDetail', { data: JSON.stringify({ id: topic.id }) }))

export const openPost = ({ id, video }: PostRecord) =>
  void attempt(
    push(`/videoPackage/pages/community/post/${video?.length ? 'videoPost' : 'postDetail'}`, { id }),
  )
