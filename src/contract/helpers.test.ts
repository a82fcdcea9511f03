/*
 * Checks the date, number, name, colour and timing helpers of this folder. One table pairs results
 * with what they should be; its calls run while the module loads, before the fake clock is set, so
 * they depend only on the values passed in. The two tests after it need state: the moving clock
 * for Debounce and stored shop data for the colours.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { timeOf } from '@/common/date'
import { open } from '@/platform/dialogs'
import { setStorage } from '@/platform/storage'
import { getTypeName } from './agentNames'
import { deal } from './decimal'
import { time } from './filters'
import { shopColourHelpers } from './shopColour'
import { Debounce } from './timing'

// The fake timers also hold back setTimeout, so a wait passes only when a test advances the clock.
beforeEach(() => vi.useFakeTimers({ now: timeOf('2024-03-05 09:07:03') }))
afterEach(() => vi.useRealTimers())

/**
 * In seconds, since the filters multiply by 1000 themselves.
 */
const now = timeOf('2024-03-05 09:07:03') / 1000

// 86,400 + 3661.9 is 90,061.9 seconds: 25 full hours leave 1 after the day, 1501 minutes leave 1,
// and 1.9 seconds are cut to 1. Below a minute the fraction stays, as in 59.5.
test.each<[result: unknown, expected: unknown]>([
  [deal(3), 0],
  [deal(0.125), 3],
  [deal('abc'), 0],
  [deal(1200), 0],
  [time.timestampToTime(now), '2024-03-05 09:07:03'],
  [time.timestampToTime(now, true), '2024-03-05 '],
  [time.timestampToTime(undefined), ''],
  [time.timestampToTime2(undefined), '00:00:00'],
  [time.timestampToTime2(-5), '00:00:00'],
  [time.timestampToTime2(59.5), '00:00:59.5'],
  [time.timestampToTime2(60), '00:01:00'],
  [time.timestampToTime2(3600), '01:00:00'],
  [time.timestampToTime2(86_400 + 3661.9), '1天01:01:01'],
  [time.timestampToTime2(3661, 'minute'), '01'],
  [time.timestampToTime2(3661, 'day'), '0'],
  [time.dateGap(now, now + 1.6 * 86_400), '2'],
  [time.backWeek(2024, '03', 5, true), '周二'],
  [time.backWeek(2024, 3, 3), '周日'],
  [time.symbol2Point('2024-03-05'), '2024.03.05'],
  [time.getDayStr('2024-03-05 09:07', true), '2024/03/05'],
  [getTypeName('3'), '代理'],
  [getTypeName(0), '会员'],
])('helper %#: %s is %s', (result, expected) => expect(result).toBe(expected))

test('Debounce runs once a burst', () => {
  const begin = Date.now()
  const runs: number[] = []
  const limited = Debounce(() => runs.push(Date.now() - begin))
  for (const at of [0, 1500, 3000, 5000]) {
    // Date.now() moves with the fake clock, so this advances by the gap since the last call, 1500
    // from 1500 to 3000.
    vi.advanceTimersByTime(begin + at - Date.now())
    limited()
  }
  // The calls at 1500 and 3000 each come within 2000 ms of the one before and restart the wait. It
  // then ends at 5000, just before the last call, which therefore runs.
  expect(runs).toEqual([0, 5000])
  expect(open.toast?.title).toBe('提交中...')
})

test('colours of a shop fall back to the caller’s', () => {
  const { setColorBtn, setPrice, setSelf, codeStringDevede } = shopColourHelpers
  // Must come before the shop data is stored: without a scheme a price has no colour, even with a
  // fallback given.
  expect([setColorBtn('#f00'), setColorBtn(), setPrice('#7EC2FE')]).toEqual(['#f00', '#1677FF', undefined])
  setStorage('shopData', { color_config: { price_font: '', agent_card: '#111,#222', member_card: '' } })
  expect(setPrice('#7EC2FE')).toBe('#7EC2FE')
  expect(setSelf(1, 1)).toEqual(['#111', '#222', '#5886ff', '#329cfa'])
  expect(setSelf(0, 0)).toEqual(['#5886ff', '#329cfa'])
  // A repeated key keeps its last value, and a piece without "=" has none.
  expect(codeStringDevede('a=1;b=2;a=3;c')).toEqual({ a: '3', b: '2', c: undefined })
})
