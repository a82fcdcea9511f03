/*
 * Turns the rows below into the workers who do home services. The position of a row gives its id,
 * its name in the chats and its shop, and `workOrders.ts` picks workers by position as well, so a
 * new row belongs at the end.
 */
import { picture } from '../pictures.ts'
import { id } from './ids.ts'
import { shops } from './shops.ts'

/** Those who do home services, the first three being known from the home page. */
const rows: [
  name: string,
  level: string,
  city: string,
  skill: string,
  category: number,
  served: number,
  score: number,
][] = [
  ['陈国伟', '金牌师傅', '广州市', '持证空调工，十二年上门经验，先报价再动手。', 1, 2186, 4.9],
  ['何秀兰', '金牌师傅', '广州市', '细心整理与深度保洁，自带分区抹布。', 2, 1742, 4.8],
  ['梁志强', '高级师傅', '', '木作与家具拼装，修得好就不劝你换新的。', 3, 963, 4.7],
  ['黄国栋', '高级师傅', '广州市', '灯具与开关面板，电工证随身带。', 3, 884, 4.8],
  ['吴桂芳', '高级师傅', '佛山市', '窗帘布艺拆洗，丝绒和亚麻都洗过。', 1, 731, 4.6],
  ['周永康', '中级师傅', '广州市', '油烟机和灶具，拆得下也装得回。', 1, 652, 4.7],
  ['罗美娟', '中级师傅', '深圳市', '日常保洁，家里有猫狗也放心。', 2, 518, 4.9],
  ['郑伟明', '高级师傅', '广州市', '旧家具翻新、补漆、换布面。', 4, 402, 4.8],
  ['谢少芬', '中级师傅', '广州市', '绿植养护，换盆修剪和驱虫。', 2, 386, 4.5],
  ['冯家辉', '中级师傅', '佛山市', '水电检查，问题写在纸上给你。', 4, 355, 4.6],
  ['邓丽珊', '初级师傅', '广州市', '收纳整理，先分类再收拾。', 2, 214, 4.7],
  ['曾志豪', '初级师傅', '深圳市', '家具拼装，小件当天上门。', 3, 168, 4.4],
  ['许婉仪', '高级师傅', '广州市', '阳台与小空间改造，先画图再动工。', 4, 92, 4.9],
]

/**
 * Workers are dealt out to the shops in turn, starting again at the first when the shops run out.
 * The first row becomes number 500 and `worker-1`, and its category 1 goes out as the text "1".
 */
export const workers = rows.map(([name, levelName, city, skill, category, served, score], at) => ({
  id: id('other', 500 + at),
  /** In the chats. */
  userId: `worker-${at + 1}`,
  shopId: shops[at % shops.length]!.id,
  name,
  levelName,
  picUrl: picture('avatar', name, { w: 240, h: 240 }),
  province: '广东省',
  city,
  skill,
  /** What they do, by the category of home services. */
  cateId: String(category),
  served,
  score,
}))
export type HomeWorker = (typeof workers)[number]
