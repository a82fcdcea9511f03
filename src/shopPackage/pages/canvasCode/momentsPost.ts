/*
 * Builds the title, path and picture for sharing to moments from the query that the poster page
 * was opened with. The type picks the target: goods and articles are fetched for their title and
 * picture, while seckills, group buys and the home page get the store's name and no picture. Each
 * path carries the user's id as fans_id.
 */
import { settings } from '@/app/config'
import type { SharePayload } from '@/common/js/share'
import { getUser } from '@/app/session'
import { getStoreName } from '@/common/util/misc'
import { writeUrl } from '@/platform/pages'
import { articleGet, goodsGet } from '@/utils/api'
import { img } from '@/utils/links'

export interface PosterQuery {
  /**
   * Compared as text, so it must stay a string; a value without a branch of its own leads to the
   * home page.
   */
  type: string
  goods_id: string
  id: string
  article_id: string
}

const goodsPage = 'shopPackage/pages/goods/goods-detail/index'

async function goodsPost(id: string, query: Record<string, string>): Promise<SharePayload> {
  const { data } = await goodsGet(id, true)
  return {
    title: data?.name ?? getStoreName(),
    path: writeUrl(goodsPage, { id, ...query }),
    imageUrl: img(data?.picUrls?.[0]),
  }
}

async function articlePost(id: string, query: Record<string, string>): Promise<SharePayload> {
  const { data } = await articleGet(id)
  return {
    title: data.articleTitle ?? data.title ?? getStoreName(),
    path: writeUrl('shopPackage/pages/article/article-info/index', { id, ...query }),
    imageUrl: img(data.picUrl ?? data.picture) || settings.logo,
  }
}

/** What the poster's user shares to their moments: what the page was opened for, under their name. */
export async function momentsPost(query: Partial<PosterQuery>): Promise<SharePayload> {
  const { type, goods_id = '', id = '', article_id = '' } = query
  const fan = { fans_id: getUser().id ?? '' }
  if (type === '2') return goodsPost(goods_id, fan)
  // Here the goods id comes in id, not in goods_id as for type 2, and is_coin goes along in the
  // path.
  if (type === '43') return goodsPost(id, { is_coin: '1', ...fan })
  if (type === '4') return articlePost(article_id, fan)
  // The seckill page takes the same id under another key, seckillHallInfoId; the home page needs
  // none.
  const [route, named] =
    type === '41'
      ? ['shopPackage/pages/seckill/seckill-detail/index', { seckillHallInfoId: id }]
      : type === '42'
        ? ['shopPackage/pages/groupon/groupon-detail/index', { id }]
        : ['pages/index/index', {}]
  return { title: getStoreName(), path: writeUrl(route, { ...named, ...fan }), imageUrl: '' }
}
