/*
 * Builds three demo pages from plain setting objects. The constants at the top hold settings
 * shared by several blocks. Each block spreads one of them and then adds or replaces keys, so the
 * order inside a literal decides which value wins.
 */
import type { DecoratedPage } from '../calls/decoration.ts'
import { picture } from '../pictures.ts'
import { look, pageLook } from '../tenant/design.ts'
import { articleCategories } from '../tenant/articles.ts'
import { id } from '../tenant/ids.ts'

// Videos, articles, topics and posts in their settings, for whoever works on them.

const video = { sources: 'online', id: 'film', videoUrl: '/sandbox/media/tea.webm', height: 180 }
/**
 * Shared by a fully dressed list and a sparse one, which shows what the block looks like with the
 * optional settings absent.
 */
const videos = { controller: 'VideoList', cateId: '1', marginTop: 12, paddingHor: 12 }
/**
 * Used twice in the page, once with showCate added and once as this very object, so a change made
 * to it in place would show in that second block.
 */
const articles = {
  controller: 'Article',
  cateList: articleCategories.slice(0, 2),
  articleCount: 2,
  backgroundColor: look.brand,
  marginTop: 10,
  paddingLeft: 12,
}

/**
 * The second film must set its id after the spread, since the spread already brings id 'film'; the
 * result is 'film2' with height 120 instead of 180. The post categories take consecutive ids by
 * position, from 490 for the first name to 494 for the fifth, so reordering the names gives them
 * different ids.
 */
const page: DecoratedPage = {
  pageType: 'DIY_MICRO_PAGE',
  id: 'demo-content',
  page: {
    global: pageLook('视频、文章与社区'),
    value: [
      {
        controller: 'Video',
        ...video,
        imageUrl: picture('banner', 'gaiwan.sage', { w: 750, h: 385, text: '盖碗泡茶' }),
        isShowLeng: 1,
        paddingLeft: 12,
      },
      { controller: 'Video', ...video, id: 'film2', height: 120, marginTop: 10 },
      {
        ...videos,
        isShowPlay: true,
        isShowTitle: true,
        isShowPlayCount: true,
        isShowLikes: true,
        borderRadius: 8,
        isShowMoreBtn: true,
        btnRadius: 20,
        btnBorderColor: look.brand,
        btnValueColor: look.brand,
        btnValueSize: 14,
      },
      { ...videos, marginRight: 4, isShowTitle: true },
      { controller: 'topic', margin: 16, padding: 12 },
      { ...articles, showCate: true },
      articles,
      {
        controller: 'PostsValue',
        radio: 2,
        showThunb: true,
        padding: 12,
        cateList: ['喝茶', '居家', '花草', '亲子', '手作'].map((name, at) => ({
          id: id('other', 490 + at),
          name,
        })),
      },
    ],
  },
}
/**
 * Holds the posts block alone, with radio 1 and no other settings, to compare with radio 2 and its
 * categories above.
 */
const posts: DecoratedPage = {
  pageType: 'DIY_MICRO_PAGE',
  id: 'demo-posts',
  page: { global: pageLook('街坊都在聊'), value: [{ controller: 'PostsValue', radio: 1 }] },
}
/** An article inside the page. */
const reading: DecoratedPage = {
  pageType: 'DIY_MICRO_PAGE',
  id: 'demo-article',
  page: {
    global: pageLook('生活手记'),
    value: [
      {
        controller: 'BottomNav',
        backgroundColor: '#ffffff',
        isShowName: true,
        fontSize: 13,
        activeColor: look.brand,
        normalColor: look.faint,
        nav: [1, 2].map((n) => ({
          title: `第 ${n} 篇`,
          link: { wap_url: `/shopPackage/pages/article/article-info/index?id=${id('article', n)}` },
        })),
      },
    ],
  },
}
/**
 * The list of samples in discoverPages.ts links to 'demo-content' by its id; the other two ids
 * don't appear there.
 */
export default [page, posts, reading]
