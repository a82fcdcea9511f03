import { appConfig, settings } from '@/app/config'
import { getRealTime } from '@/common/date'
import { recordIn } from '@/common/parsed'
import { serverTime } from '@/platform/clock'
import type { Params } from '@/utils/api'
import { routerSignature } from '@/utils/signatures'

/** What no link says: what the site asks the server for, when and for which tenant, and what the site itself draws. */
const ownNames = ['method', 'timestamp', 'tenant_id', 'sign', 'app', 'oproot', 'html']

/** What a site needs for the report that a link names: the link's values, and with a report's id the signed question for it. */
export function reportFields(datas: string): Params {
  const { user_id, report_id, ...values } = Object.fromEntries(
    Object.entries(recordIn<Params>(datas)).filter(
      ([name]) => /^\w+$/.test(name) && !ownNames.includes(name.toLowerCase()),
    ),
  )
  if (!report_id) return values
  const question = {
    method: 'HealthManage.getReportOne',
    timestamp: getRealTime(serverTime(), false),
    user_id,
    report_id,
    tenant_id: appConfig.tenantId,
  }
  return { ...question, sign: routerSignature(question, settings.phpRouterKey), ...values }
}

/** The site reads the fields as they stand, in their order. No value begins another field. */
export const hostedAddress = (site: string, path: string, query: string, fields: Params) =>
  `${site}${path}?${query}&${Object.entries(fields)
    .map(([name, value]) => `${name}=${String(value ?? '').replace(/[&#%+]/g, encodeURIComponent)}`)
    .join('&')}`
