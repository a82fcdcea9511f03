/*
 * Turns the payloads of custom messages into card models, and builds such payloads for sending.
 * `data` names the kind and `extension` holds the fields as JSON; where `data` names no known
 * kind, it is itself parsed as the note of a call. Values pass through small converters, so a
 * broken payload still gives a model with all its fields. The builders at the end and the readers
 * share their field names: a change to one side needs the same change on the other.
 */
import { t } from '@/app/translator'
import { readJson } from '@/platform/json'
import type { ChatMessage, ImCustomPayload } from '@/platform/messaging'
import { isObject } from '@/utils/isObject'
import { lengthOf } from '../calls/lengthOf'

/** What the cards of the chat tell, read from their payloads: the one place that knows the format. */

export interface OrderCard {
  title: string
  orderNo: string
  orderParentId: string
  orderId: string
  orderTime: string
  goods: { picUrl: string; title: string; quantity: number | string; price: number | string }[]
}

export interface GoodsCard {
  title: string
  imageUrl: string
  price: number | string
  goods_id: string
}

/** Something to read or to watch: the first of the ids that isn't empty says what. */
export interface ContentCard {
  title: string
  describe: string
  imageUri: string
  articleId: string
  dynamicId: string
  videoId: string
  /** The author of a post. */
  user_id: string
}

/**
 * `kind` decides which fields are there. `isCallNote` goes by the ending "Calling", so a new kind
 * with that ending would count as a call.
 */
export type CardModel =
  | ({ kind: 'order' } & OrderCard)
  | ({ kind: 'goods'; description: string } & GoodsCard)
  | ({ kind: 'article' | 'dynamic' | 'video' } & ContentCard)
  | { kind: 'evaluation'; title: string; score: number; comment: string }
  | { kind: 'consultion'; title: string; item: { key: string }[]; description: string }
  | { kind: 'group_create'; text: string }
  | { kind: 'c2cCalling' | 'groupCalling'; text: string }
  | { kind: 'notSupport'; text: string }

type Fields = Record<string, unknown>

/** The record that a text holds; an empty one for a text that holds none. */
export function recordOf(text: unknown): Fields {
  if (typeof text !== 'string') return {}
  try {
    // `textOf` can only pass on the digits it gets, so the exactness of a long unquoted id rests
    // on `readJson`.
    const value = readJson(text)
    // Texts such as "null" or "5" are valid JSON but hold no record.
    return isObject(value) ? value : {}
  } catch {
    return {}
  }
}

const isPlain = (value: unknown) => typeof value === 'string' || typeof value === 'number'
/**
 * Null, booleans and objects become an empty text, so no card shows "undefined" or "[object
 * Object]".
 */
export const textOf = (value: unknown) => (isPlain(value) ? String(value) : '')
/**
 * Keeps a text as it came, so "39.90" doesn't lose its last zero; only an empty or unusable value
 * becomes 0.
 */
const sumOf = (value: unknown) => (isPlain(value) && value !== '' ? (value as string | number) : 0)
/**
 * Drops entries that are no records, so the readers can take fields from each entry without a
 * check.
 */
const listOf = (value: unknown): Fields[] => (Array.isArray(value) ? value.filter(isObject) : [])

/**
 * The keys are the values of `data` as they travel, so renaming one makes messages already sent
 * unreadable.
 */
const readers: Record<string, (fields: Fields, payload: ImCustomPayload) => CardModel> = {
  order: ({ title, orderNo, orderParentId, orderId, orderTime, goods }) => ({
    kind: 'order',
    title: textOf(title),
    orderNo: textOf(orderNo),
    orderParentId: textOf(orderParentId),
    orderId: textOf(orderId),
    orderTime: textOf(orderTime),
    goods: listOf(goods).map(({ picUrl, title, quantity, price }) => ({
      picUrl: textOf(picUrl),
      title: textOf(title),
      quantity: sumOf(quantity),
      price: sumOf(price),
    })),
  }),
  // The description comes from the payload itself, not from the fields in `extension`.
  goods: ({ title, imageUrl, price, goods_id }, { description }) => ({
    kind: 'goods',
    description: textOf(description),
    title: textOf(title),
    imageUrl: textOf(imageUrl),
    price: sumOf(price),
    goods_id: textOf(goods_id),
  }),
  article: (fields) => ({ kind: 'article', ...contentOf(fields) }),
  dynamic: (fields) => ({ kind: 'dynamic', ...contentOf(fields) }),
  video: (fields) => ({ kind: 'video', ...contentOf(fields) }),
  // The score is rounded and kept within 0 to 5: 3.6 gives 4, "900000000" gives 5, and a text that
  // is no number gives 0. The title travels as the payload's description, where `evaluationCard`
  // puts it.
  evaluation: ({ score, comment }, { description }) => ({
    kind: 'evaluation',
    title: textOf(description),
    score: Math.min(5, Math.max(0, Math.round(Number(sumOf(score))) || 0)),
    comment: textOf(comment),
  }),
  // Unlike goods and evaluations, this kind has its description among the fields of `extension`.
  consultion: ({ title, item, description }) => ({
    kind: 'consultion',
    title: textOf(title),
    item: listOf(item).map(({ key }) => ({ key: textOf(key) })),
    description: textOf(description),
  }),
  // Here `extension` is the text to show, taken raw, so it needn't be JSON.
  group_create: (_, { extension }) => ({ kind: 'group_create', text: textOf(extension) }),
}

/**
 * Ids that weren't sent become empty texts, which lets a caller look for the first one that isn't
 * empty.
 */
const contentOf = (fields: Fields): ContentCard => ({
  title: textOf(fields.title),
  describe: textOf(fields.describe),
  imageUri: textOf(fields.imageUri),
  articleId: textOf(fields.articleId),
  dynamicId: textOf(fields.dynamicId),
  videoId: textOf(fields.videoId),
  user_id: textOf(fields.user_id),
})

const switches: Record<string, string> = { switchToAudio: 'chat.toAudio', switchToVideo: 'chat.toVideo' }

/** What a note of the calling service says. */
function callText({ actionType, groupID, data }: Fields): string {
  // The note's `data` is JSON text with `call_end` in it; the `data` inside that may be a record
  // or once more JSON text.
  const { call_end, data: inner } = recordOf(data)
  const { cmd } = isObject(inner) ? inner : recordOf(inner)
  const switched = switches[textOf(cmd)]
  switch (Number(actionType)) {
    case 1:
      // Comes before the length, so a note with a `groupID` never shows one.
      if (groupID) return t('chat.callEnded')
      // The check for a plain value matters: `Number(null)` and `Number('')` are 0 and would read
      // as a call of length 00:00. Seconds become milliseconds for `lengthOf`: 75 gives 75000,
      // shown as 01:15.
      if (isPlain(call_end) && call_end !== '' && Number(call_end) >= 0)
        return t('chat.callLength') + lengthOf(Number(call_end) * 1000)
      return t(switched ?? 'chat.callBegun')
    case 2:
      return t('chat.callCancelled')
    case 3:
      return t(switched ?? 'chat.callAnswered')
    case 4:
      return t('chat.callRefused')
    case 5:
      return t(switched ?? 'chat.callMissed')
    // An unknown action still makes a calling card, with an empty text.
    default:
      return ''
  }
}

/** Reads the card of a message. What can't be read says so, in the card itself. */
export function readCard(
  { conversationID }: Pick<ChatMessage, 'conversationID'>,
  payload: ImCustomPayload,
): CardModel {
  const { data, extension } = payload
  // Asks for own keys only, since `data` comes with the message and may be a name like
  // "constructor" that objects inherit.
  if (Object.hasOwn(readers, data)) return readers[data]!(recordOf(extension), payload)
  const note = recordOf(data)
  // A text that is no JSON gives an empty record, whose `businessID` becomes NaN and so ends here
  // too.
  if (Number(note.businessID) !== 1) return { kind: 'notSupport', text: t('chat.unknownCard') }
  return {
    kind: conversationID.startsWith('GROUP') ? 'groupCalling' : 'c2cCalling',
    text: callText(note),
  }
}

/** Whether a message only tells of a call. */
export const isCallNote = (message: ChatMessage) =>
  message.content.kind === 'custom' && readCard(message, message.content.payload).kind.endsWith('Calling')

/**
 * `JSON.stringify` leaves out undefined fields, such as ids that weren't given; the readers turn
 * them into empty texts again.
 */
const card = (data: string, extension: object, description = ''): ImCustomPayload => ({
  data,
  description,
  extension: JSON.stringify(extension),
})

/**
 * Picks the fields by name, so whatever else the caller's order carries isn't sent; the entries of
 * `goods` go whole.
 */
export const orderCard = ({ title, orderNo, orderParentId, orderId, orderTime, goods }: OrderCard) =>
  card('order', { title, orderNo, orderParentId, orderId, orderTime, goods }, '发送订单')

export const goodsCard = (goods: GoodsCard, description = '') => card('goods', goods, description)

/** A card for something to read or to watch; `ids` names it. */
export const contentCard = (
  kind: 'article' | 'dynamic' | 'video',
  { title, describe, imageUri }: Pick<ContentCard, 'title' | 'describe' | 'imageUri'>,
  ids: Partial<Pick<ContentCard, 'articleId' | 'dynamicId' | 'videoId' | 'user_id'>>,
) => card(kind, { title, describe, imageUri, ...ids })

export const evaluationCard = (score: number, comment: string, title: string) =>
  card('evaluation', { score, comment }, title)
