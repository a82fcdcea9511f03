/*
 * Holds the community's posts, comments, topics and what people do to them, and shapes them for
 * two services. Everything is read through community(c), seeded on the first side by the functions
 * above it. Likes, follows and dislikes are strings in one Set, from which does() answers for one
 * person and given() counts for a target. shownPost serves the newer field names, dynamicPage and
 * dynamicDetail the older ones; those two must call nameCaller before anything that asks callerOf.
 */
import type { Context } from 'hono'
import { cuidOf, demoId, neighbours, profileOf } from './messaging/people.ts'
import { picture } from './pictures.ts'
import { found } from './refusal.ts'
import { routerOk, routerPage } from './reply.ts'
import { userById, userOf } from './session.ts'
import { goods } from './tenant/goods.ts'
import { id } from './tenant/ids.ts'
import { daysAgo, timeText } from './tenant/time.ts'
import { part } from './world.ts'

/**
 * The community: one set of posts, which the newer service calls by `id` and `cuid` and the older one by `dynamic_id`
 * and `user_id`. Its people are those of the chats.
 */
export interface Post {
  id: string
  /**
   * The author's id among the chat people, and the key that profiles, follows and diary access go
   * by.
   */
  cuid: string
  title: string
  content: string
  imgs: string[]
  video: string[]
  categoryId?: string
  topicIds: string[]
  goodsIds: string[]
  createdAt: string
  /** Of the older community: the module that it stands in, and whether only its author reads it. */
  module?: string
  isDiary?: boolean
  /** What was there before anybody called. */
  before: { likes: number; views: number; shares: number }
}

export interface Comment {
  id: string
  postId: string
  cuid: string
  text: string
  createdAt: string
  likes: number
}

export interface Topic {
  id: string
  topicName: string
  imgs: string[]
  /**
   * May be null, as it is for the last seeded topic, so readers can't count on a number.
   */
  dynamicNum: number | null
  browseTotal: number
  category: string
}

const topicSeeds = [
  ['周末去哪喝茶', 'gaiwan', 'sage', 128, '喝茶'],
  ['我家的一角', 'lamp', 'honey', 96, '家居'],
  ['花市拾遗', 'bouquet', 'blush', 74, '花草'],
  ['带娃好物', 'bear', 'honey', 53, '亲子'],
  ['自己烤面包', 'pastry', 'clay', null, '烘焙'],
] as const

/**
 * Ids run from 490 in this order, and seeded posts point to a category by its position, so a new
 * name belongs at the end.
 */
export const categories = ['喝茶', '家居', '花草', '亲子', '烘焙'].map((categoryName, at) => ({
  id: id('other', 490 + at),
  categoryName,
}))

/**
 * The topic is a position in topicSeeds and must stay between 0 and 4, because the post's topic id
 * is made as 400 plus it. The height shapes only the first picture of a post.
 */
const notes: [title: string, text: string, drawing: string, tone: string, height: number, topic: number][] = [
  [
    '在恩宁路的骑楼下喝了一下午单丛，店主讲了三个钟的山头',
    '凤凰山的蜜兰香，第三泡最好喝。下午四点以后人少，靠窗的位置能看到麻石路。',
    'gaiwan',
    'moss',
    520,
    0,
  ],
  ['租来的房子，用一盏灯就暖起来了', '没有动一颗钉子，只换了灯泡和灯罩。', 'lamp', 'honey', 620, 1],
  ['清晨六点的花市', '芍药刚刚到店，老板说六点半以前最新鲜。', 'bouquet', 'blush', 420, 2],
  ['小朋友给小熊起名叫饭团', '从此每顿饭都要多摆一副碗筷。', 'bear', 'honey', 480, 3],
  ['第一炉黄油卷，卖相一般，味道满分', '面团要醒够两次，急不来。', 'pastry', 'clay', 400, 4],
  ['搬家第三天，终于有了像样的餐桌', '杯子是石湾老窑的，釉色每只都不一样。', 'mug', 'mist', 560, 1],
  [
    '阳台的琴叶榕又长了一片新叶子，养护心得写在里面',
    '土干透了再浇，宁可少浇。散射光，每周转一次盆。',
    'plant',
    'sage',
    640,
    2,
  ],
  ['一个人的早茶，也要点虾饺', '七点半到，老街坊已经喝到第二壶。', 'soup', 'mist', 440, 0],
  ['玄关只有一米宽，照样放得下凳子', '坐着换鞋以后，出门再也不慌。', 'chair', 'sage', 580, 1],
  ['花瓶里的水，两天换一次就够', '斜着剪一刀，能多开三天。', 'vase', 'lilac', 460, 2],
  ['四岁半的第一辆平衡车', '摔了两跤，第三天就不肯下来了。', 'bike', 'mist', 420, 3],
  ['戚风终于没有塌', '出炉先倒扣，等它凉透再脱模。', 'cake', 'blush', 480, 4],
  ['外婆留下的茶壶，养了十年', '每次喝完用热水冲一遍，别用洗洁精。', 'teapot', 'clay', 540, 0],
  ['把旧毛巾换掉的那个周末', '浴室忽然像住过的酒店。', 'towel', 'cream', 500, 1],
  ['下班路上带一束郁金香', '不用等节日，周三也可以。', 'tulips', 'honey', 600, 2],
  ['睡前故事读到第三遍', '她已经会背了，还是要我读。', 'book', 'lilac', 440, 3],
  ['周日的酸种面包，切开全是气孔', '冰箱里过一夜，味道更好。', 'bread', 'sand', 420, 4],
]

/** Those of the chats who have something to say here. */
const writers = ['lin-xiaoyu', 'zhou-yi', 'he-jiali', 'ah-wen', demoId, 'master-chen']
/**
 * The path must stay the same as the route in videos.ts that serves the film.
 */
const film = '/sandbox/media/tea.webm'

/** 47 posts: full pages and a short one. */
const seededPosts = (): Post[] =>
  Array.from({ length: 47 }, (_, at) => {
    // Seventeen notes fill 47 posts by starting over: posts 0, 17 and 34 share one text.
    const [title, text, drawing, tone, h, topic] = notes[at % notes.length]!
    // Posts 5, 11, 17 and so on carry the film, with a single picture at most.
    const isFilm = at % 6 === 5
    // Other posts take one to three views in turn: post 0 one, post 1 two, post 2 three. Later,
    // posts 10, 21, 32 and 43 drop their pictures altogether, which gives lists some without any.
    const views = ['home', 'close', 'plain'].slice(0, isFilm ? 1 : 1 + (at % 3))
    // Repeated notes get a number in the title to tell them apart: post 17 is in round 1 and ends
    // in （2）, post 34 in （3）.
    const round = Math.floor(at / notes.length)
    return {
      id: id('other', 500 + at),
      cuid: writers[at % writers.length]!,
      title: round ? `${title}（${round + 1}）` : title,
      content: `<p>${text}</p><p>周末&nbsp;<b>拍的</b>，分享给大家。</p>`,
      imgs:
        at % 11 === 10
          ? []
          : views.map((view, n) =>
              n ? picture(drawing, tone, { view }) : picture('banner', `${drawing}.${tone}`, { w: 480, h }),
            ),
      video: isFilm ? [film] : [],
      categoryId: categories[at % categories.length]!.id,
      topicIds: [id('other', 400 + topic)],
      goodsIds: at % 4 === 0 ? goods.slice(at % 20, (at % 20) + 2).map(({ id }) => id) : [],
      createdAt: at ? daysAgo(at / 3) : timeText(Date.now() - 25 * 60_000),
      module: String(1 + (at % 2)),
      before: { likes: (at * 37) % 260, views: 300 + ((at * 91) % 4000), shares: (at * 7) % 30 },
    }
  })

/**
 * Diary ids start at 580, clear of the public posts, which end at 546. The entries are one, three
 * and five days old and start with no likes or views.
 */
const seededDiary = (): Post[] =>
  ['今天把阳台收拾出来了', '试了新的手冲比例', '和妈妈去了一趟花市'].map((title, at) => ({
    id: id('other', 580 + at),
    cuid: demoId,
    title,
    content: '<p>写给自己看的几句话。</p>',
    imgs: [picture(['plant', 'mug', 'tulips'][at]!, 'sage', { view: 'home' })],
    video: [],
    topicIds: [],
    goodsIds: [],
    createdAt: daysAgo(at * 2 + 1),
    isDiary: true,
    before: { likes: 0, views: 0, shares: 0 },
  }))

const words = [
  '这家我也去过，靠窗的位置要早点去',
  '请问几点关门？',
  '收藏了，周末就去',
  '拍得真好看',
  '同款，用了两年还很喜欢',
  '学到了',
  '下次带上我',
  '原来是这样，谢谢分享',
  '已经下单了',
  '隔壁的肠粉也很好吃',
  '排队吗？',
  '蹲一个后续',
]

/**
 * Each number is how many comments the post at that position gets: 12 for the first, none for the
 * third. Ids leave 20 places a post, so the second post's begin at 42,020 and a count above 20
 * would run into the next post's. Times step back from 25 minutes ago by 75 minutes each, so the
 * newest comes first. The + 1 in the writer's position keeps the author from being the first to
 * comment.
 */
const seededComments = (): Comment[] =>
  [12, 3, 0, 6, 2, 10, 1].flatMap((count, post) =>
    Array.from({ length: count }, (_, at) => ({
      id: id('other', 42_000 + post * 20 + at),
      postId: id('other', 500 + post),
      cuid: writers[(post + at + 1) % writers.length]!,
      text: words[at % words.length]!,
      createdAt: timeText(Date.now() - (at * 3 + 1) * 1_500_000),
      likes: (at * 5) % 17,
    })),
  )

/** Follow, upvote, dislike a post, upvote a comment, as "<foreignType> <behaviourType>". */
export const kinds = { follow: '4 1', upvote: '1 2', dislike: '1 6', upvoteComment: '5 2' }

/**
 * Topic ids start at 400 to meet those in the seeded posts. behaviours is a Set, so doing the same
 * thing twice counts once. count numbers only the comments added later.
 */
export const community = part(() => ({
  posts: [...seededPosts(), ...seededDiary()],
  comments: seededComments(),
  topics: topicSeeds.map(([topicName, drawing, tone, dynamicNum, category], at): Topic => ({
    id: id('other', 400 + at),
    topicName,
    imgs: [picture(drawing, tone, { w: 400, h: 400, view: 'home' })],
    dynamicNum,
    browseTotal: 8600 - at * 1350,
    category,
  })),
  /** Each as "<cuid> <kind> <target>". */
  behaviours: new Set([
    `${demoId} ${kinds.follow} lin-xiaoyu`,
    `lin-xiaoyu ${kinds.follow} ${demoId}`,
    `ah-wen ${kinds.follow} ${demoId}`,
  ]),
  count: 0,
}))

/** The older community hears of its users by their id alone. */
export const nameCaller = (c: Context, userId: string | undefined) => void c.set('communityUser', userId)

/** Who calls, in the community's name. */
export const callerOf = (c: Context) => {
  // A named user goes before the session. If the name is unknown the caller is undefined; the
  // session is not tried instead.
  const named = c.get('communityUser') as string | undefined
  const user = named ? userById(c, named) : userOf(c)
  return user && cuidOf(user)
}

/**
 * The spaces around the kind and before the target keep it from matching the tail of a longer
 * value, so only whole kinds and targets count. It walks the entire Set on each call.
 */
const given = (c: Context, kind: string, target: string) =>
  [...community(c).behaviours].filter((one) => one.endsWith(` ${kind} ${target}`)).length
export const does = (c: Context, cuid: string | undefined, kind: string, target: string) =>
  community(c).behaviours.has(`${cuid} ${kind} ${target}`)

/** Whom somebody follows, and who follows them, by their cuid. */
export const idolsOf = (c: Context, cuid: string) =>
  [...community(c).behaviours].flatMap((one) =>
    one.startsWith(`${cuid} ${kinds.follow} `) ? one.split(' ').at(-1)! : [],
  )
/**
 * Reads the same follow strings from the other end: the target must match, and the first word is
 * the follower.
 */
export const fansOf = (c: Context, cuid: string) =>
  [...community(c).behaviours].flatMap((one) =>
    one.endsWith(` ${kinds.follow} ${cuid}`) ? one.split(' ')[0]! : [],
  )

export function behave(c: Context, kind: string, target: string, isOn: boolean) {
  const cuid = callerOf(c)
  // Takes only the strings that are values of kinds. Passing false to found is how this file
  // refuses outright.
  if (!Object.values(kinds).includes(kind)) found(false, '不支持的操作')
  if (kind === kinds.follow && target === cuid) found(false, '不能关注自己')
  // Only a follow has its target checked for existence; the other kinds are recorded for whatever
  // id is given.
  if (kind === kinds.follow) found(profileOf(c, target), '用户不存在')
  const { behaviours } = community(c)
  const behaviour = `${cuid} ${kind} ${target}`
  // Setting a state twice changes nothing, so a repeated call can neither double a like nor fail
  // on one already withdrawn.
  if (isOn) behaviours.add(behaviour)
  else behaviours.delete(behaviour)
}

/**
 * A cuid without a profile gets an empty name and picture, so one unknown writer doesn't fail a
 * whole list.
 */
export const author = (c: Context, cuid: string) => {
  const { nick = '', avatar = '' } = profileOf(c, cuid) ?? {}
  return { cuid, nickname: nick, avatar }
}

/**
 * Somebody else's diary entry looks just like a post that doesn't exist: both give undefined, and
 * callers word the refusal. The result depends on callerOf, so the caller must be named beforehand
 * where the older service asks.
 */
export const postOf = (c: Context, wanted: unknown) => {
  const post = community(c).posts.find((one) => one.id === String(wanted))
  return post && (!post.isDiary || post.cuid === callerOf(c)) ? post : undefined
}

/**
 * Diary entries are left out for everybody, their author included; the author reaches them by id
 * or by type 4 in dynamicsFor.
 */
export const publicPosts = (c: Context) => community(c).posts.filter(({ isDiary }) => !isDiary)

/**
 * The seeded number plus the upvotes since: post 1 starts with 37 and shows 39 once two people
 * have upvoted it.
 */
const likesOf = (c: Context, { id, before }: Post) => before.likes + given(c, kinds.upvote, id)
export const commentsOn = (c: Context, { id }: { id: string }) =>
  community(c).comments.filter(({ postId }) => postId === id)

export function shownComment(c: Context, comment: Comment) {
  // One text goes out as both comment and title, and the creation time also serves as the update
  // time, since comments aren't edited here.
  const { id, cuid, text, createdAt, likes } = comment
  return {
    id,
    commentUser: author(c, cuid),
    comment: text,
    title: text,
    createdAt,
    updatedAt: createdAt,
    praiseTotal: likes + given(c, kinds.upvoteComment, id),
    isUpvote: does(c, callerOf(c), kinds.upvoteComment, id),
  }
}

/** A post as the newer service gives it. */
export function shownPost(c: Context, post: Post, withComments = false) {
  // Undefined for a guest, in which case the viewer's own flags are looked up under the word
  // 'undefined'.
  const viewer = callerOf(c)
  const { id, cuid, title, content, imgs, video, createdAt, before } = post
  // Fetched even when the list isn't wanted, because commentTotal needs the number. Without
  // withComments the false spreads to nothing and commentList is absent, not empty.
  const comments = commentsOn(c, post)
  return {
    id,
    ...author(c, cuid),
    title,
    content,
    imgs,
    video,
    createdAt,
    authorFansCount: fansOf(c, cuid).length,
    isFans: Number(does(c, viewer, kinds.follow, cuid)),
    isUpvote: Number(does(c, viewer, kinds.upvote, id)),
    isDislike: Number(does(c, viewer, kinds.dislike, id)),
    praiseTotal: likesOf(c, post),
    dislikeTotal: given(c, kinds.dislike, id),
    commentTotal: comments.length,
    shareNum: before.shares,
    browseTotal: before.views,
    topicList: community(c).topics.filter((topic) => post.topicIds.includes(topic.id)),
    dynamicGoods: goods
      .filter((one) => post.goodsIds.includes(one.id))
      .map((one) => ({ goodsId: one.id, goodsName: one.name, goodsPicture: one.picUrls[0] })),
    ...(withComments && { commentList: comments.map((comment) => shownComment(c, comment)) }),
  }
}

/**
 * Turns 'c123' into '123' and leaves a name such as 'lin-xiaoyu' alone. cuidOfOlder goes the other
 * way: it keeps ids found among the neighbours and puts the c before the others.
 */
const olderId = (cuid: string) => (/^c\d+$/.test(cuid) ? cuid.slice(1) : cuid)
/** Somebody's cuid from the id that the older community knows them by. */
export const cuidOfOlder = (userId: string) =>
  neighbours.some(({ userID }) => userID === userId) ? userId : `c${userId}`

/** The same post as the older community gives it. */
function dynamicOf(c: Context, post: Post) {
  // The viewer decides only is_praise; the remaining fields are the same for anybody who asks.
  const viewer = callerOf(c)
  const { nickname, avatar } = author(c, post.cuid)
  return {
    dynamic_id: post.id,
    user_id: olderId(post.cuid),
    admin_user_id: '',
    title: post.title,
    content: post.content,
    imgs: post.imgs,
    user_name: nickname,
    headimg_url: avatar,
    is_praise: Number(does(c, viewer, kinds.upvote, post.id)),
    praise_total: likesOf(c, post),
    created_at: post.createdAt,
    updated_at: post.createdAt,
  }
}

/**
 * Conditions as parsed from the caller's JSON, each of which may be absent. type may come as a
 * number or as text.
 */
interface DynamicQuery {
  category_id?: string
  type?: number | string
  topic_id?: string
  module_id?: string
  title?: string
}

function dynamicsFor(c: Context, { category_id, type, topic_id, module_id, title = '' }: DynamicQuery) {
  const viewer = callerOf(c)
  // A missing type becomes NaN, which equals none of the kinds below and so narrows nothing.
  const kind = Number(type)
  // Type 4 is the caller's own diary and ignores the other conditions.
  if (kind === 4) return community(c).posts.filter(({ cuid, isDiary }) => cuid === viewer && isDiary)
  // A guest follows nobody, so type 5 gives them an empty list.
  const followed = kind === 5 && viewer ? idolsOf(c, viewer) : []
  // A post must meet every condition given. For type 6 the position among the public posts counts,
  // taken before other filters: 0, 3, 6 and so on. The category 'fujin' lets all categories
  // through, and an empty title matches any.
  return publicPosts(c).filter(
    (post, at) =>
      (kind !== 5 || followed.includes(post.cuid)) &&
      (kind !== 6 || at % 3 === 0) &&
      (!category_id || category_id === 'fujin' || post.categoryId === category_id) &&
      (!topic_id || post.topicIds.includes(topic_id)) &&
      (!module_id || post.module === module_id) &&
      post.title.includes(title),
  )
}

export function addComment(c: Context, postId: string, text: string) {
  // Going through postOf means that another person's diary entry can't be commented on; it is
  // refused as missing.
  const post = found(postOf(c, postId), '帖子不存在')
  if (!text.trim()) found(false, '请输入评论内容')
  const state = community(c)
  // New comments go to the front, as the seeded ones run from newest to oldest. The count is
  // raised before use, so the first id is made from 43,001, beyond the seeded range. The caller
  // must be known by this point, since the cuid is taken for granted.
  state.comments.unshift({
    id: id('other', 43_000 + ++state.count),
    postId: post.id,
    cuid: callerOf(c)!,
    text,
    createdAt: timeText(Date.now()),
    likes: 0,
  })
}

/** Lists and details of the older community, whose operations also bring materials and questions. */
export function dynamicPage(
  c: Context,
  asked: { condition?: string; page?: string; limit?: string; user_id?: string },
) {
  // The condition arrives as JSON text; without one, '{}' stands for no conditions.
  const { condition = '{}', page, limit, user_id } = asked
  // Must come before dynamicsFor and dynamicOf, which both ask callerOf: the diary, the followed
  // list and is_praise depend on it.
  nameCaller(c, user_id)
  const all = dynamicsFor(c, JSON.parse(condition) as object)
  const list = routerPage(all, { page, limit }).map((post) => dynamicOf(c, post))
  // The count is that of all matches, not of the page, so that the reader can tell whether more
  // follow.
  return routerOk(c, { list, count: all.length })
}

export function dynamicDetail(
  c: Context,
  { dynamic_id: dynamicId, user_id }: { dynamic_id?: string; user_id?: string },
) {
  // Named first because postOf needs the caller to open a diary entry for its author, and
  // is_follow needs them again below.
  nameCaller(c, user_id)
  const post = found(postOf(c, dynamicId), '帖子已删除')
  const { cuid, topicIds, goodsIds } = post
  // Starts from the fields of the list entry and adds what only the detail shows. Topics and goods
  // come in the order of their own lists, not of the post's ids, and ids that match nothing drop
  // out silently.
  return routerOk(c, {
    ...dynamicOf(c, post),
    is_follow: Number(does(c, callerOf(c), kinds.follow, cuid)),
    topics: community(c)
      .topics.filter(({ id }) => topicIds.includes(id))
      .map(({ id, topicName }) => ({ topic_id: id, topic_name: topicName })),
    goods: goods
      .filter(({ id }) => goodsIds.includes(id))
      .map(({ id, name, picUrls, priceUp }) => ({
        goods_id: id,
        goods_name: name,
        goods_picture: picUrls[0],
        price: priceUp,
      })),
  })
}
