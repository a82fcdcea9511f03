import { computed, ref } from 'vue'
import { getUser } from '@/app/session'
import { relaunch, usePage, writeUrl } from '@/platform/pages'
import { loginFor } from '@/utils/loginGuard'

/**
 * The tabs at the foot of a page, where `index` names the first. The third is the user's own: a guest signs in first and
 * comes back to it.
 */
export function useOwnTab() {
  const { route, query } = usePage()
  const index = ref(['1', '2'].includes(query.index ?? '') ? Number(query.index) : 0)
  return computed({
    get: () => index.value,
    set(wanted) {
      if (wanted !== 2 || getUser().id) index.value = wanted
      else void relaunch(loginFor(writeUrl(route, { ...query, index: '2' })))
    },
  })
}
