import type { Context } from 'hono'
import type { LineNews } from '../../src/platform/calls/line.ts'
import { part } from '../world.ts'
import { ChatRefused } from './refused.ts'
import { chats, deliver, roomOf, type Phone } from './rooms.ts'

/** A call between two people. It rings on all phones of whom it is for, until one of them takes it. */
interface PhoneCall {
  id: string
  caller: Phone
  to: string
  hasPicture: boolean
  taken?: { by: Phone; at: number }
}

const phoneCalls = part(() => new Map<string, PhoneCall>())

/** What the chat's cards tell of a call, by the numbers that the calling service gives them. */
const notes = { begun: 1, cancelled: 2, answered: 3, refused: 4, missed: 5 }

function note(c: Context, call: PhoneCall, from: string, what: keyof typeof notes, about: object = {}) {
  const { caller, to, id } = call
  const room = roomOf(c, from, `C2C${from === to ? caller.userID : to}`)
  const data = {
    businessID: 1,
    inviteID: id,
    inviter: caller.userID,
    inviteeList: [to],
    actionType: notes[what],
    data: JSON.stringify({ call_type: call.hasPicture ? 2 : 1, ...about }),
  }
  if (room)
    deliver(c, room, from, {
      kind: 'custom',
      payload: { data: JSON.stringify(data), description: '', extension: '' },
    })
}

function tellPhone(phone: Phone, news: LineNews) {
  phone.events.push(JSON.stringify({ event: 'call', news }))
  phone.send?.(phone.events.length)
}

const phonesOf = (c: Context, userID: string) =>
  [...chats(c).phones.values()].filter((phone) => phone.userID === userID)

/** Those who hear of a call: two phones, or all on which it rings. */
const phonesIn = (c: Context, { caller, taken, to }: PhoneCall) => [
  caller,
  ...(taken ? [taken.by] : phonesOf(c, to)),
]

function end(c: Context, call: PhoneCall, by: Phone, isMissed = false) {
  phoneCalls(c).delete(call.id)
  const isOwn = by.token === call.caller.token
  const what = isMissed ? 'missed' : isOwn ? 'cancelled' : 'refused'
  if (call.taken)
    note(c, call, by.userID, 'begun', { call_end: Math.round((Date.now() - call.taken.at) / 1000) })
  else note(c, call, by.userID, what)
  for (const phone of phonesIn(c, call))
    if (phone.token !== by.token)
      tellPhone(phone, { id: call.id, kind: 'ended', why: call.taken ? 'ended' : what })
}

/** A phone that is signed out or closed hangs up. */
export function hangUp(c: Context, phone: Phone) {
  for (const call of phoneCalls(c).values())
    if ([call.caller.token, call.taken?.by.token].includes(phone.token)) end(c, call, phone)
}

function callOf(c: Context, phone: Phone, id: string) {
  const call = phoneCalls(c).get(id)
  if (!call || !phonesIn(c, call).some(({ token }) => token === phone.token))
    throw new ChatRefused(8010, '邀请 ID 无效或已处理')
  return call
}

export const callOperations = {
  /** False where one of the two is on the phone. */
  ring(c: Context, phone: Phone, id: string, to: string, hasPicture: boolean): boolean {
    const { userID } = phone
    if (to === userID || !roomOf(c, userID, `C2C${to}`)) throw new ChatRefused(8021, '对方账号不存在')
    const others = [...phoneCalls(c).values()]
    // Both call at once: the first call rings already.
    if (others.some((other) => !other.taken && other.to === userID && other.caller.userID === to))
      return false
    const isBusy = others.some((other) =>
      [other.caller.userID, other.to].some((one) => one === to || one === userID),
    )
    const call: PhoneCall = { id, caller: phone, to, hasPicture }
    note(c, call, userID, 'begun')
    if (isBusy) {
      note(c, call, to, 'refused', { line_busy: 'line_busy' })
      return false
    }
    phoneCalls(c).set(id, call)
    for (const one of phonesOf(c, to)) tellPhone(one, { id, kind: 'rings', from: userID, hasPicture })
    return true
  },
  take(c: Context, phone: Phone, id: string) {
    const call = callOf(c, phone, id)
    if (call.taken || phone.userID !== call.to) throw new ChatRefused(8010, '邀请 ID 无效或已处理')
    call.taken = { by: phone, at: Date.now() }
    note(c, call, phone.userID, 'answered')
    tellPhone(call.caller, { id, kind: 'taken' })
    for (const other of phonesOf(c, phone.userID))
      if (other.token !== phone.token) tellPhone(other, { id, kind: 'ended', why: 'elsewhere' })
  },
  hangUp(c: Context, phone: Phone, id: string, isMissed: boolean) {
    end(c, callOf(c, phone, id), phone, isMissed)
  },
  /** Hands the other phone what the two need to reach each other. */
  passOn(c: Context, phone: Phone, id: string, said: object) {
    for (const other of phonesIn(c, callOf(c, phone, id)))
      if (other.token !== phone.token) tellPhone(other, { id, kind: 'says', said })
  },
}
