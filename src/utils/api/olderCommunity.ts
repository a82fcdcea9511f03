// The older community, behind the router. Its posts have a `dynamic_id`, its authors are users of the mall.
import { operation } from './operation'
import { creating } from './creating'

// Records

export interface DynamicRecord {
  dynamic_id: string
  /** The author's id in the mall. */
  user_id?: string | null
  /** In its place when it isn't empty. */
  admin_user_id?: string | null
  title?: string | null
  /** Rich text. */
  content?: string | null
  imgs?: string[] | null
  user_name?: string | null
  headimg_url?: string | null
  /** 1: the user likes it. */
  is_praise?: number | null
  praise_total?: number | null
  /** 1: the user follows the author. Only when one post is asked for, like topics and goods. */
  is_follow?: number | null
  created_at?: string | null
  updated_at?: string | null
  topics?: CommunityTopicRecord[] | null
  goods?:
    | {
        goods_id?: string | null
        goods_name?: string | null
        goods_picture?: string | null
        price?: number | string | null
      }[]
    | null
}

export interface DynamicCommentRecord {
  comment_id: string
  comment?: string | null
  user_id?: string | null
  user_name?: string | null
  headimg_url?: string | null
  created_at?: string | null
  is_praise?: number | null
  praise_total?: number | null
  is_follow?: number | null
}

export interface CommunityTopicRecord {
  topic_id: string
  topic_name: string
  imgs?: string[] | null
  /** How often it was read. */
  browse_total?: number | null
  category_name?: string | null
}

export interface CommunityCategoryRecord {
  id: string
  category_name: string
}

/** Which posts a list has. Travels as JSON; what is missing stays out. */
export interface DynamicListCondition {
  category_id?: string
  /** 1: published. */
  status?: 1
  /** 4: the user's own, 5: by those whom they follow, 6: featured. */
  type?: 4 | 5 | 6
  user_id?: string
  topic_id?: string
  module_id?: string
  title?: string
  latitude?: number | string
  longitude?: number | string
}

interface Counted<T> {
  list?: T[] | null
  count?: number | string | null
}

interface Page {
  page: number
  limit: number
}

// Calls

const read = { method: 'GET' } as const

export const getCategoryTree = operation<void, CommunityCategoryRecord[] | null>(
  'community',
  'community.getCommunityCategoryTree',
  { ...read, answer: 'list' },
)

export const getDynamics = operation<
  Page & { sort?: 'asc' | 'desc'; condition?: string },
  Counted<DynamicRecord> | null
>('community', 'community.getCommunityDynamicList', read)

export const getDynamic = operation<{ dynamic_id: string }, DynamicRecord | null>(
  'community',
  'community.getCommunityDynamicDetail',
  read,
)

export const getCommunityTopics = operation<{ is_recommend?: '0' }, Counted<CommunityTopicRecord> | null>(
  'community',
  'community.getCommunityTopicList',
  read,
)

/** The same for the forum, which is everybody's. */
export const getForumTopics = operation<void, Counted<CommunityTopicRecord> | null>(
  'php',
  'community.getCommunityTopicList',
  read,
)
export const getForumDynamics = operation<Page, Counted<DynamicRecord> | null>(
  'php',
  'community.getCommunityDynamicList',
  read,
)

export const getDynamicComments = operation<
  Page & { condition: string },
  Counted<DynamicCommentRecord> | null
>('community', 'community.getCommunityDynamicCommentList', read)

/** 1 likes, 0 takes it back. */
export const setDynamicPraise = operation<{ dynamic_id: string; action_type: 0 | 1 }>(
  'community',
  'community.setCommunityDynamicPraise',
)

export const setDynamicCommentPraise = operation<{ comment_id: string; action_type: 0 | 1 }>(
  'community',
  'community.setCommunityDynamicCommentPraise',
)

/** `comment` is the JSON of the post's id and the text. */
export const addDynamicComment = creating(
  'older comment',
  operation<{ comment: string }>('community', 'community.addCommunityComment'),
)

export const getDynamicAuthor = operation<{ query_user_id: string }, { fans_total?: number | null } | null>(
  'community',
  'community.getUserInfo',
  read,
)

/** "1" follows, "-1" no longer does. */
export const setUserFollow = operation<{ follow_user_id: string; action_type: '1' | '-1' }>(
  'community',
  'community.setUserFollow',
)

export const deleteDynamic = operation<{ dynamic_id: string }>('php', 'community.delCommunityDynamic', {
  user: true,
})

// The user's interests

export interface CommunityProfile {
  introduction?: string | null
  /** What was chosen of the lists below, by id. */
  content_interest_arr?: { id: string | number }[] | null
  interest_arr?: { id: string | number }[] | null
}

export interface ContentInterest {
  content_interest_id: string | number
  content_interest: string
}

export interface Interest {
  interest_id: string | number
  interest: string
}

export const getCommunityProfile = operation<void, { list?: CommunityProfile[] | null } | null>(
  'php',
  'community.getUserInfoList',
  { user: true },
)

/** The chosen ids are joined by ",". The page says whether it was taken. */
export const setCommunityProfile = operation<{
  introduction: string
  content_interest_id: string
  interest_id: string
}>('php', 'community.handleUserInfo', { user: true, ok: 'any' })

export const getContentInterests = operation<void, { data?: ContentInterest[] | null } | null>(
  'php',
  'community.getContentInterestConfig',
)

export const getInterests = operation<void, { data?: Interest[] | null } | null>(
  'php',
  'community.getInterestConfig',
)
