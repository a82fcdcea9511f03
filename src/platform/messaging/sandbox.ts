/*
 * Carries out the Messaging calls over HTTP: ask posts an operation with its values, and news
 * comes back over one EventSource, from which tell hands it to the listeners. signIn has to come
 * first, since it fetches the token that both directions carry. send uploads a message's local
 * file before it posts the message, and reports the stages as 'changed'. askSandbox goes through
 * the ask of whichever service was made last.
 */
import { httpRequest } from '../http'
import { newMessage } from './drafts'
import { fileAt } from './files'
import { createListeners } from './listeners'
import {
  refusals,
  type ChatIdentity,
  type ChatMessage,
  type ChatRefusal,
  type Messaging,
  type MessageContent,
} from './types'

const base = '/sandbox/messaging'

interface Reply<T> {
  answer?: T
  refused?: ChatRefusal
}

const unreachable: ChatRefusal = { code: refusals.outOfReach, message: '' }

/** The only request that tells how far it is. */
const upload = (file: File, onProgress: (part: number) => void) =>
  new Promise<string>((resolve, reject) => {
    const request = new XMLHttpRequest()
    const form = new FormData()
    form.append('file', file, file.name)
    form.append('dir', 'chat')
    // The total is 0 while the length is unknown, and dividing by it would give no usable part.
    // 512 of 2048 bytes give 0.25.
    request.upload.addEventListener('progress', ({ loaded, total }) => onProgress(total ? loaded / total : 0))
    request.addEventListener('load', () => {
      // 'load' also fires for replies with an error status, so success is judged by whether the
      // text holds a link.
      const link = /"link":"([^"]+)"/.exec(request.responseText)?.[1]
      if (link) resolve(link)
      else reject(unreachable)
    })
    request.addEventListener('error', () => reject(unreachable))
    request.open('POST', '/mallapi/file/upload')
    request.send(form)
  })

type Ask = <T>(operation: string, ...values: unknown[]) => Promise<T>

/**
 * Until sandboxMessaging has run, askSandbox rejects like a service that doesn't answer.
 */
let asker: Ask = () => Promise.reject(unreachable)

/** Asks the sandbox something for the signed-in user. Calls run over the same session. */
export const askSandbox: Ask = (operation, ...values) => asker(operation, ...values)

/** The sandbox's messaging service: browsers with the same cookie `sandbox` talk to each other. */
export function sandboxMessaging(): Messaging {
  const { on, tell } = createListeners()
  let me: ChatIdentity | undefined
  let own = { nick: '', avatar: '' }
  let token = ''
  let events: EventSource | undefined

  async function ask<T>(operation: string, ...values: unknown[]): Promise<T> {
    const reply = await httpRequest<Reply<T> | string | null>({
      url: `${base}/${operation}`,
      method: 'POST',
      headers: { 'chat-token': token },
      data: values as unknown as Record<string, unknown>,
    }).catch(() => undefined)
    const data = typeof reply?.data === 'object' ? reply.data : undefined
    // The key is tested, not its value, so an answer of null or false still counts. Without the
    // key the server's refusal is thrown, or `unreachable` where there is none: after a failed
    // request, or a body that is no object.
    if (!data || !('answer' in data)) throw data?.refused ?? unreachable
    return data.answer as T
  }
  asker = ask

  /** Resolves once events come; a stream that is refused for good ends the session. */
  const listen = () =>
    new Promise<void>((resolve, reject) => {
      // An EventSource can't send headers of its own, so the token goes into the address here.
      const stream = new EventSource(`${base}/events?token=${encodeURIComponent(token)}`)
      events = stream
      stream.addEventListener('ready', () => resolve())
      stream.addEventListener('message', ({ data }) => {
        const { event, news } = JSON.parse(data as string)
        tell(event, news)
      })
      stream.addEventListener('error', () => {
        // After a dropped connection the browser reconnects by itself, and the stream is merely
        // connecting; only a closed one is final.
        if (stream.readyState !== EventSource.CLOSED) return
        reject(unreachable)
        // hangUp clears `events` and a later sign-in replaces it, so a stream that was given up
        // can't end the session that follows.
        if (events !== stream) return
        events = undefined
        tell('ended', { isExpired: true })
      })
    })

  function hangUp() {
    const stream = events
    events = undefined
    stream?.close()
    me = undefined
  }

  /** The content as the others get it, its file in the sandbox's store. */
  async function delivered(message: ChatMessage): Promise<MessageContent> {
    const { content } = message
    // A blob address means something in this browser alone. Content without a file, or with one
    // that is already stored, goes out unchanged.
    if (!('url' in content) || !content.url.startsWith('blob:')) return content
    const url = await upload(await fileAt(content.url), (progress) =>
      tell('changed', { ...message, progress }),
    )
    // A picture's preview is the same local address at first, so it has to be replaced as well.
    return { ...content, url, ...(content.kind === 'image' && { preview: url }) }
  }

  return {
    on,
    async signIn(identity) {
      // A session that has ended by itself can't be signed out any more.
      if (me) await this.signOut().catch(() => {})
      token = await ask<string>('signIn', identity)
      if (!token) throw unreachable
      me = identity
      try {
        await listen()
        // Kept so that createMessage can put name and picture on a message without waiting for a
        // request.
        own = await ask('ownProfile')
      } catch (failure) {
        // Undoes the half-finished sign-in: the stream is closed and nobody counts as signed in.
        hangUp()
        throw failure
      }
    },
    async signOut() {
      if (!me) return
      // The stream closes before the request goes out, and the token stays, because the request
      // still carries it.
      hangUp()
      await ask('signOut')
    },

    ownProfile: () => ask('ownProfile'),
    async updateOwnProfile(changes) {
      await ask('updateOwnProfile', changes)
      // Reached only when the service has accepted the changes; after a refusal new messages keep
      // the former name.
      own = changes
    },
    profiles: (userIDs) => ask('profiles', userIDs),

    conversations: () => ask('conversations'),
    conversation: (conversationID) => ask('conversation', conversationID),
    markRead: (conversationID) => ask('markRead', conversationID),
    pin: (conversationID, isPinned) => ask('pin', conversationID, isPinned),
    setRemindType: (groupID, remindType) => ask('setRemindType', groupID, remindType),
    dropConversation: (conversationID) => ask('dropConversation', conversationID),

    history: (conversationID, next = '') => ask('history', conversationID, next),
    createMessage: (conversationID, draft) => newMessage(conversationID, draft, me, own),
    async send(message) {
      const sending: ChatMessage = { ...message, status: 'sending' }
      tell('changed', sending)
      try {
        const content = await delivered(sending)
        const sent = await ask<ChatMessage>('send', { ...sending, content })
        tell('changed', sent)
        return sent
      } catch (failure) {
        // The content still has its local address here, so sending the failed message again
        // uploads the file anew.
        tell('changed', { ...sending, status: 'failed' })
        throw failure
      }
    },

    friends: () => ask('friends'),
    friendProfiles: (userIDs) => ask('friendProfiles', userIDs),
    requestFriend: (userID) => ask('requestFriend', userID),
    friendRequests: () => ask('friendRequests'),
    acceptFriend: (userID) => ask('acceptFriend', userID),
    markRequestsRead: () => ask('markRequestsRead'),

    groups: () => ask('groups'),
    group: (groupID) => ask('group', groupID),
    findGroup: (groupID) => ask('findGroup', groupID),
    createGroup: (name, userIDs) => ask('createGroup', name, userIDs),
    joinGroup: (group) => ask('joinGroup', group),
    // Without a range the first 100 members are asked for.
    members: (groupID, range = { count: 100, offset: 0 }) => ask('members', groupID, range),
    addMembers: (groupID, userIDs) => ask('addMembers', groupID, userIDs),
    leaveGroup: (groupID) => ask('leaveGroup', groupID),
  }
}
