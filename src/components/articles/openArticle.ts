import { push } from '@/platform/pages'
import { attempt, type ArticleRecord } from '@/utils/api'

export const articleId = ({ article_id, id }: ArticleRecord) => article_id || id

/** Opens the article with what readers made of it. */
export const openArticle = (article: ArticleRecord) =>
  void attempt(push('/shopPackage/pages/article/article-new-detail/index', { id: articleId(article) }))
