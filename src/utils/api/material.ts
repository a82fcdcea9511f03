// What shopkeepers and agents pass on to their customers: texts with pictures, kept by the older community.
import { appConfig } from '@/app/config'
import { getUser } from '@/app/session'
import { requestPHP, type LegacyReply } from '@/common/util/legacy'
import { hasCode } from '../hasCode'
import { urlConstants } from '../urlConstants'
import type { Params } from './request'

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

/** Rejects with the reply that refuses, or with a text when there was none. Nothing has been shown to the user. */
const ask = <T>(operation: string, params: Params) =>
  new Promise<T>((resolve, reject) =>
    requestPHP<LegacyReply<T>>(
      operation,
      { ...params, tenant_id: appConfig.tenantId },
      'GET',
      (reply) => (hasCode(reply, 0) ? resolve(reply.data) : reject(reply)),
      ({ errMsg }) => reject(errMsg),
    ),
  )

const ofUser = () => ({ user_id: getUser().id })

export const getMaterialCategories = async () =>
  (await ask<{ list?: MaterialCategory[] | null } | null>(urlConstants.getCommunityCategoryList, ofUser()))
    ?.list ?? []

/** A page for `usePagedList`; the server tells neither how many there are nor the end. */
export async function getMaterials(
  { category_id, user_name }: { category_id: string | number; user_name: string },
  page: number,
  limit: number,
) {
  const condition = JSON.stringify({ type: 7, category_id, user_name })
  const data = await ask<{ list?: Material[] | null } | null>(urlConstants.GET_COMMUNITY_DYNAMIC_LIST, {
    user_id: 'none',
    condition,
    page,
    limit,
  })
  return { data: { records: data?.list } }
}

export const getMaterial = (dynamic_id: string) =>
  ask<Material | null>(urlConstants.GET_COMMUNITY_DYNAMIC_DETAIL, { ...ofUser(), dynamic_id })
