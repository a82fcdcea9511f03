/*
 * Answers the calls of a chat client within the sandbox. `signIn` checks the signature and hands
 * out a token for a phone; the entries of `operations` then take the context, that phone and the
 * call's own arguments. Rooms, profiles, friends and requests live in the state behind `chats(c)`,
 * and a call that breaks a rule throws `ChatRefused` with a code. Messages and tips go through
 * `deliver`, changes to a user's list of conversations through `tellConversations`.
 */
import { createHmac } from 'node:crypto'
import { inflateSync } from 'node:zlib'
import type { Context } from 'hono'
import type {
  ChatIdentity,
  ChatProfile,
  Friend,
  MessageContent,
  RemindType,
} from '../../src/platform/messaging/types.ts'
import { foodOrdersOf } from '../foodOrders.ts'
import { userById } from '../session.ts'
import { callOperations, hangUp } from './phoneCalls.ts'
import { ChatRefused } from './refused.ts'
import { befriend, openGroup, seed } from './seed.ts'
import { replyTo } from './replies.ts'
import {
  chats,
  conversationsOf,
  deliver,
  groupOf,
  knownProfile,
  markRead,
  membersOf,
  ownGroupType,
  placeOf,
  recordOf,
  roomOf,
  tellConversations,
  viewOf,
  type Phone,
  type Room,
} from './rooms.ts'

/**
 * Only undefined counts as missing, which is what `Map.get` and `find` give; null would pass.
 */
function found<T>(one: T | undefined, code: number, otherwise: string): T {
  if (one === undefined) throw new ChatRefused(code, otherwise)
  return one
}

/** The sandbox has no application and no key: signatures are made without them. */
function isSigned({ userID, userSig }: ChatIdentity): boolean {
  const signs: Record<string, string> = { '*': '+', '-': '/', _: '=' }
  try {
    // Three signs stand in for base64 characters and have to be put back before decoding; the
    // bytes are then zlib-packed JSON.
    const packed = Buffer.from(
      userSig.replace(/[*\-_]/g, (sign) => signs[sign]!),
      'base64',
    )
    const ticket = JSON.parse(inflateSync(packed).toString()) as Record<string, string | number>
    const named = ['identifier', 'sdkappid', 'time', 'expire'].map((name) => `TLS.${name}`)
    // The signed text is four lines in this fixed order, each closed by a line break; another
    // order would give another signature.
    const text = named.map((name) => `${name}:${ticket[name]}\n`).join('')
    const sig = createHmac('sha256', '').update(text).digest('base64')
    // Both are seconds, hence the division: made at 1000 for 600, it holds until just before 1600.
    const isFresh = Number(ticket['TLS.time']) + Number(ticket['TLS.expire']) > Date.now() / 1000
    return isFresh && ticket['TLS.sig'] === sig && ticket['TLS.identifier'] === userID
  } catch {
    return false
  }
}

export function signIn(c: Context, identity: ChatIdentity): string {
  if (!isSigned(identity)) throw new ChatRefused(70003, '用户签名无效')
  seed(c)
  const token = crypto.randomUUID()
  // Each sign-in has a token of its own, so one user can be on several phones at once.
  chats(c).phones.set(token, { userID: identity.userID, token, events: [] })
  return token
}

const groupRoom = (c: Context, groupID: string) =>
  found(chats(c).rooms.get(`GROUP${groupID}`), 10010, '群组不存在')

const ownGroup = (c: Context, me: string, groupID: string) => {
  const room = groupRoom(c, groupID)
  if (!room.people.includes(me)) throw new ChatRefused(10007, '您不在该群组中')
  return room
}

/** Whoever has ordered a meal talks with its shop in a group of the order's own. */
function roomOfMeal(c: Context, me: string, conversationID: string): Room | undefined {
  // The user's id follows a single leading character in the chat id. Only the user's own meal
  // orders are searched, so the id of another's order gives undefined.
  const user = userById(c, me.slice(1))
  const meal = user && foodOrdersOf(c, user).find(({ id }) => conversationID === `GROUP${id}`)
  return meal && openGroup(c, meal.shop.name, [me, `service-${meal.shop.id}-1`], meal.id)
}

const tip = (c: Context, room: Room, me: string, change: 'joined' | 'left', people: string[]) =>
  deliver(c, room, me, {
    kind: 'tip',
    change,
    by: knownProfile(c, me)?.nick ?? me,
    people: people.map((one) => knownProfile(c, one)?.nick || one),
  })

/**
 * Remarks are keyed by both ids in this order, so each side has its own.
 */
const friendOf = (c: Context, me: string, userID: string): Friend => ({
  userID,
  remark: chats(c).remarks.get(`${me} ${userID}`) ?? '',
  profile: found(knownProfile(c, userID), 206, '用户不存在'),
})

const pageSize = 15

/** What a signed-in phone asks for, by the names of the client's calls. */
export const operations = {
  ...callOperations,

  signOut(c: Context, phone: Phone) {
    hangUp(c, phone)
    chats(c).phones.delete(phone.token)
  },

  ownProfile: (c: Context, { userID }: Phone) => knownProfile(c, userID),
  updateOwnProfile(c: Context, { userID }: Phone, { nick, avatar }: { nick: string; avatar: string }) {
    chats(c).profiles.set(userID, { nick, avatar })
  },
  profiles: (c: Context, _: Phone, userIDs: string[]): ChatProfile[] =>
    userIDs.flatMap((userID) => knownProfile(c, userID) ?? []),

  conversations: (c: Context, { userID }: Phone) => conversationsOf(c, userID),
  conversation(c: Context, { userID }: Phone, conversationID: string) {
    // The group of a meal order is opened when its conversation is first asked for. A missing room
    // and one without this user are refused alike.
    const room = roomOf(c, userID, conversationID) ?? roomOfMeal(c, userID, conversationID)
    if (!room?.people.includes(userID)) throw new ChatRefused(10010, '会话不存在')
    return recordOf(c, userID, room)
  },
  markRead: (c: Context, { userID }: Phone, conversationID: string) => markRead(c, userID, conversationID),
  pin(c: Context, { userID }: Phone, conversationID: string, isPinned: boolean) {
    placeOf(c, userID, conversationID).isPinned = isPinned
    tellConversations(c, userID)
  },
  setRemindType(c: Context, { userID }: Phone, groupID: string, remindType: RemindType) {
    ownGroup(c, userID, groupID)
    placeOf(c, userID, `GROUP${groupID}`).remindType = remindType
    tellConversations(c, userID)
  },
  dropConversation(c: Context, { userID }: Phone, conversationID: string) {
    // Hides rather than deletes: `history` shows only messages whose `at` is above this mark, and
    // the others in the room lose nothing.
    placeOf(c, userID, conversationID).dropped = chats(c).count
    tellConversations(c, userID)
  },

  history(c: Context, { userID }: Phone, conversationID: string, next: string) {
    const room = found(roomOf(c, userID, conversationID), 10010, '会话不存在')
    const { dropped } = placeOf(c, userID, conversationID)
    // `next` is the `at` of the oldest message on the page before, empty for the first. Of 40
    // messages numbered 1 to 40 come 26 to 40 with "26", then 11 to 25 with "11", then 1 to 10,
    // which is complete.
    const older = room.messages.filter(({ at }) => at > dropped && (!next || at < Number(next)))
    const page = older.slice(-pageSize)
    return {
      messages: page.map((kept) => viewOf(c, userID, room, kept)),
      next: String(page[0]?.at ?? ''),
      isComplete: page.length === older.length,
    }
  },
  send(
    c: Context,
    { userID, token }: Phone,
    sent: { ID: string; conversationID: string; content: MessageContent },
  ) {
    const room = found(roomOf(c, userID, sent.conversationID), 20003, '对方账号不存在')
    if (!room.people.includes(userID)) throw new ChatRefused(10007, '您不在该群组中')
    // Must be asked before `deliver` puts the message into the room. One sent again under the same
    // ID then gets no second reply.
    const isNew = !room.messages.some(({ ID }) => ID === sent.ID)
    const kept = deliver(c, room, userID, sent.content, { ID: sent.ID, token })
    if (isNew) replyTo(c, room, userID, sent.content)
    return viewOf(c, userID, room, kept)
  },

  friends: (c: Context, { userID }: Phone) =>
    [...(chats(c).friends.get(userID) ?? [])].map((friend) => friendOf(c, userID, friend)),
  friendProfiles: (c: Context, { userID }: Phone, userIDs: string[]) =>
    userIDs
      .filter((one) => chats(c).friends.get(userID)?.has(one))
      .map((friend) => friendOf(c, userID, friend)),
  requestFriend(c: Context, { userID }: Phone, to: string) {
    const { requests, friends } = chats(c)
    if (!knownProfile(c, to)) throw new ChatRefused(30003, '该用户不存在')
    if (to === userID) throw new ChatRefused(30001, '不能添加自己为好友')
    if (friends.get(userID)?.has(to)) throw new ChatRefused(30520, '对方已经是您的好友')
    // Asking twice in the same direction is passed over in silence; requests both ways can stand
    // side by side.
    if (!requests.some((one) => one.from === userID && one.to === to))
      requests.unshift({ from: userID, to, wording: '' })
  },
  friendRequests: (c: Context, { userID }: Phone) =>
    chats(c)
      .requests.filter(({ from, to }) => [from, to].includes(userID))
      .map(({ from, to, wording }) => {
        const isSent = from === userID
        const { nick = '', avatar = '' } = knownProfile(c, isSent ? to : from) ?? {}
        return { userID: isSent ? to : from, nick, avatar, isSent, wording }
      }),
  acceptFriend(c: Context, { userID }: Phone, from: string) {
    const state = chats(c)
    if (!state.requests.some((one) => one.from === from && one.to === userID))
      throw new ChatRefused(30614, '好友申请不存在')
    // Clears both directions, as each may have asked the other. The new list is assigned to
    // `state`; a destructured name would leave the stored one as it was.
    state.requests = state.requests.filter(
      (one) => !(one.from === from && one.to === userID) && !(one.from === userID && one.to === from),
    )
    befriend(c, userID, from)
    // Goes out in the name of the one who asked, and relies on the room being there once
    // `befriend` is done.
    deliver(c, roomOf(c, userID, `C2C${from}`)!, from, {
      kind: 'text',
      text: '我们已经是好友了，现在可以开始聊天了',
    })
  },
  // Requests hold no mark of being read, so the call has nothing to change.
  markRequestsRead() {},

  groups: (c: Context, { userID }: Phone) =>
    [...chats(c).rooms.values()].filter((room) => room.group && room.people.includes(userID)).map(groupOf),
  group: (c: Context, { userID }: Phone, groupID: string) => groupOf(ownGroup(c, userID, groupID)),
  findGroup(c: Context, _: Phone, groupID: string) {
    const group = groupOf(groupRoom(c, groupID))
    if (group.type === ownGroupType) throw new ChatRefused(10007, '讨论组类型群不允许申请加群')
    return group
  },
  createGroup(c: Context, { userID }: Phone, name: string, userIDs: string[]) {
    const people = [userID, ...userIDs]
    // All are checked before the room is opened, so an unknown member leaves no group behind.
    for (const one of people) found(knownProfile(c, one), 10019, '群成员不存在')
    const room = openGroup(c, name, people, `g${++chats(c).count}`)
    tip(c, room, userID, 'joined', room.people.slice(1))
    return groupOf(room)
  },
  joinGroup(c: Context, { userID }: Phone, { groupID }: { groupID: string }) {
    const room = groupRoom(c, groupID)
    if (room.group!.type === ownGroupType) throw new ChatRefused(10007, '讨论组类型群不允许申请加群')
    // Joining again is no error: it gives true, without a second tip.
    if (!room.people.includes(userID)) {
      room.people.push(userID)
      tip(c, room, userID, 'joined', [userID])
    }
    return true
  },
  members: (
    c: Context,
    { userID }: Phone,
    groupID: string,
    { count, offset }: { count: number; offset: number },
  ) => membersOf(c, ownGroup(c, userID, groupID)).slice(offset, offset + count),
  addMembers(c: Context, { userID }: Phone, groupID: string, userIDs: string[]) {
    const room = ownGroup(c, userID, groupID)
    for (const one of userIDs) found(knownProfile(c, one), 10019, '群成员不存在')
    // Those already in the group are dropped, and if nobody is left no tip is sent.
    const fresh = userIDs.filter((one) => !room.people.includes(one))
    room.people.push(...fresh)
    if (fresh.length) tip(c, room, userID, 'joined', fresh)
    return []
  },
  leaveGroup(c: Context, { userID }: Phone, groupID: string) {
    const room = ownGroup(c, userID, groupID)
    // The leaver is out of `people` before the tip is delivered, so their own list is told
    // separately.
    room.people = room.people.filter((one) => one !== userID)
    tip(c, room, userID, 'left', [userID])
    tellConversations(c, userID)
  },
}
