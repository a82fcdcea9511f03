import type { Context } from 'hono'
import type {
  ChatMessage,
  Conversation,
  GroupMember,
  MessageContent,
  MessagingEvents,
  RemindType,
} from '../../src/platform/messaging/types.ts'
import { part } from '../world.ts'
import { profileOf } from './people.ts'

/** A message as the service keeps it; each of its readers gets a view of their own. */
export interface Kept {
  ID: string
  /** Grows over all rooms. */
  at: number
  from: string
  /** ms */
  time: number
  content: MessageContent
}

interface Room {
  people: string[]
  messages: Kept[]
  group?: { groupID: string; name: string; avatar: string; type: string; notification: string }
}

/** What one user has settled about one conversation. */
interface Place {
  /** Up to here the user has read. */
  read: number
  /** Up to here the conversation has been dropped. */
  dropped: number
  isPinned: boolean
  remindType: RemindType
}

export interface Phone {
  userID: string
  token: string
  /** Sends an event, unless the phone is away for a moment. */
  send?: (id: number) => void
  /** All events since the sign-in: a phone that was away gets what it has missed. */
  events: string[]
}

export const chats = part(() => ({
  count: 0,
  rooms: new Map<string, Room>(),
  places: new Map<string, Place>(),
  friends: new Map<string, Set<string>>(),
  remarks: new Map<string, string>(),
  requests: [] as { from: string; to: string; wording: string }[],
  profiles: new Map<string, { nick: string; avatar: string }>(),
  phones: new Map<string, Phone>(),
}))

export const knownProfile = (c: Context, userID: string) => {
  const profile = profileOf(c, userID)
  return profile && { ...profile, ...chats(c).profiles.get(userID) }
}

export const ownGroupType = 'Private'

/** The other one of a conversation of two. */
const peerOf = (conversationID: string) => conversationID.replace(/^C2C/, '')

const roomName = (me: string, conversationID: string) =>
  conversationID.startsWith('GROUP') ? conversationID : [me, peerOf(conversationID)].sort().join('|')

/** The room of a conversation; one of two people comes into being when it is asked for. */
export function roomOf(c: Context, me: string, conversationID: string): Room | undefined {
  const { rooms } = chats(c)
  const name = roomName(me, conversationID)
  const room = rooms.get(name)
  if (room || conversationID.startsWith('GROUP')) return room
  const peer = peerOf(conversationID)
  if (!knownProfile(c, peer)) return
  const fresh: Room = { people: [me, peer], messages: [] }
  rooms.set(name, fresh)
  return fresh
}

export function placeOf(c: Context, me: string, conversationID: string): Place {
  const { places } = chats(c)
  const key = `${me} ${conversationID}`
  const place = places.get(key) ?? {
    read: 0,
    dropped: 0,
    isPinned: false,
    remindType: 'AcceptAndNotify' as const,
  }
  places.set(key, place)
  return place
}

/** What `me` calls the conversation that takes place in a room. */
const conversationOf = (room: Room, me: string) =>
  room.group ? `GROUP${room.group.groupID}` : `C2C${room.people.find((one) => one !== me) ?? room.people[0]!}`

export function viewOf(c: Context, me: string, room: Room, kept: Kept): ChatMessage {
  const profile = knownProfile(c, kept.from)
  const peer = room.people.find((one) => one !== me)
  const isMine = kept.from === me
  return {
    ID: kept.ID,
    conversationID: conversationOf(room, me),
    isMine,
    from: kept.from,
    nick: profile?.nick ?? '',
    avatar: profile?.avatar ?? '',
    time: Math.floor(kept.time / 1000),
    status: 'sent',
    isPeerRead: isMine && !room.group && Boolean(peer) && placeOf(c, peer!, `C2C${me}`).read >= kept.at,
    content: kept.content,
  }
}

const lines: Record<string, string> = {
  image: '[图片]',
  voice: '[语音]',
  video: '[视频]',
  file: '[文件]',
  location: '[位置]',
  custom: '[自定义消息]',
  face: '[表情]',
  tip: '[群提示消息]',
}
const lineOf = (content: MessageContent) => ('text' in content ? content.text : lines[content.kind]!)

export const groupOf = (room: Room) => ({
  groupID: room.group!.groupID,
  name: room.group!.name,
  avatar: room.group!.avatar,
  type: room.group!.type,
  notification: room.group!.notification,
  memberCount: room.people.length,
})

export function recordOf(c: Context, me: string, room: Room): Conversation {
  const conversationID = conversationOf(room, me)
  const place = placeOf(c, me, conversationID)
  const last = room.messages.findLast(({ at }) => at > place.dropped)
  const peer = peerOf(conversationID)
  return {
    conversationID,
    type: room.group ? 'GROUP' : 'C2C',
    remark: room.group ? '' : (chats(c).remarks.get(`${me} ${peer}`) ?? ''),
    ...(room.group ? { groupProfile: groupOf(room) } : { userProfile: knownProfile(c, peer) }),
    unreadCount: room.messages.filter(
      ({ at, from }) => at > Math.max(place.read, place.dropped) && from !== me,
    ).length,
    isPinned: place.isPinned,
    remindType: place.remindType,
    ...(last && { lastMessage: { time: Math.floor(last.time / 1000), text: lineOf(last.content) } }),
  }
}

/** The pinned ones first, then by their last messages. */
export const conversationsOf = (c: Context, me: string) =>
  [...chats(c).rooms.values()]
    .filter(({ people }) => people.includes(me))
    .map((room) => recordOf(c, me, room))
    .filter(({ lastMessage }) => lastMessage)
    .sort(
      (a, b) =>
        Number(b.isPinned) - Number(a.isPinned) || (b.lastMessage?.time ?? 0) - (a.lastMessage?.time ?? 0),
    )

/** Tells every phone of a user; `except` has made the change itself. */
function tell<E extends keyof MessagingEvents>(
  c: Context,
  userID: string,
  event: E,
  news: MessagingEvents[E],
  except?: string,
) {
  for (const phone of chats(c).phones.values())
    if (phone.userID === userID && phone.token !== except) {
      phone.events.push(JSON.stringify({ event, news }))
      phone.send?.(phone.events.length)
    }
}

export const tellConversations = (c: Context, userID: string) =>
  tell(c, userID, 'conversations', conversationsOf(c, userID))

/** Puts a message into a room and delivers it; what the client sends once more under the same id stays one. */
export function deliver(
  c: Context,
  room: Room,
  from: string,
  content: MessageContent,
  { ID, time = Date.now(), token }: { ID?: string; time?: number; token?: string } = {},
): Kept {
  const known = ID && room.messages.find((message) => message.ID === ID)
  if (known) return known
  const state = chats(c)
  const at = ++state.count
  const kept: Kept = { ID: ID ?? `s${at}`, at, from, time, content }
  room.messages.push(kept)
  placeOf(c, from, conversationOf(room, from)).read = at
  for (const person of room.people) {
    tell(c, person, 'received', [viewOf(c, person, room, kept)], token)
    tellConversations(c, person)
  }
  return kept
}

/** The user has read the conversation, and the other one hears of it. */
export function markRead(c: Context, me: string, conversationID: string) {
  const room = roomOf(c, me, conversationID)
  const last = room?.messages.at(-1)
  const place = placeOf(c, me, conversationID)
  if (!room || !last || place.read >= last.at) return
  place.read = last.at
  tellConversations(c, me)
  const peer = peerOf(conversationID)
  if (!room.group)
    tell(c, peer, 'readByPeer', [{ conversationID: `C2C${me}`, time: Math.ceil(Date.now() / 1000) }])
}

export const membersOf = (c: Context, room: Room): GroupMember[] =>
  room.people.map((userID) => {
    const profile = knownProfile(c, userID)
    return { userID, nick: profile?.nick ?? '', avatar: profile?.avatar ?? '' }
  })

export type { Room }
