/*
 * Keeps the health files of an account and its family, with notes, examination reports and diary
 * entries hanging on a file by fileId. Everything sits in flat lists shared by the accounts, so
 * access runs through fileById, which searches just the user's own files and thereby seeds the
 * demo data on first use. Diary entries are stored as reports: report writes them, diaryAt and
 * reportedDays read them back by period, and reportsOf shows them once they are final.
 */
import type { Context } from 'hono'
import { picture } from './pictures.ts'
import { found, Refusal } from './refusal.ts'
import {
  answers,
  diaries,
  family,
  findings,
  notes,
  sheets,
  templates,
  type Combo,
  type Finding,
} from './tenant/health.ts'
import { id } from './tenant/ids.ts'
import { daysAgo, timeText } from './tenant/time.ts'
import { isDemo, type User } from './tenant/users.ts'
import { part } from './world.ts'

export interface HealthFile {
  id: string
  userId: string
  /**
   * 1 for the holder's own file, 0 for a relative's. An account can add just one with 1, and
   * removeFiles refuses to delete it.
   */
  self: number
  realName: string
  nickname: string
  fileName: string
  avatar: string
  sex: number
  birthday: string
  phone: string
  height: string
  weight: string
  remark: string
  templateCode: string | null
  fileCombos: Combo[]
}

interface Reply {
  id: string
  replyUser: string
  replyAvatar: string
  replyTime: string
  content: string
  images: string[]
}
export interface Note {
  id: string
  fileId: string
  title: string
  content: string
  images: string[]
  createTime: string
  nickname: string
  realName: string
  replies: Reply[]
}

/** An examination, or a day of the diary: the service keeps both as one kind. */
interface Report {
  id: string
  fileId: string
  reportName: string
  createTime: string
  inspectState: boolean
  score?: number
  state?: string
  diagnosticLabels: { optionName: string }[]
  reportResult?: Finding['result']
  suggestProjects?: Finding['projects']
  inspectionData?: { fileCombos: Combo[] }
  /**
   * Set on diary entries alone. While final is false the entry is a draft: report may still
   * overwrite it, and reportsOf leaves it out.
   */
  diary?: { code: string; day: string; final: boolean }
}

/**
 * The counter hands out 1001 first, clear of the fixed numbers that begin gives to seeded files
 * (from 1) and findings (from 11).
 */
const shelf = part(() => ({
  count: 1000,
  begun: new Set<string>(),
  files: [] as HealthFile[],
  notes: [] as Note[],
  reports: [] as Report[],
}))
const nextId = (c: Context) => id('health', ++shelf(c).count)

/**
 * Copies each combo and field before setting the value, so the shared templates stay blank. Null
 * combos are dropped, and a field without a value gets null.
 */
const filled = (combos: (Combo | null)[], values: Record<string, string>): Combo[] =>
  combos
    .filter((combo) => combo !== null)
    .map((combo) => ({
      ...combo,
      fileFields: combo.fileFields.map((field) => ({ ...field, value: values[field.code] ?? null })),
    }))

/** What the demo user has kept for years. */
function begin(c: Context, user: User) {
  const { begun, files, notes: log, reports } = shelf(c)
  if (!isDemo(user) || begun.has(user.id)) return
  // Has to come before the seeding: report below calls fileById, which comes back here through
  // filesOf and would otherwise recurse without end.
  begun.add(user.id)
  for (const [at, { values, ...person }] of family(user).entries()) {
    const { fileCombos } = templates.find(({ templateCode }) => templateCode === person.templateCode)!
    files.push({
      ...person,
      id: id('health', at + 1),
      userId: user.id,
      nickname: user.nickName,
      fileName: '基本档案',
      remark: '',
      fileCombos: filled(fileCombos, values),
    })
  }
  // Needs a family member marked as self; the notes, findings and diary entries below all belong
  // to that file.
  const fileId = files.find((one) => one.userId === user.id && one.self)!.id
  // Pushed from newest to oldest, the order notesOf relies on. The first note gets two images and
  // 14 replies, the second no image and one reply. Reply times move forward with n, from 0.9 days
  // ago for the first note, so they follow the note itself.
  for (const [at, content] of notes.entries())
    log.push({
      id: nextId(c),
      fileId,
      title: content.slice(0, 6),
      content,
      images: at % 4 ? [] : sheets.slice(0, at ? 1 : 2),
      createTime: daysAgo(at * 2 + 1),
      nickname: user.nickName,
      realName: user.realName ?? user.nickName,
      // The latest has been talked about for long.
      replies: Array.from({ length: at ? at % 3 : 14 }, (_, n) => ({
        id: nextId(c),
        replyUser: n % 2 ? user.nickName : '阿晴',
        replyAvatar: n % 2 ? user.headimgUrl : picture('avatar', '阿晴'),
        replyTime: daysAgo(at * 2 + 0.9 - n / 100),
        content: answers[n % answers.length]!,
        images: [],
      })),
    })
  // A finding counts as inspected when it has a score at all, so a score of 0 would still do.
  for (const [at, { reportName, days, score, state, labels = [], result, projects }] of findings.entries())
    reports.push({
      id: id('health', at + 11),
      fileId,
      reportName,
      createTime: daysAgo(days),
      inspectState: score !== undefined,
      score,
      state,
      diagnosticLabels: labels.map((optionName) => ({ optionName })),
      reportResult: result,
      suggestProjects: projects,
    })
  const { templateCode, fileCombos } = diaries[0]!
  // Integer-like keys are iterated in ascending order, so the draft of two days ago is filed
  // before the final entry of three days ago. Both pass the checks of report, hence the files must
  // already exist.
  for (const [days, hours] of Object.entries({ 3: '7.5', 2: '6' }))
    report(c, user, {
      fileId,
      sourceCode: templateCode,
      collectTime: daysAgo(Number(days)),
      enable: days === '3',
      fileCombos: filled(fileCombos, { hours, quality: '一般', water: '1600' }),
    })
}

/** The files that an account keeps: the holder's own and those of the family. */
export function filesOf(c: Context, user: User): HealthFile[] {
  begin(c, user)
  // The array is new but the files in it are the stored objects, so changeFile can alter them in
  // place.
  return shelf(c).files.filter(({ userId }) => userId === user.id)
}

/** Nobody reads or changes a file of another account. */
export const fileById = (c: Context, user: User, fileId = '') =>
  found(
    filesOf(c, user).find((file) => file.id === fileId),
    '档案不存在或已删除',
  )

export type FileBody = Partial<HealthFile>

/**
 * Pass the file being changed as known, so that the holder's own file can be saved again with self
 * set. Without it, as in addFile, an existing own file blocks another.
 */
function check(c: Context, user: User, { realName = '', self }: FileBody, known?: HealthFile) {
  if (realName.includes('驳回')) throw new Refusal('姓名未通过审核，请核对后再提交')
  const own = filesOf(c, user).find((file) => file.self)
  if (Number(self) && own && own !== known) throw new Refusal('您已建立过本人档案')
}

export function addFile(c: Context, user: User, body: FileBody): HealthFile {
  check(c, user, body)
  // The order of the spread matters: body may replace the defaults above it, but not the id, the
  // owner or the normalised numbers below it. A self of "1" becomes 1, a missing one 0.
  const file = {
    remark: '',
    templateCode: null,
    fileCombos: [],
    ...body,
    self: Number(body.self) ? 1 : 0,
    sex: Number(body.sex),
    id: nextId(c),
    userId: user.id,
  } as unknown as HealthFile
  shelf(c).files.push(file)
  return file
}

export function changeFile(c: Context, user: User, changes: FileBody) {
  const file = fileById(c, user, changes.id)
  check(c, user, changes, file)
  // The fallbacks are read before anything is assigned, so an omitted sex or self keeps its old
  // value. Setting userId last stops the changes from moving the file to another account.
  Object.assign(file, changes, {
    userId: user.id,
    sex: Number(changes.sex ?? file.sex),
    self: Number(changes.self ?? file.self),
  })
}

export function removeFiles(c: Context, user: User, ids: string[]) {
  if (!ids.length) throw new Refusal('请选择要删除的档案')
  // Looks up every id before removing anything, so one unknown id or the holder's own file leaves
  // the whole list untouched.
  const gone = ids.map((one) => fileById(c, user, one))
  if (gone.some(({ self }) => self)) throw new Refusal('本人档案不可删除')
  const kept = shelf(c)
  kept.files = kept.files.filter((file) => !gone.includes(file))
}

/** The latest first. */
export const notesOf = (c: Context, user: User, fileId: string) => {
  const file = fileById(c, user, fileId)
  // No sorting here: the order is that of the shelf, which is why addNote puts new notes at the
  // front.
  return shelf(c).notes.filter((note) => note.fileId === file.id)
}

export function addNote(c: Context, user: User, body: Partial<Note>) {
  const file = fileById(c, user, body.fileId)
  shelf(c).notes.unshift({
    id: nextId(c),
    fileId: file.id,
    title: body.title ?? '',
    content: body.content ?? '',
    images: body.images ?? [],
    createTime: timeText(Date.now()),
    nickname: user.nickName,
    realName: user.realName ?? user.nickName,
    replies: [],
  })
}

export function addReply(c: Context, user: User, noteId: string, body: Partial<Reply> & { fileId?: string }) {
  // The note is sought within the file named in the body, so a right noteId with another fileId is
  // not found. It is the stored object, so the push below lasts.
  const note = found(
    notesOf(c, user, body.fileId ?? '').find((one) => one.id === noteId),
    '该记录已删除',
  )
  note.replies.push({
    id: nextId(c),
    replyUser: body.replyUser || user.nickName,
    replyAvatar: body.replyAvatar ?? '',
    replyTime: timeText(Date.now()),
    content: body.content ?? '',
    images: [],
  })
}

/** What has been examined, and the days of the diary that are final. The latest first. */
export function reportsOf(c: Context, user: User, fileId: string): Report[] {
  const file = fileById(c, user, fileId)
  // Examinations have no diary, so their undefined passes the test and just drafts drop out.
  // Filtering also makes a copy, which keeps the sort from reordering the shelf.
  return shelf(c)
    .reports.filter((one) => one.fileId === file.id && one.diary?.final !== false)
    .sort((a, b) => b.createTime.localeCompare(a.createTime))
}

export function reportById(c: Context, user: User, reportId: string) {
  // The search below reads the shelf directly, so the demo reports must be there before it.
  begin(c, user)
  const one = found(
    shelf(c).reports.find((report) => report.id === reportId),
    '报告不存在',
  )
  // Also the ownership check: the report was found among those of all accounts, and fileById
  // accepts just the user's own files.
  const { realName, avatar } = fileById(c, user, one.fileId)
  return { ...one, realName, avatar }
}

/** The first day of the time that a template asks about, by how often it does. */
function periodOf(day: string, often: number): string {
  if (often === 3) return day.slice(0, 7)
  if (often !== 2) return day.slice(0, 10)
  const date = new Date(`${day.slice(0, 10)}T00:00:00`)
  // Steps back to Monday: Thursday 2026-04-16 has getDay 4, so (4 + 6) % 7 = 3 days lead to
  // 2026-04-13. Sunday gives 6 and stays in the week before it.
  return timeText(date.getTime() - ((date.getDay() + 6) % 7) * 86_400_000).slice(0, 10)
}

const diaryOf = (c: Context, fileId: string) =>
  shelf(c).reports.flatMap((one) =>
    one.diary && one.fileId === fileId ? [{ ...one.diary, id: one.id }] : [],
  )

/** The templates of the diary, with what has been reported for the day. */
export function diaryAt(c: Context, user: User, fileId: string, day: string) {
  const file = fileById(c, user, fileId)
  return diaries.map((template) => {
    const often = Number(template.remindFrequency)
    // Compares periods, not days, so one entry covers the whole week or month of its template.
    // Drafts match too, and their reportId lets report continue them.
    const filed = diaryOf(c, file.id).find(
      (one) => one.code === template.templateCode && periodOf(one.day, often) === periodOf(day, often),
    )
    return {
      ...template,
      enable: true,
      reportId: filed?.id ?? null,
      reportEnable: filed?.final ?? false,
      reported: Boolean(filed),
    }
  })
}

/** The days of a month ("202604") with an entry. */
export const reportedDays = (c: Context, user: User, fileId: string, month: string) => [
  ...new Set(
    diaryOf(c, fileById(c, user, fileId).id)
      .filter(({ day }) => day.slice(0, 7).replace('-', '') === month)
      .map(({ day }) => Number(day.slice(8, 10))),
  ),
]

export interface DiaryBody {
  id?: string
  fileId: string
  sourceCode: string
  collectTime?: string
  fileCombos: Combo[]
  enable: boolean
}

/**
 * With an id it overwrites that draft, without one it files a new entry. A final entry refuses
 * further changes.
 */
export function report(c: Context, user: User, body: DiaryBody) {
  const { reports } = shelf(c)
  const file = fileById(c, user, body.fileId)
  const template = found(
    diaries.find(({ templateCode }) => templateCode === body.sourceCode),
    '日记模板不存在',
  )
  const day = body.collectTime ?? timeText(Date.now())
  // Times compare as text, year first. A bare date of today is a prefix of the present time and
  // thus smaller, so it passes.
  if (day > timeText(Date.now())) throw new Refusal('还没到上报时间')
  const known = body.id ? reports.find((one) => one.id === body.id && one.fileId === file.id) : undefined
  if (body.id && !known) throw new Refusal('日记不存在')
  if (known?.diary?.final) throw new Refusal('已提交的日记不可更改')
  if (!known && diaryAt(c, user, file.id, day).find(({ id: one }) => one === template.id)?.reportId)
    throw new Refusal('这一天已经填写过')
  const entry = {
    fileId: file.id,
    reportName: template.templateName,
    createTime: timeText(Date.now()),
    inspectState: false,
    diagnosticLabels: [],
    inspectionData: { fileCombos: body.fileCombos },
    diary: { code: template.templateCode, day, final: body.enable },
  }
  // The entry carries no id, so an overwritten draft keeps its own.
  if (known) Object.assign(known, entry)
  else reports.push({ ...entry, id: nextId(c) })
}
