import { t } from '@/app/translator'
import { plainText } from '@/common/plainText'
import { signedPoster } from '@/components/sharing/signedPoster'
import type { PosterConfig } from '@/platform/canvas'
import type { PostRecord } from '@/utils/api'
import { img } from '@/utils/links'

const [black, grey, red] = ['#080808', '#929292', '#ec1731']

/** The post's picture with the title over its lower edge, in the author's name. */
export function postPoster({ title, content, imgs, avatar, nickname }: PostRecord): PosterConfig {
  const name = title ?? ''
  const lines = Math.ceil(name.length / 16)
  const up = 60 * (lines - 1)
  const size = { width: 62, height: 62 }
  return {
    width: 750,
    height: 1280,
    backgroundColor: '#fff',
    blocks: [
      { x: 30, y: 183, width: 690, height: 708, borderWidth: 2, borderColor: '#f0c2a0', borderRadius: 20 },
      {
        x: 59,
        y: 770 - up,
        width: 634,
        height: 70 * lines,
        backgroundColor: '#fff',
        opacity: 0.5,
        zIndex: 100,
      },
    ],
    texts: [
      {
        x: 92,
        y: 810 - up,
        baseLine: 'middle',
        text: name,
        width: 570,
        lineNum: lines,
        fontSize: 38,
        color: black,
        zIndex: 200,
      },
      { x: 360, y: 1065, text: t('shopDetail.Longpress'), fontSize: 38, color: black },
      {
        x: 360,
        y: 1123,
        text: plainText(content ?? ''),
        width: 360,
        lineNum: 3,
        fontSize: 28,
        color: grey,
      },
      { x: 113, y: 61, baseLine: 'middle', text: nickname ?? '', fontSize: 32, color: '#8d8d8d' },
    ],
    images: [
      ...(imgs?.length ? [{ x: 59, y: 210, width: 634, height: 634, url: img(imgs[0]) }] : []),
      { x: 92, y: 1020, width: 230, height: 230, url: '', qrCodeName: 'qrCodeName' },
      ...(avatar ? [{ x: 30, y: 30, ...size, borderRadius: 62, url: img(avatar) }] : []),
    ],
  }
}

/** The cover of a video post with what viewers made of it, signed by the user who shares it. */
export function videoPostPoster({ title, imgs, praiseTotal, shareNum }: PostRecord, comments: number) {
  const said = {
    headline: t('postDetail.recommendyou'),
    name: title ?? '',
    prompt: t('shopDetail.Longpress'),
    call: t('postDetail.comebuy'),
    picture: img(imgs?.[0]),
  }
  return signedPoster(said, [
    {
      x: 59,
      y: 895,
      baseLine: 'middle',
      text: [
        { text: '点赞数', fontSize: 28, color: red },
        { text: String(praiseTotal ?? 0), fontSize: 36, color: red, marginLeft: 30 },
      ],
    },
    { x: 522, y: 895, baseLine: 'middle', text: `已评论${comments}次`, fontSize: 28, color: grey },
    {
      x: 59,
      y: 945,
      baseLine: 'middle',
      text: [{ text: `已分享${shareNum ?? 0}次`, fontSize: 28, color: grey, width: 570, lineNum: 1 }],
    },
  ])
}
