import { getUser } from '@/app/session'
import { findListed } from '@/components/use/findListed'
import { useRecord } from '@/components/use/useRecord'
import { onShow, pageQuery } from '@/platform/pages'
import { getActivityList, type ActivityRecord } from '@/utils/api'

/** The activity that the page's address names, among those that the user has joined (1) or launched (2). */
export function useOwnActivity(myActivity: 1 | 2) {
  const { id = '' } = pageQuery<{ id: string }>()
  const activity = useRecord(() =>
    findListed<ActivityRecord>(
      (page) => getActivityList({ myActivity, userId: getUser().id, ...page }),
      (one) => String(one.id) === id,
    ),
  )
  onShow(activity.reload)
  return { id, activity }
}
