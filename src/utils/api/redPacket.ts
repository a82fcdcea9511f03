// Red packets, which a finished order earns its buyer to hand out to friends.
import { appConfig } from '@/app/config'
import { globalData } from '@/app/globalData'
import { request, type ApiPage, type Params } from './request'
import { formEncoded, type Id } from './shared'

// Records

/** The packets of one order. */
export interface RedPaperRecord {
  id: string
  tenantId?: string | null
  orderId?: string | null
  /** 0: to be handed out, 2: expired. */
  assignStatus: number
  /** Packets that nobody has opened yet, and all of them. */
  moneyRemainNum?: number | null
  paperNumber?: number | null
  /** How long they can be opened, as a text. */
  avaDateTime?: string | null
}

// Calls

const ownTenant = () => globalData.tenantId ?? appConfig.tenantId
const form = (tenantId?: string) => ({ ...formEncoded, 'tenant-id': tenantId || ownTenant() })

export const redPaperPage = (params?: Params) =>
  request<ApiPage<RedPaperRecord>>('/mallapi/red/page', 'get', { tenantId: ownTenant(), ...params })
/** Gives the id of the order's packets, and makes them first when there are none. */
export const addRedPaper = (orderId: Id, tenantId?: string) =>
  request<Id | null>('/mallapi/red/addRedPaper', 'post', { orderId }, true, form(tenantId))
/** Opens one of the packets for the user; the page says what became of it. */
export const drawRedPaper = (paperId: Id) =>
  request('/mallapi/red/drawRedPaper', 'post', { paperId }, true, form(), false)
