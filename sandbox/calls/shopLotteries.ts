/*
 * Serves the raffles of shops: their list, the display flags of their pages, and one route for
 * each entry in facts. Those routes find the lottery through lotteryOf and hand it to the entry's
 * function, whose result is the reply. Nothing is stored or drawn, so winners and remaining turns
 * are the same on each request.
 */
import type { Context } from 'hono'
import type { Calls } from '../index.ts'
import { picture } from '../pictures.ts'
import { found } from '../refusal.ts'
import { ok, paged } from '../reply.ts'
import { shopLotteries } from '../tenant/shopLotteries.ts'

type Lottery = (typeof shopLotteries)[number]

const people = ['何姑娘', '老周', '林小姐', '西关小妹', '区师傅', '阿May', '黄太', '小鱼干']
const face = (name: string) => picture('avatar', name, { w: 80, h: 80 })
/**
 * Winners are the first prizeNum people, at most the eight listed. Stepping by 5 from 2 spreads
 * the prizes: with eight of them the first three winners get indexes 2, 7 and 4 (12 % 8). A
 * lottery with winners must have at least one prize.
 */
const winnersOf = ({ prizeNum, prizes }: Lottery) =>
  people.slice(0, prizeNum).map((userName, at) => ({
    headingUrl: face(userName),
    userName,
    prizeName: prizes[(at * 5 + 2) % prizes.length]!.prizeName,
  }))
/**
 * Shared by luckNum and rule so that both report the same limits.
 */
const limit = { isLuckLimit: '1', isLuckDay: '1' }

/** What the page of a lottery asks for, by the last part of the address but one. */
const facts: Record<string, (lottery: Lottery, c: Context) => unknown> = {
  // Here the status is a code, 3 for over and 2 for running, while the list of lotteries gives it
  // as text.
  bigWheel: ({ isOver, prizes }) => ({ status: isOver ? '3' : '2', prizeList: prizes }),
  detail: ({ name, imgUrl }) => ({
    detail: `<p><b>${name}</b></p><p>到店或在线转动转盘，就有机会把喜欢的小物带回家。奖品数量有限，先到先得。</p>`,
    imgUrl,
  }),
  luckNum: () => ({ ...limit, activityLuckNum: 2, userLuckNum: 2 }),
  // The faces are left out when nobody took part, so the number and the pictures don't contradict
  // each other.
  partake: ({ partakeNum }) => ({ partakeNum, urlList: partakeNum ? people.map(face) : [] }),
  winningList: winnersOf,
  winningBarrage: (lottery) =>
    winnersOf(lottery).map(({ userName, prizeName }) => `恭喜 ${userName} 抽中${prizeName}`),
  rule: ({ name, beginTime, endTime, prizes }) => ({
    ...limit,
    name,
    beginTime,
    endTime,
    prizeList: prizes,
    luckNum: 2,
  }),
  leadInfo: (_, c) => ({
    leadName: '联系店长小满',
    leadUrl: `/sandbox/code/${encodeURIComponent(`${new URL(c.req.url).origin}/`)}.svg`,
  }),
  shareInfo: ({ name, imgUrl }) => ({ shareTitle: `${name}，快来转一转`, shareUrl: imgUrl }),
}

const lotteryOf = (c: Context) =>
  found(
    shopLotteries.find(({ id }) => id === c.req.param('id')),
    '活动不存在',
  )

const calls: Calls = (app) => {
  /** Without a shop those of all. */
  app.get('/mallapi/raffleActivityInfo/shop/page', (c) => {
    const { shopId } = c.req.query()
    const ofShop = shopLotteries.filter((lottery) => !shopId || shopId === '-1' || lottery.shopId === shopId)
    return paged(
      c,
      ofShop.map((lottery) => ({ ...lottery, status: lottery.isOver ? '已结束' : '进行中' })),
    )
  })
  app.get('/mallapi/raffleActivityShowConfig/showConfig/:id', (c) => {
    // A bare lottery switches off all six parts of its page at once.
    const flag = lotteryOf(c).isBare ? '0' : '1'
    const flags = ['isScreenShow', 'isAppointShow', 'isPartakeShow', 'isWonShow', 'isRuleShow', 'isLeadShow']
    return ok(c, Object.fromEntries(flags.map((name) => [name, flag])))
  })
  // The key becomes part of the address, so adding an entry to facts adds a route and renaming one
  // changes its address.
  for (const [fact, of] of Object.entries(facts))
    app.get(`/mallapi/raffleActivityInfo/${fact}/:id`, (c) => ok(c, of(lotteryOf(c), c)))
}
export default calls
