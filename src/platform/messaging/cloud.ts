import TencentCloudChat, { type ChatSDK, type Message } from '@tencentcloud/chat'
import TIMUploadPlugin from 'tim-upload-plugin'
import {
  conversationOf,
  fieldsOf,
  friendOf,
  groupOf,
  memberOf,
  messageOf,
  messagesOf,
  profileOf,
  recordsOf,
  requestOf,
  textOf,
} from './cloudRecords'
import { newMessage } from './drafts'
import { fileAt } from './files'
import { createListeners } from './listeners'
import { refusals, type ChatIdentity, type ChatMessage, type ChatRefusal, type Messaging } from './types'

const { EVENT, TYPES } = TencentCloudChat
type GroupType = Parameters<ChatSDK['joinGroup']>[0]['type']

const refused: ChatRefusal = { code: refusals.outOfReach, message: '' }

/** After this time without a word the service counts as out of reach, in ms. */
const patience = 20_000

function refusalOf(failure: unknown): ChatRefusal {
  const code = Number(fieldsOf(failure).code)
  // The library's own codes for a network that doesn't carry.
  const isUnanswered = !code || (code >= 2800 && code < 2900)
  return isUnanswered ? refused : { code, message: textOf(fieldsOf(failure).message) }
}

/** What a call of the service answers with. */
async function ask(call: () => Promise<unknown>): Promise<Record<string, unknown>> {
  try {
    return fieldsOf(fieldsOf(await call()).data)
  } catch (failure) {
    throw refusalOf(failure)
  }
}

/** The one record that was asked for; an answer without it is none. */
function found<T>(record: T, key: keyof T): T {
  if (!record[key]) throw refused
  return record
}

/** Runs the call while waiting for what the service then tells by itself. */
const untilReady = (chat: ChatSDK, call: () => Promise<unknown>) =>
  new Promise<void>((resolve, reject) => {
    const settle = (end: () => void) => {
      clearTimeout(timer)
      chat.off(EVENT.SDK_READY, onReady)
      end()
    }
    const onReady = () => settle(resolve)
    const fail = (failure: unknown) => settle(() => reject(failure))
    const timer = setTimeout(() => fail(refused), patience)
    chat.on(EVENT.SDK_READY, onReady)
    ask(call).then(() => chat.isReady() && onReady(), fail)
  })

/** The messaging service of an application id, through its own library. */
export function cloudMessaging(appId: number): Messaging {
  const { on, tell } = createListeners()
  const chat = TencentCloudChat.create({ SDKAppID: appId })
  // It would write what people say into the console.
  chat.setLogLevel(4)
  chat.registerPlugin({ 'tim-upload-plugin': TIMUploadPlugin })

  let me: ChatIdentity | undefined
  /** Who writes, also while a session that has ended by itself isn't renewed yet. */
  let author: ChatIdentity | undefined
  let own = { nick: '', avatar: '' }
  /** The service's messages that haven't arrived yet, by the ids under which the client shows them. */
  const unsent = new Map<string, Message>()
  const shownAs = new Map<string, string>()

  const shown = (message: Message): ChatMessage => {
    const record = messageOf(message)
    return { ...record, ID: shownAs.get(record.ID) ?? record.ID }
  }
  const listen = (event: string, heard: (data: unknown) => void) =>
    chat.on(event, (news: unknown) => heard(fieldsOf(news).data))

  listen(EVENT.MESSAGE_RECEIVED, (list) => {
    const messages = messagesOf(list).map(shown)
    if (messages.length) tell('received', messages)
  })
  listen(EVENT.MESSAGE_READ_BY_PEER, (list) => {
    const marks = new Map<string, number>()
    for (const { conversationID, time } of messagesOf(list))
      marks.set(conversationID, Math.max(time, marks.get(conversationID) ?? 0))
    tell(
      'readByPeer',
      Array.from(marks, ([conversationID, time]) => ({ conversationID, time })),
    )
  })
  listen(EVENT.CONVERSATION_LIST_UPDATED, (list) =>
    tell('conversations', recordsOf(list, conversationOf, 'conversationID')),
  )
  listen(EVENT.KICKED_OUT, (reason) => {
    me = undefined
    tell('ended', { isExpired: fieldsOf(reason).type === TYPES.KICKED_OUT_USERSIG_EXPIRED })
  })

  /** The service's own message for one that the client shows. */
  async function make(message: ChatMessage): Promise<Message> {
    const { conversationID, content } = message
    const options = (payload: object) => ({
      to: conversationID.replace(/^(C2C|GROUP)/, ''),
      conversationType: conversationID.startsWith('GROUP') ? TYPES.CONV_GROUP : TYPES.CONV_C2C,
      payload,
      onProgress: (progress: number) => tell('changed', { ...message, progress }),
    })
    switch (content.kind) {
      case 'text':
        return chat.createTextMessage(options({ text: content.text }))
      case 'image':
        return chat.createImageMessage(options({ file: await fileAt(content.url) }))
      case 'voice': {
        const about = { duration: content.seconds * 1000, tempFilePath: content.url }
        return chat.createAudioMessage(options({ file: Object.assign(await fileAt(content.url), about) }))
      }
      case 'video': {
        const { seconds: duration, width, height } = content
        const about = { duration, width, height }
        return chat.createVideoMessage(options({ file: Object.assign(await fileAt(content.url), about) }))
      }
      case 'location': {
        const { description, longitude, latitude } = content
        return chat.createLocationMessage(options({ description, longitude, latitude }))
      }
      case 'custom':
        return chat.createCustomMessage(options(content.payload))
      default:
        throw refused
    }
  }

  return {
    on,
    async signIn(identity) {
      // A session that has ended by itself can't be signed out any more.
      if (me) await this.signOut().catch(() => {})
      await untilReady(chat, () => chat.login(identity))
      me = author = identity
      own = await this.ownProfile().catch(() => own)
    },
    async signOut() {
      if (!me) return
      me = undefined
      await ask(() => chat.logout())
    },

    ownProfile: async () => found(profileOf(await ask(() => chat.getMyProfile())), 'userID'),
    async updateOwnProfile(changes) {
      await ask(() => chat.updateMyProfile(changes))
      own = changes
    },
    profiles: async (userIDList) =>
      recordsOf(await ask(() => chat.getUserProfile({ userIDList })), profileOf, 'userID'),

    conversations: async () => {
      const { conversationList } = await ask(() => chat.getConversationList())
      return recordsOf(conversationList, conversationOf, 'conversationID')
    },
    conversation: async (conversationID) => {
      const { conversation } = await ask(() => chat.getConversationProfile(conversationID))
      return found(conversationOf(conversation), 'conversationID')
    },
    markRead: async (conversationID) => void (await ask(() => chat.setMessageRead({ conversationID }))),
    pin: async (conversationID, isPinned) =>
      void (await ask(() => chat.pinConversation({ conversationID, isPinned }))),
    setRemindType: async (groupID, remindType) => {
      const messageRemindType =
        remindType === 'AcceptNotNotify' ? TYPES.MSG_REMIND_ACPT_NOT_NOTE : TYPES.MSG_REMIND_ACPT_AND_NOTE
      await ask(() => chat.setMessageRemindType({ groupID, messageRemindType }))
    },
    dropConversation: async (conversationID) =>
      void (await ask(() => chat.deleteConversation(conversationID))),

    history: async (conversationID, nextReqMessageID) => {
      const page = await ask(() => chat.getMessageList({ conversationID, nextReqMessageID }))
      const next = textOf(page.nextReqMessageID)
      return {
        messages: messagesOf(page.messageList).map(shown),
        next,
        isComplete: page.isCompleted === true || !next,
      }
    },
    createMessage: (conversationID, draft) => newMessage(conversationID, draft, author, own),
    async send(message) {
      const sending: ChatMessage = { ...message, status: 'sending' }
      tell('changed', sending)
      try {
        const former = unsent.get(message.ID)
        const made = former ?? (await make(sending))
        unsent.set(message.ID, made)
        shownAs.set(made.ID, message.ID)
        await ask(() => (former ? chat.resendMessage(made) : chat.sendMessage(made)))
        unsent.delete(message.ID)
        shownAs.set(made.ID, message.ID)
        const sent: ChatMessage = { ...shown(made), status: 'sent' }
        tell('changed', sent)
        return sent
      } catch (failure) {
        tell('changed', { ...sending, status: 'failed' })
        throw failure
      }
    },

    friends: async () => recordsOf(await ask(() => chat.getFriendList()), friendOf, 'userID'),
    friendProfiles: async (userIDList) => {
      const { friendList } = await ask(() => chat.getFriendProfile({ userIDList }))
      return recordsOf(friendList, friendOf, 'userID')
    },
    requestFriend: async (to) => void (await ask(() => chat.addFriend({ to, source: 'AddSource_Type_APP' }))),
    friendRequests: async () => {
      const { friendApplicationList } = await ask(() => chat.getFriendApplicationList())
      return recordsOf(friendApplicationList, requestOf, 'userID')
    },
    acceptFriend: async (userID) =>
      void (await ask(() =>
        chat.acceptFriendApplication({ userID, remark: '', type: TYPES.SNS_APPLICATION_AGREE_AND_ADD }),
      )),
    markRequestsRead: async () => void (await ask(() => chat.setFriendApplicationRead())),

    groups: async () => {
      const { groupList } = await ask(() => chat.getGroupList())
      return recordsOf(groupList, groupOf, 'groupID')
    },
    group: async (groupID) => {
      const { group } = await ask(() => chat.getGroupProfile({ groupID }))
      return found(groupOf(group), 'groupID')
    },
    findGroup: async (groupID) => {
      const { group } = await ask(() => chat.searchGroupByID(groupID))
      return found(groupOf(group), 'groupID')
    },
    createGroup: async (name, userIDs) => {
      const memberList = userIDs.map((userID) => ({ userID }))
      const { group } = await ask(() => chat.createGroup({ name, type: TYPES.GRP_WORK, memberList }))
      return found(groupOf(group), 'groupID')
    },
    joinGroup: async ({ groupID, type }) => {
      const { status } = await ask(() => chat.joinGroup({ groupID, type: type as unknown as GroupType }))
      return status !== TYPES.JOIN_STATUS_WAIT_APPROVAL
    },
    members: async (groupID, { count, offset } = { count: 100, offset: 0 }) => {
      const { memberList } = await ask(() => chat.getGroupMemberList({ groupID, count, offset }))
      return recordsOf(memberList, memberOf, 'userID')
    },
    addMembers: async (groupID, userIDList) =>
      void (await ask(() => chat.addGroupMember({ groupID, userIDList }))),
    leaveGroup: async (groupID) => void (await ask(() => chat.quitGroup(groupID))),
  }
}
