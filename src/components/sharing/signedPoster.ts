import { getUser } from '@/app/session'
import type { PosterConfig, PosterPicture, PosterText } from '@/platform/canvas'

interface Said {
  headline: string
  name: string
  /** How the code is read, and why. */
  prompt: string
  call: string
  picture: string
  /** Where the headline and the user begin. */
  left?: number
}

/**
 * A framed picture above a code, signed by the user who shares it; the share panel adds the code. `facts` stand between
 * the two, from 870 to 990.
 */
export function signedPoster(said: Said, facts: PosterText[]): PosterConfig {
  const { headimgUrl, nickName = '' } = getUser()
  const [black, grey] = ['#080808', '#929292']
  const { left = 30 } = said
  const texts: PosterText[] = [
    { x: left, y: 113, text: said.headline, fontSize: 38, color: black },
    {
      x: 92,
      y: 810,
      baseLine: 'middle',
      text: said.name,
      fontSize: 38,
      width: 570,
      lineNum: 1,
      color: black,
      zIndex: 200,
    },
    ...facts,
    { x: 360, y: 1065, text: said.prompt, fontSize: 38, color: black },
    { x: 360, y: 1123, text: said.call, fontSize: 28, color: grey },
  ]
  const images: PosterPicture[] = [
    { x: 59, y: 210, width: 634, height: 634, url: said.picture },
    { x: 92, y: 1020, width: 230, height: 230, url: '', qrCodeName: 'qrCodeName' },
  ]
  if (headimgUrl) {
    texts.push({ x: left + 83, y: 61, baseLine: 'middle', text: nickName, fontSize: 32, color: '#8d8d8d' })
    images.push({ x: left, y: 30, width: 62, height: 62, borderRadius: 62, url: headimgUrl })
  }
  return {
    width: 750,
    height: 1280,
    backgroundColor: '#fff',
    blocks: [
      { x: 30, y: 183, width: 690, height: 808, borderWidth: 2, borderColor: '#f0c2a0', borderRadius: 20 },
      { x: 59, y: 770, width: 634, height: 74, backgroundColor: '#fff', opacity: 0.5, zIndex: 100 },
    ],
    texts,
    images,
  }
}
