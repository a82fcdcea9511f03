/*
 * Offers one community through two sets of calls: the routes under /socialhub and the older-style
 * php operations, which use other field names and reply shapes. Both read and change the same
 * state through community.ts, so a like given through one shows in the other. The routes require
 * the cuid in the body to be the caller's, while the operations name the caller by user_id first.
 * Posts, topics, comments and behaviours such as likes and follows all pass through here.
 */
import type { Context } from 'hono'
import {
  addComment,
  behave,
  callerOf,
  categories,
  commentsOn,
  community,
  cuidOfOlder,
  does,
  fansOf,
  kinds,
  nameCaller,
  postOf,
  publicPosts,
  shownComment,
  shownPost,
} from '../community.ts'
import type { Calls, Operations } from '../modules.ts'
import { found } from '../refusal.ts'
import { ok, paged, refuse, routerOk, routerPage } from '../reply.ts'
import { expired, forUser } from '../session.ts'
import { id } from '../tenant/ids.ts'
import { timeText } from '../tenant/time.ts'

interface Behaviour {
  cuid?: string
  foreignId: string
  foreignType: number
  behaviourType: number
  scene?: number
}

/**
 * Joins the two numbers into one key: foreignType 2 and behaviourType 3 give '2 3'. The operations
 * below hand entries of kinds to behave in the same place.
 */
const kindOf = ({ foreignType, behaviourType }: Behaviour) => `${foreignType} ${behaviourType}`

/** Nobody acts in another's name. */
const asOneself = (answer: (c: Context, body: Record<string, unknown>) => Response) =>
  forUser(async (c) => {
    const body = await c.req.json<Record<string, unknown>>()
    return body.cuid === callerOf(c) ? answer(c, body) : refuse(c, '请先完善社区身份')
  })

/**
 * Praising and taking it back differ only in isOn, so both routes share this handler. What is
 * meant, a post or a comment for instance, comes from the body.
 */
const behaviour = (isOn: boolean) =>
  asOneself((c, body) => {
    const asked = body as unknown as Behaviour
    behave(c, kindOf(asked), asked.foreignId, isOn)
    return ok(c, true)
  })

const calls: Calls = (app) => {
  // Whether the user may publish.
  app.get(
    '/mallapi/userinfo/bindsys/status',
    forUser((c) => ok(c, true)),
  )

  app.get('/socialhub/client/topic/list', (c) => ok(c, community(c).topics))
  // New topics are pushed to the end, so the reversed list shows the newest first. toReversed
  // makes a copy and leaves the shared order alone.
  app.get('/socialhub/client/topic/page', (c) => {
    const { topics } = community(c)
    return paged(c, c.req.query('recommend') === '1' ? topics : topics.toReversed())
  })
  app.post(
    '/socialhub/client/topic/save',
    asOneself((c, { topicName }) => {
      const state = community(c)
      if (!String(topicName).trim()) return refuse(c, '请输入话题')
      // Topics and posts draw on one counter, raised before use: from a count of 0, a topic gets
      // number 451 and a post made after it 602.
      const topic = {
        id: id('other', 450 + ++state.count),
        topicName: String(topicName),
        imgs: [],
        dynamicNum: 0,
        browseTotal: 0,
        category: '街坊',
      }
      state.topics.push(topic)
      return ok(c, topic)
    }),
  )
  app.get('/socialhub/client/contentCategory/list', (c) => ok(c, categories))

  app.get('/socialhub/client/dynamic/page', (c) => {
    // The filters add up, and one that is missing lets every post through. fills is a
    // comma-separated list, and comments are asked for only when one of its entries is exactly
    // 'comment'.
    const { categoryId, topicId, authorCuid, fills = '' } = c.req.query()
    const wanted = publicPosts(c).filter(
      (post) =>
        (!categoryId || post.categoryId === categoryId) &&
        (!topicId || post.topicIds.includes(topicId)) &&
        (!authorCuid || post.cuid === authorCuid),
    )
    return paged(
      c,
      wanted.map((post) => shownPost(c, post, fills.split(',').includes('comment'))),
    )
  })
  // An unknown id is answered with null, not with a refusal.
  app.get('/socialhub/client/dynamic/detail', (c) => {
    const post = postOf(c, c.req.query('id'))
    return ok(c, post ? shownPost(c, post) : null)
  })
  app.post(
    '/socialhub/client/dynamic/create',
    asOneself((c, body) => {
      const { title, content, imgs, video, categoryIds, topicIds, goodsIds } = body as {
        title: string
        content: string
        imgs?: string[]
        video?: string[]
        categoryIds?: string[]
        topicIds?: string[]
        goodsIds: string[]
      }
      if (!title.trim()) return refuse(c, '请输入标题')
      // This word in the title brings about the reply of a failed moderation; the content isn't
      // looked at for it.
      if (title.includes('违规')) return refuse(c, '内容未通过审核，请修改后再发布')
      const state = community(c)
      // The order of the replacements matters. Ampersands go first, or those of the escaped angle
      // brackets would be escaped again; line breaks go last, or their tags would be escaped too.
      // Of the categories sent only the first is kept.
      const post = {
        id: id('other', 600 + ++state.count),
        cuid: callerOf(c)!,
        title,
        // The field takes plain text.
        content: content.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('\n', '<br>'),
        imgs: imgs ?? [],
        video: video ?? [],
        categoryId: categoryIds?.[0],
        topicIds: topicIds ?? [],
        goodsIds,
        createdAt: timeText(Date.now()),
        before: { likes: 0, views: 0, shares: 0 },
      }
      // The newest post goes to the front.
      state.posts.unshift(post)
      return ok(c, { id: post.id })
    }),
  )

  app.get('/socialhub/client/dynamic/commentPage', (c) => {
    const comments = commentsOn(c, { id: c.req.query('refId') ?? '' })
    return paged(
      c,
      comments.map((comment) => shownComment(c, comment)),
    )
  })
  app.post(
    '/socialhub/client/userComment/create',
    asOneself((c, { refId, comment }) => {
      addComment(c, String(refId), String(comment ?? ''))
      return ok(c, true)
    }),
  )

  app.post('/socialhub/client/behaviour/praised', behaviour(true))
  app.post('/socialhub/client/behaviour/unPraised', behaviour(false))
  // Tells whether the caller has this behaviour switched on, using the same key that praised and
  // unPraised write under.
  app.post(
    '/socialhub/client/behaviour/check',
    asOneself((c, body) => {
      const asked = body as unknown as Behaviour
      return ok(c, does(c, callerOf(c), kindOf(asked), asked.foreignId))
    }),
  )
}
export default calls

interface Asked {
  dynamic_id?: string
  comment_id?: string
  comment?: string
  condition?: string
  page?: string
  limit?: string
  action_type?: string
  query_user_id?: string
  follow_user_id?: string
  user_id?: string
}

/**
 * Wraps the operations that need a caller. nameCaller has to come before callerOf, since the
 * caller is given by the user_id in the request; when there is still none, the reply is the
 * expired one.
 */
const signedIn =
  (answer: (c: Context, asked: Asked) => Response) =>
  (c: Context, asked: Asked): Response => {
    nameCaller(c, asked.user_id)
    return callerOf(c) ? answer(c, asked) : expired(c)
  }

export const operations: Operations = {
  php: {
    'community.getCommunityCategoryTree': (c) =>
      c.json({
        code: 0,
        list: categories.map(({ id, categoryName }) => ({ id, category_name: categoryName })),
      }),
    'community.getCommunityTopicList': (c) => {
      const list = community(c).topics.map(({ id, topicName, imgs, browseTotal, category }) => ({
        topic_id: id,
        topic_name: topicName,
        imgs,
        browse_total: browseTotal,
        category_name: category,
      }))
      return routerOk(c, { list, count: list.length })
    },
    'community.getCommunityDynamicCommentList': (c, { condition = '{}', page, limit, user_id }: Asked) => {
      // Reading comments needs no sign-in, so this isn't wrapped in signedIn. The caller is still
      // named before shownComment works out whether each comment is upvoted.
      nameCaller(c, user_id)
      // condition arrives as JSON text inside the request, and a missing one is read as an empty
      // object.
      const { dynamic_id = '' } = JSON.parse(condition) as Asked
      const all = commentsOn(c, { id: dynamic_id })
      // Only the comments of the asked page are shaped, while count below gives the number of all
      // of them.
      const list = routerPage(all, { page, limit }).map((one) => {
        const { id, commentUser, comment, createdAt, praiseTotal, isUpvote } = shownComment(c, one)
        return {
          comment_id: id,
          comment,
          user_id: one.cuid,
          user_name: commentUser.nickname,
          headimg_url: commentUser.avatar,
          created_at: createdAt,
          is_praise: Number(isUpvote),
          praise_total: praiseTotal,
        }
      })
      return routerOk(c, { list, count: all.length })
    },
    'community.setCommunityDynamicPraise': signedIn((c, { dynamic_id = '', action_type }) => {
      found(postOf(c, dynamic_id), '帖子不存在')
      // Number accepts both 1 and '1'; any other action_type takes the praise back.
      const isOn = Number(action_type) === 1
      behave(c, kinds.upvote, dynamic_id, isOn)
      return c.json({ code: 0, message: isOn ? '点赞成功' : '取消点赞', data: null })
    }),
    'community.setCommunityDynamicCommentPraise': signedIn((c, { comment_id = '', action_type }) => {
      behave(c, kinds.upvoteComment, comment_id, Number(action_type) === 1)
      return routerOk(c)
    }),
    'community.addCommunityComment': signedIn((c, { comment = '{}' }) => {
      // The field named comment is itself JSON text, holding the post's id and, again under
      // comment, the words to add.
      const { dynamic_id = '', comment: text = '' } = JSON.parse(comment) as Asked
      addComment(c, dynamic_id, text)
      return c.json({ code: 0, message: '评论成功', data: null })
    }),
    'community.getUserInfo': (c, { query_user_id = '' }: Asked) =>
      routerOk(c, { fans_total: fansOf(c, cuidOfOlder(query_user_id)).length }),
    'community.setUserFollow': signedIn((c, { follow_user_id = '', action_type }) => {
      const isOn = action_type === '1'
      // Follows are stored under the cuid, so the older id is translated first. getCommunity's
      // fans_total translates the same way, which is why a follow made here is counted there.
      behave(c, kinds.follow, cuidOfOlder(follow_user_id), isOn)
      return c.json({ code: 0, message: isOn ? '关注成功' : '取消关注成功', data: null })
    }),
    'community.delCommunityDynamic': signedIn((c, { dynamic_id }) => {
      const state = community(c)
      const post = found(postOf(c, dynamic_id), '帖子不存在')
      if (post.cuid !== callerOf(c)) return refuse(c, '只能删除自己的帖子')
      // The post is taken out by making a new array, so code that needs the posts has to read
      // state.posts again and not hold on to the old one.
      state.posts = state.posts.filter((one) => one !== post)
      return c.json({ code: 0, message: '删除成功', data: null })
    }),
  },
}
