import { expect, test } from 'vitest'
import { maskedPhone } from './maskedPhone'

test.each([
  ['13800138000', '138****8000'],
  [13800138000, '138****8000'],
  ['123456', '123456'],
  [null, ''],
])('%s is shown as "%s"', (phone, shown) => expect(maskedPhone(phone)).toBe(shown))
