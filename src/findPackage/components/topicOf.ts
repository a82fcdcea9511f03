import type { PageQuery } from '@/platform/pages'
import type { TopicRecord } from '@/utils/api'
import { isObject } from '@/utils/isObject'

/** The topic that a page was opened for: its record as JSON, or the older community's id and name. */
export function topicOf({
  data,
  topic_id,
  topic_name = '',
}: Partial<PageQuery>): { record: TopicRecord; isOlder: boolean } | undefined {
  if (topic_id) return { record: { id: topic_id, topicName: topic_name }, isOlder: true }
  try {
    const record = JSON.parse(data ?? '') as TopicRecord | null
    return isObject(record) && record.id ? { record, isOlder: false } : undefined
  } catch {
    return undefined
  }
}
