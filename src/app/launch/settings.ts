/*
 * Fetches the tenant's configuration with requests that run side by side and spreads the answers
 * over store fields, each with a default for what the tenant hasn't set. After a failure the store
 * stays as it was and the function hands itself to missedAtLaunch. The payout channel is read
 * apart from that and goes to storage instead of the store.
 */
import { setStoreValue, type MallUserConfig } from '@/app/store'
import { log } from '@/platform/log'
import { setStorage } from '@/platform/storage'
import {
  attempt,
  getAllSysconfig,
  getDisModeConfig,
  getSysconfig,
  getTenantPayConfig,
  type ApiReply,
} from '@/utils/api'
import { missedAtLaunch } from './missed'

type Settings = Record<string, never>

/** Reads the tenant's settings into the store: all of them together, or none when one request fails. */
export async function getSystemSettings(): Promise<void> {
  const setting = (key: string) => getSysconfig<Settings | null>({ key })
  const replies = await attempt(
    Promise.all([
      setting('market.price.display'),
      setting('order.place'),
      setting('mall.kf'),
      setting('goods.list'),
      setting('mall.user'),
      getDisModeConfig(),
      getAllSysconfig(),
    ]),
  )
  if (!replies) {
    missedAtLaunch(getSystemSettings)
    return log.warn('获取系统设置异常')
  }
  log.debug('系统设置')
  // Promise.all answers in the order of the requests, whichever comes first, so these names must
  // keep the order of the list above.
  const [price, order, service, goods, user, distribution, all] = replies
  // The default replaces only null and undefined: a stored 0, false or empty text is kept.
  const field = <T>(reply: ApiReply<Settings | null>, name: string, otherwise: T): T =>
    reply.data?.[name] ?? otherwise

  setStoreValue('show_market_price', field<number | string | boolean>(price, 'value', 0))
  setStoreValue('dis_mode', field<number | string>(distribution, 'config', 0))
  setStoreValue('order_allowOutOfStock', field(order, 'allowOutOfStock', false))
  setStoreValue('order_checkAddress', field(order, 'checkAddress', null))
  const serviceType = Number(field(service, 'type', 2))
  // Type 1 is stored as 2, the same as a missing type; a '3' becomes the number 3.
  setStoreValue('customer_service_type', serviceType === 1 ? 2 : serviceType)
  setStoreValue('show_fast_add_cart', field(goods, 'fastAddCart', false))
  setStoreValue('mall_user_config', (user.data as MallUserConfig | undefined) ?? false)
  // 'order.place' is stored as 'order_place'. Of two keys that become equal this way, the later
  // one wins.
  const values = Object.entries(all.data ?? {}).map(([key, value]) => [key.replaceAll('.', '_'), value])
  setStoreValue('all_config', Object.fromEntries(values) as Record<string, unknown>)
}

/** Stores the tenant's payout channel, "none" when there is none. */
export async function getThirdPayIdentity(): Promise<void> {
  // A failed request and an answer without data both end as 'none', in place of what was stored
  // before.
  const reply = await attempt(getTenantPayConfig())
  setStorage('payWay', reply?.data ?? 'none')
}
