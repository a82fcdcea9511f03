import { isCode } from '@/common/isCode'
import { recordIn } from '@/common/parsed'
import type { PageQuery } from '@/platform/pages'
import { getTopic, listOf, type TopicRecord } from '@/utils/api'
import { getCommunityTopics } from '@/utils/api/olderCommunity'

/** Which topic a page was opened for. */
export interface NamedTopic {
  id: string
  isOlder: boolean
}

/** Links describe a topic whole, as JSON, or by the older community's id: only which one it is counts. */
export function topicOf({ data, topic_id }: Partial<PageQuery>): NamedTopic | undefined {
  const id = topic_id || recordIn<TopicRecord>(data).id
  return id ? { id: String(id), isOlder: Boolean(topic_id) } : undefined
}

/** What the community says of it. */
export async function readTopic({ id, isOlder }: NamedTopic): Promise<TopicRecord | undefined> {
  if (!isOlder) return listOf((await getTopic({})).data).find((one) => isCode(one.id, id))
  const { data } = await getCommunityTopics({})
  const found = listOf(data?.list).find((one) => isCode(one.topic_id, id))
  return found && { id, topicName: found.topic_name }
}
