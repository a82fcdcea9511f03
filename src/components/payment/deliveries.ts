import { dropExpired, openMatters } from '@/app/ledger'
import { getUser } from '@/app/session'
import { codeAtLast } from '@/platform/lateCode'
import { inBackground } from '@/utils/api'

interface Delivery {
  /** Delivers the matter by this id, if it is time for it. A rejection leaves it open. */
  deliver: (id: string) => Promise<unknown>
}

/**
 * What can be delivered without its user, by the kind under which the ledger keeps it. The code loads only when there is
 * something to deliver.
 */
const deliveries: Record<string, () => Promise<Delivery>> = {
  enrollData: () => import('./enrolments'),
  creditRepayments: () => import('./repayments'),
  paidDraws: () => import('./paidDraws'),
}

async function deliverKind(kind: string, load: () => Promise<Delivery>) {
  if (!openMatters(kind).length) return
  const { deliver } = await codeAtLast(load)
  for (const { id } of openMatters(kind)) await inBackground(() => deliver(id))
}

/** Makes up for what the user has paid for and left too early to get: after the launch, and after a sign-in. */
export async function deliverOpen(): Promise<void> {
  dropExpired()
  if (getUser().id) await Promise.all(Object.entries(deliveries).map((kind) => deliverKind(...kind)))
}
