import { appConfig, settings } from '@/app/config'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { momentsPayload, sharePayload } from '@/common/js/share'
import { showActionSheet } from '@/platform/dialogs'
import type { Page } from '@/platform/pages'
import { shareToSystem, type ShareOutcome } from '@/platform/share'
import { postToMoments, weChatOffers } from '@/platform/weChat'
import {
  attempt,
  getMiniprogramList,
  getShareConfig,
  listOf,
  wxAppConfig,
  type WxAppRecord,
} from '@/utils/api'
import { setAppPlusShareUrl } from '@/utils'
import type { ShareMenuItem, ShareParams } from './share'

const isOn = (flag: unknown) => Number(flag) === 1

async function miniProgramItem({ page = '', urlSearchParams = '' }: ShareParams) {
  const [program] = listOf((await attempt(getMiniprogramList()))?.data)
  if (!program) return undefined
  const path = page + urlSearchParams
  const miniProgram = { id: program.weixinSign ?? '', path, webUrl: `/#/${path}`, type: 0 }
  return {
    img: '/static/app-plus/sharemenu/mp_weixin.png',
    text: t('shareComponent.miniProgram'),
    share: { provider: 'weixin', scene: 'WXSceneSession', type: 5, miniProgram },
  }
}

/** The share record with the items that the tenant allows, after those that the page has put there. */
export async function withShareMenu(params: ShareParams): Promise<ShareParams> {
  const config = (await attempt(getShareConfig()))?.data
  if (!config) return params
  const menus: ShareMenuItem[] = [...(params.menus ?? [])]
  const card = isOn(config.shareApplet) ? await miniProgramItem(params) : undefined
  if (card) menus.push(card)
  if (!isOn(config.shareHF)) return { ...params, menus }
  menus.push({
    img: '/static/public/img/image-circle.png',
    text: t('shareComponent.sharePoster'),
    share: 'poster',
  })
  return { ...params, menus, href: config.shareUrl ?? '' }
}

/**
 * The tenant's WeChat application, when its visitors sign in through the platform's component; links name it then. Fails
 * when the server can't say.
 */
export async function componentApp(): Promise<WxAppRecord | null> {
  if (!appConfig.wxAppId) return null
  const { data } = await wxAppConfig(appConfig.wxAppId)
  const app = data?.data ?? data
  return isCode(app?.isComponent, 1) ? app : null
}

/** The link that friends get and that a poster's QR code carries, empty when there is none. */
export async function shareLink({ url, href }: ShareParams): Promise<string> {
  if (url) return url
  const app = await attempt(componentApp())
  if (app === undefined && href) return href
  return appConfig.h5HostUrl ? setAppPlusShareUrl(app) : settings.appDownloadUrl
}

const webAddress = (path: string) => `${appConfig.h5HostUrl}/#${path}`

/** Shares a page to a chat, as the page itself wants to be shared. */
export async function shareToChat(page: Page): Promise<ShareOutcome> {
  const { title, path } = await sharePayload(page)
  return shareToSystem({ title, url: webAddress(path) })
}

/** Shares a page to a chat or to WeChat's moments, as the user chooses, where both can be reached. */
export async function sharePage(page: Page): Promise<ShareOutcome | 'posted'> {
  const payload = momentsPayload(page)
  if (!payload || !weChatOffers('shareToMoments')) return shareToChat(page)
  const way = await showActionSheet({ items: [t('shareFriends.WeChatfriends'), t('shareFriends.moments')] })
  if (way < 0) return 'cancelled'
  if (!way) return shareToChat(page)
  const { title, path, imageUrl } = await payload()
  return (await postToMoments({ title, url: webAddress(path), imageUrl })) ? 'posted' : 'cancelled'
}
