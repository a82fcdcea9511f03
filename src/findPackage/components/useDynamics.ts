import { getUser } from '@/app/session'
import { usePagedList } from '@/components/use/usePagedList'
import { listOf } from '@/utils/api'
import { getDynamics, type DynamicListCondition } from '@/utils/api/olderCommunity'
import { ofDynamic, type ShownPost } from './shownPost'

/** The user's own diary. */
export const diary = (): DynamicListCondition => ({ user_id: getUser().id, type: 4 })

/** What a tab of a feed lists: a category, or one of the tabs that every feed knows. */
export function tabCondition(
  id?: string,
  position?: { latitude?: number | string; longitude?: number | string },
): DynamicListCondition {
  if (id === 'guan') return { type: 5, status: 1, user_id: getUser().id }
  if (id === 'jing') return { type: 6, status: 1 }
  const { latitude, longitude } = position ?? {}
  const isNear = id === 'fujin' && latitude && longitude
  return { category_id: id, status: 1, ...(isNear && { latitude, longitude }) }
}

/** Posts of the older community, page by page. */
export function useDynamics(condition: () => DynamicListCondition, sort: 'asc' | 'desc' = 'asc') {
  return usePagedList<ShownPost>({
    async load({ current, size }) {
      const asked = condition()
      // Asked without a user, the server might take it for everybody's.
      if ((asked.type === 4 || asked.type === 5) && !asked.user_id) return {}
      const { data } = await getDynamics({
        page: current,
        limit: size,
        sort,
        condition: JSON.stringify(asked),
      })
      const { list, count } = data ?? {}
      return { data: { list: listOf(list).map((one) => ofDynamic(one, asked.type === 4)), count } }
    },
  })
}
