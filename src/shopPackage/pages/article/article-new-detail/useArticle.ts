import { onScopeDispose, shallowRef } from 'vue'
import { usePagedList, type ListPage } from '@/components/use/usePagedList'
import { getAcrticleInfo, withoutMask, type ArticleComment, type ArticleDetail } from '@/utils/api'

/** An article with its readers' comments, page by page. Each page of them brings the article anew. */
export function useArticle(id: string, showsComments: boolean) {
  const article = shallowRef<ArticleDetail>()
  let turn = 0
  /** What the user has changed, as long as an answer on its way doesn't know of it yet. */
  let changed: Partial<ArticleDetail> = {}

  const comments = usePagedList<ArticleComment>({
    followPage: showsComments,
    load: async (page): Promise<ListPage<ArticleComment>> => {
      const mine = ++turn
      changed = {}
      const { data } = await withoutMask(() => getAcrticleInfo({ id, ...page }))
      if (mine === turn && data) article.value = { ...data, ...changed }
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
  function change(changes: Partial<ArticleDetail>) {
    changed = { ...changed, ...changes }
    article.value = { ...article.value, ...changes }
  }

  return { article, comments, reloadLater, change }
}
