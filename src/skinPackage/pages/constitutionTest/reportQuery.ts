import { appConfig, settings } from '@/app/config'
import { getRealTime } from '@/common/date'
import { serverTime } from '@/platform/clock'
import type { Id } from '@/utils/api'
import { routerSignature } from '@/utils/signatures'

/** The query of the report page: with this signed question the site that draws the report asks for it. */
export function reportQuery(user_id: Id, report_id: Id): { datas: string } {
  const question = {
    method: 'HealthManage.getReportOne',
    timestamp: getRealTime(serverTime(), false),
    user_id,
    report_id,
    tenant_id: appConfig.tenantId,
  }
  return {
    datas: JSON.stringify({ ...question, sign: routerSignature(question, settings.phpRouterKey) }),
  }
}
