import type { Context } from 'hono'
import type { ChatProfile } from '../../src/platform/messaging/types.ts'
import { picture } from '../pictures.ts'
import { userById } from '../session.ts'
import { founders } from '../tenant/projects.ts'
import { shopById } from '../tenant/shops.ts'
import { technicians } from '../tenant/technicians.ts'
import { newUser, type User } from '../tenant/users.ts'
import { workers } from '../tenant/workers.ts'

const face = (name: string) => picture('avatar', name, { w: 120, h: 120 })

/** Who answers for a shop, in the messaging service's names. */
export function contactsOf(shopId: string) {
  const shop = shopById(shopId)
  const own = (n: number, nickName: string | null, avatar: string | null) => ({
    id: `service-${shopId}-${n}`,
    nickName,
    avatar,
    tenantId: '1',
  })
  const contacts = shop
    ? [
        own(1, `${shop.name.split('·')[0]}·阿晴`, face(`阿晴${shop.id}`)),
        own(2, '售后小陈', null),
        own(3, null, face('值班')),
      ]
    : [own(1, '木棉里客服', face('木棉里客服')), own(2, '售后小陈', null)]
  return [...contacts, { ...own(9, '平台巡检', null), tenantId: '-1' }]
}

/** The first contact of each shop answers at once, whoever writes. */
export const answersAtOnce = (userID: string) => /^service--?\w+-1$/.test(userID)

const person = (userID: string, nick: string, gender = ''): ChatProfile => ({
  userID,
  nick,
  avatar: face(nick),
  gender,
})
const woman = 'Gender_Type_Female'
const man = 'Gender_Type_Male'

/**
 * People who have no account in the shop, by their ids: the demo user's friends, and whoever else has to be reached by a
 * chat. Add those of other subsystems here.
 */
export const neighbours = [
  person('lin-xiaoyu', '林晓雨', woman),
  person('zhou-yi', '周毅', man),
  person('he-jiali', '何嘉丽', woman),
  person('ah-wen', '阿文', man),
  { ...person('master-chen', '陈师傅·上门安装', man), workerId: workers[0]!.id },
  ...technicians.map(({ staffId, name }) => person(staffId, name)),
  ...workers.map(({ userId, name, id }) => ({ ...person(userId, name), workerId: id })),
]

/** A user's name in the community and in the messaging service. */
export const cuidOf = ({ id }: Pick<User, 'id'>) => `c${id}`

const genders: Record<string, string> = { 1: man, 2: woman }

const ofUser = (user: User): ChatProfile => ({
  userID: cuidOf(user),
  nick: user.nickName,
  avatar: user.headimgUrl,
  gender: genders[String(user.sex)] ?? '',
})

/** Nothing for somebody who doesn't exist. */
export function profileOf(c: Context, userID: string): ChatProfile | undefined {
  const user = userID.startsWith('c') && userById(c, userID.slice(1))
  if (user) return ofUser(user)
  const [, shopId] = /^service-(-?\w+)-\d$/.exec(userID) ?? []
  const contact = shopId && contactsOf(shopId).find(({ id }) => id === userID)
  if (contact) return { userID, nick: contact.nickName ?? '', avatar: contact.avatar ?? '', gender: '' }
  // Who starts a project is written to by the tenant's id and their phone.
  const [, place] = /^\d+_1390020000(\d)$/.exec(userID) ?? []
  const initiator = place && founders[Number(place)]
  if (initiator) return person(userID, initiator.name)
  const known = neighbours.find((one) => one.userID === userID)
  return known && { userID, nick: known.nick, avatar: known.avatar, gender: known.gender }
}

export const demoId = cuidOf(newUser('13800138000'))
