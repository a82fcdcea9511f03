import { getUser } from '@/app/session'
import type { PosterConfig, PosterPicture, PosterText } from '@/platform/canvas'
import { img } from '@/utils/links'

interface Said {
  headline: string
  name: string
  /** How the code is read, and why. */
  prompt: string
  call: string
  picture: string
  /** Where the headline and the signature begin. */
  left?: number
  /** In place of the user who shares it. */
  signer?: { name?: string | null; picture?: string }
}

const sharer = () => {
  const { headimgUrl, nickName } = getUser()
  return { name: nickName, picture: headimgUrl }
}

/**
 * A framed picture above a code, signed by the user who shares it; the share panel adds the code. `facts` stand between
 * the two, from 870 to 990. Without them the name on the picture has as many lines as it needs.
 */
export function signedPoster(said: Said, facts?: PosterText[]): PosterConfig {
  const [black, grey] = ['#080808', '#929292']
  const { left = 30, signer = sharer() } = said
  const lines = facts ? 1 : Math.max(1, Math.ceil(said.name.length / 16))
  const up = 60 * (lines - 1)
  const texts: PosterText[] = [
    { x: left, y: 113, text: said.headline, fontSize: 38, color: black },
    {
      x: 92,
      y: 810 - up,
      baseLine: 'middle',
      text: said.name,
      fontSize: 38,
      width: 570,
      lineNum: lines,
      color: black,
      zIndex: 200,
    },
    ...(facts ?? []),
    { x: 360, y: 1065, text: said.prompt, fontSize: 38, color: black },
    { x: 360, y: 1123, text: said.call, width: 360, lineNum: 3, fontSize: 28, color: grey },
  ]
  const images: PosterPicture[] = [
    { x: 92, y: 1020, width: 230, height: 230, url: '', qrCodeName: 'qrCodeName' },
  ]
  if (said.picture) images.push({ x: 59, y: 210, width: 634, height: 634, url: img(said.picture) })
  if (signer.picture) {
    const name = signer.name ?? ''
    texts.push({ x: left + 83, y: 61, baseLine: 'middle', text: name, fontSize: 32, color: '#8d8d8d' })
    images.push({ x: left, y: 30, width: 62, height: 62, borderRadius: 62, url: img(signer.picture) })
  }
  return {
    width: 750,
    height: 1280,
    backgroundColor: '#fff',
    blocks: [
      {
        x: 30,
        y: 183,
        width: 690,
        height: facts ? 808 : 708,
        borderWidth: 2,
        borderColor: '#f0c2a0',
        borderRadius: 20,
      },
      {
        x: 59,
        y: 770 - up,
        width: 634,
        height: 74 + up,
        backgroundColor: '#fff',
        opacity: 0.5,
        zIndex: 100,
      },
    ],
    texts,
    images,
  }
}
