import { watch } from 'vue'
import { usePagedList, type PagedListOptions } from '@/components/use/usePagedList'
import { getProjects, type ProjectQuery, type ProjectRecord } from '@/utils/api/project'

/** The projects that match a query. They are asked for at once, and again from the first when the query changes. */
export function useProjectList(
  query: () => ProjectQuery,
  options: Pick<PagedListOptions<ProjectRecord>, 'followPage'> = {},
) {
  const list = usePagedList<ProjectRecord>({
    ...options,
    size: 15,
    load: ({ current, size }) => getProjects({ page: current, limit: size, ...query() }),
  })
  watch(() => JSON.stringify(query()), list.restart, { immediate: true })
  return list
}
