/*
 * Makes a dozen lotteries of the first shop from a list of names, where the position alone decides
 * dates, state and numbers. The first three began 5 days ago and end in 25, a negative `daysAgo`
 * lying ahead; the fourth ran from 90 to 70 days ago.
 */
import { picture } from '../pictures.ts'
import { id } from './ids.ts'
import { shops } from './shops.ts'
import { daysAgo } from './time.ts'

/**
 * Reordering these changes which ones are still running.
 */
const names = [
  '东山口周年庆大转盘',
  '周末集市幸运转',
  '夏至茶会抽奖',
  '买花送好礼',
  '宝宝节转一转',
  '开学季抽好物',
  '中秋团圆转盘',
  '重阳敬老抽奖',
  '双十一返场',
  '冬至暖心转盘',
  '跨年惊喜夜',
  '新春开门红',
]
/**
 * One array shared by all the lotteries, so changing a prize in one changes it everywhere.
 */
const prizes = [
  { prizeLevel: '一等奖', prizeName: '复古台灯', drawing: 'lamp', tone: 'clay' },
  { prizeLevel: '二等奖', prizeName: '香薰蜡烛', drawing: 'candle', tone: 'cream' },
  { prizeLevel: '三等奖', prizeName: '龙井一罐', drawing: 'tea', tone: 'moss' },
  { prizeLevel: '四等奖', prizeName: '马克杯', drawing: 'mug', tone: 'mist' },
  { prizeLevel: '五等奖', prizeName: '帆布袋', drawing: 'bag', tone: 'sage' },
  { prizeLevel: '参与奖', prizeName: '蜜糖熊', drawing: 'bear', tone: 'honey' },
].map(({ drawing, tone, ...prize }) => ({ ...prize, imgUrl: picture(drawing, tone, { w: 240, h: 240 }) }))

/** The first has every block on its page, the second none, and the third nobody in it yet. */
export const shopLotteries = names.map((name, at) => ({
  id: id('other', 8400 + at),
  shopId: shops[0]!.id,
  name,
  imgUrl: prizes[at % prizes.length]!.imgUrl,
  beginTime: daysAgo(at < 3 ? 5 : at * 30),
  endTime: daysAgo(at < 3 ? -25 : at * 30 - 20),
  isOver: at > 2,
  isBare: at === 1,
  partakeNum: at === 2 ? 0 : 328 + at * 47,
  prizeNum: at === 2 ? 0 : 36 + at * 5,
  prizes,
}))
