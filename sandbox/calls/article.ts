/*
 * Serves articles, questions and agreements, and keeps what readers do with them. The texts are
 * fixed tables; likes, votes, shares and comments live in a separate response for each article,
 * which `responseTo` makes on first use. Handlers first pass the id through `articleOf`, so a
 * response is made only for an article or question that exists. They then change the response in
 * place, and the detail route adds its counts to the published ones.
 */
import type { Context } from 'hono'
import { favouriteOf } from '../favourites.ts'
import type { Calls } from '../index.ts'
import { found } from '../refusal.ts'
import { picture } from '../pictures.ts'
import { ok, paged, refuse } from '../reply.ts'
import { forUser, userOf } from '../session.ts'
import { agreements } from '../tenant/agreements.ts'
import { articleCategories, articles, readersWords } from '../tenant/articles.ts'
import { id } from '../tenant/ids.ts'
import { questionCategories, questions } from '../tenant/questions.ts'
import { daysAgo, timeText } from '../tenant/time.ts'
import { part } from '../world.ts'

/**
 * Ids from a body may be numbers, hence `String`. Articles are searched before questions, so an
 * article would win if both had the same id.
 */
const articleOf = (wanted: unknown) =>
  found(
    [...articles, ...questions].find(({ id }) => id === String(wanted)),
    '文章不存在',
  )

interface Word {
  id: string
  content: string
  createTime: string
  userInfo: { headimgUrl: string; nickName: string }
  children?: Word[]
}

/**
 * Counts on across all articles and contexts of the running program, so no two words share an id.
 * It is raised before use: the first one made gets 30001.
 */
let words = 0
const word = (nickName: string, content: string, createTime: string): Word => ({
  id: id('other', 30_000 + ++words),
  content,
  createTime,
  userInfo: { headimgUrl: picture('avatar', nickName), nickName },
})

/**
 * A row holds a name, a text and then the answers as pairs. The first word is one day old and its
 * answers are of today, the second two days old with answers a day old. It is a function so that
 * each response gets its own objects, because later answers are written into them.
 */
const firstWords = (): Word[] =>
  readersWords.map(([name, content, ...answers], at) => ({
    ...word(name, content, daysAgo(at + 1)),
    children: answers.map(([name, content]) => word(name, content, daysAgo(at))),
  }))

/** What became of an article since it was published. Readers have talked about the first one only. */
const newResponse = (articleId: string) => ({
  likedBy: new Set<string>(),
  votes: new Map<string, string>(),
  shares: 0,
  words: articleId === articles[0]!.id ? firstWords() : [],
})
const responses = part(() => new Map<string, ReturnType<typeof newResponse>>())

/**
 * Hands out the stored object itself, not a copy; changes made by the callers last because of
 * that.
 */
function responseTo(c: Context, { id }: { id: string }) {
  const all = responses(c)
  const one = all.get(id) ?? newResponse(id)
  all.set(id, one)
  return one
}

const calls: Calls = (app) => {
  app.get('/mallapi/articlecategory/page', (c) => paged(c, articleCategories))
  app.get('/mallapi/articlecategory/tree', (c) =>
    ok(c, c.req.query('type') === '1' ? questionCategories : articleCategories),
  )
  app.get('/mallapi/articleinfo/page', (c) => {
    const { categoryId, articleTitle = '', type, isBanner, isHot } = c.req.query()
    // Type 1 means questions, anything else articles.
    const all = type === '1' ? questions : articles
    // An absent or empty filter lets everything through. The `in` tests are needed because not
    // each entry has the field; one without it fails as soon as that filter is set.
    return paged(
      c,
      all.filter(
        (one) =>
          (!categoryId || one.categoryId === categoryId) &&
          one.articleTitle.includes(articleTitle) &&
          (!isBanner || ('isBanner' in one && one.isBanner === isBanner)) &&
          (!isHot || ('isHot' in one && one.isHot === isHot)),
      ),
    )
  })
  // Digits alone match here, which keeps paths such as 'page' and 'get' out of this route.
  app.get('/mallapi/articleinfo/:id{\\d+}', (c) => ok(c, articleOf(c.req.param('id'))))

  app.get(
    '/mallapi/articleinfo/get',
    forUser((c, user) => {
      const article = articleOf(c.req.query('id'))
      const { likedBy, votes, shares, words } = responseTo(c, article)
      // Pages count from 1: page 2 of size 10 takes the words from index 10 up to, but not
      // including, 20.
      const [current, size] = [Number(c.req.query('current') ?? 1), Number(c.req.query('size') ?? 10)]
      // The zeros stand before the spread, so they count only where the entry has no figures of
      // its own. Without them the sums below would give NaN.
      const counts = { shareCount: 0, likeCount: 0, ...article }
      return ok(c, {
        ...counts,
        shareCount: counts.shareCount + shares,
        likeCount: counts.likeCount + likedBy.size,
        likeFlag: likedBy.has(user.id),
        collectFlag: Boolean(favouriteOf(c, '3', article.id)),
        solvedStatus: votes.get(user.id) ?? null,
        articleComments: {
          records: words.slice((current - 1) * size, current * size),
          total: words.length,
          pages: Math.ceil(words.length / size),
        },
      })
    }),
  )
  app.post(
    '/mallapi/articleinfo/user/like',
    forUser(async (c, user) => {
      const { articleId } = await c.req.json<{ articleId: string }>()
      // A set, so liking twice counts once. Taking back a like that was never given changes
      // nothing.
      responseTo(c, articleOf(articleId)).likedBy.add(user.id)
      return ok(c, true)
    }),
  )
  app.post(
    '/mallapi/articleinfo/user/cancel/like',
    forUser(async (c, user) => {
      const { articleId } = await c.req.json<{ articleId: string }>()
      responseTo(c, articleOf(articleId)).likedBy.delete(user.id)
      return ok(c, true)
    }),
  )
  app.post(
    '/mallapi/articleinfo/comment',
    forUser(async (c, user) => {
      const {
        articleId,
        content = '',
        parentId,
      } = await c.req.json<{
        articleId: string
        content?: string
        parentId?: string
      }>()
      // Blank text is refused, but the text is stored as sent, with its outer spaces. Exactly 500
      // characters still pass.
      if (!content.trim()) return refuse(c, '请输入评论内容')
      if (content.length > 500) return refuse(c, '评论不能超过500字')
      const { words } = responseTo(c, articleOf(articleId))
      const said = word(user.nickName, content, timeText(Date.now()))
      if (parentId) {
        // Only the top-level words are searched: an answer can't be answered in turn, so the tree
        // stays two levels deep.
        const answered = found(
          words.find(({ id }) => id === parentId),
          '该评论已删除',
        )
        answered.children = [...(answered.children ?? []), said]
      } else words.unshift(said)
      return ok(c, true)
    }),
  )
  app.get('/mallapi/articleinfo/share', (c) => {
    // Visitors who aren't signed in get the same answer but aren't counted. Repeated shares by one
    // user each count.
    if (userOf(c)) responseTo(c, articleOf(c.req.query('articleId'))).shares++
    return ok(c, true)
  })
  app.post(
    '/mallapi/articleUser',
    forUser(async (c, user) => {
      const { relationId, type } = await c.req.json<{ relationId: string; type: string }>()
      // A second vote by the same user replaces the first. The detail route returns it as
      // `solvedStatus`.
      responseTo(c, articleOf(relationId)).votes.set(user.id, String(type))
      return ok(c, true)
    }),
  )

  app.get('/mallapi/agreementInfo', (c) => {
    const type = c.req.query('type') ?? ''
    const text = agreements[type]
    // An unknown type gives an empty list rather than an error. Type '3', if there is one, would
    // get the id made from 803.
    return ok(c, text ? [{ id: id('article', 800 + Number(type)), ...text, createTime: daysAgo(300) }] : [])
  })
}
export default calls
