import type { Context } from 'hono'
import { picture } from './pictures.ts'
import { goods } from './tenant/goods.ts'
import { id } from './tenant/ids.ts'
import { timeText } from './tenant/time.ts'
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
    /** People who have taken part so far. */
    launchNum: 18 + at * 7,
    status: '1',
    enable: '1',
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
export const groupMembers = part(() => {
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

/** The groups that wait for members, by their leaders' records. */
export const openGroups = (c: Context, grouponId: string) => {
  const { grouponNum } = groupBuyById(grouponId) ?? { grouponNum: 0 }
  return groupMembers(c)
    .members.filter((one) => one.grouponId === grouponId && one.id === one.groupId)
    .map((leader) => ({ ...leader, grouponNum, havgrouponNum: groupOf(c, leader.id).length, status: '0' }))
    .filter(({ havgrouponNum }) => havgrouponNum < grouponNum)
}
