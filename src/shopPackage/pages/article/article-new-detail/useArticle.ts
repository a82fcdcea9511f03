import { onScopeDispose, shallowRef } from 'vue'
import { usePagedList, type ListPage } from '@/components/use/usePagedList'
import { getAcrticleInfo, withoutMask, type ArticleComment, type ArticleDetail } from '@/utils/api'

/** An article with its readers' comments, page by page. Each page of them brings the article anew. */
export function useArticle(id: string) {
  const article = shallowRef<ArticleDetail>()
  let turn = 0

  const comments = usePagedList<ArticleComment>({
    load: async (page): Promise<ListPage<ArticleComment>> => {
      const mine = ++turn
      const { data } = await withoutMask(() => getAcrticleInfo({ id, ...page }))
      if (mine === turn && data) article.value = data
      // A reply without comments leaves those that are there.
      const known = page.current === 1 ? comments.records.value : []
      return { data: data?.articleComments ?? { records: known, pages: 1 } }
    },
  })

  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))
  /** Loads it again once the user has read what is said meanwhile. */
  function reloadLater(ms: number) {
    clearTimeout(timer)
    timer = setTimeout(comments.refresh, ms)
  }

  /** What the user has just changed, without asking the server. */
  const change = (changes: Partial<ArticleDetail>) => void (article.value = { ...article.value, ...changes })

  return { article, comments, reloadLater, change }
}
