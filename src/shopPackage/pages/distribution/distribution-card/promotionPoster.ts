/*
 * Supplies the two halves of a user's promotion card: the link that its code stands for, and the
 * drawing that shows the code under the tenant's picture. The link depends on the tenant's share
 * settings and may be undefined, whereas the poster needs a finished code image, so a caller has
 * to settle the link first.
 */
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { componentApp } from '@/components/sharing/useShareMenu'
import type { PosterConfig, PosterText } from '@/platform/canvas'
import { writeUrl } from '@/platform/pages'
import { setAppPlusHomeShareUrl } from '@/utils'
import { attempt, getShareConfig } from '@/utils/api'

/** What the code of the user's promotion card leads to; nothing when the tenant has settled on nothing. */
export async function promotionLink(): Promise<string | undefined> {
  // The empty object keeps the destructuring from throwing when the request brings no data.
  const { qrcodeType, shareConfig, shareUrl } = (await attempt(getShareConfig()))?.data ?? {}
  if (isCode(qrcodeType, 1)) {
    const app = await attempt(componentApp())
    return app === undefined ? undefined : setAppPlusHomeShareUrl(app)
  }
  if (!isCode(qrcodeType, 2) || !isCode(shareConfig, 1) || !shareUrl) return undefined
  const registration = writeUrl('shopPackage/pages/login/register', {
    register: '1',
    hidetab: '1',
    sharer_user_code: getUser().userCode ?? '',
    reUrl: '/pages/downloadAPP/downloadAPP',
  })
  // Joined as plain text with no separator added, so shareUrl must already fit the start of the
  // path.
  return shareUrl + registration
}

/** The tenant's picture above the user's invitation and code. */
export function promotionPoster(background: string, code: string): PosterConfig {
  // Text starts at 372, right of the code that ends at 340, and may run to 870, which leaves 30 of
  // the 900 free.
  const line = (y: number, text: string): PosterText => ({
    x: 372,
    y,
    baseLine: 'middle',
    text,
    fontSize: 28,
    width: 498,
    lineNum: 1,
    color: '#02071d',
    zIndex: 200,
  })
  return {
    width: 900,
    height: 1570,
    backgroundColor: '#ffffff',
    texts: [
      line(1340, (getUser().nickName ?? '') + t('distributionCard.joinIn')),
      line(1400, t('distributionCard.sao')),
    ],
    images: [
      { x: 0, y: 0, width: 900, height: 1200, url: background, needed: true, zIndex: 999 },
      { x: 40, y: 1240, width: 300, height: 300, url: code, needed: true },
    ],
  }
}
