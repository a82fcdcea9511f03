/*
 * Checks which refusal texts, in simplified and traditional Chinese and English, count as gone and
 * which only sound like it.
 */
import { expect, test } from 'vitest'
import { saysGone } from './saysGone'

test.each([
  ['商品不存在或已下架', true],
  ['活动已结束', true],
  ['活動已結束', true],
  ['上一场没有结束，本场已结束', true],
  ['The goods no longer exist', true],
  ['上一场未结束', false],
  ['上一場沒有結束', false],
  ['请在活动结束后再试', false],
  ['会话不存在，请重新登录', false],
  ['服务器繁忙', false],
])('“%s”: gone %s', (msg, gone) => {
  expect(saysGone({ msg })).toBe(gone)
})
