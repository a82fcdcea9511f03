// Articles and questions.
import { request, type ApiPage, type PageQuery } from './request'
import { call, path, type Id } from './shared'

// Records

export interface ArticleCategory {
  id: string
  name: string
}

/** A reader's word on an article, with the answers to it. */
export interface ArticleComment {
  id: string
  content: string
  createTime?: string
  userInfo?: { headimgUrl?: string | null; nickName?: string | null } | null
  children?: { id?: string; content: string; userInfo?: { nickName?: string | null } | null }[] | null
  /** All answers are shown at first. */
  isShowAll?: boolean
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
  authorName?: string | null
  createTime?: string
  updateTime?: string
  /** HTML. */
  articleContent?: string | null
}

/** An article as its own page shows it: with what readers made of it. */
export interface ArticleDetail extends ArticleRecord {
  shareCount?: number | string | null
  likeCount?: number | string | null
  /** What the user did with it. */
  likeFlag?: boolean | null
  collectFlag?: boolean | null
  /** Whether it solved the user's problem: "0" it did, "1" it didn't. */
  solvedStatus?: string | number | null
  /** One page of them. */
  articleComments?: Partial<ApiPage<ArticleComment>> | null
}

/** A kind of questions, with the finer ones beneath it. */
export interface FaqCategory {
  id: string
  name: string
  children?: FaqCategory[] | null
}

export interface FaqArticle {
  id: string
  articleTitle: string
}

// Calls

export const articlePage = call<
  PageQuery & { categoryId?: string; isHot?: string; isBanner?: string; shopId?: Id; articleTitle?: string },
  ApiPage<ArticleRecord>
>('/mallapi/articleinfo/page', 'get')
export const articleGet = (id: Id) => request<ArticleRecord>(`/mallapi/articleinfo/${path(id)}`, 'get')
export const articleLike = call('/mallapi/articleinfo/user/like', 'post', { mask: true })
export const articleLikeNo = call('/mallapi/articleinfo/user/cancel/like', 'post', { mask: true })
export const shareCommt = call<{ articleId: string }>('/mallapi/articleinfo/share', 'get', { mask: true })
export const getAcrticleInfo = (asked: PageQuery & { id: string }) =>
  request<ArticleDetail | null>('/mallapi/articleinfo/get', 'get', { ...asked }, true, {}, true, {
    keepsPages: true,
  })
export const getFaqPage = call<
  PageQuery & { type: number; articleTitle?: string; categoryId?: string },
  ApiPage<FaqArticle> | null
>('/mallapi/articleinfo/page', 'get', {
  mask: true,
})
export const articleinfoByTitle = (title: Id) =>
  request<ArticleRecord | null>(`/mallapi/articleinfo/title/${path(title)}`, 'get', undefined, true)
export const articleCategoryPage = call<PageQuery, ApiPage<ArticleCategory>>(
  '/mallapi/articlecategory/page',
  'get',
)
export const getFaqClassify = call<{ type: number }, FaqCategory[] | null>(
  '/mallapi/articlecategory/tree',
  'get',
  { mask: true },
)
export const postArticleUser = call<{ relationId: string; type: string }>('/mallapi/articleUser', 'post', {
  mask: true,
})
