/*
 * Checks the small helpers for decimals, amounts, prices, dates, throttling and input formats.
 * Most tables call the helper within the row, so those calls run while the file loads, before the
 * clock is faked; only what stands inside a test sees the fixed time.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { backDate, dateNow, formatDate, getRealTime, monthNow, timeOf } from './date'
import { accAdd, accDiv, accMul, accSub, priceIn, readAmount, sumText } from './decimal'
import { formatTime } from './filters'
import { throttle } from './timing'
import { validateEmail, validateMobile } from './validators'

beforeEach(() => vi.useFakeTimers({ now: timeOf('2024-03-05 09:07:03') }))
afterEach(() => vi.useRealTimers())

test.each([
  [accAdd(0.1, 0.2), 0.3],
  [accAdd('abc', 1), 1],
  [accAdd(Infinity, 1), 0],
  [accSub(1, 0.9), 0.1],
  [accSub('', '2.50'), -2.5],
  [accMul(19.9, 3), 59.7],
  [accMul(1.005, 100), 100.5],
  [accMul('12.50', 2), 25],
  [accMul(null, 5), 0],
  [accMul(1e-7, 3), 3e-7],
  [accDiv(0.3, 0.1), 3],
  [accDiv(1550, 100), 15.5],
  [accDiv(69.9, 100), 0.699],
  [accDiv('1.50', 1), 1.5],
  [accDiv(1, 3), 1 / 3],
  [accDiv('', 5), 0],
  [accDiv('0.00', 0), 0],
  [accDiv(undefined, 5), 0],
  [accDiv(5, undefined), 0],
  [accDiv(5, 0), Infinity],
  [accDiv('abc', 5), NaN],
])('decimal %#: %s is %s', (result, expected) => expect(result).toBe(expected))

// Leading zeros are dropped, but one is put back where no whole digit remains, as for "0" and
// ".5". A lone point fits the pattern and is refused for having no digit.
test.each([
  ['', ''],
  ['  ', ''],
  ['0', '0'],
  ['12.50', '12.50'],
  ['.5', '0.5'],
  ['0088.', '88'],
  ['19。9', '19.9'],
  ['20.005', undefined],
  ['.', undefined],
  ['-3', undefined],
  ['1e3', undefined],
  ['十元', undefined],
  ['1.2.3', undefined],
])('the amount %j is read as %j', (typed, amount) => expect(readAmount(typed)).toBe(amount))

// Grouped digits and a minus sign give NaN, not 0, so that an unreadable price can't pass for a
// free one.
test.each([
  [59, 59],
  ['12.50', 12.5],
  ['0.00', 0],
  ['1,299.00', NaN],
  ['面议', NaN],
  [-59, NaN],
  ['', NaN],
  [null, NaN],
])('the price %j is %d', (said, price) => expect(priceIn(said)).toBe(price))

test.each([
  [391.4, '391.40'],
  ['0', '0.00'],
  [-12.5, '-12.50'],
  ['+ 10', '+ 10.00'],
  ['面议', '面议'],
  [null, ''],
])('the sum %j is shown as %j', (sum, shown) => expect(sumText(sum)).toBe(shown))

const now = timeOf('2024-03-05 09:07:03') / 1000

test.each([
  [formatDate('YYYY-mm-dd HH:MM:SS', now * 1000), '2024-03-05 09:07:03'],
  [formatDate('YYYY-mm-dd HH:MM', '2024-03-05 09:07:03'), '2024-03-05 09:07'],
  [formatDate('YYYY-mm-dd HH:MM', '2024-03-05'), '2024-03-05 00:00'],
  [formatDate('Y-m-d H:M:S', '2024-03-05 09:07:03'), '2024-3-5 9:7:3'],
  [formatDate('YYYY-mm-dd', 'never'), ''],
  [getRealTime(now), '2024-03-05 09:07:03'],
  [getRealTime(now * 1000, false), '2024-03-05 09:07:03'],
  [backDate(now), '2024-03-05'],
  [formatTime(now), '2024-03-05 09:07:03'],
  [formatTime(now, 1), '03月05日09:07'],
])('date text %#: %s', (result, expected) => expect(result).toBe(expected))

// Both read the clock, so they are called inside the test, once the time is set.
test('month and day as numbers', () => expect([monthNow(), dateNow()]).toEqual([202403, 20240305]))

test('throttle runs at most once in its time', () => {
  const begin = Date.now()
  const runs: number[] = []
  const limited = throttle(() => runs.push(Date.now() - begin))
  for (const at of [0, 1000, 1500, 1600]) {
    // Moves to a mark counted from the beginning, not by a step from the last call.
    vi.advanceTimersByTime(begin + at - Date.now())
    limited()
  }
  // The calls at 1000 and 1500 are swallowed and don't put off the next run: 1600 counts from the
  // run at 0.
  expect(runs).toEqual([0, 1600])
})

test.each([
  ['13800138000', true],
  ['19900138000', true],
  ['12800138000', false],
  ['1380013800', false],
  ['138001380000', false],
  ['+8613800138000', false],
  ['138 0013 8000', false],
])('mobile number %s: %s', (text, valid) => expect(validateMobile(text)).toBe(valid))

test.each([
  ['a.b+c@shop.example.com', true],
  ['a@b', false],
  ['a b@c.de', false],
  ['a@b..de', false],
])('e-mail address %s: %s', (text, valid) => expect(validateEmail(text)).toBe(valid))
