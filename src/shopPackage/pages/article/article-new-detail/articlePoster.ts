import { t } from '@/app/translator'
import { signedPoster } from '@/components/sharing/signedPoster'
import type { PosterConfig } from '@/platform/canvas'
import type { ArticleRecord } from '@/utils/api'

/** The article's picture, with the title in as many lines as it needs on its lower edge. */
export const articlePoster = ({ articleTitle, picUrl }: ArticleRecord): PosterConfig =>
  signedPoster({
    headline: '',
    name: articleTitle ?? '',
    prompt: t('shopDetail.Longpress'),
    call: t('shopDetail.comebuy'),
    picture: picUrl ?? '',
  })
