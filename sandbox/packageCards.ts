/*
 * Keeps package cards, whose items count the uses left of a service, in one book with the gifts
 * that are under way. Selling adds cards; giving takes uses off an item and leaves a gift in the
 * book, which receiving, taking back or the end of a day removes. No timer runs: late gifts go
 * back when somebody's cards are read or a gift is looked up. `payersFor` puts these cards and the
 * wallet's recharge cards behind the same `use` function, so that a booking can be paid with
 * either.
 */
import type { Context } from 'hono'
import { found, Refusal } from './refusal.ts'
import { goods, goodsById, type Spu } from './tenant/goods.ts'
import { id } from './tenant/ids.ts'
import { timeText } from './tenant/time.ts'
import { newUser, type User } from './tenant/users.ts'
import { walletOf } from './wallet.ts'
import { part } from './world.ts'

/** One service of a card: `left` -1 means as often as one likes. */
interface CardItem {
  id: string
  spu: Spu
  left: number
  all: number
}

export interface PackageCard {
  id: string
  userId: string
  name: string
  picUrl: string
  /** 0: for good. */
  until: number
  /** Empty: every shop. */
  shopIds: string[]
  items: CardItem[]
  /** Who has been given something of it, for the list of gifts. */
  isGift?: boolean
}

interface Gift {
  /**
   * The giver's own item, not a copy, so that `putBack` can raise its `left`.
   */
  item: CardItem
  card: PackageCard
  num: number
  at: number
}

/**
 * In milliseconds, like `Date.now()`.
 */
const day = 86_400_000
const demoId = newUser('13800138000').id

type NewId = () => string

/** What goods that hold services give their buyer. */
function cardOf(newId: NewId, spu: Spu, userId: string, at: number): PackageCard {
  // Callers must have checked that the goods have a `packageExp`. Its `effectiveValue` counts days
  // from `at`; without one the card has no end.
  const { spus = [], effectiveValue } = spu.packageExp!
  return {
    id: newId(),
    userId,
    name: spu.name,
    picUrl: spu.picUrls[0]!,
    until: effectiveValue ? at + Number(effectiveValue) * day : 0,
    shopIds: [spu.shopId],
    items: spus.map((one) => ({ id: newId(), spu: goodsById(one.id)!, left: one.count, all: one.count })),
  }
}

/** The demo user has one that is half used, one without an end, and one that is over. */
function demoCards(newId: NewId): PackageCard[] {
  const sold = goods.find(({ packageExp }) => packageExp)!
  const [massage] = goods.filter(({ name }) => name.startsWith('肩颈舒缓'))
  const now = Date.now()
  const season = cardOf(newId, sold, demoId, now - 120 * day)
  season.items[0]!.left = 2
  const friends = cardOf(newId, sold, demoId, now)
  // Replaces the items that `cardOf` made, so this card holds a single service without a limit.
  Object.assign(friends, {
    name: '老街坊肩颈卡',
    until: 0,
    shopIds: [],
    picUrl: massage!.picUrls[0],
    items: [{ id: newId(), spu: massage!, left: -1, all: -1 }],
  })
  // Over only as long as the goods' term is shorter than 400 days, for its uses are untouched.
  const over = cardOf(newId, sold, demoId, now - 400 * day)
  return [season, friends, over]
}

/**
 * Cards and their items draw ids from the same counter, so no two of them share a number.
 */
const book = part(() => {
  let count = 0
  const newId = () => id('packageCard', ++count)
  return { newId, cards: demoCards(newId), gifts: [] as Gift[] }
})

/**
 * An item without a limit stays at -1; adding to it would turn it into a counted one.
 */
const putBack = ({ item, num }: Gift) => {
  if (item.left >= 0) item.left += num
}

/** What nobody has received within a day goes back. */
function returnGifts(c: Context) {
  const { gifts } = book(c)
  // `filter` makes a new array, so that splicing `gifts` inside the loop skips nothing.
  for (const gift of gifts.filter(({ at }) => at + day < Date.now())) {
    putBack(gift)
    gifts.splice(gifts.indexOf(gift), 1)
  }
}

/**
 * Late gifts are returned first, so the counts are current. The list also holds cards that are
 * over and the giver's `isGift` records.
 */
export function packageCardsOf(c: Context, user: User) {
  returnGifts(c)
  return book(c).cards.filter(({ userId }) => userId === user.id)
}

/**
 * A `left` of -1 is truthy and never counts as used up. A card without items is over.
 */
export const isOver = ({ until, items }: PackageCard) =>
  Boolean(until && until < Date.now()) || items.every(({ left }) => !left)

/** Gives the buyer the cards that a purchase holds. */
export function sellCards(c: Context, userId: string, spuIds: string[]) {
  const { cards, newId } = book(c)
  // An id that occurs twice gives two cards; goods without a package are skipped.
  for (const spuId of spuIds) {
    const spu = goodsById(spuId)
    if (spu?.packageExp) cards.unshift(cardOf(newId, spu, userId, Date.now()))
  }
}

function itemOf(c: Context, user: User, itemId: string) {
  for (const card of packageCardsOf(c, user)) {
    const item = card.items.find((one) => one.id === itemId)
    if (item) return { card, item }
  }
  throw new Refusal('套餐卡不存在')
}

/** Sends uses to a friend, who has a day to receive them. */
export function giveUses(c: Context, user: User, itemId: string, num: number) {
  const { card, item } = itemOf(c, user, itemId)
  // `!(num >= 1)` refuses NaN too, which `num < 1` would let pass. With 3 left, 3 can be given and
  // 4 can't; with -1 there is no upper bound.
  if (isOver(card) || !(num >= 1) || (item.left >= 0 && num > item.left)) throw new Refusal('可转赠次数不足')
  // The uses leave the card at once, so they can't be spent while the gift is waiting.
  if (item.left > 0) item.left -= num
  book(c).gifts.push({ item, card, num, at: Date.now() })
  return { goodsPackageDetailId: item.id, giveNum: num, goodsPackageId: card.id }
}

/**
 * A gift is known by its item and number alone; of two equal ones the older is found, as new ones
 * are pushed to the end.
 */
const giftBy = (c: Context, itemId: string, num: number) => {
  returnGifts(c)
  return found(
    book(c).gifts.find((one) => one.item.id === itemId && one.num === num),
    '该套餐卡已被领取或已返还',
  )
}

export function takeBackUses(c: Context, user: User, itemId: string, num: number) {
  const gift = giftBy(c, itemId, num)
  if (gift.card.userId !== user.id) throw new Refusal('套餐卡不存在')
  putBack(gift)
  book(c).gifts.splice(book(c).gifts.indexOf(gift), 1)
}

export function receiveUses(c: Context, user: User, itemId: string, num: number) {
  const gift = giftBy(c, itemId, num)
  if (gift.card.userId === user.id) throw new Refusal('不能领取自己送出的套餐卡')
  const { cards, gifts, newId } = book(c)
  gifts.splice(gifts.indexOf(gift), 1)
  // The new item counts exactly `num` uses, even when the giver's has no limit.
  const given = { ...gift.item, id: newId(), left: num, all: num }
  cards.unshift({ ...gift.card, id: newId(), userId: user.id, items: [given] })
  // The giver's record, since `userId` stays that of `gift.card`. It has an item of its own, so
  // what the receiver uses doesn't show in it, and `payersFor` leaves it out.
  cards.push({ ...gift.card, id: newId(), items: [{ ...given, id: newId() }], isGift: true })
}

/** Package cards and recharge cards alike: whatever can pay for one booking. */
interface Payer {
  id: string
  packageName: string
  /** Takes one use, or gives it back. */
  use: (uses: 1 | -1) => void
}

/**
 * The `id` is the item's for a package card but the card's for a recharge card. End times are
 * compared as text, so they must be written as `timeText` writes them.
 */
export function payersFor(c: Context, user: User, spuId: string): Payer[] {
  const ofPackages = packageCardsOf(c, user)
    .filter((card) => !card.isGift && !isOver(card))
    .flatMap(({ name, items }) =>
      items
        .filter(({ spu, left }) => spu.id === spuId && left)
        .map((item) => ({
          id: item.id,
          packageName: `${name}（${item.left < 0 ? '不限次' : `剩 ${item.left} 次`}）`,
          use: (uses: 1 | -1) => {
            if (item.left >= 0) item.left -= uses
          },
        })),
    )
  const ofCards = walletOf(c, user.id).cards.flatMap(({ id: cardId, name, endTime, services }) =>
    services
      .filter(({ rightId, num }) => rightId === spuId && num && (!endTime || endTime > timeText(Date.now())))
      .map((service) => ({
        id: cardId,
        packageName: name,
        use: (uses: 1 | -1) => {
          // From `num` 1 a use leaves 0, and giving it back makes 1 again, which is why `uses < 0`
          // passes at 0. A negative `num` never changes, while `used` moves in every case.
          if (service.num > 0 || uses < 0) service.num -= service.num < 0 ? 0 : uses
          service.used += uses
        },
      })),
  )
  return [...ofPackages, ...ofCards]
}

/**
 * Looks among those that can pay at this moment, so a used-up item is not found.
 */
export const payerBy = (c: Context, user: User, spuId: string, payerId: string) =>
  found(
    payersFor(c, user, spuId).find((one) => one.id === payerId),
    '该套餐卡不能用于此服务',
  )
