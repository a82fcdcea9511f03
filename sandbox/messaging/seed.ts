/*
 * Fills the chat state with a past for the demo user: a long talk with a shop's clerk, friends, an
 * open friend request and two groups. All messages go through `deliver`, so they get their running
 * numbers in the order of the calls, while their times are set back from now. Unread counts
 * compare those numbers, so where `markRead` stands among the calls decides what is still unread.
 */
import type { Context } from 'hono'
import type { ImCustomPayload, MessageContent } from '../../src/platform/messaging/types.ts'
import { goods } from '../tenant/goods.ts'
import { shops } from '../tenant/shops.ts'
import { demoId } from './people.ts'
import { chats, deliver, markRead, ownGroupType, placeOf, roomOf, type Room } from './rooms.ts'

const cardOf = ({ name, picUrls, priceDown, id }: (typeof goods)[number]): ImCustomPayload => ({
  data: 'goods',
  description: '',
  extension: JSON.stringify({ title: name, imageUrl: picUrls[0], price: priceDown, goods_id: id }),
})

const questions: [question: string, answer: string][] = [
  ['你好，请问花束可以指定送达时间吗？', '可以的，下单时在备注里写上时段，我们会提前一小时联系您。'],
  ['包装可以换成牛皮纸吗', '没问题，牛皮纸和雾面纸都有，不另外收费。'],
  ['贺卡能代写吗？', '可以，把内容发给我就好，手写卡片会夹在花束里。'],
  ['周末几点关门', '周末到晚上九点半。'],
  ['配送费怎么算？', '三公里内免配送费，更远的按地图距离计算，下单页会直接显示。'],
  ['花到了有两枝折了', '非常抱歉！麻烦拍张照片，我马上安排补发。'],
  ['收到补发的了，很新鲜，谢谢', '不客气，喜欢就好。记得斜剪花茎，每天换水。'],
  ['马克杯可以进洗碗机吗', '可以，釉面是高温烧制的，洗碗机和微波炉都没有问题。'],
  ['想买一套送朋友，有礼盒吗？', '有的，两只装礼盒，附手提袋。'],
  ['礼盒可以自提吗', '可以，东山口店随时能取，报手机号后四位就行。'],
]

/** What has been said before the demo user opens the client. */
export function seed(c: Context) {
  const state = chats(c)
  // `deliver` raises the count, so a second call finds it above zero and adds nothing.
  if (state.count) return
  const now = Date.now()
  const say = (room: Room, from: string, minutesAgo: number, what: string | MessageContent) =>
    deliver(c, room, from, typeof what === 'string' ? { kind: 'text', text: what } : what, {
      time: now - minutesAgo * 60_000,
    })
  const [shop] = shops

  const clerk = `service-${shop!.id}-1`
  const service = roomOf(c, demoId, `C2C${clerk}`)!
  questions.forEach(([question, answer], at) => {
    // Ten questions, 20 hours apart, oldest first: the first lies 12000 minutes back, the last
    // 1200, and each answer follows two minutes after its question.
    const minutes = (questions.length - at) * 20 * 60
    say(service, demoId, minutes, question)
    say(service, clerk, minutes - 2, answer)
  })
  say(service, clerk, 90, { kind: 'custom', payload: cardOf(goods[0]!) })
  // Stands before the last message on purpose: that one alone stays unread, and the conversation
  // shows a count of 1.
  markRead(c, demoId, `C2C${clerk}`)
  say(service, clerk, 85, '新到的春日花束，给您留了一束，喜欢的话随时来取～')

  for (const friend of ['lin-xiaoyu', 'zhou-yi', 'he-jiali', 'master-chen']) befriend(c, demoId, friend)
  state.remarks.set(`${demoId} he-jiali`, '嘉丽姐')
  // 阿文 is left out of the friends above, so this request is still open.
  state.requests.push({ from: 'ah-wen', to: demoId, wording: '我是花艺课的阿文，加个好友～' })

  const friend = roomOf(c, demoId, 'C2Clin-xiaoyu')!
  say(friend, 'lin-xiaoyu', 1560, '周六的花艺课一起去吗？')
  say(friend, demoId, 1500, '去！几点集合？')
  const { name: description, longitude, latitude } = shop!
  say(friend, 'lin-xiaoyu', 1440, { kind: 'location', description, longitude, latitude })
  const url = goods.find(({ name }) => name.includes('花束'))!.picUrls[0]!
  say(friend, 'lin-xiaoyu', 1439, { kind: 'image', url, preview: url, width: 600, height: 600 })
  say(friend, 'lin-xiaoyu', 1438, '上次课上做的，教室里放的是这首：')
  say(friend, 'lin-xiaoyu', 1437, { kind: 'voice', url: '/sandbox/sound/melody.wav', seconds: 12 })
  // After the last message, so this conversation starts with nothing unread.
  markRead(c, demoId, 'C2Clin-xiaoyu')

  const flowers = openGroup(c, '东山口花友群', ['lin-xiaoyu', 'he-jiali', 'zhou-yi', demoId], 'flowers')
  flowers.group.notification = '每周三晚上八点分享养护心得，欢迎晒花。'
  say(flowers, 'lin-xiaoyu', 300, '绣球开了，大家看看～')
  say(flowers, 'zhou-yi', 240, '颜色真好！换盆了吗？')
  // The key is `GROUP` plus the id given to `openGroup`. The group is never marked as read here,
  // so both messages count as unread.
  placeOf(c, demoId, 'GROUPflowers').isPinned = true

  // Anybody may join this one.
  const market = openGroup(c, '岭南花市早市', ['ah-wen', 'master-chen'], 'market')
  // `openGroup` gives every group the private type, so it is changed on the returned room. The
  // demo user isn't among its people, which keeps it out of their conversations.
  market.group.type = 'Public'
  say(market, 'ah-wen', 180, '明早六点开市，芍药到了一车。')
}

/**
 * Friendship is kept once in each direction. The sets make a repeated call harmless.
 */
export function befriend(c: Context, one: string, other: string) {
  const { friends } = chats(c)
  for (const [from, to] of [
    [one, other],
    [other, one],
  ] as const)
    friends.set(from, (friends.get(from) ?? new Set()).add(to))
}

/**
 * Returns the very object that is stored, so changes a caller makes to `group` take effect. People
 * named twice count once; a room already kept under the same id is replaced, messages included.
 */
export function openGroup(c: Context, name: string, people: string[], groupID: string) {
  const room = {
    people: [...new Set(people)],
    messages: [],
    group: { groupID, name, avatar: '', type: ownGroupType, notification: '' },
  }
  chats(c).rooms.set(`GROUP${groupID}`, room)
  return room
}
