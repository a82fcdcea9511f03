import { AppStore } from '@/app/store'
import { push } from '@/platform/pages'
import { attempt } from './api/request'
import { openLink } from './links'

/** Opens the tenant's customer service: the link of its settings, else the shop's list of contacts. */
export function goCustomer(): void {
  const service = AppStore.all_config.mall_kf as { url?: unknown } | null | undefined
  if (typeof service?.url === 'string' && service.url) openLink(service.url, 'tenant')
  else
    void attempt(
      push('/shopPackage/pages/customer-service/customer-service-list/index', {
        shopId: AppStore.current_shop_id,
      }),
    )
}
