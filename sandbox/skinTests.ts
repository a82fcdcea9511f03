import type { Context } from 'hono'
import { awaitPayment, payableBy } from './payments.ts'
import { userById, userOf } from './session.ts'
import { isDemo, type User } from './tenant/users.ts'
import { part } from './world.ts'

/** 1: of the skin. 2: of the constitution. */
export type Kind = 1 | 2

/** What a list shows of a report; the fields beside it are for its own page. */
export interface Report {
  id: number
  user_id: string
  report_name: string
  /** The face that was analysed. */
  picture: string
  /** Unix seconds. */
  add_time: number
  /** JSON of what was found. */
  str: string
  [field: string]: unknown
}
export type NewReport = Omit<Report, 'id' | 'user_id' | 'add_time'> & { add_time?: number }

const free = 2
export const prices: Record<Kind, number> = { 1: 9.9, 2: 19.9 }

interface Test {
  id: number
  paid: boolean
}
interface Tester {
  reports: Report[]
  /** Tests that have led to a report. */
  used: number
  /** The one that comes next: free, paid for or waiting for its payment. */
  next?: Test
}

const desk = part(() => ({ count: 20480, testers: new Map<string, Tester>() }))

/** What the demo user has had tested before. */
const earlier: Partial<Record<Kind, (user: User) => NewReport[]>> = {}
export const hadBefore = (kind: Kind, reports: (user: User) => NewReport[]) => void (earlier[kind] = reports)

function testerOf(c: Context, user: User, kind: Kind): Tester {
  const { testers } = desk(c)
  const key = `${user.id} ${kind}`
  const known = testers.get(key)
  if (known) return known
  const tester: Tester = { reports: [], used: 0 }
  testers.set(key, tester)
  if (isDemo(user)) earlier[kind]?.(user).forEach((report) => addReport(c, user, kind, report))
  return tester
}

/** The routers hear of some users by their session, of others by their id. */
export const userAsking = (c: Context, { user_id = '' }: { user_id?: string }) =>
  userOf(c) ?? userById(c, String(user_id))

/** The test that the user may make now, or what it costs first. */
export function openTest(c: Context, user: User, kind: Kind) {
  const tester = testerOf(c, user, kind)
  const test = (tester.next ??= { id: ++desk(c).count, paid: tester.used < free })
  if (test.paid) return { test: test.id }
  const outTradeNo = `T${kind}${test.id}`
  const amount = prices[kind]
  if (!payableBy(c, outTradeNo))
    awaitPayment(c, user, { no: outTradeNo, amount, paid: () => void (test.paid = true) })
  return { fee: { id: test.id, outTradeNo, amount, notifyUrl: '/php/notify/skinTest' } }
}

/** Uses up the next test, unless it still has to be paid. */
export function takeTest(c: Context, user: User, kind: Kind): boolean {
  const tester = testerOf(c, user, kind)
  if ('fee' in openTest(c, user, kind)) return false
  tester.used++
  tester.next = undefined
  return true
}

export function addReport(c: Context, user: User, kind: Kind, report: NewReport): Report {
  const add_time = Math.floor(Date.now() / 1000)
  const kept = { add_time, ...report, id: ++desk(c).count, user_id: user.id } as Report
  const { reports } = testerOf(c, user, kind)
  reports.push(kept)
  reports.sort((a, b) => b.add_time - a.add_time)
  return kept
}

/** The latest first. */
export const reportsOf = (c: Context, user: User, kind: Kind) => testerOf(c, user, kind).reports

export const reportById = (c: Context, user: User, id: number | string) =>
  ([1, 2] as const)
    .flatMap((kind) => reportsOf(c, user, kind))
    .find((report) => String(report.id) === String(id))

/** Of whomever it is. */
export const sharedReport = (c: Context, id: number | string) =>
  [...desk(c).testers.values()]
    .flatMap(({ reports }) => reports)
    .find((report) => String(report.id) === String(id))

export function removeReport(c: Context, user: User, id: number | string): boolean {
  for (const kind of [1, 2] as const) {
    const reports = reportsOf(c, user, kind)
    const at = reports.findIndex((report) => String(report.id) === String(id))
    if (at >= 0) return Boolean(reports.splice(at, 1))
  }
  return false
}
