/*
 * Keeps the ratings of order lines in one list reached through the request's context, with each
 * new rating put at the front. The first time a user's ratings are read, entries are made up for
 * the orders already marked as rated; later reads just filter the list. Ratings and follow-ups
 * draw their ids from one counter.
 */
import type { Context } from 'hono'
import { ordersOf } from './orders/book.ts'
import type { Item } from './orders/purchase.ts'
import { id } from './tenant/ids.ts'
import { timeText } from './tenant/time.ts'
import type { User } from './tenant/users.ts'
import { part } from './world.ts'

/** A rating of a line of an order; the one who wrote it may add to it later. */
export interface Appraisal {
  id: string
  userId: string
  orderId: string
  orderItem: Pick<Item, 'picUrl' | 'spuName'>
  spuId: string
  shopId: string
  specInfo: string
  nickName: string
  headimgUrl: string
  createTime: string
  goodsScore: number
  content: string
  picUrls: string[]
  sellerReply: string | null
  replyTime: string | null
  listGoodsAppraises: Pick<
    Appraisal,
    'id' | 'createTime' | 'content' | 'picUrls' | 'sellerReply' | 'replyTime'
  >[]
}

/**
 * `known` holds the ids of users whose earlier ratings have been written, so that this happens
 * once per user.
 */
const book = part(() => ({ list: [] as Appraisal[], known: new Set<string>(), count: 0 }))

const opinions = [
  '比照片还好看，用了一个月，越来越喜欢。',
  '包装很用心，还附了一张手写卡片。',
  '第二次买了，送给妈妈的，她很满意。',
]

/**
 * The counter goes up before it is used, so the first id is built from 900_001.
 */
const nextId = (c: Context) => id('appraisal', 900_000 + ++book(c).count)

export function appraise(
  c: Context,
  { id: userId, nickName, headimgUrl }: User,
  {
    orderId,
    spuId,
    shopId,
    specInfo,
    picUrl,
    spuName,
  }: Pick<Item, 'orderId' | 'spuId' | 'shopId' | 'specInfo' | 'picUrl' | 'spuName'>,
  given: { goodsScore: number; content?: string; picUrls?: string[]; at?: number },
): Appraisal {
  const appraisal: Appraisal = {
    id: nextId(c),
    userId,
    orderId,
    orderItem: { picUrl, spuName },
    spuId,
    shopId,
    specInfo,
    nickName,
    headimgUrl,
    createTime: timeText(given.at ?? Date.now()),
    goodsScore: given.goodsScore,
    content: given.content ?? '',
    picUrls: given.picUrls ?? [],
    sellerReply: null,
    replyTime: null,
    listGoodsAppraises: [],
  }
  book(c).list.unshift(appraisal)
  return appraisal
}

/**
 * Changes the given rating in place, so a caller must pass the object from the list and not a
 * copy. Follow-ups are appended, oldest first, unlike the ratings themselves.
 */
export function followUp(c: Context, appraisal: Appraisal, content: string, picUrls: string[] = []) {
  appraisal.listGoodsAppraises.push({
    id: nextId(c),
    createTime: timeText(Date.now()),
    content,
    picUrls,
    sellerReply: null,
    replyTime: null,
  })
}

/** What a user has written, newest first; what was rated before this run has found its words too. */
export function appraisalsBy(c: Context, user: User): Appraisal[] {
  const { known, list } = book(c)
  if (!known.has(user.id)) {
    // Marked before the orders are read, so a second call skips the block and writes nothing
    // twice.
    known.add(user.id)
    const rated = ordersOf(c, user)
      .filter(({ order }) => order.appraisesStatus === '1')
      .toReversed()
    // `appraise` puts each rating at the front, so walking the orders in reverse leaves the first
    // one from `ordersOf` on top.
    for (const [at, { order }] of rated.entries())
      for (const item of order.items) {
        // `at` counts orders, not lines, so all lines of an order share score and words: order 0
        // gets 5 and the first text, order 1 gets 4 and the second, order 3 gets 4 and the first
        // again. The time is one day after receipt.
        const written = appraise(c, user, item, {
          goodsScore: 5 - (at % 2),
          content: opinions[at % opinions.length],
          at: order.receivedAt! + 86_400_000,
        })
        // Just the first order handled has an answer from the shop, dated two days after receipt.
        if (at === 0)
          Object.assign(written, {
            sellerReply: '谢谢小满，下次到店请您喝茶。',
            replyTime: timeText(order.receivedAt! + 2 * 86_400_000),
          })
      }
  }
  return list.filter(({ userId }) => userId === user.id)
}

export const appraisalsOn = (c: Context, test: (one: Appraisal) => boolean) => book(c).list.filter(test)
