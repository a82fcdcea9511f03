import { contentCard } from '@/components/messaging/cards'
import type { ImCustomPayload } from '@/platform/messaging'
import { getAcrticleInfo, getPostDetail, getVideoInfoDetail } from '@/utils/api'

/** Rich text without its marks, in one line. */
const withoutMarks = (html: string) => html.replace(/<[^<>]+>/g, '').replace(/&nbsp;/gi, '')

const cards: Record<string, (id: string) => Promise<ImCustomPayload | undefined>> = {
  async article(id) {
    const { data } = await getAcrticleInfo({ id })
    if (!data) return
    const { articleTitle, articleIntroduction, picUrl, id: articleId } = data
    return contentCard(
      'article',
      { title: articleTitle ?? '', describe: articleIntroduction || '', imageUri: picUrl ?? '' },
      { articleId },
    )
  },
  async post(id) {
    const { data } = await getPostDetail({ id })
    if (!data) return
    const { title, content, imgs, id: dynamicId, cuid } = data
    return contentCard(
      'dynamic',
      { title: title ?? '', describe: withoutMarks(content ?? ''), imageUri: imgs?.[0] ?? '' },
      { dynamicId, user_id: cuid ?? '' },
    )
  },
  async video(id) {
    const { data } = await getVideoInfoDetail(id)
    if (!data) return
    const { title, summary, images, id: videoId } = data
    return contentCard(
      'video',
      { title: title ?? '', describe: summary || '', imageUri: images?.split(',')[0]?.trim() ?? '' },
      { videoId },
    )
  },
}

/** The card by which a friend gets an article, a post or a video; nothing when it is gone. */
export const cardFor = async (type: string, id: string) => cards[type]?.(id)
