import { push } from '@/platform/pages'
import { attempt } from '@/utils/api'

export const toDetail = (id: string) =>
  void attempt(push('/shopPackage/pages/article/article-new-detail/index', { id, type: 'faq' }))

/** The questions of a category, or all of them. */
export const toList = (categoryId = '') =>
  void attempt(push('/shopPackage/pages/faqManage/list', { categoryId }))
