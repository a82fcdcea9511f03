/*
 * Keeps each user's purchases of a membership and sets the user's level. `buyMembership` only
 * checks the choice and registers a payment; once that is paid, the callback runs `enter`, which
 * records the purchase, hands out the joining gifts and sets the level. Purchases are made up for
 * two known phones on the first reading and kept from then on.
 */
import type { Context } from 'hono'
import { takeCoupon } from './coupons.ts'
import { awaitPayment } from './payments.ts'
import { movePoints } from './points.ts'
import { found } from './refusal.ts'
import { id } from './tenant/ids.ts'
import { grades, type Grade } from './tenant/memberships.ts'
import { timeText } from './tenant/time.ts'
import { formerMember, member, type User } from './tenant/users.ts'
import { part } from './world.ts'

interface Purchase {
  id: string
  grade: Grade
  from: number
  until: number
  outTradeNo: string
}

const day = 86_400_000

const books = part(() => ({ byUser: new Map<string, Purchase[]>(), count: 0 }))

const current = (): Purchase => ({
  id: id('other', 718),
  grade: grades[1]!,
  from: Date.now() - 5 * day,
  until: Date.now() + 25 * day,
  outTradeNo: 'VIP20261200000001',
})

/** What a user has bought, newest first. One of them was a member once, one is. */
export function purchasesOf(c: Context, user: User): Purchase[] {
  // For the former member, month 3 ran from 36 to 6 days ago and month 1 from 100 to 70, thirty
  // days each, so none is still running.
  const { byUser } = books(c)
  if (!byUser.has(user.id))
    byUser.set(
      user.id,
      user.phone !== formerMember
        ? user.phone === member
          ? [current()]
          : []
        : [3, 2, 1].map((month) => ({
            id: id('other', 710 + month),
            grade: grades[1]!,
            from: Date.now() - (132 - month * 32) * day,
            until: Date.now() - (102 - month * 32) * day,
            outTradeNo: `VIP2026${month}0800000${month}`,
          })),
    )
  return byUser.get(user.id)!
}

function enter(c: Context, user: User, grade: Grade, days: number, outTradeNo: string) {
  const purchases = purchasesOf(c, user)
  const [last] = purchases
  // More of the same goes on where the last purchase ends.
  const from = last?.grade === grade && last.until > Date.now() ? last.until : Date.now()
  // With 25 days left, another 30 of the same grade end in 55 days; another grade starts at once.
  purchases.unshift({
    id: id('other', 720 + books(c).count),
    grade,
    from,
    until: from + days * day,
    outTradeNo,
  })
  // Gifts go only to a user without a level, so this test must stay ahead of the line that sets
  // `userLevelId`; a renewal gets none.
  if (!user.userLevelId) {
    for (const { giveType, coupons = [], point } of grade.frontRis as {
      giveType: number
      coupons?: { id: string }[]
      point?: { num: number }
    }[]) {
      if (giveType !== 1) continue
      for (const coupon of coupons) takeCoupon(c, user, coupon.id)
      if (point) movePoints(c, user, point.num, '开通会员赠送')
    }
  }
  user.userLevelId = grade.id
}

/** Begins a purchase, which the cashier's requests then pay for. */
export function buyMembership(c: Context, user: User, gradeId: string, period: number) {
  const grade = found(
    grades.find((one) => one.id === gradeId),
    '该会员等级不存在',
  )
  const option = found(
    grade.upgradeConfig.find((one) => one.period === period),
    '该会员时长不存在',
  )
  const outTradeNo = `VIP${timeText(Date.now()).replaceAll(/\D/g, '')}${++books(c).count}`
  // The grade's own length in days is multiplied by the number of periods bought. Nothing is
  // recorded until this runs.
  const paid = () => enter(c, user, grade, grade.period * period, outTradeNo)
  awaitPayment(c, user, { no: outTradeNo, amount: option.price, paid })
  return outTradeNo
}
