/**
 * The messaging service as the client sees it. Ids of conversations are "C2C" and the other's user id, or "GROUP" and
 * the group's id. Every call rejects with a `ChatRefusal`, never with an `Error`, and shows nothing: its page knows
 * what to say.
 */
export interface Messaging {
  /** Signs in and resolves once the service takes calls. Whoever was signed in before is signed out. */
  signIn(identity: ChatIdentity): Promise<void>
  signOut(): Promise<void>

  /** Hears of something until the function that it gives is called. */
  on<E extends keyof MessagingEvents>(event: E, listener: Listener<E>): () => void

  ownProfile(): Promise<ChatProfile>
  updateOwnProfile(changes: { nick: string; avatar: string }): Promise<void>
  /** The profiles of those who exist. */
  profiles(userIDs: string[]): Promise<ChatProfile[]>

  /** All conversations, in the order in which they are shown. */
  conversations(): Promise<Conversation[]>
  /** Also one that has no messages yet. Refused for a group that doesn't exist. */
  conversation(conversationID: string): Promise<Conversation>
  markRead(conversationID: string): Promise<void>
  pin(conversationID: string, isPinned: boolean): Promise<void>
  /** Whether new messages of a group make themselves felt. */
  setRemindType(groupID: string, remindType: RemindType): Promise<void>
  dropConversation(conversationID: string): Promise<void>

  /** The newest messages, or those before `next`: what the page before them gave. */
  history(conversationID: string, next?: string): Promise<HistoryPage>
  /** Makes a message that can be shown at once. Nothing is sent yet. */
  createMessage(conversationID: string, draft: MessageDraft): ChatMessage
  /**
   * Sends a message of `createMessage`, or one that failed once more. Its progress, its outcome and its final addresses
   * come as "changed", too.
   */
  send(message: ChatMessage): Promise<ChatMessage>

  friends(): Promise<Friend[]>
  /** The friends among the users. */
  friendProfiles(userIDs: string[]): Promise<Friend[]>
  requestFriend(userID: string): Promise<void>
  friendRequests(): Promise<FriendRequest[]>
  /** Both become each other's friends. */
  acceptFriend(userID: string): Promise<void>
  markRequestsRead(): Promise<void>

  /** The groups that the user belongs to. */
  groups(): Promise<Group[]>
  group(groupID: string): Promise<Group>
  /** Finds any group. Refused with `privateGroup` where only its members can bring others in. */
  findGroup(groupID: string): Promise<Group>
  /** A group for people who know each other; its members bring in others. */
  createGroup(name: string, userIDs: string[]): Promise<Group>
  /** Resolves with whether the user belongs to the group now; otherwise somebody has to agree. */
  joinGroup(group: Pick<Group, 'groupID' | 'type'>): Promise<boolean>
  members(groupID: string, range?: { count: number; offset: number }): Promise<GroupMember[]>
  /** Resolves with those who could not be added. */
  addMembers(groupID: string, userIDs: string[]): Promise<string[]>
  leaveGroup(groupID: string): Promise<void>
}

export interface MessagingEvents {
  /** New messages of any conversations, oldest first; also the user's own from another device. */
  received: ChatMessage[]
  /** One of the user's own messages: it is on its way, has arrived, has failed. */
  changed: ChatMessage
  /** What was taken back by whoever had sent it: nobody may read it any more. */
  revoked: Pick<ChatMessage, 'ID' | 'conversationID'>[]
  /** The other side has read all of the user's messages in these conversations, up to the given moment. */
  readByPeer: { conversationID: string; time: number }[]
  /** The whole list, after every change of one of them. */
  conversations: Conversation[]
  /** The service has ended the session by itself: the account is in use elsewhere, or its signature has run out. */
  ended: { isExpired: boolean }
  /** Of the sandbox's calls: see `platform/calls`. */
  call: unknown
}

export type Listener<E extends keyof MessagingEvents> = (news: MessagingEvents[E]) => void

export interface ChatIdentity {
  userID: string
  userSig: string
}

/** What a call of the service fails with. */
export interface ChatRefusal {
  code: number
  /** In the service's words; may be empty. */
  message: string
}

/** The codes that pages tell apart. `outOfReach`: the service hasn't answered, or with nonsense. */
export const refusals = { outOfReach: -1, privateGroup: 10007 }

export interface ChatProfile {
  userID: string
  nick: string
  avatar: string
  /** "Gender_Type_Male", another value, or nothing. */
  gender: string
}

type ConversationKind = 'C2C' | 'GROUP' | 'SYSTEM'

export type RemindType = 'AcceptAndNotify' | 'AcceptNotNotify'

export interface Conversation {
  conversationID: string
  /** "SYSTEM": the service's own notices, which nobody answers. */
  type: ConversationKind
  /** What the user calls the other. */
  remark: string
  /** The other one, in a conversation of two. */
  userProfile?: ChatProfile
  groupProfile?: Group
  unreadCount: number
  isPinned: boolean
  remindType: RemindType
  /** Its time in seconds, and the message in one line, unless it was taken back. */
  lastMessage?: { time: number; text: string; isRevoked?: boolean }
}

/** What a card consists of: see `components/messaging/cards`. */
export interface ImCustomPayload {
  data: string
  description: string
  extension: string
}

interface ChatLocation {
  description: string
  longitude: number
  latitude: number
}

/** What happened in a group, as a line between its messages. */
export interface GroupTip {
  change: 'joined' | 'left' | 'removed' | 'profile' | 'other'
  /** The name of who did it. */
  by: string
  /** The names of those to whom it happened. */
  people: string[]
  /** The group's new name, if it was given one. */
  name?: string
}

export type MessageContent =
  | { kind: 'text'; text: string }
  /** `url` is the whole picture, `preview` one for the list. Sizes of 0 are unknown. */
  | { kind: 'image'; url: string; preview: string; width: number; height: number }
  | { kind: 'voice'; url: string; seconds: number }
  | { kind: 'video'; url: string; cover: string; seconds: number; width: number; height: number }
  | { kind: 'file'; url: string; name: string; size: number }
  | ({ kind: 'location' } & ChatLocation)
  | { kind: 'custom'; payload: ImCustomPayload }
  | { kind: 'face'; index: number; data: string }
  | ({ kind: 'tip' } & GroupTip)
  /** A notice of the service, or something that this client doesn't know. */
  | { kind: 'system'; text: string }

export type ContentOf<Kind extends MessageContent['kind']> = Extract<MessageContent, { kind: Kind }>

/** What the user sends. A `path` is one that the pickers and the recorder give. */
export type MessageDraft =
  | { kind: 'text'; text: string }
  | { kind: 'image'; path: string; width: number; height: number }
  | { kind: 'voice'; path: string; seconds: number }
  | { kind: 'video'; path: string; seconds?: number; width?: number; height?: number }
  | ({ kind: 'location' } & ChatLocation)
  | { kind: 'custom'; payload: ImCustomPayload }

/** A message is never changed inside: news of it come as a record with the same `ID`. */
export interface ChatMessage {
  /** Stays the same from `createMessage` on. */
  ID: string
  conversationID: string
  isMine: boolean
  from: string
  nick: string
  avatar: string
  /** In seconds. */
  time: number
  status: 'sending' | 'sent' | 'failed'
  /** How much of its file has been sent, from 0 to 1. */
  progress?: number
  /** Whether the other has read it, in a conversation of two. */
  isPeerRead: boolean
  content: MessageContent
}

interface HistoryPage {
  /** Oldest first. */
  messages: ChatMessage[]
  next: string
  /** Nothing is older. */
  isComplete: boolean
}

export interface Friend {
  userID: string
  /** What the user calls them. */
  remark: string
  profile: ChatProfile
}

export interface FriendRequest {
  userID: string
  nick: string
  avatar: string
  /** The user has asked; otherwise the other has. */
  isSent: boolean
  wording: string
}

export interface Group {
  groupID: string
  name: string
  avatar: string
  /** The service's kind of group, as a request to join repeats it. */
  type: string
  memberCount: number
  notification: string
}

export interface GroupMember {
  userID: string
  nick: string
  avatar: string
}
