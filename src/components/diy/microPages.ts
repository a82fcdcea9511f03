import { ref, type InjectionKey } from 'vue'
import { readUrl } from '@/platform/pages'
import type { DiyLink } from '@/utils/api'

export interface LinkedRecord {
  route: string
  id: string
  name: string
}

/** The record that a tab's link names in its query: by `id`, else by the first key; the second key is its name. */
function linkedRecord(link: DiyLink | null | undefined): LinkedRecord | undefined {
  if (!link?.wap_url?.includes('?')) return
  const { route, query } = readUrl(link.wap_url)
  const [first = '', second = ''] = Object.values(query)
  return { route, id: query.id ?? first, name: query.name ?? second }
}

/** Tabs that show what their links name. A tab whose link names nothing leaves the former content. */
export function useLinkedTabs(links: () => (DiyLink | undefined)[], start: number) {
  const current = ref(-1)
  const content = ref<LinkedRecord>()

  function choose(index: number) {
    current.value = index
    content.value = linkedRecord(links()[index]) ?? content.value
  }
  if (start in links()) choose(start)
  return { current, content, choose }
}

/** The ids of the micro pages that a micro page stands in: among its own tabs it would go on opening itself. */
export const microPagesAround: InjectionKey<string[]> = Symbol('micro pages around')

/** px */
export const stripHeight = 44

/** How many tab strips already stick above. */
export const stripsAbove: InjectionKey<number> = Symbol('strips above')
