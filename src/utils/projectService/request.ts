import { appConfig } from '@/app/config'
import { getUser } from '@/app/session'
import { showLoading } from '@/platform/dialogs'
import { log } from '@/platform/log'
import { changesThings } from '../api/request'
import { askRouter, sessionHeaders, type RouterParams, type RouterReply } from '../routerRequest'

export interface ProjectRequest {
  /** The operation's parameters, with its name as `method`. */
  params: RouterParams
  method?: string
  title?: string
  showToast?: boolean
  /** Fills `user_id` with the signed-in user, in place of the caller's. */
  isGetIdAuto?: boolean
  header?: Record<string, string>
}

/** Succeeds with every answer of the project service: the pages test its `code`. */
export async function projectServiceRequest<T = unknown>({
  params,
  method = 'get',
  title = '加载中',
  showToast = true,
  isGetIdAuto = true,
  header = {},
}: ProjectRequest): Promise<RouterReply<T>> {
  const { id } = getUser()
  if (isGetIdAuto && id) params.user_id = id
  params.tenant_id = appConfig.tenantId
  const target = `${appConfig.basePath}/php/router/service`
  log.debug('项目接口', target)
  log.debug('项目参数', params)
  const hideMask = showToast ? showLoading(title, changesThings(method)) : undefined
  try {
    const { data: reply } = await askRouter<T>(target, method, params, { ...sessionHeaders(), ...header })
    log.debug(params.method, '成功')
    return reply
  } catch (failure) {
    log.debug(params.method, '失败')
    throw failure
  } finally {
    hideMask?.()
  }
}
