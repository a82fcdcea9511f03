import { appConfig } from '@/app/config'
import { push } from '@/platform/pages'
import { openWebPage } from '@/utils/links'

const article = '/shopPackage/pages/article/article-info/index'

/** The tenant's own page when one is set, else its article, else the agreement text that the server keeps. */
const open = (title: string, url: string, id: string, type: number) =>
  url ? openWebPage(url, { title }) : push(article, id ? { id } : { type })

export const openServiceProtocol = () => open('服务协议', appConfig.protocolUrl, appConfig.protocolId, 1)

export const openPrivacyProtocol = () =>
  open('隐私政策', appConfig.privacyPolicyUrl, appConfig.privacyPolicyId, 6)
