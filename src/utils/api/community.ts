// Community: posts, topics, and what users do about them.
import type { CommUserProfile } from './communityUsers'
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call } from './shared'
import { creating } from './creating'

// Records

/** The user's identity in the community, as the client keeps it under "commUser". */
export interface CommUser {
  cuid: string
  /** Their id in the mall. */
  cuserId?: string
  nickname?: string | null
  avatar?: string | null
}

export interface TopicRecord {
  id?: string
  topicName: string
  imgs?: string[] | null
  /** Number of posts. */
  dynamicNum?: number | null
  /** How often it was read. */
  browseTotal?: number | null
}

/** A goods item that a post recommends. */
export interface PostGoods {
  goodsId?: string | null
  goodsName?: string | null
  goodsPicture?: string | null
}

export interface CommentRecord {
  id: string
  /** Only when asked for with `fills`. */
  commentUser?: Partial<CommUser> | null
  comment?: string | null
  title?: string | null
  content?: string | null
  createdAt?: string | null
  updatedAt?: string | null
  praiseTotal?: number | null
  isUpvote?: boolean | number | null
}

export interface PostRecord {
  id: string
  /** The author in the community. */
  cuid?: string | null
  title?: string | null
  /** Rich text. */
  content?: string | null
  imgs?: string[] | null
  avatar?: string | null
  nickname?: string | null
  authorFansCount?: number | null
  /** The viewer follows the author. */
  isFans?: boolean | number | null
  isUpvote?: boolean | number | null
  isDislike?: boolean | number | null
  praiseTotal?: number | null
  /** The name that it has in the posts of some decorated pages. */
  praise_total?: number | null
  dislikeTotal?: number | null
  commentTotal?: number | null
  shareNum?: number | null
  browseTotal?: number | null
  createdAt?: string | null
  topicList?: TopicRecord[] | null
  dynamicGoods?: PostGoods[] | null
  /** Only when asked for with the fill "comment". */
  commentList?: CommentRecord[] | null
  /** Addresses; not empty for a video post. */
  video?: string[] | null
}

export interface PostCategory {
  id: string
  categoryName: string
}

/** What a user says about a post. */
export interface NewComment {
  cuid?: string
  /** The post. */
  refId: string
  type: number
  title: string
  comment: string
  nickname?: string
  avatar?: string
}

/** Which posts are asked for. */
export interface PostsAsked extends PageQuery {
  status: number
  type?: number
  categoryId?: string
  topicId?: string
  authorCuid?: string
  sort?: string
  /** What each post is to hold besides, such as its comments. */
  fills?: string
  /** Whoever looks at them. */
  cuid?: string
}

export interface NewPost {
  cuid?: string
  title: string
  /** Rich text. */
  content: string
  /** Of a video its poster. */
  imgs: string[]
  video?: string[]
  /** The goods that it recommends. */
  goodsIds: string[]
  categoryIds?: string[]
  topicIds?: string[]
  top: number
  status: number
}

// Calls

export const syncCommunityUser = call<
  Partial<Omit<CommUserProfile, 'gender'>> & { cUserId?: string; gender?: unknown }
>('/socialhub/client/commUser/sync', 'post')

/** Records a behaviour towards a user, a post or a comment, or withdraws it when `praise` is false. */
export const focusUser = (params: Params, praise = true) =>
  request(`/socialhub/client/behaviour/${praise ? 'praised' : 'unPraised'}`, 'post', params)

export const getPostCate = call<Params, PostCategory[] | null>(
  '/socialhub/client/contentCategory/list',
  'get',
)
export const getTopic = call<Params, TopicRecord[]>('/socialhub/client/topic/list', 'get')
export const getTopicPage = call<PageQuery & { recommend?: number }, ApiPage<TopicRecord>>(
  '/socialhub/client/topic/page',
  'get',
)
export const publishPost = creating(
  'post',
  call<NewPost>('/socialhub/client/dynamic/create', 'post', { mask: true }),
  { by: ['title'] },
)
export const newTopic = call<
  { cuid?: string; topicName: string; status: number; recommend: number },
  TopicRecord
>('/socialhub/client/topic/save', 'post')
export const getPostPage = call<PostsAsked, ApiPage<PostRecord>>('/socialhub/client/dynamic/page', 'get', {
  mask: true,
})
export const getPostDetail = call<{ id: string; cuid?: string }, PostRecord | null>(
  '/socialhub/client/dynamic/detail',
  'get',
  { mask: true },
)
export const getPostComment = call<
  PageQuery & { cuid?: string; refId: string; fills: string | string[]; authorCuid?: string },
  ApiPage<CommentRecord>
>('/socialhub/client/dynamic/commentPage', 'get')
export const createComment = creating(
  'comment',
  call<NewComment>('/socialhub/client/userComment/create', 'post'),
  { by: ['refId', 'comment'] },
)
export const checkFocus = call<
  { foreignType: number; behaviourType: number; cuid?: string; foreignId: string },
  boolean
>('/socialhub/client/behaviour/check', 'post')
