/*
 * Serves the community profiles: who somebody is, what they have told about their work and
 * schools, their pictures, followers and interests. Handlers find the caller's community id, take
 * the profile from `toldBy` and change that object in place. Writes that carry a `cuid` must name
 * the caller. The second half answers operations of another protocol on the same profiles, and
 * there the caller has to be named before being looked up.
 */
import type { Context } from 'hono'
import { callerOf, fansOf, idolsOf, nameCaller } from '../community.ts'
import type { Calls, Operations } from '../modules.ts'
import {
  communityProfile,
  contentInterests,
  industries,
  interests,
  listed,
  newEntryId,
  schools,
  toldBy,
  type Entry,
  type Told,
} from '../profiles.ts'
import { ok, paged, refuse, routerOk } from '../reply.ts'
import { expired, forUser } from '../session.ts'
import { timeText } from '../tenant/time.ts'

type Body = Record<string, unknown>

/** Nobody changes another's profile. */
const ofOneself = (answer: (c: Context, told: Told, body: Body) => Response) =>
  forUser(async (c) => {
    // `cuid` is split off here, so what the handlers store from `body` does not contain it.
    const { cuid: named, ...body } = await c.req.json<Body>()
    const cuid = callerOf(c)!
    return named === cuid ? answer(c, toldBy(c, cuid), body) : refuse(c, '请先完善社区身份')
  })

/**
 * Pages count from 1: page 2 of size 20 starts at index 20. `total` covers the whole list, so
 * clients can tell when to stop.
 */
const byPage = (c: Context, all: Entry[]) => {
  const { page = '1', size = '20' } = c.req.query()
  const start = (Number(page) - 1) * Number(size)
  return ok(c, { records: all.slice(start, start + Number(size)), total: all.length })
}

/** What every list of a profile can do. */
function entries(app: Parameters<Calls>[0], name: string, list: 'guilds' | 'works' | 'schools') {
  // The name is the one in the address and `list` the field of the profile; the two differ, as in
  // 'userGuild' and 'guilds'.
  const address = `/socialhub/client/${name}`
  app.get(
    `${address}/page`,
    forUser((c) => byPage(c, toldBy(c, callerOf(c)!)[list])),
  )
  app.post(
    `${address}/create`,
    ofOneself((c, told, body) => {
      // The new id comes after the spread, so an id sent by the client is replaced.
      told[list].push({ ...body, id: newEntryId(c) })
      return ok(c, true)
    }),
  )
  app.post(
    `${address}/modify`,
    ofOneself((c, told, body) => {
      // Searches only the caller's own list. Fields that are left out keep their values, as the
      // body is merged into the entry.
      const entry = told[list].find(({ id }) => id === body.id)
      if (!entry) return refuse(c, '记录不存在')
      Object.assign(entry, body)
      return ok(c, true)
    }),
  )
  // Deleting an id that is not there also answers true, so repeating the call does no harm.
  app.post(
    `${address}/delete/:id`,
    forUser((c) => {
      const told = toldBy(c, callerOf(c)!)
      told[list] = told[list].filter(({ id }) => id !== c.req.param('id'))
      return ok(c, true)
    }),
  )
}

const calls: Calls = (app) => {
  app.get('/socialhub/client/commUser/info/:cuid', (c) => ok(c, communityProfile(c, c.req.param('cuid'))))
  app.post(
    '/socialhub/client/commUser/modify',
    ofOneself((c, told, body) => {
      // `String` keeps a request without a nickname from failing: it becomes 'undefined', which
      // passes, and the other fields are saved.
      if (String(body.nickname).includes('违规')) return refuse(c, '昵称未通过审核')
      Object.assign(told.own, body)
      return ok(c, true)
    }),
  )
  app.post(
    '/socialhub/client/commUser/createUserLabel',
    forUser(async (c) => {
      const { cuid, otherCuid, labelVal } = await c.req.json<Record<string, string>>()
      if (cuid !== callerOf(c)) return refuse(c, '请先完善社区身份')
      if (!labelVal) return refuse(c, '请输入印象')
      // The impression is added to the profile of the other person, not the caller. That is why
      // this route does not use `ofOneself`, though it makes the same comparison itself.
      toldBy(c, otherCuid!).impressions.push(labelVal)
      return ok(c, true)
    }),
  )

  app.get('/socialhub/client/behaviour/idolList', (c) =>
    paged(
      c,
      idolsOf(c, c.req.query('cuid') ?? '').map((cuid) => listed(c, cuid)),
    ),
  )
  // Unlike the idols, fans are wrapped: the profile sits under `commUser` with the `cuid` beside
  // it.
  app.get('/socialhub/client/behaviour/fansList', (c) =>
    paged(
      c,
      fansOf(c, c.req.query('cuid') ?? '').map((cuid) => ({ cuid, commUser: listed(c, cuid) })),
    ),
  )

  app.get('/socialhub/client/industry/all', (c) => ok(c, industries))
  entries(app, 'userGuild', 'guilds')
  entries(app, 'userEmployed', 'works')
  entries(app, 'userEducation', 'schools')
  app.get('/socialhub/client/school/page', (c) => {
    // An empty keyword is part of every name, so it finds all schools. `total` is counted before
    // the cut to `limit`.
    const { keyword = '', limit = '30' } = c.req.query()
    const records = schools.filter(({ name }) => name.includes(keyword))
    return ok(c, { records: records.slice(0, Number(limit)), total: records.length })
  })

  app.get(
    '/socialhub/client/userImageStore/page',
    forUser((c) => {
      // The page number is called `current` here, so `byPage` does not fit.
      const { current = '1', size = '10' } = c.req.query()
      const { album } = toldBy(c, callerOf(c)!)
      const start = (Number(current) - 1) * Number(size)
      const imageStoreList = album.slice(start, start + Number(size))
      // The pictures of a page travel inside a single record, while `total` counts pictures. An
      // empty page has no record at all, not one with an empty list.
      return ok(c, { records: imageStoreList.length ? [{ imageStoreList }] : [], total: album.length })
    }),
  )
  app.post(
    '/socialhub/client/userImageStore/create',
    ofOneself((c, { album }, { imageUrl }) => {
      // Put at the front, so the newest picture comes first on page 1.
      album.unshift({ id: newEntryId(c), createdAt: timeText(Date.now()), imageUrl: String(imageUrl) })
      return ok(c, true)
    }),
  )
  app.post(
    '/socialhub/client/userImageStore/delete/:id',
    forUser((c) => {
      const told = toldBy(c, callerOf(c)!)
      // Replaces the field on `told`; assigning to a variable taken out of it would leave the
      // profile unchanged.
      told.album = told.album.filter(({ id }) => id !== c.req.param('id'))
      return ok(c, true)
    }),
  )
}
export default calls

interface Asked {
  user_id?: string
  introduction?: string
  content_interest_id?: string
  interest_id?: string
}

const signedIn =
  (answer: (c: Context, told: Told, asked: Asked) => Response) =>
  (c: Context, asked: Asked): Response => {
    // Has to come first, since `callerOf` is asked right after it who the caller is. If there is
    // still none, the answer is that the session has expired.
    nameCaller(c, asked.user_id)
    const cuid = callerOf(c)
    return cuid ? answer(c, toldBy(c, cuid), asked) : expired(c)
  }
/**
 * Empty parts are removed before the conversion, as `Number('')` would make them 0: '3,,7' gives
 * [3, 7], and a missing text gives an empty list.
 */
const numbers = (text = '') => text.split(',').filter(Boolean).map(Number)

export const operations: Operations = {
  php: {
    'community.getUserInfoList': signedIn((c, { own, contentInterests: contents, interests: chosen }) =>
      routerOk(c, {
        list: [
          {
            introduction: own.introduction ?? '',
            content_interest_arr: contents.map((id) => ({ id })),
            interest_arr: chosen.map((id) => ({ id })),
          },
        ],
      }),
    ),
    'community.getContentInterestConfig': (c) => routerOk(c, { data: contentInterests }),
    'community.getInterestConfig': (c) => routerOk(c, { data: interests }),
    'community.handleUserInfo': signedIn((c, told, asked) => {
      if (asked.introduction?.includes('违规')) return refuse(c, '简介未通过审核')
      // All three are replaced together. Unlike the merging routes above, leaving one out clears
      // it, so clients have to send the full set each time.
      told.own.introduction = asked.introduction ?? ''
      told.contentInterests = numbers(asked.content_interest_id)
      told.interests = numbers(asked.interest_id)
      return routerOk(c)
    }),
  },
}
