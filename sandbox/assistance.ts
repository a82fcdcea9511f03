/*
 * Lets a user ask friends for help with goods and counts who has helped. There is one request per
 * user code and goods; its helpers are a set of user ids, and the number needed is read from the
 * goods each time.
 */
import type { Context } from 'hono'
import { Refusal } from './refusal.ts'
import { goods } from './tenant/goods.ts'
import { id } from './tenant/ids.ts'
import type { User } from './tenant/users.ts'
import { part } from './world.ts'

interface Request {
  id: string
  userCode: string
  spuId: string
  pointsId: string
  helpers: Set<string>
}

/** Requests to friends, who help somebody to goods for points. */
const requests = part(() => [] as Request[])

/**
 * Goods that are unknown and goods without `assistNum` both give 0, and `askForHelp` refuses
 * either.
 */
const needed = (spuId: string) => goods.find((spu) => spu.id === spuId)?.assistNum ?? 0

const requestOf = (c: Context, userCode: string | undefined, spuId: string | undefined) =>
  requests(c).find((one) => one.userCode === userCode && one.spuId === spuId)

export function askForHelp(c: Context, { userCode }: User, spuId: string, pointsId: string) {
  if (!needed(spuId)) throw new Refusal('该商品无需助力')
  // Asking again changes nothing: the helpers so far and the first `pointsId` stay.
  if (requestOf(c, userCode, spuId)) return
  const list = requests(c)
  list.push({ id: id('other', 9300 + list.length), userCode, spuId, pointsId, helpers: new Set() })
}

export function helpRecord(c: Context, caller: User | undefined, userCode?: string, spuId?: string) {
  const request = requestOf(c, userCode, spuId)
  if (!request) return null
  // The set is left out of the answer, which tells how many have helped and whether the caller is
  // among them.
  const { helpers, ...record } = request
  return {
    ...record,
    assistNum: needed(record.spuId),
    assistedNum: helpers.size,
    isAssisted: helpers.has(caller?.id ?? ''),
  }
}

export function help(c: Context, friend: User, requestId: string | undefined) {
  const request = requests(c).find((one) => one.id === requestId)
  if (!request) throw new Refusal('该助力不存在')
  if (request.userCode === friend.userCode) throw new Refusal('不能为自己助力')
  if (request.helpers.has(friend.id)) throw new Refusal('您已经助力过了')
  // With 3 needed and 3 helpers in the set, the fourth friend is refused.
  if (request.helpers.size >= needed(request.spuId)) throw new Refusal('助力人数已满')
  request.helpers.add(friend.id)
}
