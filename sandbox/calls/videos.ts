/*
 * Serves the videos, one film file, and what viewers do with them. The seeded videos are never
 * altered: likes, openings and remarks live in the state behind responses(c), and shown() adds
 * them to the seeded numbers whenever a video goes out. Only the detail call counts an opening;
 * lists leave the numbers alone.
 */
import { readFileSync } from 'node:fs'
import type { Context } from 'hono'
import type { Calls } from '../index.ts'
import { picture } from '../pictures.ts'
import { found } from '../refusal.ts'
import { ok, paged, refuse } from '../reply.ts'
import { forUser, userOf } from '../session.ts'
import { id } from '../tenant/ids.ts'
import { daysAgo, timeText } from '../tenant/time.ts'
import { videoGroups, videos, viewersWords } from '../tenant/videos.ts'
import { part } from '../world.ts'

/**
 * Read once while the module loads, so a missing file stops the import and not a later request.
 */
const film = readFileSync(new URL('../media/tea.webm', import.meta.url))

interface Remark {
  id: string
  videoId: string
  headimgUrl: string
  nickName: string
  remarkTime: string
  remark: string
  videoRemarks: { nickName: string; remark: string }[]
}

/** What became of the videos: who likes them (as "<user> <video>"), how often they were opened, what was said. */
const responses = part(() => ({
  likes: new Set<string>(),
  views: new Map<string, number>(),
  remarks: viewersWords.map(([nickName, remark, ...answers], at): Remark => ({
    id: id('other', 11_900 + at),
    videoId: videos[0]!.id,
    headimgUrl: picture('avatar', nickName),
    nickName,
    remarkTime: daysAgo(at + 1),
    remark,
    videoRemarks: answers.map(([nickName, remark]) => ({ nickName, remark })),
  })),
}))

/**
 * String() lets a missing id become 'undefined', which matches no video and ends in the same
 * refusal as an unknown one.
 */
const videoOf = (wanted: unknown) =>
  found(
    videos.find(({ id }) => id === String(wanted)),
    '视频已下架',
  )

/**
 * The group stays inside the server. A video seeded with 10 likes that two users have liked since
 * goes out with 12.
 */
function shown(c: Context, one: (typeof videos)[number]) {
  const { group: _, ...video } = one
  const { likes, views } = responses(c)
  // The space before the id makes the whole id match: 'u1 112' does not end with ' 12'.
  const given = [...likes].filter((like) => like.endsWith(` ${video.id}`)).length
  return { ...video, likes: video.likes + given, readings: video.readings + (views.get(video.id) ?? 0) }
}

const calls: Calls = (app) => {
  app.get('/sandbox/media/tea.webm', (c) =>
    c.body(new Uint8Array(film), 200, { 'Content-Type': 'video/webm' }),
  )

  // Ranks by the seeded readings, so new openings change the number shown but not the order.
  // toSorted copies, which keeps the shared array in its own order for the other calls.
  app.get('/mallapi/videoInfo/hot', (c) =>
    ok(
      c,
      videos
        .toSorted((a, b) => b.readings - a.readings)
        .slice(0, 4)
        .map((video) => shown(c, video)),
    ),
  )
  app.get('/mallapi/videoInfo/getByVideoGroup', (c) =>
    ok(
      c,
      videoGroups.map(({ id, videoGroup }) => ({
        videoGroup,
        videoInfoList: videos
          .filter(({ group }) => group === id)
          .slice(0, 4)
          .map((video) => shown(c, video)),
      })),
    ),
  )
  app.get('/mallapi/videoInfo/list', (c) => {
    // An empty title is part of any title, and a missing group lets all groups pass, so a bare
    // call lists everything.
    const { title = '', videoGroupId } = c.req.query()
    const wanted = videos.filter(
      (video) => video.title.includes(title) && (!videoGroupId || video.group === videoGroupId),
    )
    return paged(
      c,
      wanted.map((video) => shown(c, video)),
    )
  })
  // The digits-only pattern keeps words such as 'hot' and 'list' from being taken for an id.
  app.get('/mallapi/videoInfo/:id{\\d+}', (c) => {
    const video = videoOf(c.req.param('id'))
    const { views } = responses(c)
    // Counted before shown() runs, so the answer already includes this opening.
    views.set(video.id, (views.get(video.id) ?? 0) + 1)
    return ok(c, shown(c, video))
  })

  app.get('/mallapi/videoLikes/status', (c) =>
    ok(c, responses(c).likes.has(`${userOf(c)?.id} ${c.req.query('videoId')}`) ? '1' : '0'),
  )
  app.get(
    '/mallapi/videoLikes/likes',
    forUser((c, user) => {
      const { likes } = responses(c)
      const like = `${user.id} ${videoOf(c.req.query('videoId')).id}`
      // One call both likes and unlikes: delete tells whether the like was there, and only when it
      // wasn't is it added. videoOf has run by then, so an unknown video never enters the set.
      if (!likes.delete(like)) likes.add(like)
      return ok(c, true)
    }),
  )

  app.get('/mallapi/videoRemark/getRemarks', (c) =>
    ok(
      c,
      responses(c).remarks.filter(({ videoId }) => videoId === c.req.query('videoId')),
    ),
  )
  app.post(
    '/mallapi/videoRemark',
    forUser(async (c, { nickName, headimgUrl }) => {
      const {
        remark = '',
        level,
        relationId,
      } = await c.req.json<{
        remark?: string
        /** 0: about a video; 1: an answer to a remark. */
        level: number
        /**
         * The id of a remark when level is 1, and of a video for any other level.
         */
        relationId: string
      }>()
      // Trimming serves this check only; the text is stored with its spaces.
      if (!remark.trim()) return refuse(c, '请输入评论内容')
      if (remark.length > 200) return refuse(c, '评论不能超过200字')
      // Answers go to the end of a remark's own list, new remarks to the front of the main one. A
      // new id continues from the list's length, which stays unique because remarks are only ever
      // added: with three seeded at 0 to 2, the next takes 3.
      const { remarks } = responses(c)
      if (level === 1)
        found(
          remarks.find(({ id }) => id === relationId),
          '该评论已删除',
        ).videoRemarks.push({ nickName, remark })
      else
        remarks.unshift({
          id: id('other', 11_900 + remarks.length),
          videoId: videoOf(relationId).id,
          headimgUrl,
          nickName,
          remarkTime: timeText(Date.now()),
          remark,
          videoRemarks: [],
        })
      return ok(c, true)
    }),
  )
}
export default calls
