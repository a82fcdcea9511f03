/*
 * Offers the client's messaging interface on top of the chat library, with one library client per
 * sign-in. Calls go through `ask`, which needs a current client, unwraps the answer and turns
 * failures into a `ChatRefusal`; the readers of `cloudRecords` then shape the data. News takes the
 * other way: `follow` passes the library's events on to the listeners as long as their client is
 * the current one. `client` is the state that decides both, so it is set before the login and
 * cleared before the closing. Messages keep the ID they were first shown with, whatever ID the
 * library gives them.
 */
import TencentCloudChat, { type ChatSDK, type Message } from '@tencentcloud/chat'
import { closeClient, openClient, type CloudClient } from './cloudClient'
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
import { fileAt, pictureFileAt } from './files'
import { createListeners } from './listeners'
import { runningClient } from './runningClient'
import { refusals, type ChatIdentity, type ChatMessage, type ChatRefusal, type Messaging } from './types'

const { EVENT, TYPES } = TencentCloudChat
type GroupType = Parameters<ChatSDK['joinGroup']>[0]['type']

/**
 * One object shared by the places that throw it: no client, no answer in time, an empty record, a
 * content that can't be sent. Nobody may change it.
 */
const refused: ChatRefusal = { code: refusals.outOfReach, message: '' }

/** After this time without a word the service counts as out of reach, in ms. */
const patience = 20_000

/**
 * Gives up waiting, not the work: that goes on, and its late result is ignored because a promise
 * settles once. Whoever needs the work to end must end it, as `signIn` does by signing out.
 */
const inTime = <T>(work: Promise<T>) =>
  new Promise<T>((resolve, reject) => {
    const timer = setTimeout(() => reject(refused), patience)
    work.then(resolve, reject).finally(() => clearTimeout(timer))
  })

function refusalOf(failure: unknown): ChatRefusal {
  // A failure without a code gives NaN, which counts as unanswered like 0. So 2801 becomes
  // `refused`, while 20012 keeps its code and message.
  const code = Number(fieldsOf(failure).code)
  // The library's own codes for a network that doesn't carry.
  const isUnanswered = !code || (code >= 2800 && code < 2900)
  return isUnanswered ? refused : { code, message: textOf(fieldsOf(failure).message) }
}

/** The one record that was asked for; an answer without it is none. */
function found<T>(record: T, key: keyof T): T {
  // An empty id means that the answer held no record, since the readers turn what is missing into
  // an empty text.
  if (!record[key]) throw refused
  return record
}

const noName = { nick: '', avatar: '' }

/** The messaging service of an application id, through its own library. */
export function cloudMessaging(appId: number): Messaging {
  const { on, tell } = createListeners()
  /** Only the client of the last sign-in is asked and heard. */
  let client: CloudClient | undefined
  /** Who writes, also while a session that has ended by itself isn't renewed yet. */
  let me: ChatIdentity | undefined
  // The name and picture that new drafts carry. They outlast a sign-out, so the same user's next
  // session starts with them.
  let own = noName
  /** The service's messages that haven't arrived yet, by the ids under which the client shows them. */
  const unsent = new Map<string, { made: Message; by: ChatSDK }>()
  // From the library's ID of a sent message to the ID on the screen. Without it a revocation or a
  // page of history would name a message that the client doesn't know.
  const shownAs = new Map<string, string>()

  const shownId = (ID: string) => shownAs.get(ID) ?? ID
  const shown = (message: Message): ChatMessage => {
    const record = messageOf(message)
    return { ...record, ID: shownId(record.ID) }
  }

  /** What a call of the service answers with. */
  async function ask(call: (chat: ChatSDK) => Promise<unknown>): Promise<Record<string, unknown>> {
    // Fails at once between sessions instead of waiting for a client that may not come.
    if (!client) throw refused
    try {
      // The library wraps what matters in `data`. An answer without it reads as an empty record,
      // so callers can take fields from it without a check.
      return fieldsOf(fieldsOf(await call(client.chat)).data)
    } catch (failure) {
      throw refusalOf(failure)
    }
  }

  /** A list that the library may still be reading: meanwhile it answers with what it has. */
  async function askWhole(call: (chat: ChatSDK) => Promise<unknown>) {
    // Asks every 100 ms for as long as the answer says that the list is incomplete; an answer
    // without that flag counts as whole. After `patience` the partial list is given rather than an
    // error.
    const start = Date.now()
    for (;;) {
      const answer = await ask(call)
      if (answer.isSyncCompleted !== false || Date.now() - start > patience) return answer
      await new Promise((resolve) => setTimeout(resolve, 100))
    }
  }

  /** The library knows nothing of a group, and adds nobody to it, before it has read the list. */
  const groupsRead = () => askWhole((chat) => chat.getGroupList())
  // The promise belongs to the client and stays resolved, so only calls before the first list have
  // to wait. A list that doesn't come ends in `refused` after 20 s.
  const listRead = (list: 'friends' | 'requests') => (client ? inTime(client[list]) : Promise.reject(refused))

  function follow({ chat }: CloudClient) {
    const listen = (event: string, heard: (data: unknown) => void) =>
      chat.on(event, (news: unknown) => {
        // A former client may still speak while it is being closed. Its news belongs to another
        // session and is dropped.
        if (client?.chat === chat) heard(fieldsOf(news).data)
      })

    listen(EVENT.MESSAGE_RECEIVED, (list) => {
      // Revoked and deleted messages are filtered out first, which can leave nothing to tell.
      const messages = messagesOf(list).map(shown)
      if (messages.length) tell('received', messages)
    })
    listen(EVENT.MESSAGE_REVOKED, (list) => {
      const read = (value: unknown) => {
        const { ID, conversationID } = fieldsOf(value)
        return { ID: shownId(textOf(ID)), conversationID: textOf(conversationID) }
      }
      tell('revoked', recordsOf(list, read, 'ID'))
    })
    listen(EVENT.MESSAGE_READ_BY_PEER, (list) => {
      // Several messages of a chat can be in one event, and the latest time wins: 5, 9 and 7 for
      // one conversation become a single mark of 9.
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
      // `client` and `me` stay: drafts can still be written in the user's name, and the next
      // sign-in or sign-out closes the client.
      runningClient.value = undefined
      tell('ended', { isExpired: fieldsOf(reason).type === TYPES.KICKED_OUT_USERSIG_EXPIRED })
    })
  }

  /** The service's own message for one that the client shows. */
  async function make(chat: ChatSDK, message: ChatMessage): Promise<Message> {
    const { conversationID, content } = message
    // The conversation's ID holds both kind and receiver: `GROUPg1` goes to the group `g1`,
    // `C2Cpeer` to the user `peer`. Only the prefix at the start is cut, so an id that contains
    // those letters further on stays whole.
    const options = (payload: object) => ({
      to: conversationID.replace(/^(C2C|GROUP)/, ''),
      conversationType: conversationID.startsWith('GROUP') ? TYPES.CONV_GROUP : TYPES.CONV_C2C,
      payload,
      // Built on the message passed in, so the listeners get the shown ID and the status `sending`
      // along with the progress.
      onProgress: (progress: number) => tell('changed', { ...message, progress }),
    })
    switch (content.kind) {
      case 'text':
        return chat.createTextMessage(options({ text: content.text }))
      case 'image':
        return chat.createImageMessage(options({ file: await pictureFileAt(content.url) }))
      case 'voice': {
        // The voice's length goes over in ms, so 3 seconds become 3000; the video below passes its
        // seconds as they are. Both are put onto the file object itself.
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
        // Kinds that can be received but not written, such as `tip` or `system`, end here, and
        // `send` marks the message as failed.
        throw refused
    }
  }

  return {
    on,
    async signIn(identity) {
      // The former client is closed before a new one is opened, so there are never two sessions'
      // worth of records in storage. Called through `this`, so `signIn` must be called as a method
      // of the service.
      await this.signOut()
      // Another user must not write under the former one's name. The same user keeps it until the
      // profile has been read again.
      if (identity.userID !== me?.userID) own = noName
      // Set before the login, because `ask` talks to whatever `client` holds.
      const opened = (client = openClient(appId))
      follow(opened)
      try {
        // The login's answer alone isn't enough: the library takes calls only after it has said
        // that it is ready. Both have to come within `patience`.
        await inTime(Promise.all([ask((chat) => chat.login(identity)), opened.ready]))
      } catch (failure) {
        // By now a sign-out or another sign-in may have replaced this client. Signing out then
        // would end the newer session.
        if (client === opened) await this.signOut()
        throw failure
      }
      me = identity
      runningClient.value = opened.chat
      // A profile that can't be read doesn't spoil the sign-in; the name known so far stays.
      own = await this.ownProfile().catch(() => own)
    },
    async signOut() {
      const former = client
      // Cleared before the closing is awaited: from here on calls are refused and events of the
      // former client are ignored.
      client = runningClient.value = undefined
      if (former) await closeClient(former)
    },

    ownProfile: async () => found(profileOf(await ask((chat) => chat.getMyProfile())), 'userID'),
    async updateOwnProfile(changes) {
      await ask((chat) => chat.updateMyProfile(changes))
      // Reached only once the service has accepted the change, so drafts don't carry a name it
      // refused.
      own = changes
    },
    profiles: async (userIDList) =>
      recordsOf(await ask((chat) => chat.getUserProfile({ userIDList })), profileOf, 'userID'),

    conversations: async () => {
      const { conversationList } = await askWhole((chat) => chat.getConversationList())
      return recordsOf(conversationList, conversationOf, 'conversationID')
    },
    conversation: async (conversationID) => {
      if (conversationID.startsWith('GROUP')) await groupsRead()
      const { conversation } = await ask((chat) => chat.getConversationProfile(conversationID))
      return found(conversationOf(conversation), 'conversationID')
    },
    markRead: async (conversationID) => void (await ask((chat) => chat.setMessageRead({ conversationID }))),
    pin: async (conversationID, isPinned) =>
      void (await ask((chat) => chat.pinConversation({ conversationID, isPinned }))),
    setRemindType: async (groupID, remindType) => {
      // Whatever isn't `AcceptNotNotify` is set to notify.
      const messageRemindType =
        remindType === 'AcceptNotNotify' ? TYPES.MSG_REMIND_ACPT_NOT_NOTE : TYPES.MSG_REMIND_ACPT_AND_NOTE
      await ask((chat) => chat.setMessageRemindType({ groupID, messageRemindType }))
    },
    dropConversation: async (conversationID) =>
      void (await ask((chat) => chat.deleteConversation(conversationID))),

    history: async (conversationID, nextReqMessageID) => {
      const page = await ask((chat) => chat.getMessageList({ conversationID, nextReqMessageID }))
      // An empty mark leaves nothing to ask for next, so the history counts as complete even if
      // the library doesn't say so.
      const next = textOf(page.nextReqMessageID)
      return {
        messages: messagesOf(page.messageList).map(shown),
        next,
        isComplete: page.isCompleted === true || !next,
      }
    },
    createMessage: (conversationID, draft) => newMessage(conversationID, draft, me, own),
    async send(message) {
      const sending: ChatMessage = { ...message, status: 'sending' }
      tell('changed', sending)
      try {
        if (!client) throw refused
        const by = client.chat
        // Kept by a send that failed, under the shown ID, which stays the same from one try to the
        // next.
        const former = unsent.get(message.ID)
        // Only the client that made a message knows the file that belongs to it.
        const again = former && (former.by === by || !('url' in message.content))
        // A failed text goes out again as the same library message, even through a new client. A
        // picture from an earlier session is made anew, since its content has a `url`.
        const made = again ? former.made : await make(by, sending)
        // Another user may have signed in while the file was read.
        if (client.chat !== by) throw refused
        // Noted before the sending, so that a failure leaves something to resend.
        unsent.set(message.ID, { made, by })
        shownAs.set(made.ID, message.ID)
        await ask((chat) => (again ? chat.resendMessage(made) : chat.sendMessage(made)))
        unsent.delete(message.ID)
        // Noted once more with the ID that `made` has after the sending, in case the library has
        // changed it on the way.
        shownAs.set(made.ID, message.ID)
        const sent: ChatMessage = { ...shown(made), status: 'sent' }
        tell('changed', sent)
        return sent
      } catch (failure) {
        // The listeners learn of the failure here and the caller by the error; both are needed, as
        // they may be different parts of the app.
        tell('changed', { ...sending, status: 'failed' })
        throw failure
      }
    },

    friends: async () => {
      // Before the library has its list it would answer that there are no friends, which looks
      // just like the truth.
      await listRead('friends')
      return recordsOf(await ask((chat) => chat.getFriendList()), friendOf, 'userID')
    },
    friendProfiles: async (userIDList) => {
      await listRead('friends')
      const { friendList } = await ask((chat) => chat.getFriendProfile({ userIDList }))
      return recordsOf(friendList, friendOf, 'userID')
    },
    requestFriend: async (to) =>
      void (await ask((chat) => chat.addFriend({ to, source: 'AddSource_Type_APP' }))),
    friendRequests: async () => {
      await listRead('requests')
      const { friendApplicationList } = await ask((chat) => chat.getFriendApplicationList())
      return recordsOf(friendApplicationList, requestOf, 'userID')
    },
    acceptFriend: async (userID) =>
      void (await ask((chat) =>
        chat.acceptFriendApplication({ userID, remark: '', type: TYPES.SNS_APPLICATION_AGREE_AND_ADD }),
      )),
    markRequestsRead: async () => void (await ask((chat) => chat.setFriendApplicationRead())),

    groups: async () => {
      const { groupList } = await groupsRead()
      return recordsOf(groupList, groupOf, 'groupID')
    },
    group: async (groupID) => {
      const { group } = await ask((chat) => chat.getGroupProfile({ groupID }))
      return found(groupOf(group), 'groupID')
    },
    findGroup: async (groupID) => {
      const { group } = await ask((chat) => chat.searchGroupByID(groupID))
      return found(groupOf(group), 'groupID')
    },
    createGroup: async (name, userIDs) => {
      const memberList = userIDs.map((userID) => ({ userID }))
      const { group } = await ask((chat) => chat.createGroup({ name, type: TYPES.GRP_WORK, memberList }))
      return found(groupOf(group), 'groupID')
    },
    joinGroup: async ({ groupID, type }) => {
      const { status } = await ask((chat) => chat.joinGroup({ groupID, type: type as unknown as GroupType }))
      // False means that the user isn't in yet because somebody has to approve it; a refusal is
      // thrown instead.
      return status !== TYPES.JOIN_STATUS_WAIT_APPROVAL
    },
    // The default stands for the whole object, so a caller who passes a page gives both numbers.
    members: async (groupID, { count, offset } = { count: 100, offset: 0 }) => {
      const { memberList } = await ask((chat) => chat.getGroupMemberList({ groupID, count, offset }))
      return recordsOf(memberList, memberOf, 'userID')
    },
    addMembers: async (groupID, userIDList) => {
      await groupsRead()
      const answer = await ask((chat) => chat.addGroupMember({ groupID, userIDList }))
      // The library keeps two lists of those it left out. If one is missing, it becomes an
      // `undefined` that matches no id. Filtering the asked ids keeps their order: with m0 in one
      // list and m4 in the other, m0, m1, m2, m4 gives m0, m4.
      const leftOut = [answer.failureUserIDList, answer.overLimitUserIDList].flat()
      return userIDList.filter((userID) => leftOut.includes(userID))
    },
    leaveGroup: async (groupID) => void (await ask((chat) => chat.quitGroup(groupID))),
  }
}
