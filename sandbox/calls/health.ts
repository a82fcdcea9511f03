/*
 * Puts the health files behind HTTP: files about people, notes with replies, a diary and
 * inspection reports. The handlers unpack the request and leave the work and the stored data to
 * functions that take the context and the user. Two file routes compare the requested user with
 * the caller themselves; the others that take a file's or record's id pass it on together with the
 * user. Lists of notes and reports share one paging helper.
 */
import type { Context } from 'hono'
import {
  addFile,
  addNote,
  addReply,
  changeFile,
  diaryAt,
  fileById,
  filesOf,
  notesOf,
  removeFiles,
  report,
  reportById,
  reportedDays,
  reportsOf,
  type DiaryBody,
  type FileBody,
  type Note,
} from '../healthFiles.ts'
import type { Calls } from '../index.ts'
import { ok, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { templates } from '../tenant/health.ts'

/** A page of a list, as this service is asked for it. */
function page<T>(c: Context, list: T[], asked: { page?: number | string; limit?: number | string }) {
  // Pages count from 1, and Number takes both query text and JSON numbers. Page 3 of 23 records
  // with a limit of 10 is the slice from 20 to 30, which holds 3, and pages is 3. A page past the
  // end has no records but still the right total.
  const current = Number(asked.page ?? 1)
  const size = Number(asked.limit ?? 10)
  const records = list.slice((current - 1) * size, current * size)
  return ok(c, { records, total: list.length, size, current, pages: Math.ceil(list.length / size) })
}

const root = '/health-service/api'
const calls: Calls = (app) => {
  // The answer is built from copies, so clearing fileCombos there leaves the files from filesOf as
  // they were. JSON leaves out an undefined field.
  app.get(
    `${root}/customerFile/list`,
    forUser((c, user) => {
      const { userId = user.id } = c.req.query()
      if (userId !== user.id) return refuse(c, '无权查看他人的档案')
      // A list tells nothing of what the files hold.
      return ok(
        c,
        filesOf(c, user).map((file) => ({ ...file, fileCombos: undefined })),
      )
    }),
  )
  // Somebody else's id is refused before a file is looked up, while a user without a file of their
  // own gets null.
  app.get(
    `${root}/customerFile/self/:user`,
    forUser((c, user) =>
      c.req.param('user') === user.id
        ? ok(c, filesOf(c, user).find(({ self }) => self) ?? null)
        : refuse(c, '无权查看他人的档案'),
    ),
  )
  app.get(
    `${root}/customerFile/detail/:id`,
    forUser((c, user) => ok(c, fileById(c, user, c.req.param('id')))),
  )
  app.post(
    `${root}/customerFile/createFile`,
    forUser(async (c, user) => ok(c, { id: addFile(c, user, await c.req.json<FileBody>()).id })),
  )
  app.post(
    `${root}/customerFile/modifyFile`,
    forUser(async (c, user) => {
      // The plain ok is reached only if changeFile doesn't throw; the other writes that answer
      // without data work the same way.
      changeFile(c, user, await c.req.json<FileBody>())
      return ok(c)
    }),
  )
  app.post(
    `${root}/customerFile/batchDelete`,
    forUser(async (c, user) => {
      // The body is a bare array of ids, not an object around them.
      removeFiles(c, user, await c.req.json<string[]>())
      return ok(c)
    }),
  )
  // Templates are the same for everybody and need no user.
  app.get(`${root}/fileTemplate/list`, (c) => ok(c, templates))

  // The whole query is handed to page, which takes page and limit from it and ignores fileId.
  app.get(
    `${root}/customerDynamic/page`,
    forUser((c, user) => page(c, notesOf(c, user, c.req.query('fileId') ?? ''), c.req.query())),
  )
  app.post(
    `${root}/customerDynamic/record`,
    forUser(async (c, user) => {
      addNote(c, user, await c.req.json<Partial<Note>>())
      return ok(c)
    }),
  )
  app.post(
    `${root}/customerDynamic/:id/reply`,
    forUser(async (c, user) => {
      addReply(c, user, c.req.param('id') ?? '', await c.req.json())
      return ok(c)
    }),
  )

  app.get(
    `${root}/collectTemplate/list`,
    forUser((c, user) => {
      const { fileId = '', reportTimeStart = '' } = c.req.query()
      return ok(c, diaryAt(c, user, fileId, reportTimeStart))
    }),
  )
  app.get(
    `${root}/collect/healthCalendar`,
    forUser((c, user) => {
      const { fileId = '', month = '' } = c.req.query()
      return ok(c, reportedDays(c, user, fileId, month))
    }),
  )
  app.post(
    `${root}/collect/submit`,
    forUser(async (c, user) => {
      report(c, user, await c.req.json<DiaryBody>())
      return ok(c)
    }),
  )

  app.post(
    `${root}/inspectionReport/page`,
    forUser(async (c, user) => {
      // This list is asked for with POST, so the page and limit come from the body instead of the
      // query.
      const asked = await c.req.json<{ fileId?: string; page?: number; limit?: number }>()
      return page(c, reportsOf(c, user, asked.fileId ?? ''), asked)
    }),
  )
  app.get(
    `${root}/inspectionReport/detail/:id`,
    forUser((c, user) => ok(c, reportById(c, user, c.req.param('id') ?? ''))),
  )
}
export default calls
