/*
 * Keeps the family archives of mothers and babies and answers the operations that list, open,
 * create, fill in and delete them. An archive starts with only its owner and state; the facts are
 * added by a later call that names it by the id returned at creation. All operations work on one
 * shelf held in the world of the request, and both record shapes are built from the same stored
 * archive.
 */
import type { Context } from 'hono'
import type { Operations } from '../index.ts'
import { picture } from '../pictures.ts'
import { found, Refusal } from '../refusal.ts'
import { routerOk, routerPage } from '../reply.ts'
import { userById } from '../session.ts'
import { id } from '../tenant/ids.ts'
import { daysAgo } from '../tenant/time.ts'
import { newUser } from '../tenant/users.ts'
import { part } from '../world.ts'

/** What an archive holds besides its state. */
interface Facts {
  /**
   * Facts are stored as the texts the client sent; numbers and other date forms are made only when
   * an archive is read.
   */
  period?: string
  cycle?: string
  childbirth_date?: string
  pregnancy_date?: string
  introduction?: string
  gender?: string
  birthday?: string
  weight?: string
  height?: string
  child_portrait?: string
}

/**
 * `status` 1 gets the page for preparing and no weeks; any other value gets the weeks. At most one
 * archive of a user is meant to have `is_default` 1.
 */
interface Archive extends Facts {
  id: string
  userId: string
  status: number
  is_default: number
}

const week = 7 * 24 * 60 * 60 * 1000

/** The demo user has a small boy. */
const shelf = part(() => ({
  list: [
    {
      id: id('archive', 1),
      userId: newUser('13800138000').id,
      status: 3,
      is_default: 1,
      introduction: '豆豆',
      gender: '1',
      birthday: daysAgo(280).slice(0, 10).replaceAll('-', '/'),
      weight: '3.2',
      height: '50',
      child_portrait: picture('avatar', '豆豆'),
    },
  ] as Archive[],
  count: 10,
}))

/**
 * The owner is compared only when a user id is given, so callers that change something have to
 * pass one. No match ends in a refusal, so the result needs no check.
 */
const own = (c: Context, archiveId?: string, userId?: string) =>
  found(
    shelf(c).list.find((one) => one.id === archiveId && (!userId || one.userId === userId)),
    '档案不存在',
  )

const pages = { preparing: id('page', 3), weeks: [id('page', 1), id('page', 4)] }

/** `FamilyArchive` */
function inList(c: Context, { id: archiveId, userId, status, is_default, ...facts }: Archive) {
  // The picture falls back to that of the user when the child has none.
  const user = userById(c, userId)
  return {
    id: archiveId,
    status,
    is_default,
    avatar: facts.child_portrait || user?.headimgUrl,
    nick_name: user?.nickName,
    phone: user?.phone,
    introduction: facts.introduction ?? '',
  }
}

/** `ArchiveDetail` */
function whole(c: Context, one: Archive) {
  // `userId`, `pregnancy_date` and `child_portrait` are taken out so that the spread below does
  // not send them as they are.
  const { userId: _, pregnancy_date, child_portrait, ...facts } = one
  // Counts from the birthday, or from the pregnancy date if there is none. Ten days make floor(10
  // / 7) = 1, which marks `birth_week` 2. Without either date the result is NaN and no week is
  // current.
  const began = new Date(one.birthday ?? pregnancy_date ?? '').getTime()
  const now = Math.floor((Date.now() - began) / week)
  // Order matters: later keys replace earlier ones. The number forms of `period` and `cycle` must
  // follow the stored texts, and `avatar` drops the fallback to the user's picture that the list
  // has. A text without a number, or 0, becomes null.
  return {
    ...inList(c, one),
    ...facts,
    period: Number.parseInt(one.period ?? '') || null,
    cycle: Number.parseInt(one.cycle ?? '') || null,
    childbirth_date: one.childbirth_date?.replaceAll('/', '-'),
    avatar: child_portrait ?? '',
    week_info_id: one.status === 1 ? pages.preparing : null,
    week_array:
      one.status === 1
        ? []
        : Array.from({ length: 40 }, (_, at) => ({
            birth_week: at + 1,
            current: at === now ? 1 : 0,
            week_info_id: pages.weeks[at % 2],
          })),
  }
}

interface Asked {
  id?: string
  user_id?: string
  user_extend_id?: string
  status?: number | string
  is_default?: number | string
  page?: string
  limit?: string
}

/**
 * Only these names are copied from a request, which keeps `id`, `userId` and `status` out of
 * reach. A new fact has to be added both here and to the interface.
 */
const facts = [
  'period',
  'cycle',
  'childbirth_date',
  'pregnancy_date',
  'introduction',
  'gender',
  'birthday',
  'weight',
  'height',
  'child_portrait',
]

const takeFacts = (c: Context, asked: Asked & Facts & Record<string, unknown>) => {
  // A missing user id becomes 'nobody', because `own` would skip the owner check if it got none.
  const one = own(c, asked.user_extend_id, asked.user_id ?? 'nobody')
  // Comes before any fact is copied, so a refused request leaves the archive as it was.
  if (asked.introduction?.includes('驳回')) throw new Refusal('姓名未通过审核')
  // Tests for presence, not for a value: an empty text clears a fact, while a fact left out keeps
  // what it had.
  for (const name of facts) if (name in asked) Object.assign(one, { [name]: asked[name] })
  return c.json({ code: 0, data: null, msg: '保存成功' })
}

export const operations: Operations = {
  pellow: {
    'User.getUserInfoExtend': (c, { user_id, is_default, ...asked }: Asked) => {
      const list = shelf(c).list.filter((one) => one.userId === user_id && (!is_default || one.is_default))
      // `count` is the size of the whole filtered list, not of the page.
      return routerOk(c, { list: routerPage(list, asked).map((one) => inList(c, one)), count: list.length })
    },
    'Archive.getArchiveInfo': (c, { id: archiveId }: Asked) => routerOk(c, whole(c, own(c, archiveId))),
    'User.userInfoExtend': (c, { id: archiveId, user_id, status, is_default }: Asked) => {
      const user = found(userById(c, user_id ?? ''), '请先登录')
      const { list } = shelf(c)
      // With an id an existing archive of this user is changed, otherwise a new one is made. The
      // counter starts at 10 and only rises, so the first new archive takes 11 and deleted ids are
      // not used again.
      const one = archiveId
        ? own(c, archiveId, user.id)
        : { id: id('archive', ++shelf(c).count), userId: user.id, status: 1, is_default: 0 }
      if (!archiveId) list.push(one)
      one.status = Number(status)
      // Runs after the push, so that a new archive is in the list too. Setting one default clears
      // it on the user's other archives, and other users' are not touched.
      if (Number(is_default) === 1)
        for (const other of list) if (other.userId === user.id) other.is_default = other === one ? 1 : 0
      return c.json({ code: 0, data: { user_extend_id: one.id }, msg: '设置成功' })
    },
    'Archive.handleMotherInfo': takeFacts,
    'Archive.handleBabyInfo': takeFacts,
    'Archive.delArchiveInfo': (c, { id: archiveId, user_id }: Asked) => {
      const one = own(c, archiveId, user_id ?? 'nobody')
      shelf(c).list = shelf(c).list.filter((other) => other !== one)
      return c.json({ code: 0, data: null, msg: '删除成功' })
    },
  },
  work: { 'OrderMatching.worker_MatchingWorker': (c) => routerOk(c) },
}
