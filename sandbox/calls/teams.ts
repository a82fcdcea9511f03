/*
 * Reports how a user's team sells: the people brought in, the sales by period, the commission, and
 * the assets. Most routes take the user from whoIn, fetch sales or earnings, narrow them with a
 * predicate from within, and format sums with yuan only at the end. A rewardType of 0 marks direct
 * sales, which several figures count apart from those of the whole team. Everything is derived on
 * request; nothing here changes state.
 */
import type { Context } from 'hono'
import { das, dasPage, whoIn } from '../das.ts'
import type { Calls } from '../index.ts'
import { sum, yuan } from '../orders/money.ts'
import { ok } from '../reply.ts'
import { forUser, userById } from '../session.ts'
import {
  boughtBy,
  broughtBy,
  faceOf,
  leadersBelow,
  paidFor,
  salesOf,
  within,
  type Member,
  type Sale,
} from '../teams.ts'
import { picture } from '../pictures.ts'
import { shops } from '../tenant/shops.ts'
import { timeText } from '../tenant/time.ts'
import { walletOf } from '../wallet.ts'
import { earningsOf, incomeOf } from '../withdrawals.ts'

/**
 * Keeps the date of the time text, its first ten characters, such as 2024-05-17.
 */
const dayOf = (at: number) => timeText(at).slice(0, 10)

/** What the pages of fans and of agents know of somebody. */
function brought(c: Context, member: Member) {
  // What the member bought gives the order count, the amount and the reward; whom the member
  // brought gives the children below.
  const bought = boughtBy(c, member.id)
  const own = broughtBy(c, member.id)
  // Fans are those brought in who are not agents, so they are found by subtraction: five people
  // with two agents leave three fans.
  const agents = own.filter(({ isAgent }) => isAgent).length
  return {
    info: {
      member: {
        uid: member.id,
        name: member.name,
        avatar: member.avatar,
        level: member.isAgent ? 1 : null,
        time: Math.floor(member.joinedAt / 1000),
      },
      time: dayOf(member.joinedAt),
    },
    order: { created: bought.length, cancel: 0, amount: yuan(paidFor(bought)) },
    children: { directFansCnt: own.length - agents, directAgentCnt: agents },
    money: yuan(sum(bought.map(({ reward }) => reward))),
  }
}

const calls: Calls = (app) => {
  // Makes the handler for either list. Both start from the same people and differ only in the
  // isAgent they keep, so nobody stands in both.
  const circle = (wantsAgents: boolean) => (c: Context) =>
    das(c, {
      details: broughtBy(c, whoIn(c))
        .filter(({ isAgent }) => isAgent === wantsAgents)
        .map((member) => brought(c, member)),
    })
  app.get('/das/perf/:user/fans', circle(false))
  app.get('/das/perf/:user/agent', circle(true))

  app.get('/das/perf/:user/stat/:period', (c) => {
    const userId = whoIn(c)
    // One predicate for the whole reply, so the user's own figures and those of each agent cover
    // the same period.
    const isAsked = within(c.req.param('period'))
    const sales = salesOf(c, userId).filter(isAsked)
    // The team amount counts all sales of the period, while the sales amount and the order count
    // use only these direct ones.
    const direct = sales.filter(({ rewardType }) => rewardType === 0)
    return das(c, {
      self: {
        user: { member: { uid: userId, ...faceOf(c, userId), level: 2 }, time: null },
        performance: {
          teamAmount: yuan(paidFor(sales)),
          salesAmount: yuan(paidFor(direct)),
          agentOrderCnt: direct.length,
        },
      },
      details: broughtBy(c, userId)
        .filter(({ isAgent }) => isAgent)
        .map((member) => {
          const { info } = brought(c, member)
          // An agent's team amount joins what the agent bought with the sales credited to the
          // agent, both within the period.
          const ofTeam = [...boughtBy(c, member.id), ...salesOf(c, member.id)].filter(isAsked)
          return { user: info, performance: { teamAmount: yuan(paidFor(ofTeam)) } }
        }),
    })
  })
  app.get('/das/agent/:user/overall', (c) => {
    // Direct sales of all time, as this address has no period.
    const direct = salesOf(c, whoIn(c)).filter(({ rewardType }) => rewardType === 0)
    return das(c, { totalSalesAmount: yuan(paidFor(direct)) })
  })
  app.get('/das/front/points/:user/details/:period', (c) =>
    dasPage(
      c,
      salesOf(c, whoIn(c))
        .filter(({ rewardType }) => rewardType === 0)
        .filter(within(c.req.param('period')))
        .map((sale) => ({
          order_id: sale.id,
          uid: sale.buyer.id,
          orderPrice: yuan(sale.paid),
          orderBizId: sale.orderNo,
          updatedTime: sale.time,
          status: sale.state ? 1 : 0,
        })),
    ),
  )

  // Commission.
  const rewardsOf = (c: Context): Sale[] => {
    // Without a withdrawStatus the value is -1 and every state passes; a 0 in the query is a real
    // state and is kept as a filter.
    const wanted = Number(c.req.query('withdrawStatus') ?? -1)
    return earningsOf(c, whoIn(c)).filter(({ state }) => wanted === -1 || state === wanted)
  }
  // Adds the rewards first and formats once, so the total does not suffer from rounded parts.
  const rewardIn = (sales: Sale[]) => yuan(sum(sales.map(({ reward }) => reward)))
  // The month must be digits to match. The total and the count come from the same filtered sales,
  // so they agree.
  app.get('/das/reward/:user/summary/:month{\\d+}', (c) => {
    const sales = rewardsOf(c).filter(within(c.req.param('month')))
    return das(c, { totalReward: rewardIn(sales), orderCnt: sales.length })
  })
  app.get('/das/reward/:user/total', (c) => das(c, { total: rewardIn(rewardsOf(c)) }))
  app.get('/das/reward/:user/details/:month', (c) => {
    // Stays a text until the comparison: the text 0 is truthy, so asking for type 0 filters,
    // whereas the number 0 would look like no type at all.
    const type = c.req.query('type')
    return dasPage(
      c,
      rewardsOf(c)
        .filter(within(c.req.param('month')))
        .filter(({ rewardType }) => !type || rewardType === Number(type))
        .map((sale) => ({
          id: sale.id,
          info: { uid: sale.buyer.id, name: sale.buyer.name },
          reward: yuan(sale.reward),
          orderId: sale.orderNo,
          orderPrice: yuan(sale.paid),
          orderStatus: sale.state,
          rewardType: sale.rewardType,
          orderTime: sale.time,
        })),
    )
  })
  app.get('/app/static/awardTypeForApp', (c) =>
    das(c, [
      { id: 0, name: '推荐奖' },
      { id: 12, name: '管理奖' },
    ]),
  )

  // What is on its way: the commission, and the points that the tenant gives with it.
  app.get('/das/front/reward/new/details', (c) => {
    // The user comes from the uid header here, as the address names none. State 0 marks the sales
    // still on their way.
    const pending = salesOf(c, c.req.header('uid') ?? '').filter(({ state }) => state === 0)
    // The fields that a commission row and a points row of the same sale have in common.
    const recordOf = (sale: Sale) => ({
      orderUavatar: sale.buyer.avatar,
      orderUname: sale.buyer.name,
      orderBizId: sale.orderNo,
      orderPrice: yuan(sale.paid),
      updatedTime: sale.time,
    })
    // A direct sale gives two rows, commission with assetType 2 and points with assetType 3; other
    // sales give the first only. Points are a hundredth of the paid amount rounded down, so 12850
    // gives 128. All commission rows come before the points rows.
    return dasPage(c, [
      ...pending.map((sale) => ({
        ...recordOf(sale),
        assetType: 2,
        value: yuan(sale.reward),
        rewardType: sale.rewardType,
        detail: sale.goods,
      })),
      ...pending
        .filter(({ rewardType }) => rewardType === 0)
        .map((sale) => ({
          ...recordOf(sale),
          assetType: 3,
          value: Math.floor(sale.paid / 100),
          rewardType: 16,
          detail: `好友购买${sale.goods}`,
        })),
    ])
  })
  app.get('/das/:user/asset/summary/all', (c) => {
    const userId = whoIn(c)
    // The entries carry no names, so their order tells them apart: wallet balance, income, points.
    // A user who isn't found has 0 points.
    return das(c, [
      { current: yuan(walletOf(c, userId).balance) },
      { current: rewardIn(incomeOf(c, userId)) },
      { current: userById(c, userId)?.point ?? 0 },
    ])
  })

  app.get('/mallapi/userinfo/headimg', (c) => {
    // When no face is found, the empty result itself is sent as the data instead of an object with
    // blank fields.
    const face = faceOf(c, c.req.query('userId') ?? '')
    return ok(c, face && { headimgUrl: face.avatar, nickName: face.name })
  })

  app.get(
    '/mallapi/useragentapplyrecord/getLowerLevelAgent/:user',
    forUser((c, user) =>
      ok(
        c,
        leadersBelow(c, user.id).map((leader, at) => {
          // The current month as six digits, such as 202405 from 2024-05-17, the form handed to
          // within. The address below is that of the shop at the leader's place in the list, so
          // there must be at least as many shops as leaders.
          const month = dayOf(Date.now()).replaceAll('-', '').slice(0, 6)
          return {
            imgUrl: leader.avatar ?? picture('avatar', leader.name),
            name: `${leader.name}的街坊团`,
            groupHeader: leader.id,
            province: '广东省',
            city: '广州市',
            area: '',
            address: shops[at]!.address,
            monthSales: salesOf(c, leader.id).filter(within(month)).length,
          }
        }),
      ),
    ),
  )
}
export default calls
