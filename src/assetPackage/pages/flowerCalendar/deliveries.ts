import { back, pageStack, relaunch } from '@/platform/pages'
import { deliveryScheduleOrder, isUnanswered, listOf, type DeliveryScheduleRecord } from '@/utils/api'

const folder = 'assetPackage/pages/flowerCalendar'

const states: Record<string, string> = {
  1: '待发货',
  2: '已发货',
  3: '已取消',
  4: '已顺延',
  5: '已暂停',
  6: '已完成',
}
export const stateText = ({ deliveryState }: DeliveryScheduleRecord) =>
  states[String(deliveryState)] ?? '预留状态'

export const dayOf = ({ shouldDeliveryTime }: DeliveryScheduleRecord) =>
  (shouldDeliveryTime ?? '').split(' ')[0]!

const digits = '零一二三四五六七八九'

/** 7 七, 10 十, 15 十五, 20 二十, 23 二十三; from 100 on digit by digit. */
export function chineseNumber(value: number): string {
  const [first = '', second, ...more] = Array.from(String(value), (digit) => digits[Number(digit)]!)
  if (second === undefined || more.length) return [first, second, ...more].join('')
  return `${first === '一' ? '' : first}十${second === '零' ? '' : second}`
}

/** One delivery of a subscription, by its place in it: "第二期：2027-01-09(星期六)". */
export interface Stage {
  delivery: DeliveryScheduleRecord
  stageText: string
}

export async function readStages(orderId: string): Promise<Stage[]> {
  const { data } = await deliveryScheduleOrder({ orderId, size: 100 })
  return listOf(data?.records).map((delivery, at) => ({
    delivery,
    stageText: `第${chineseNumber(at + 1)}期：${dayOf(delivery)}(${delivery.dayofweek ?? ''})`,
  }))
}

/** What a page with deliveries offers to the pages above it: to read its deliveries anew. */
export interface DeliveryPage {
  renew: () => unknown
}

/** Has the pages beneath read their deliveries anew after a change, so that the user finds it there. */
function renewDeliveries() {
  for (const { route, methods } of pageStack())
    if ([`${folder}/index`, `${folder}/list`, `${folder}/orderDetail`].includes(route))
      void (methods as Partial<DeliveryPage>).renew?.()
}

/** Whether a change of a delivery was taken. One without an answer may have been: the pages beneath tell. */
export async function isTaken(change: Promise<unknown>): Promise<boolean> {
  try {
    await change
  } catch (failure) {
    if (failure instanceof Error) throw failure
    if (isUnanswered(failure)) renewDeliveries()
    return false
  }
  renewDeliveries()
  return true
}

/** Back to the calendar or the stage list. After a reload neither lies beneath, and the calendar opens. */
export function backTo(name: 'index' | 'list'): Promise<unknown> {
  const stack = pageStack()
  const at = stack.findLastIndex(({ route }) => route === `${folder}/${name}`)
  return at < 0 ? relaunch(`/${folder}/index`) : back(stack.length - 1 - at)
}
