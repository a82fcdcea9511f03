import type { Context } from 'hono'
import { picture } from './pictures.ts'
import { goods } from './tenant/goods.ts'
import { id } from './tenant/ids.ts'
import { daysAgo, timeText } from './tenant/time.ts'
import { newUser, type User } from './tenant/users.ts'
import { part } from './world.ts'

/** Goods that are cheaper for several buyers together; each group buy sells one variant. */
export const groupBuys = goods
  .filter((_, at) => at % 8 === 3)
  .slice(0, 7)
  .map((spu, at) => ({ spu, at, sku: spu.skus.find((one) => one.salesPrice === spu.priceDown)! }))
  .map(({ spu, at, sku }) => ({
    id: id('activity', 400 + at),
    spuId: spu.id,
    skuId: sku.id,
    shopId: spu.shopId,
    name: spu.name,
    shareTitle: `我在拼「${spu.name}」，一起更划算`,
    sellPoint: spu.sellPoint,
    picUrl: spu.picUrls[0]!,
    grouponPrice: Math.round(sku.salesPrice * 0.8),
    grouponNum: 2 + (at % 3),
    /** People who have taken part so far; lists have a name of their own for it. */
    launchNum: 18 + at * 7,
    grouponUserNum: 18 + at * 7,
    status: '1',
    enable: '1',
    validBeginTime: daysAgo(6),
    validEndTime: daysAgo(-20),
    grouponRule:
      '1. 开团或参团后，请在 24 小时内邀请好友凑满人数，满员即成团发货。\n2. 逾期未满员，系统自动取消订单并原路退款。\n3. 拼团商品每单限购一件，不与优惠券同享。',
  }))

export type GroupBuy = (typeof groupBuys)[number]

export const groupBuyById = (groupBuyId: string) => groupBuys.find((one) => one.id === groupBuyId)

/** A buyer's place in a group, which is known by its leader's record. */
export interface GroupMember {
  id: string
  groupId: string
  grouponId: string
  userId: string
  nickName: string
  headimgUrl: string
  createTime: string
  validEndTime: string
}

const neighbours = ['林小姐', '阿May', '老周', '黄太', 'Echo', '小鱼干', '陈生', '西关小妹', '何姑娘']
const hour = 3_600_000

/** Everybody in a group, leaders first. The demo user leads one of the second group buy. */
const groupMembers = part(() => {
  const own = newUser('13800138000')
  const now = Date.now()
  const members: GroupMember[] = []
  groupBuys.forEach((groupBuy, at) => {
    const groups = at === 0 ? 7 : 1 + (at % 3)
    for (let group = 0; group < groups; group++) {
      const leads = at === 1 && group === 0
      const groupId = id('other', 6000 + at * 100 + group * 10)
      const size = 1 + (group % (groupBuy.grouponNum - 1))
      for (let place = 0; place < size; place++) {
        const nickName = neighbours[(at * 2 + group + place * 3) % neighbours.length]!
        members.push({
          id: place ? id('other', 6000 + at * 100 + group * 10 + place) : groupId,
          groupId,
          grouponId: groupBuy.id,
          userId: leads && !place ? own.id : id('user', 500 + at * 100 + group * 10 + place),
          nickName: leads && !place ? own.nickName : nickName,
          headimgUrl: leads && !place ? own.headimgUrl : picture('avatar', nickName, { w: 120, h: 120 }),
          createTime: timeText(now - (group + 1) * hour),
          validEndTime: timeText(now + (23 - group * 3) * hour + group * 417_000),
        })
      }
    }
  })
  return { members }
})

export const groupOf = (c: Context, groupId: string) =>
  groupMembers(c).members.filter((one) => one.groupId === groupId)

/** Gives the buyer a place in a group, or one of their own. */
export function joinGroup(
  c: Context,
  { id: userId, nickName, headimgUrl }: User,
  { grouponId, groupId }: { grouponId: string; groupId: string },
): string {
  const { members } = groupMembers(c)
  const own = id('other', 6900 + members.length)
  members.push({
    id: own,
    groupId: groupId || own,
    grouponId,
    userId,
    nickName,
    headimgUrl,
    createTime: timeText(Date.now()),
    validEndTime: groupOf(c, groupId)[0]?.validEndTime ?? timeText(Date.now() + 24 * hour),
  })
  return groupId || own
}

/** Neighbours take the places that are still free. */
export function fillGroup(c: Context, groupId: string) {
  const [leader] = groupOf(c, groupId)
  const { grouponNum } = groupBuyById(leader?.grouponId ?? '') ?? { grouponNum: 0 }
  while (groupOf(c, groupId).length < grouponNum) {
    const names = groupOf(c, groupId).map(({ nickName }) => nickName)
    const nickName = neighbours.find((name) => !names.includes(name))!
    joinGroup(
      c,
      { ...newUser(nickName), nickName, headimgUrl: picture('avatar', nickName, { w: 120, h: 120 }) },
      leader!,
    )
  }
}

/** A member's record with the state of the group: "0" waits for members, "1" is complete, "2" ran out of time. */
export function placeRecord(c: Context, member: GroupMember) {
  const { grouponNum, grouponPrice } = groupBuyById(member.grouponId)!
  const havgrouponNum = groupOf(c, member.groupId).length
  const isOver = timeText(Date.now()) > member.validEndTime
  const status = havgrouponNum >= grouponNum ? '1' : isOver ? '2' : '0'
  return { ...member, grouponNum, grouponPrice, havgrouponNum, status }
}

/** The groups that wait for members, by their leaders' records. */
export const openGroups = (c: Context, grouponId: string) =>
  groupMembers(c)
    .members.filter((one) => one.grouponId === grouponId && one.id === one.groupId)
    .map((leader) => placeRecord(c, leader))
    .filter(({ status }) => status === '0')

/** The user's places in groups, the newest first. */
export const placesOf = (c: Context, user: User) =>
  groupMembers(c)
    .members.filter(({ userId }) => userId === user.id)
    .map((member) => placeRecord(c, member))
    .toReversed()
