import { mapSdkConfig, settings } from '@/app/config'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import type { PosterConfig, PosterText } from '@/platform/canvas'
import { img } from '@/utils/links'

/** The registration on the tenant's web site, which then knows who has invited. */
export const invitationLink = () =>
  `${mapSdkConfig.Api_url}/index.php?app=route&oproot=sorvek&html=index#/pages/login/register?p_fans_id=${getUser().id ?? ''}`

const [width, height] = [750, 1334]

/** A picture of the tenant's, with the user and their code on a band at its foot. */
export function invitationPoster(background: string, code: string): PosterConfig {
  const { headimgUrl, nickName } = getUser()
  /** `above`: from the foot of the poster to the line that the letters stand on. */
  const text = (x: number, above: number, words: string, fontSize: number, color: string): PosterText => ({
    x,
    y: height - above - fontSize * 0.35,
    baseLine: 'middle',
    text: words,
    fontSize,
    color,
  })
  const [grey, light] = ['#666', '#9a9a9a']
  return {
    width,
    height,
    blocks: [{ x: 0, y: height - 300, width, height: 300, backgroundColor: '#fff' }],
    images: [
      { x: 0, y: 0, width, height, url: background, needed: true, stretched: true, zIndex: -1 },
      { x: 540, y: height - 280, width: 180, height: 180, url: code, needed: true },
      {
        x: 30,
        y: height - 270,
        width: 120,
        height: 120,
        url: img(headimgUrl) || settings.defaultAvatar,
        needed: true,
        borderRadius: 60,
      },
    ],
    texts: [
      { ...text(160, 240, nickName ?? '', 28, grey), width: 360, lineNum: 1 },
      { ...text(160, 160, t('canvasCode.Recommendappletyou'), 24, light), width: 360, lineNum: 2 },
      text(40, 80, t('canvasCode.ShareQRcode'), 28, grey),
      text(550, 40, t('canvasCode.Longpress'), 24, light),
    ],
  }
}
