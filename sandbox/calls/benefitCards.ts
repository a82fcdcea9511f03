/*
 * Keeps users' benefit cards and the gifts made of them, and answers the calls that list,
 * activate, give away, take back and receive them. A card that is given leaves its owner's list
 * and waits inside a gift; taking it back or receiving it puts the same object into a user's list
 * again. Both the lists and the gifts come from desk, and the handlers change them in place. The
 * gift stays on record afterwards with its new giveStatus.
 */
import type { Context } from 'hono'
import type { Calls } from '../index.ts'
import { picture } from '../pictures.ts'
import { found, Refusal } from '../refusal.ts'
import { ok, paged } from '../reply.ts'
import { forUser } from '../session.ts'
import { id } from '../tenant/ids.ts'
import { newUser, type User } from '../tenant/users.ts'
import { part } from '../world.ts'

/** `BenefitCardRecord` */
interface Card {
  id: string
  cardName: string
  picUrls: string[]
  /** 0 not activated, 1 not used, 2 used. */
  status: number
  cardEffectiveType: number
  expiration: number | string | null
  couponInfos: { name: string; usage_count: number; count: number }[]
  cardPassword: string
  transferRule: number
  cardTransfer: number
}

interface Gift {
  card: Card
  from: string
  /** 0 taken back, 1 waiting, 2 expired, 3 received. */
  giveStatus: number
  giveName: string | null
}

const kinds = [
  {
    name: '街坊下午茶卡',
    tone: 'gift.honey',
    uses: [
      ['手冲咖啡', 5],
      ['现烤点心', 5],
    ],
  },
  {
    name: '四季花束卡',
    tone: 'gift.blush',
    uses: [
      ['当季花束', 4],
      ['花瓶租借', 1],
    ],
  },
  { name: '素白护理体验卡', tone: 'gift.lilac', uses: [['补水护理', 3]] },
  {
    name: '手作体验卡',
    tone: 'gift.sage',
    uses: [
      ['花艺课', 2],
      ['陶艺课', 2],
    ],
  },
] as const

/**
 * Builds a sample card whose details all follow from its number, so the same number gives the same
 * card. Number 2 with status 1 takes the third kind, cardEffectiveType 3 and the fixed end date,
 * and its 3 uses become ceil(3 / 2) = 2 left. A used card has 0 left and one not yet activated has
 * them all. Even for number 0 the product behind cardPassword has six digits, so the slice is
 * never short. Fields in change win over the derived ones.
 */
function card(number: number, status: number, change: Partial<Card> = {}): Card {
  const { name, tone, uses } = kinds[number % kinds.length]!
  const [drawing, colour] = tone.split('.') as [string, string]
  return {
    id: id('other', 3000 + number),
    cardName: name,
    picUrls: [picture(drawing, colour)],
    status,
    cardEffectiveType: 1 + (number % 3),
    expiration: [null, 90, '2027-12-31'][number % 3]!,
    couponInfos: uses.map(([name, count]) => ({
      name,
      usage_count: status === 2 ? 0 : status === 1 ? Math.ceil(count / 2) : count,
      count,
    })),
    cardPassword: `MML${String(73_519 * (number + 3)).slice(-6)}`,
    transferRule: 1,
    cardTransfer: number % 2,
    ...change,
  }
}

/**
 * The demo user starts with 13 cards, numbers 0 to 12, in which all three statuses occur. Gifts
 * use numbers from 20 up, so their ids don't meet those of the cards held.
 */
const desk = part(() => {
  const demo = newUser('13800138000')
  return {
    byUser: new Map<string, Card[]>([
      [
        demo.id,
        [
          card(0, 0),
          card(1, 0),
          card(2, 1),
          card(3, 2),
          ...Array.from({ length: 9 }, (_, at) => card(4 + at, 1 + (at % 2))),
        ],
      ],
    ]),
    gifts: [
      { card: card(20, 0), from: demo.id, giveStatus: 1, giveName: null },
      { card: card(21, 0), from: demo.id, giveStatus: 3, giveName: '街坊8001' },
      { card: card(22, 0), from: demo.id, giveStatus: 2, giveName: null },
      // What a neighbour has sent.
      { card: card(30, 0), from: newUser('13800138001').id, giveStatus: 1, giveName: null },
    ] as Gift[],
  }
})

/**
 * Stores the list back even when it was just created. Callers splice and unshift the returned
 * array, and a first card received by a new user would otherwise be lost.
 */
function cardsOf(c: Context, user: User) {
  const { byUser } = desk(c)
  const cards = byUser.get(user.id) ?? []
  byUser.set(user.id, cards)
  return cards
}
const ownCard = (c: Context, user: User, cardId: string | undefined) =>
  found(
    cardsOf(c, user).find((one) => one.id === cardId),
    '权益卡不存在',
  )
/**
 * Looks only at gifts with giveStatus 1. A card that was taken back and given again has several
 * gifts with the same card id, and the closed ones must not be found.
 */
const waiting = (c: Context, cardId: string | undefined) =>
  found(
    desk(c).gifts.find((gift) => gift.card.id === cardId && gift.giveStatus === 1),
    '该权益卡已被领取或已收回',
  )

const calls: Calls = (app) => {
  // With isGive=1 the list holds the gifts the user has sent, and status carries the giveStatus
  // instead of the card's own. The card is copied for this, as the same object may already be in
  // the receiver's list.
  app.get(
    '/mallapi/benefitCard/page',
    forUser((c, user) =>
      paged(
        c,
        c.req.query('isGive') === '1'
          ? desk(c)
              .gifts.filter(({ from }) => from === user.id)
              .map(({ card, giveStatus, giveName }) => ({
                ...card,
                giveStatus,
                giveName,
                status: giveStatus,
              }))
          : cardsOf(c, user),
      ),
    ),
  )
  app.put(
    '/mallapi/benefitCard/activation',
    forUser(async (c, user) => {
      const { id, cardPassword } = await c.req.json<{ id: string; cardPassword: string }>()
      const own = ownCard(c, user, id)
      // Any status but 0 means that the card was activated before, so this step can't be repeated.
      if (own.status) throw new Refusal('该权益卡已激活')
      if (own.cardPassword !== cardPassword) throw new Refusal('卡密不正确')
      own.status = 1
      return ok(c, true)
    }),
  )
  app.post(
    '/mallapi/benefitCard/launch',
    forUser(async (c, user) => {
      const own = ownCard(c, user, (await c.req.json<{ id: string }>()).id)
      if (own.status || own.transferRule !== 1) throw new Refusal('该权益卡不能转赠')
      const cards = cardsOf(c, user)
      // The card must leave the list as the gift is made, or it could be activated while it waits.
      // indexOf finds it because cardsOf returns the same array that ownCard searched.
      cards.splice(cards.indexOf(own), 1)
      desk(c).gifts.unshift({ card: own, from: user.id, giveStatus: 1, giveName: null })
      return ok(c, true)
    }),
  )
  app.post(
    '/mallapi/benefitCard/cancelLaunch',
    forUser(async (c, user) => {
      const gift = waiting(c, (await c.req.json<{ id: string }>()).id)
      if (gift.from !== user.id) throw new Refusal('该权益卡不是您送出的')
      gift.giveStatus = 0
      cardsOf(c, user).unshift(gift.card)
      return ok(c, true)
    }),
  )
  app.post(
    '/mallapi/benefitCard/receive',
    forUser(async (c, user) => {
      const gift = waiting(c, (await c.req.json<{ id: string }>()).id)
      // The giver has to use cancelLaunch, which closes the gift as taken back instead of
      // received.
      if (gift.from === user.id) throw new Refusal('不能领取自己送出的权益卡')
      gift.giveStatus = 3
      gift.giveName = user.nickName
      cardsOf(c, user).unshift(gift.card)
      return ok(c, true)
    }),
  )
  // Only digits match as an id, so words such as page can't be taken for one.
  app.get(
    '/mallapi/benefitCard/:id{\\d+}',
    forUser((c, user) => ok(c, ownCard(c, user, c.req.param('id')))),
  )
}
export default calls
