import type { Calls } from '../index.ts'
import { picture } from '../pictures.ts'
import { ok, paged } from '../reply.ts'
import { id } from '../tenant/ids.ts'
import { kilometres, shopById, shops } from '../tenant/shops.ts'

const topics = [
  ['周末去哪喝茶', 'gaiwan', 'sage', 128],
  ['我家的一角', 'lamp', 'honey', 96],
  ['花市拾遗', 'bouquet', 'blush', 74],
  ['带娃好物', 'bear', 'honey', 53],
  ['自己烤面包', 'pastry', 'clay', null],
].map(([topicName, drawing, tone, dynamicNum], at) => ({
  id: id('other', 400 + at),
  topicName,
  imgs: [picture(String(drawing), String(tone), { w: 400, h: 400, view: 'home' })],
  dynamicNum,
  createTime: '2026-12-20 09:30:00',
}))

const people = ['阿may', '东山少爷', '陈小满', '老广', '小麦', '江南西阿姨']
const notes = [
  ['在恩宁路的骑楼下喝了一下午单丛，店主讲了三个钟的山头', 'gaiwan', 'moss', 520],
  ['租来的房子，用一盏灯就暖起来了', 'lamp', 'honey', 620],
  ['清晨六点的花市', 'bouquet', 'blush', 420],
  ['小朋友给小熊起名叫饭团', 'bear', 'honey', 480],
  ['第一炉黄油卷，卖相一般，味道满分', 'pastry', 'clay', 400],
  ['搬家第三天，终于有了像样的餐桌', 'mug', 'mist', 560],
  ['阳台的琴叶榕又长了一片新叶子，养护心得写在里面', 'plant', 'sage', 640],
] as const

/** 47 posts: two full pages and a short one. */
const posts = Array.from({ length: 47 }, (_, at) => {
  const [title, drawing, tone, h] = notes[at % notes.length]!
  const person = people[at % people.length]!
  return {
    id: id('other', 500 + at),
    cuid: at % 9 === 8 ? null : `c${at % people.length}`,
    categoryId: id('other', 490 + (at % 5)),
    title: at < notes.length ? title : `${title}（${Math.floor(at / notes.length) + 1}）`,
    imgs: at % 11 === 10 ? [] : [picture('banner', `${drawing}.${tone}`, { w: 480, h })],
    avatar: at % 9 === 8 ? null : picture('avatar', person),
    nickname: at % 9 === 8 ? null : person,
    praise_total: (at * 37) % 260,
    video: at % 6 === 5 ? [{ url: '/sandbox/media/tea.webm' }] : [],
  }
})

const calls: Calls = (app) => {
  app.get('/socialhub/client/topic/list', (c) => ok(c, topics))
  app.get('/socialhub/client/dynamic/page', (c) => {
    const { categoryId } = c.req.query()
    return paged(
      c,
      posts.filter((post) => !categoryId || post.categoryId === categoryId),
    )
  })
  app.get('/socialhub/client/dynamic/detail', (c) => {
    const post = posts.find(({ id }) => id === c.req.query('id'))
    const content = post && `<p>${post.title}。</p><p>周末&nbsp;<b>拍的</b>，分享给大家。</p>`
    return ok(c, post ? { ...post, content } : null)
  })
  app.post('/api/store/detail', async (c) => {
    const { shop_id, lat, lng } = (await c.req.json().catch(() => c.req.parseBody())) as Record<
      string,
      string
    >
    const shop = shopById(String(shop_id)) ?? shops[0]!
    const [business_start_time, business_end_time] = shop.openTime.split('-')
    return c.json({
      code: 0,
      data: {
        store_name: shop.name,
        shop_portrait: shop.imgUrl,
        grade: shop.score,
        business_start_time,
        business_end_time,
        area_info: `${shop.city}${shop.area}${shop.address}`,
        distance: lat && lng ? kilometres({ latitude: Number(lat), longitude: Number(lng) }, shop) : null,
      },
    })
  })
}
export default calls
