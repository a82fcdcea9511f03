/*
 * Turns short rows about people into the adviser records that written questions are answered
 * under. Ids, shops, times and the number of comments all follow from a row's position, so each
 * start gives the same records, and a row put in the middle shifts those after it.
 */
import { picture } from '../pictures.ts'
import { id } from './ids.ts'
import { shops } from './shops.ts'

const people = [
  ['周若怡', '国家二级营养师', '孕期饮食、控糖、过敏', 39, 4.9],
  ['梁启明', '执业中医师', '体质调理、失眠、手脚冰凉', 58, 4.8],
  ['林美仪', '高级护肤师', '补水护理、敏感肌', 19.9, 4.9],
  ['何婉仪', '国际认证泌乳顾问', '哺乳、回奶、夜醒', 49, 5],
  ['黄嘉敏', '肩颈理疗师', '肩颈酸痛、久坐', 19.9, 4.7],
  ['苏子晴', '儿童营养顾问', '辅食添加、挑食', 39, 4.8],
  ['陈晓彤', '手部护理师', '手部干裂、指甲养护', 9.9, 4.6],
  ['邓绍峰', '康复治疗师', '产后康复、腰痛', 59, 4.9],
  ['区志华', '运动康复师', '运动损伤、拉伸', 29, 4.8],
  ['方以宁', '心理咨询师', '情绪、睡眠、亲子沟通', 88, 4.9],
  ['实习顾问阿夏', '护肤顾问', '日常清洁、防晒', 0, 4.5],
] as const

/**
 * An adviser shows the first 0 to 3 of these, by position modulo 4, so a fourth opinion would
 * never appear.
 */
const opinions = [
  ['街坊0921', '说得很细，照着做了两周，确实好多了。', 'cream.mist'],
  ['阿强', '回得快，不推销，问什么答什么。', ''],
  ['小林妈妈', '追问也耐心回答了，下次还找你。', ''],
] as const

/** Who answers written questions, as the service of work orders knows them. */
export const advisers = people.map(([name, title, skill, price, score], at) => {
  // Shops are dealt out in turn and start again when there are more advisers than shops.
  const shop = shops[at % shops.length]!
  return {
    appointId: id('advice', at + 1),
    name,
    title,
    avatar: picture('avatar', name, { w: 300, h: 300 }),
    skill,
    price,
    shopId: shop.id,
    shopName: shop.name,
    score,
    time: 40 + ((at * 137) % 460),
    comment: opinions.slice(0, at % 4).map(([author, content, thing], n) => ({
      id: id('advice', 1000 + at * 10 + n),
      avatar: picture('avatar', author),
      name: author,
      created_at: `2026-1${n}-0${at % 9 || 9} 2${n}:16:08`,
      content,
      picture: thing ? [picture('banner', 'tea.sage', { w: 600, h: 600 })] : [],
    })),
  }
})
export type Adviser = (typeof advisers)[number]
