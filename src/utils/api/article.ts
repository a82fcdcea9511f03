// Articles and questions.
import { request, type ApiPage } from './request'
import { call, path, type Id } from './shared'

// Records

export interface ArticleCategory {
  id: string
  name: string
}

/** Articles come in two shapes, by the service that keeps them. */
export interface ArticleRecord {
  id?: string
  article_id?: string
  articleTitle?: string
  title?: string
  articleIntroduction?: string | null
  profile?: string | null
  picUrl?: string | null
  picture?: string | null
  createTime?: string
  /** HTML. */
  articleContent?: string | null
}

// Calls

export const articlePage = call<ApiPage<ArticleRecord>>('/mallapi/articleinfo/page', 'get')
export const articleGet = <T = ArticleRecord>(id: Id) => request<T>(`/mallapi/articleinfo/${path(id)}`, 'get')
export const articleLike = call('/mallapi/articleinfo/user/like', 'post', true)
export const articleLikeNo = call('/mallapi/articleinfo/user/cancel/like', 'post', true)
export const sentCommt = call('/mallapi/articleinfo/comment', 'post', true)
export const shareCommt = call('/mallapi/articleinfo/share', 'get', true)
export const getAcrticleInfo = call('/mallapi/articleinfo/get', 'get', true)
export const getFaqPage = call('/mallapi/articleinfo/page', 'get', true)
export const articleinfoByTitle = <T = unknown>(title: Id) =>
  request<T>(`/mallapi/articleinfo/title/${path(title)}`, 'get', undefined, true)
export const articleCategoryPage = call<ApiPage<ArticleCategory>>('/mallapi/articlecategory/page', 'get')
export const getFaqClassify = call('/mallapi/articlecategory/tree', 'get', true)
export const postArticleUser = call('/mallapi/articleUser', 'post', true)
