/*
 * Checks the days and times offered for a delivery, at a fixed moment and with a shop that each
 * case changes in part. `offered` flattens each day into one line, so that a case can list what
 * the user would see.
 */
import { beforeAll, expect, test } from 'vitest'
import { loadMessages } from '@/app/translator'
import { formatDate, timeOf } from '@/common/date'
import type { TakeOutSettings } from '@/utils/api'
import { atOnce, deliveryDays } from './deliveryTimes'

// The names of days and weekdays that are compared come from the messages.
beforeAll(() => loadMessages())

/** Thursday. */
const now = timeOf('2026-03-05 16:40')
/**
 * This is 17:30, so with steps of an hour from 10:00 the first time offered today is 18:00.
 */
const soon = now + 50 * 60_000
const shop: TakeOutSettings = { bookMaxDay: 3, weeks: ['6'], bookInterval: '2', bookTime: '10:00—20:30' }

/**
 * A disabled day shows its name alone: its only child is a placeholder with an empty value, not a
 * moment to format.
 */
const offered = (more: TakeOutSettings) =>
  deliveryDays({ ...shop, ...more }, now, soon).map(({ text, disabled, children }) =>
    [
      text,
      ...(disabled
        ? []
        : children.map(({ value }) => (value === atOnce ? value : formatDate('dd HH:MM', Number(value))))),
    ].join(),
  )

/**
 * From 10:00 to 20:30 ten whole hours fit, and the first time comes one step after the opening:
 * 11:00 to 20:00.
 */
const saturday = Array.from({ length: 10 }, (_, at) => `07 ${11 + at}:00`)
test.each<[string, TakeOutSettings, string[]]>([
  [
    'later than the next delivery, on open days',
    {},
    ['今天 周四,now,05 18:00,05 19:00,05 20:00', '明天 周五', `03-07 周六,${saturday.join()}`],
  ],
  [
    'in two parts of the day',
    { bookMaxDay: 1, bookTime: '10:00-14:00,17:00-19:00' },
    ['今天 周四,now,05 18:00,05 19:00'],
  ],
  ['until midnight', { bookMaxDay: 1, bookTime: '21:00—02:00' }, ['今天 周四,now,05 22:00,05 23:00']],
  ['never, but at once', { bookMaxDay: null, bookTime: null }, ['今天 周四,now']],
])('a shop brings food %s', (_, more, days) => {
  expect(offered(more)).toEqual(days)
})
