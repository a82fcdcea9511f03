// What shopkeepers and agents pass on to their customers: texts with pictures, kept by the older community.
import { operation } from './operation'

// Records

export interface MaterialCategory {
  category_id: string | number
  category_name: string
}

export interface Material {
  dynamic_id: string | number
  title?: string | null
  /** Rich text. */
  content?: string | null
  imgs?: string[] | null
  follow_user_count?: number | string | null
  /** Only when one is asked for by its id. */
  goods?: { goods_picture?: string | null; goods_name?: string | null }[] | null
}

// Calls

type Id = string | number

export const getMaterialCategories = operation<void, { list?: MaterialCategory[] | null } | null>(
  'community',
  'community.getCommunityCategoryList',
  { method: 'GET' },
)

const getPosts = operation<
  { condition: string; page: number; limit: number; user_id: string },
  { list?: Material[] | null } | null
>('community', 'community.getCommunityDynamicList', { method: 'GET' })

/** The server tells neither how many there are nor the end. */
export function getMaterials(
  { category_id, user_name }: { category_id: Id; user_name: string },
  page: number,
  limit: number,
) {
  const condition = JSON.stringify({ type: 7, category_id, user_name })
  // Everybody's, not only the user's own.
  return getPosts({ user_id: '', condition, page, limit })
}

export const getMaterial = operation<{ dynamic_id: string }, Material | null>(
  'community',
  'community.getCommunityDynamicDetail',
  { method: 'GET' },
)
