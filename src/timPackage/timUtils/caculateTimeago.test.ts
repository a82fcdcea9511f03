import { expect, test, vi } from 'vitest'
import { caculateTimeago } from './caculateTimeago'

vi.mock('@/app/translator', () => ({
  t: (key: string, { num = '' } = {}) => `${key.split('.')[1]} ${num}`.trim(),
}))

const now = '2026-01-02 09:30:00'

test.each([
  ['2026-01-02 09:31:00', 'justNow'],
  ['2026-01-02 09:29:01', 'justNow'],
  ['2026-01-02 09:29:00', 'minutesAgo 1'],
  ['2026-01-02 08:30:01', 'minutesAgo 59'],
  ['2026-01-02 00:00:00', 'hoursAgo 9'],
  ['2026-01-01 23:59:59', 'yesterday'],
  ['2026-01-01 00:00:00', 'yesterday'],
  ['2025-12-31 23:59:59', '2025-12-31'],
])('%s is told as %s', (time, text) => {
  expect(caculateTimeago(new Date(time).getTime(), new Date(now).getTime())).toBe(text)
})

test('a day of this year goes without its year', () => {
  expect(caculateTimeago(new Date('2026-03-05 08:00').getTime(), new Date('2026-07-01').getTime())).toBe(
    '03-05',
  )
})
