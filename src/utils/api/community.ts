// Community: posts, topics, and what users do about them.
import { request, type ApiPage, type Params } from './request'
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

// Calls

export const syncCommunityUser = call('/socialhub/client/commUser/sync', 'post')

/** Records a behaviour towards a user, a post or a comment, or withdraws it when `praise` is false. */
export const focusUser = (params: Params, praise = true) =>
  request(`/socialhub/client/behaviour/${praise ? 'praised' : 'unPraised'}`, 'post', params)

export const getPostCate = call<Params, PostCategory[] | null>(
  '/socialhub/client/contentCategory/list',
  'get',
)
export const getTopic = call<Params, TopicRecord[]>('/socialhub/client/topic/list', 'get')
export const getTopicPage = call<Params, ApiPage<TopicRecord>>('/socialhub/client/topic/page', 'get')
export const publishPost = creating(
  'post',
  call('/socialhub/client/dynamic/create', 'post', { mask: true }),
  {
    by: ['title'],
  },
)
export const newTopic = call<Params, TopicRecord>('/socialhub/client/topic/save', 'post')
export const getPostPage = call<Params, ApiPage<PostRecord>>('/socialhub/client/dynamic/page', 'get', {
  mask: true,
})
export const getPostDetail = call<Params, PostRecord | null>('/socialhub/client/dynamic/detail', 'get', {
  mask: true,
})
export const getPostComment = call<Params, ApiPage<CommentRecord>>(
  '/socialhub/client/dynamic/commentPage',
  'get',
)
export const createComment = creating('comment', call('/socialhub/client/userComment/create', 'post'), {
  by: ['refId', 'comment'],
})
export const getUserDynamic = call('/socialhub/client/behaviour/page', 'get')
export const checkFocus = call<Params, boolean>('/socialhub/client/behaviour/check', 'post')
export const applyAddFirend = creating('friend', call('/socialhub/client/userFriendApply/apply', 'post'))
export const getApplyList = call('/socialhub/client/userFriendApply/page', 'get')
export const auditFriendApply = call('/socialhub/client/userFriendApply/audit', 'post')
export const getTopicDetail = call('/socialhub/client/topic/detail', 'get')
