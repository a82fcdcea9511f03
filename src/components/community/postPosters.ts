import { t } from '@/app/translator'
import { plainText } from '@/common/plainText'
import { signedPoster } from '@/components/sharing/signedPoster'
import type { PosterConfig } from '@/platform/canvas'
import type { PostRecord } from '@/utils/api'
import { img } from '@/utils/links'

const [grey, red] = ['#929292', '#ec1731']

/** The post's picture with the title over its lower edge, in the author's name. */
export const postPoster = ({ title, content, imgs, avatar, nickname }: PostRecord): PosterConfig =>
  signedPoster({
    headline: '',
    name: title ?? '',
    prompt: t('shopDetail.Longpress'),
    call: plainText(content ?? ''),
    picture: imgs?.length ? img(imgs[0]) : '',
    signer: { name: nickname, picture: avatar ? img(avatar) : '' },
  })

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
