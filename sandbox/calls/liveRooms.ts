/*
 * Lists live rooms from a fixed table, whose column order the handler's destructuring depends on,
 * and narrows them to one shop if asked.
 */
import type { Calls } from '../index.ts'
import { picture } from '../pictures.ts'
import { ok } from '../reply.ts'
import { shops } from '../tenant/shops.ts'

const rooms = [
  ['春茶开汤，边喝边聊', '老广', 'gaiwan', 'sage', 101],
  ['窑口直播：今天开柴窑，第一手看釉色', '阿杰', 'mug', 'clay', 101],
  ['周五花市夜场', '芳村花农', 'bouquet', 'blush', 102],
  ['儿童节玩具专场', '小满妈妈', 'bear', 'honey', 105],
  ['回南天家居收纳', '木棉里', 'basket', 'sand', 103],
  ['面包师的早晨', '小麦', 'pastry', 'cream', 107],
  ['深夜香氛试闻', '苏苏', 'perfume', 'lilac', 104],
] as const

const calls: Calls = (app) => {
  app.get('/mallapi/wxmalive/roominfo/list', (c) => {
    const { shopId } = c.req.query()
    // Filtering comes after numbering, so a room keeps its roomId whichever shop is asked for. The
    // first three shops take turns: rooms 1, 4 and 7 belong to the first.
    return ok(
      c,
      rooms
        .map(([name, anchorName, drawing, tone, liveStatus], at) => ({
          roomId: at + 1,
          shopId: shops[at % 3]!.id,
          name,
          anchorName,
          anchorImg: picture('avatar', anchorName),
          feedsImg: picture('banner', `${drawing}.${tone}`, { w: 600, h: 600 }),
          liveStatus,
        }))
        .filter((room) => !shopId || room.shopId === shopId),
    )
  })
}
export default calls
