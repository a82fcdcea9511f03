// Applying for a shop.
import { hasCode } from '@/common/isCode'
import { request, type Params, type PageQuery } from './request'
import { call, path, type Id } from './shared'
import { tenantRequest } from './tenant'
import { creating } from './creating'

// Records

/** How far an enterprise is with a shop of its own. */
export interface FirmShop {
  name?: string | null
  /** 0 under review, 1 approved, 2 refused. */
  status?: number | string | null
}

export interface ShopLevel {
  id: string
  levelName?: string | null
}

// Calls

export const getShopUrl = () =>
  request<string | null>('/mallapi/shopinfo/apply/address', 'get', undefined, true)
export const getfirmShop = (enterpriseId: Id, params?: Params) =>
  request<FirmShop | null>(`/mallapi/shopinfo/enterprise/status/${path(enterpriseId)}`, 'get', params, true)
export const getShopLevel = call<PageQuery, ShopLevel[] | null>('/mallapi/shopapply/level', 'get')
/** Its shop is applied for by the number that it gets. */
export const postEnterprise = creating(
  'enterprise shop',
  (params: Params) => tenantRequest<{ id?: string } | null>('/mall/enterprise', 'post', params),
  { numberIn: (reply) => !hasCode(reply, 0, 200) || reply.data?.id },
)
export const postShopapply = creating('shop', (params: Params) =>
  tenantRequest<unknown>('/mall/shopapply', 'post', params),
)
/** A shop of the user's own, under one of the platform's. */
export const insideAddShop = creating('own shop', call('/mallapi/shopinfo/inside/addShop', 'post'), {
  by: ['name'],
})
