/*
 * Provides sample promotional materials and answers the community operations that list and open
 * them. The materials are built once at load from a few texts, so they stay the same between
 * requests. What turns out not to be a material is handed to the modules for questions and
 * community posts.
 */
import { questionsBy } from '../consultations.ts'
import { dynamicDetail, dynamicPage } from '../community.ts'
import type { Operations } from '../index.ts'
import { picture } from '../pictures.ts'
import { routerOk, routerPage } from '../reply.ts'
import { goods } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'

/**
 * A text's `kind` is an index into this list, so a new order here moves materials to other
 * categories.
 */
const categories = ['上新推荐', '节气与节日', '街坊故事'].map((category_name, at) => ({
  category_id: id('other', 40_000 + at),
  category_name,
}))
const authors = ['选品员阿杰', '花艺师小满', '茶铺老林']

/**
 * Paragraphs may hold HTML, as they go into the content unchanged. `spu` is a piece of text looked
 * for in goods names.
 */
const texts: [
  title: string,
  kind: number,
  spu: string,
  paragraphs: string[],
  pictures: [string, string][],
][] = [
  [
    '早上的第一杯，从一只好杯子开始',
    0,
    '杯',
    ['石湾老窑柴烧，每一只的釉色都不一样。', '杯口微微外翻，喝咖啡、喝茶都顺口。<br>今天下单，明天到家 ☕'],
    [
      ['mug', 'clay'],
      ['mug', 'sage'],
      ['mug', 'mist'],
    ],
  ],
  [
    '今晚，给家里带一束花',
    1,
    '花束',
    ['芍药刚刚到店，开得正好。', '<b>六点前下单</b>，两小时内送到。'],
    [
      ['bouquet', 'blush'],
      ['tulips', 'honey'],
    ],
  ],
  [
    '回南天喝什么？一壶单丛，慢慢来',
    1,
    '单丛',
    ['凤凰山上的老丛，蜜兰香。', '水开、温杯、投茶，三分钟就有满屋子的香。'],
    [['gaiwan', 'moss']],
  ],
  ['陈姨的面包，三十年没有换过配方', 2, '面包', ['面粉、黄油、时间，没有别的。'], []],
]

/** Two full pages and a short one. */
const materials = Array.from({ length: 34 }, (_, at) => {
  // Texts and authors repeat at different lengths: entry 5 takes text 1 and author 2, and its
  // title ends in （2） as the text's second use.
  const [title, kind, spu, paragraphs, pictures] = texts[at % texts.length]!
  return {
    dynamic_id: id('other', 41_000 + at),
    category_id: categories[kind]!.category_id,
    author: authors[at % authors.length]!,
    title: at < texts.length ? title : `${title}（${Math.floor(at / texts.length) + 1}）`,
    content: paragraphs.map((text) => `<p>${text}</p>`).join(''),
    imgs: pictures.map(([thing, tone]) => picture(thing, tone, { w: 600, h: 600, view: 'home' })),
    follow_user_count: (at * 37 + 12) % 200,
    goods: [...goods.filter(({ name }) => name.includes(spu)), ...goods].slice(0, 3),
  }
})

interface Asked {
  condition?: string
  page?: string
  limit?: string
  dynamic_id?: string
  user_id?: string
}

export const operations: Operations = {
  php: {
    'community.getCommunityCategoryList': (c) => routerOk(c, { list: categories }),
    /** Materials are of type 7. What is asked for by its ids are questions to technicians. */
    'community.getCommunityDynamicList': (c, { condition = '{}', page, limit = '15', user_id }: Asked) => {
      // `condition` is JSON text. Ids in it mean questions, so that is settled before the type is
      // looked at; a type other than 7 passes the condition on unparsed.
      const { dynamic_id, ...wanted } = JSON.parse(condition) as { dynamic_id?: string[] }
      if (dynamic_id) return routerOk(c, { list: questionsBy(c, user_id, dynamic_id) })
      const { type, category_id, user_name = '' } = wanted as Record<string, string>
      if (Number(type) !== 7) return dynamicPage(c, { condition, page, limit, user_id })
      // No category means all of them, and an empty name is contained in each author's, so both
      // filters are optional.
      const list = materials.filter(
        (one) => (!category_id || one.category_id === category_id) && one.author.includes(user_name),
      )
      return routerOk(c, {
        list: routerPage(list, { page, limit }).map(
          ({ dynamic_id, title, content, imgs, follow_user_count }) => ({
            dynamic_id,
            title,
            content,
            imgs,
            follow_user_count,
          }),
        ),
      })
    },
    'community.getCommunityDynamicDetail': (c, { dynamic_id, user_id }: Asked) => {
      const one = materials.find((material) => material.dynamic_id === dynamic_id)
      if (!one) return dynamicDetail(c, { dynamic_id, user_id })
      // `goods` must follow the spread, so that the short form with name and first picture
      // replaces the full records.
      return routerOk(c, {
        ...one,
        goods: one.goods.map(({ name, picUrls }) => ({ goods_name: name, goods_picture: picUrls[0] })),
      })
    },
  },
}
