/*
 * Sells cards and passes them from one user to another. buyCard only asks for payment; the card
 * comes into being in the paid callback, which fills it, puts it first in the buyer's wallet and
 * hands out the coupons and points. A given card leaves the wallet and waits among the desk's
 * gifts under its own id, until receiveCard moves it into the wallet of whoever names that id.
 */
import type { Context } from 'hono'
import { takeCoupon } from './coupons.ts'
import { fen } from './orders/money.ts'
import { awaitPayment } from './payments.ts'
import { movePoints } from './points.ts'
import { found, Refusal } from './refusal.ts'
import { id } from './tenant/ids.ts'
import { cardOfShop, soldCard, type SoldCard } from './tenant/rechargeCards.ts'
import { timeText } from './tenant/time.ts'
import { newUser, type User } from './tenant/users.ts'
import { moveCard, walletOf, type RechargeCard } from './wallet.ts'
import { part } from './world.ts'

interface Gift {
  card: RechargeCard
  from: string
}

const day = 86_400_000

/**
 * Starts with nothing on it; buyCard books the balance afterwards. An effectiveValue of 30 ends
 * the card 30 days from now, and 0 leaves endTime empty.
 */
const freshCard = (number: number, sold: SoldCard): RechargeCard => ({
  id: id('other', number),
  name: sold.name,
  left: 0,
  endTime: sold.effectiveValue ? timeText(Date.now() + sold.effectiveValue * day) : '',
  movements: [],
  sold,
  services: sold.services.map((one) => ({ ...one, used: 0 })),
})

/** A card that a neighbour has sent, for whoever opens the link. */
const waitingGift = () => freshCard(990, cardOfShop(4, 4))

const desk = part(() => ({
  bought: 0,
  gifts: new Map<string, Gift>([
    [id('other', 990), { card: waitingGift(), from: newUser('13800138001').id }],
  ]),
}))

/** Begins a purchase, which the cashier's requests then pay for. */
export function buyCard(c: Context, user: User, cardId: string) {
  const sold = found(soldCard(cardId), '该卡项不存在或已下架')
  // Counts up before payment, so unpaid purchases use up numbers too. It keeps two orders of the
  // same moment apart.
  const number = ++desk(c).bought
  const no = `CZK${timeText(Date.now()).replaceAll(/\D/g, '')}${number}`
  awaitPayment(c, user, {
    no,
    amount: sold.amount,
    paid: () => {
      const card = freshCard(2000 + number, sold)
      const balance = fen(sold.balance) + fen(sold.giveAmount)
      if (balance) moveCard(card, balance, '购买充值卡')
      walletOf(c, user.id).cards.unshift(card)
      for (const { coupons, rights, risType } of sold.ris) {
        for (const coupon of coupons) takeCoupon(c, user, coupon.id)
        if (risType === 2) movePoints(c, user, rights[0]!.num, '购卡赠送')
      }
    },
  })
  return no
}

export const ownCard = (c: Context, user: User, cardId: string | undefined) =>
  found(
    walletOf(c, user.id).cards.find((one) => one.id === cardId),
    '充值卡不存在',
  )

/** Services that a friend could still use. A balance stays with its owner. */
export const givable = ({ sold, services }: RechargeCard) =>
  sold.cardType === 1 ? 0 : services.filter(({ num }) => num).length

export function giveCard(c: Context, user: User, cardId: string | undefined) {
  const card = ownCard(c, user, cardId)
  if (!givable(card)) throw new Refusal('该卡不能转赠')
  const { cards } = walletOf(c, user.id)
  // Taken out before it is put among the gifts, so the card is in one place at a time.
  cards.splice(cards.indexOf(card), 1)
  desk(c).gifts.set(card.id, { card, from: user.id })
}

/** Who has sent a card may take it back by the same link. */
export function receiveCard(c: Context, user: User, cardId = '') {
  const { gifts } = desk(c)
  const { card } = found(gifts.get(cardId), '该卡已被领取')
  // The first to ask gets the card; a second request finds no entry and is refused.
  gifts.delete(cardId)
  walletOf(c, user.id).cards.unshift(card)
}
