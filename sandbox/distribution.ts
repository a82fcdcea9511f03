import type { Context } from 'hono'
import { ordersOf, purchasesOf } from './orders/book.ts'
import { fen, percent, sum, yuan } from './orders/money.ts'
import { pace } from './orders/life.ts'
import type { Order } from './orders/purchase.ts'
import { picture } from './pictures.ts'
import { found, Refusal } from './refusal.ts'
import { userByCode, userById } from './session.ts'
import { goods } from './tenant/goods.ts'
import { id } from './tenant/ids.ts'
import { daysAgo, timeText } from './tenant/time.ts'
import { isDemo, newUser, type User } from './tenant/users.ts'
import { part } from './world.ts'

/** 1: whom the distributor has brought; 2: whom those have. */
export type Level = 1 | 2

/** What the distributor earns of what such a friend pays for goods, in percent. */
const shares: Record<Level, number> = { 1: 8, 2: 3 }

/** The least that can be withdrawn, in yuan, and the banks that it goes to. */
export const withdrawMin = 10
export const banks = ['中国工商银行', '中国建设银行', '招商银行']

/** What a friend's order brings. The commission is frozen until the friend has the goods. In fen. */
interface Earning {
  level: Level
  order: Pick<Order, 'id' | 'orderNo'>
  friend: Friend
  at: string
  commission: number
  isFrozen: boolean
}
type Friend = Pick<User, 'id' | 'nickName'> & { headimgUrl: string | null }

// The demo user has been at it for a while. Friends who never sign in here, and what they have bought.

const names: Record<Level, string> = {
  1: '林小姐 阿May 老周 黄太 Echo 小鱼干 陈生 西关小妹 何姑娘 东山少爷 阿敏 小麦 江南西阿姨 梁师傅 Kiki 豆豆妈 老广 芳村花农 阿杰 苏苏 潮汕阿兄 小满妈妈 欧阳 阿珍',
  2: '阿美 李生 木木 珠江夜跑 小石头',
}
const friends = ([1, 2] as const).flatMap((level) =>
  names[level].split(' ').map((nickName, at) => ({
    level,
    id: id('user', 700 + level * 50 + at),
    nickName,
    headimgUrl: at % 12 === 7 ? null : picture('avatar', nickName, { w: 120, h: 120 }),
    sells: at % 4 === 1,
  })),
)

const pastEarnings = ([1, 2] as const).flatMap((level) => {
  const own = friends.filter((friend) => friend.level === level)
  return Array.from({ length: level === 1 ? 27 : 6 }, (_, at): Earning => {
    const days = 1.3 + at * 3.1 + level
    const number = 4000 + level * 100 + at
    return {
      level,
      order: {
        id: id('order', number * 100),
        orderNo: `MM${daysAgo(days).replaceAll(/\D/g, '')}${number}`,
      },
      friend: own[(at * 7) % own.length]!,
      at: daysAgo(days),
      commission: percent(fen(goods[(at * 7 + level) % 60]!.priceDown), shares[level]),
      isFrozen: days < 6,
    }
  })
})

// Those who register here by somebody's code.

const circle = part(() => ({ sharerOf: new Map<string, string>() }))

/** Notes by whose code the new user has come. */
export function noteSharer(c: Context, userId: string, code: string | null | undefined) {
  const sharer = code && userByCode(c, code)
  if (sharer && sharer.id !== userId) circle(c).sharerOf.set(userId, sharer.id)
}

function broughtBy(c: Context, userId: string): User[] {
  const { sharerOf } = circle(c)
  const ids = [...sharerOf].flatMap(([friend, sharer]) => (sharer === userId ? [friend] : []))
  return ids.flatMap((one) => userById(c, one) ?? []).toReversed()
}

const friendsAt = (c: Context, user: User, level: Level) => {
  const first = broughtBy(c, user.id)
  return level === 1 ? first : first.flatMap((one) => broughtBy(c, one.id))
}

const isPaid = ({ status }: Order) => ['1', '2', '3', '11', '13'].includes(status)

/** Nothing is earned by what was given back. */
const kept = ({ items }: Order) =>
  sum(
    items.map(({ paymentPrice, quantity, refundNum, isRefund }) =>
      isRefund === '1'
        ? Math.floor((fen(paymentPrice) * (quantity - refundNum)) / quantity)
        : fen(paymentPrice),
    ),
  )

/** All that the user has earned, the newest first. */
export function earningsOf(c: Context, user: User, level?: Level): Earning[] {
  const levels: Level[] = level ? [level] : [1, 2]
  const fresh = levels.flatMap((one) =>
    friendsAt(c, user, one).flatMap((friend) =>
      ordersOf(c, friend)
        .filter(({ order }) => isPaid(order))
        .map(({ purchase, order }) => ({
          level: one,
          order,
          friend,
          at: timeText(purchase.createdAt),
          commission: percent(kept(order), shares[one]),
          isFrozen: order.status !== '3',
        })),
    ),
  )
  const past = isDemo(user) ? pastEarnings.filter((one) => levels.includes(one.level)) : []
  return [...fresh, ...past].toSorted((a, b) => b.at.localeCompare(a.at))
}

export const frozenOf = (c: Context, user: User) =>
  sum(earningsOf(c, user).map(({ commission, isFrozen }) => (isFrozen ? commission : 0)))

/** Whoever has brought a buyer may sell. */
const isDistributor = (c: Context, user: User) => isDemo(user) || earningsOf(c, user).length > 0

/** `DistributionUser`; nothing for who isn't one. */
export const distributorRecord = (c: Context, user: User) =>
  isDistributor(c, user)
    ? {
        userId: user.id,
        commissionTotal: yuan(sum(earningsOf(c, user).map(({ commission }) => commission))),
        commissionWithdrawal: yuan(takenOut(c, user)),
        userInfo: { nickName: user.nickName, headimgUrl: user.headimgUrl },
      }
    : null

export function promotedBy(c: Context, user: User, level: Level) {
  const known = isDemo(user) ? friends.filter((one) => one.level === level) : []
  return [
    ...friendsAt(c, user, level).map((friend) => ({
      id: friend.id,
      nickName: friend.nickName,
      headimgUrl: friend.headimgUrl,
      distributionUser: distributorRecord(c, friend),
    })),
    ...known.map(({ id, nickName, headimgUrl, sells }) => ({
      id,
      nickName,
      headimgUrl,
      distributionUser: sells ? { userId: id } : null,
    })),
  ]
}

const others: [nickName: string | null, commissionTotal: number][] = [
  ['何姑娘', 3862.4],
  ['老周', 2751.85],
  ['西关小妹', 1608],
  ['梁师傅', 402.36],
  [null, 318.5],
  ['Kiki', 276.9],
  ['芳村花农', 204.15],
  ['黄太', 158],
  ['阿杰', 96.72],
  ['苏苏', 60],
  ['豆豆妈', 12.8],
]

/** Every distributor, the most successful first. */
export function ranking(c: Context) {
  const known = [newUser('13800138000').id, ...new Set(circle(c).sharerOf.values())]
  const own = [...new Set(known)].flatMap((one) => userById(c, one) ?? [])
  return [
    ...own.flatMap((user) => distributorRecord(c, user) ?? []),
    ...others.map(([nickName, commissionTotal], at) => ({
      userId: id('user', 600 + at),
      commissionTotal,
      commissionWithdrawal: 0,
      userInfo: nickName && { nickName, headimgUrl: picture('avatar', nickName, { w: 120, h: 120 }) },
    })),
  ].toSorted((a, b) => b.commissionTotal - a.commissionTotal)
}

/** What the user has paid for in the mall, in yuan. */
export const consumptionOf = (c: Context, user: User) =>
  yuan(
    sum(
      purchasesOf(c, user)
        .filter(({ paidAt }) => paidAt)
        .map(({ amounts }) => fen(amounts.paymentPrice)),
    ),
  )

// Withdrawals

/** What the form sends. */
export interface WithdrawalForm {
  id?: string
  applyAmount: number | string
  paymentDetail: string
  paymentMethod: string
  withdrawType: string
  remarks?: string | null
}

interface Withdrawal extends Required<WithdrawalForm> {
  userId: string
  applyAmount: number
  /** 0 under review, 1 approved, 2 refused. */
  status: 0 | 1 | 2
  verifyDetail: string
  createTime: string
  /** When somebody looks at it. */
  next: number
}

const withdrawals = part(() => {
  const userId = newUser('13800138000').id
  const paymentDetail = '招商银行 陈小满 6225 8820 1234 5678'
  const past = (number: number, days: number, more: Partial<Withdrawal>): Withdrawal => ({
    id: id('other', 7500 + number),
    userId,
    applyAmount: 0,
    paymentDetail,
    paymentMethod: '1',
    withdrawType: '1',
    remarks: '',
    status: 1,
    verifyDetail: '',
    createTime: daysAgo(days),
    next: Infinity,
    ...more,
  })
  return {
    list: [
      past(4, 0.4, { applyAmount: 30, status: 0, remarks: '周末前到账就好' }),
      past(3, 12, { applyAmount: 66.5, verifyDetail: '已打款，请留意银行短信' }),
      past(2, 26, { applyAmount: 50, status: 2, verifyDetail: '户名与卡号不符，请核对后重新申请' }),
      past(1, 48, { applyAmount: 120, verifyDetail: '已打款，请留意银行短信' }),
    ],
    count: 10,
  }
})

/** The newest first. A request with 驳回 in its remark is refused. */
export function withdrawalsOf(c: Context, user: User): Withdrawal[] {
  const own = withdrawals(c).list.filter(({ userId }) => userId === user.id)
  for (const one of own) {
    if (one.status !== 0 || Date.now() < one.next) continue
    const isRefused = one.remarks?.includes('驳回')
    one.status = isRefused ? 2 : 1
    one.verifyDetail = isRefused ? '账户信息有误，请核对后重新申请' : '已打款，请留意银行短信'
  }
  return own
}

/** In fen. What is asked for is put aside at once, and comes back if it is refused. */
const takenOut = (c: Context, user: User) =>
  sum(withdrawalsOf(c, user).map(({ status, applyAmount }) => (status === 2 ? 0 : fen(applyAmount))))

/** Takes a request, or changes one that nobody has looked at yet. */
export function withdraw(c: Context, user: User, form: WithdrawalForm): Withdrawal {
  const former = form.id
    ? found(
        withdrawalsOf(c, user).find((one) => one.id === form.id),
        '提现记录不存在',
      )
    : undefined
  if (former && former.status !== 0) throw new Refusal('该申请已审核，不能修改')
  if (!isDistributor(c, user)) throw new Refusal('您还没有分销权限')
  const amount = Number(form.applyAmount)
  if (!(amount > 0) || amount !== yuan(fen(amount))) throw new Refusal('提现金额有误')
  if (amount < withdrawMin) throw new Refusal(`最低提现金额为 ${withdrawMin} 元`)
  if (!form.paymentDetail?.trim()) throw new Refusal('请填写收款账号')
  const earned = sum(earningsOf(c, user).map(({ commission, isFrozen }) => (isFrozen ? 0 : commission)))
  const free = earned - takenOut(c, user) + fen(former?.applyAmount)
  if (fen(amount) > free) throw new Refusal(`可提现佣金不足，当前可提现 ${yuan(free)} 元`)

  const changed = {
    applyAmount: amount,
    paymentDetail: form.paymentDetail,
    paymentMethod: form.paymentMethod,
    withdrawType: form.withdrawType,
    remarks: form.remarks ?? '',
    next: Date.now() + pace.review,
  }
  if (former) return Object.assign(former, changed)
  const { list } = withdrawals(c)
  list.unshift({
    ...changed,
    id: id('other', 7500 + ++withdrawals(c).count),
    userId: user.id,
    status: 0,
    verifyDetail: '',
    createTime: timeText(Date.now()),
  })
  return list[0]!
}
