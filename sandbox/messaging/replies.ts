/*
 * Plays the shop's clerk: a message is matched by keyword, or by its kind when it has no text, and
 * answered through the same `deliver` as everybody's messages.
 */
import type { Context } from 'hono'
import type { MessageContent } from '../../src/platform/messaging/types.ts'
import { answersAtOnce } from './people.ts'
import { deliver, markRead, type Room } from './rooms.ts'

/**
 * The first row that matches wins: 快递坏了 gets the delivery answer, because 快递 is tried before 坏.
 */
const answers: [asked: RegExp, answer: string][] = [
  [/发货|快递|物流|到哪/, '我帮您查一下，已付款的订单一般当天发出，物流信息在订单详情里可以看到。'],
  [/退|换|坏|破/, '很抱歉给您添麻烦了，请在订单里申请售后，我们会尽快处理。'],
  [/多少钱|价格|优惠|便宜/, '页面上显示的就是最新价格，店铺首页还可以领优惠券哦。'],
  [/谢/, '不客气，祝您生活愉快！'],
]

const kinds: Partial<Record<MessageContent['kind'], string>> = {
  custom: '收到，我看一下这个，请稍等。',
  image: '图片收到了，我看一下。',
  location: '位置收到了，这里在配送范围内。',
}

const answerTo = (content: MessageContent) =>
  'text' in content
    ? (answers.find(([asked]) => asked.test(content.text))?.[1] ?? '您好，在的。请问有什么可以帮您？')
    : (kinds[content.kind] ?? '收到。')

/** Who answers for a shop reads what came, and writes back a moment later. */
export function replyTo(c: Context, room: Room, from: string, content: MessageContent) {
  const clerk = room.people.find((one) => one !== from && answersAtOnce(one))
  if (!clerk) return
  setTimeout(() => {
    // Reading comes first: `deliver` moves the clerk's own read mark to the answer, after which
    // `markRead` would return early and the writer would not hear of it.
    markRead(c, clerk, room.group ? `GROUP${room.group.groupID}` : `C2C${from}`)
    deliver(c, room, clerk, { kind: 'text', text: answerTo(content) })
  }, 600)
}
