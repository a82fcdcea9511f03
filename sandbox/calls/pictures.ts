/*
 * Supplies decoration for the client: adverts that lead to goods categories, a sound, and a fixed
 * feed of work orders. Everything comes from constants or is drawn on request, and nothing depends
 * on the user.
 */
import type { Calls, Operations } from '../index.ts'
import { melody } from '../drawings/melody.ts'
import { picture } from '../pictures.ts'
import { routerOk } from '../reply.ts'
import { categoryLink } from '../tenant/design.ts'

const news = [
  { title: '陈师傅已接单：空调清洗', name: '陈师傅', work: '空调清洗', city: '天河区' },
  { title: '何师傅已完成：灯具安装', name: '何师傅', work: '灯具安装', city: '越秀区' },
  { title: '李师傅已出发：水管检修', name: '李师傅', work: '水管检修', city: '海珠区' },
]

/**
 * The title does double duty: `categoryLink` gets it to build the link, so changing the wording
 * may change where the advert leads.
 */
const adverts = [
  { source_url: picture('banner', 'fruit.honey', { w: 1053, h: 480, text: '合作推广' }), title: '时令鲜果' },
  { source_url: picture('banner', 'gaiwan.moss', { w: 1053, h: 480, text: '好茶推荐' }), title: '茗茶' },
]

const calls: Calls = (app) => {
  app.post('/api/advertisement/page', (c) =>
    c.json({
      code: 0,
      data: { adv: adverts.map(({ title, source_url }) => ({ ...categoryLink(title), source_url })) },
    }),
  )
  // The name in the path is not read, so every name plays the same melody.
  app.get('/sandbox/sound/:name', (c) => c.body(melody(), 200, { 'Content-Type': 'audio/wav' }))
}
export default calls

export const operations: Operations = {
  work: { 'OrderMatching.order_GetWorkOrderDynamic': (c) => routerOk(c, news) },
}
