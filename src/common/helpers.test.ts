import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { open } from '@/platform/dialogs'
import { setStorage } from '@/platform/storage'
import { backDate, dateNow, formatDate, getRealTime, monthNow } from './date'
import { accAdd, accDiv, accMul, accSub, deal, priceIn, readAmount, sumText } from './decimal'
import { time } from './filters'
import { shopColourHelpers } from './shopColour'
import { Debounce, throttle } from './timing'
import { validateEmail, validateMobile } from './validators'

beforeEach(() => vi.useFakeTimers({ now: new Date(2024, 2, 5, 9, 7, 3) }))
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
  [deal(3), 0],
  [deal(0.125), 3],
  [deal('abc'), 0],
  [deal(1200), 0],
])('decimal %#: %s is %s', (result, expected) => expect(result).toBe(expected))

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

const now = new Date(2024, 2, 5, 9, 7, 3).getTime() / 1000

test.each([
  [formatDate('YYYY-mm-dd HH:MM:SS', now * 1000), '2024-03-05 09:07:03'],
  [formatDate('YYYY-mm-dd HH:MM', '2024-03-05 09:07:03'), '2024-03-05 09:07'],
  [formatDate('YYYY-mm-dd HH:MM', '2024-03-05'), '2024-03-05 00:00'],
  [formatDate('Y-m-d H:M:S', '2024-03-05 09:07:03'), '2024-3-5 9:7:3'],
  [formatDate('YYYY-mm-dd', 'never'), ''],
  [getRealTime(now), '2024-03-05 09:07:03'],
  [getRealTime(now * 1000, false), '2024-03-05 09:07:03'],
  [backDate(now), '2024-03-05'],
  [time.timestampToTime(now), '2024-03-05 09:07:03'],
  [time.timestampToTime(now, true), '2024-03-05 '],
  [time.timestampToTime(undefined), ''],
  [time.formatTime(now), '2024-03-05 09:07:03'],
  [time.formatTime(now, 1), '03月05日09:07'],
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
])('date text %#: %s', (result, expected) => expect(result).toBe(expected))

test('month and day as numbers', () => expect([monthNow(), dateNow()]).toEqual([202403, 20240305]))

/** The times at which a function runs that is called at the given ones. */
function runsOf(limit: (run: () => void) => () => void, calls: number[]) {
  const begin = Date.now()
  const runs: number[] = []
  const limited = limit(() => runs.push(Date.now() - begin))
  for (const at of calls) {
    vi.advanceTimersByTime(begin + at - Date.now())
    limited()
  }
  return runs
}

test('throttle runs at most once in its time, Debounce once a burst', () => {
  expect(runsOf((run) => throttle(run), [0, 1000, 1500, 1600])).toEqual([0, 1600])
  expect(runsOf((run) => Debounce(run), [0, 1500, 3000, 5000])).toEqual([0, 5000])
  expect(open.toast?.title).toBe('提交中...')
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

test('colours of a shop fall back to the caller’s', () => {
  const { setColorBtn, setPrice, setSelf, codeStringDevede } = shopColourHelpers
  expect([setColorBtn('#f00'), setColorBtn(), setPrice('#7EC2FE')]).toEqual(['#f00', '#1677FF', undefined])
  setStorage('shopData', { color_config: { price_font: '', agent_card: '#111,#222', member_card: '' } })
  expect(setPrice('#7EC2FE')).toBe('#7EC2FE')
  expect(setSelf(1, 1)).toEqual(['#111', '#222', '#5886ff', '#329cfa'])
  expect(setSelf(0, 0)).toEqual(['#5886ff', '#329cfa'])
  expect(codeStringDevede('a=1;b=2;a=3;c')).toEqual({ a: '3', b: '2', c: undefined })
})
