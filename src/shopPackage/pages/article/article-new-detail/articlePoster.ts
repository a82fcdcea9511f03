import { t } from '@/app/translator'
import { signedPoster } from '@/components/sharing/signedPoster'
import type { PosterConfig } from '@/platform/canvas'
import type { ArticleRecord } from '@/utils/api'

/** The article's picture, with the title in as many lines as it needs on its lower edge. */
export function articlePoster({ articleTitle, picUrl }: ArticleRecord): PosterConfig {
  const text = articleTitle ?? ''
  const lines = Math.ceil(text.length / 16)
  const up = 60 * (lines - 1)
  const title = {
    x: 92,
    y: 810 - up,
    width: 570,
    lineNum: lines,
    text,
    fontSize: 38,
    color: '#080808',
    baseLine: 'middle' as const,
    zIndex: 200,
  }
  const said = {
    headline: '',
    name: '',
    prompt: t('shopDetail.Longpress'),
    call: t('shopDetail.comebuy'),
    picture: picUrl ?? '',
  }
  return {
    ...signedPoster(said, [title]),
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
  }
}
