/*
 * Turns the library's loosely typed records into the client's own types. Three small readers, for
 * records, texts and numbers, replace what is missing or of the wrong kind by an empty value, and
 * the larger readers are built from them. That is why a broken answer gives a record with an empty
 * id instead of an error, and why `recordsOf` can sort such records out by their key. Messages
 * take a longer way: `messagesOf` filters the raw list, then `messageOf` reads each one, with
 * `contentOf` choosing the shape by type.
 */
import TencentCloudChat, { type Message } from '@tencentcloud/chat'
import type {
  ChatMessage,
  ChatProfile,
  Conversation,
  Friend,
  FriendRequest,
  Group,
  GroupMember,
  GroupTip,
  MessageContent,
} from './types'

/**
 * The service's records as the client's own. Its library leaves most of them without a type, and a server may answer
 * anything: what is missing reads as empty.
 */
type Fields = Record<string, unknown>

/**
 * `null` is an object to `typeof`, hence the second check: taking fields from it would throw.
 */
export const fieldsOf = (value: unknown): Fields =>
  typeof value === 'object' && value !== null ? (value as Fields) : {}
/**
 * Numbers are let through because ids and types may come as such: 42 becomes `42`. Objects and
 * booleans become empty rather than `[object Object]` or `true`.
 */
export const textOf = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : ''
/**
 * Takes digits in a text as well, so `12` gives 12. What isn't a number gives NaN and with it 0.
 */
const numberOf = (value: unknown) => Number(value) || 0

/** The records of a list that have an id. */
export const recordsOf = <T>(list: unknown, read: (value: unknown) => T, key: keyof T): T[] =>
  (Array.isArray(list) ? list : []).map((one) => read(one)).filter((record) => record[key])

const { TYPES } = TencentCloudChat

export function profileOf(value: unknown): ChatProfile {
  const { userID, nick, avatar, gender } = fieldsOf(value)
  // An unknown gender reads as empty, the same as one that is missing.
  return {
    userID: textOf(userID),
    nick: textOf(nick),
    avatar: textOf(avatar),
    gender: gender === TYPES.GENDER_UNKNOWN ? '' : textOf(gender),
  }
}

export function groupOf(value: unknown): Group {
  const { groupID, name, avatar, type, memberCount, notification } = fieldsOf(value)
  return {
    groupID: textOf(groupID),
    name: textOf(name),
    avatar: textOf(avatar),
    type: textOf(type),
    memberCount: numberOf(memberCount),
    notification: textOf(notification),
  }
}

export function memberOf(value: unknown): GroupMember {
  const { userID, nick, avatar } = profileOf(value)
  // The name a member has in this group goes before the name in the profile.
  return { userID, nick: textOf(fieldsOf(value).nameCard) || nick, avatar }
}

export function friendOf(value: unknown): Friend {
  const { userID, remark, profile } = fieldsOf(value)
  // Without a profile the friend still gets one, with empty fields, so no caller has to check for
  // it.
  return { userID: textOf(userID), remark: textOf(remark), profile: profileOf(profile) }
}

export function requestOf(value: unknown): FriendRequest {
  const { userID, nick, avatar, type, wording } = fieldsOf(value)
  return {
    userID: textOf(userID),
    nick: textOf(nick),
    avatar: textOf(avatar),
    isSent: type === TYPES.SNS_APPLICATION_SENT_BY_ME,
    wording: textOf(wording),
  }
}

export function conversationOf(value: unknown): Conversation {
  // `lastMessage` and the two profiles stay in `rest`, because each needs a reader of its own.
  const { conversationID, type, remark, unreadCount, isPinned, messageRemindType, ...rest } = fieldsOf(value)
  const { lastTime, messageForShow, isRevoked } = fieldsOf(rest.lastMessage)
  const isGroup = type === TYPES.CONV_GROUP
  const isOne = type === TYPES.CONV_C2C
  // What is neither a group nor a chat of two counts as `SYSTEM`. Profiles and the last message
  // are spread in under a condition: spreading `false` or 0 adds no field, so a chat whose
  // `lastTime` is 0 has no `lastMessage` at all. The text of a revoked message is emptied here, or
  // the list of chats would go on showing it.
  return {
    conversationID: textOf(conversationID),
    type: isGroup ? 'GROUP' : isOne ? 'C2C' : 'SYSTEM',
    remark: textOf(remark),
    ...(isOne && { userProfile: profileOf(rest.userProfile) }),
    ...(isGroup && { groupProfile: groupOf(rest.groupProfile) }),
    unreadCount: numberOf(unreadCount),
    isPinned: isPinned === true,
    remindType: messageRemindType === TYPES.MSG_REMIND_ACPT_NOT_NOTE ? 'AcceptNotNotify' : 'AcceptAndNotify',
    ...(numberOf(lastTime) && {
      lastMessage: {
        time: numberOf(lastTime),
        text: isRevoked ? '' : textOf(messageForShow),
        isRevoked: isRevoked === true,
      },
    }),
  }
}

/**
 * Object keys are texts, so `tipOf` passes the operation through `textOf` before looking it up.
 * Operations that aren't listed become `other`.
 */
const changes: Record<string, GroupTip['change']> = {
  [TYPES.GRP_TIP_MBR_JOIN]: 'joined',
  [TYPES.GRP_TIP_MBR_QUIT]: 'left',
  [TYPES.GRP_TIP_MBR_KICKED_OUT]: 'removed',
  [TYPES.GRP_TIP_GRP_PROFILE_UPDATED]: 'profile',
}

function tipOf(payload: Fields, nick: string): GroupTip {
  // The names of those concerned, where the service sent them along; the ids come in a list of
  // their own.
  const nicks = new Map(
    recordsOf(payload.memberList, memberOf, 'userID').map((one) => [one.userID, one.nick]),
  )
  const ids = (Array.isArray(payload.userIDList) ? payload.userIDList : []).map(textOf)
  const { groupName, name } = fieldsOf(payload.newGroupProfile)
  const newName = textOf(groupName) || textOf(name)
  // An id stands in where a name is missing or empty: ids a and b with only a known as Ann give
  // Ann, b. `name` is present only if the group got a new one.
  return {
    change: changes[textOf(payload.operationType)] ?? 'other',
    by: nick || textOf(payload.operatorID),
    people: ids.map((id) => nicks.get(id) || id),
    ...(newName && { name: newName }),
  }
}

/**
 * `nick` is taken out for the group tips, where it names who made the change.
 */
function contentOf({ type, nick, ...message }: Message): MessageContent {
  const payload = fieldsOf(message.payload)
  switch (type) {
    case TYPES.MSG_TEXT:
      return { kind: 'text', text: textOf(payload.text) }
    case TYPES.MSG_IMAGE: {
      // The original, a small one, a middle one.
      const [whole, , middle] = Array.isArray(payload.imageInfoArray)
        ? payload.imageInfoArray.map(fieldsOf)
        : []
      // The address can be in either of two fields. If there is no middle size, the preview falls
      // back to this original.
      const url = textOf(whole?.url) || textOf(whole?.imageUrl)
      return {
        kind: 'image',
        url,
        preview: textOf(middle?.url) || textOf(middle?.imageUrl) || url,
        width: numberOf(whole?.width),
        height: numberOf(whole?.height),
      }
    }
    case TYPES.MSG_AUDIO:
      // The remote address goes first, the plain `url` serves where there is none.
      return {
        kind: 'voice',
        url: textOf(payload.remoteAudioUrl) || textOf(payload.url),
        seconds: numberOf(payload.second),
      }
    case TYPES.MSG_VIDEO:
      return {
        kind: 'video',
        url: textOf(payload.remoteVideoUrl) || textOf(payload.videoUrl),
        cover: textOf(payload.snapshotUrl),
        seconds: numberOf(payload.videoSecond),
        width: numberOf(payload.snapshotWidth),
        height: numberOf(payload.snapshotHeight),
      }
    case TYPES.MSG_FILE:
      return {
        kind: 'file',
        url: textOf(payload.fileUrl),
        name: textOf(payload.fileName),
        size: numberOf(payload.fileSize),
      }
    case TYPES.MSG_LOCATION:
      return {
        kind: 'location',
        description: textOf(payload.description),
        longitude: numberOf(payload.longitude),
        latitude: numberOf(payload.latitude),
      }
    case TYPES.MSG_CUSTOM:
      return {
        kind: 'custom',
        payload: {
          data: textOf(payload.data),
          description: textOf(payload.description),
          extension: textOf(payload.extension),
        },
      }
    case TYPES.MSG_FACE:
      return { kind: 'face', index: numberOf(payload.index), data: textOf(payload.data) }
    case TYPES.MSG_GRP_TIP:
      return { kind: 'tip', ...tipOf(payload, nick) }
    default:
      // Types that the client doesn't know still give a valid content, with nothing to show.
      return { kind: 'system', text: '' }
  }
}

/**
 * Only the two unfinished states are listed; any other counts as `sent`.
 */
const states: Record<string, ChatMessage['status']> = { unSend: 'sending', fail: 'failed' }

/**
 * Reads the message's fields directly, so it needs an actual object: `messagesOf` drops empty
 * entries before they get here. As with members, the name in the group goes before the user's own.
 */
export const messageOf = (message: Message): ChatMessage => ({
  ID: textOf(message.ID),
  conversationID: textOf(message.conversationID),
  isMine: message.flow === 'out',
  from: textOf(message.from),
  nick: textOf(message.nameCard) || textOf(message.nick),
  avatar: textOf(message.avatar),
  time: numberOf(message.time),
  status: states[message.status] ?? 'sent',
  isPeerRead: message.isPeerRead === true,
  content: contentOf(message),
})

/** Messages that can be shown: what was taken back is gone. */
export const messagesOf = (list: unknown): Message[] =>
  (Array.isArray(list) ? (list as Message[]) : []).filter(
    (message) => message?.ID && !message.isRevoked && !message.isDeleted,
  )
