import { handOverForTab } from '@/app/handOver'
import { showToast } from '@/platform/dialogs'
import { push } from '@/platform/pages'
import { attempt, type PostRecord, type TopicRecord } from '@/utils/api'
import type { CommunityTopicRecord } from '@/utils/api/olderCommunity'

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

/** Topics that no list has any more are called by what the page before knows. */
export const openTopic = ({ id, topicName }: TopicRecord) =>
  void attempt(
    push('/findPackage/pages/topic/topicDetail', {
      data: JSON.stringify({ id }),
      ...handOverForTab(topicName),
    }),
  )
export const openOlderTopic = ({ topic_id, topic_name }: CommunityTopicRecord) =>
  void attempt(
    push('/findPackage/pages/themeActivity/themeActivity', { topic_id, ...handOverForTab(topic_name) }),
  )

export const openPost = ({ id, video }: PostRecord) =>
  void attempt(
    push(`/videoPackage/pages/community/post/${video?.length ? 'videoPost' : 'postDetail'}`, { id }),
  )
