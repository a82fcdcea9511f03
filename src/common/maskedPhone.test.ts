import { expect, test } from 'vitest'
import { maskedAccount, maskedPhone } from './maskedPhone'

test.each([
  ['13800138000', '138****8000'],
  [13800138000, '138****8000'],
  ['123456', '123456'],
  [null, ''],
])('%s is shown as "%s"', (phone, shown) => expect(maskedPhone(phone)).toBe(shown))

test.each([
  ['招商银行广州东山支行 (6225882012345678)', '招商银行广州东山支行 (****\u00a05678)'],
  ['招商银行 陈小满 6225 8820 1234 5678', '招商银行 陈小满 ****\u00a05678'],
  ['支付宝 chen88@example.com', '支付宝 chen88@example.com'],
  [null, ''],
])('the account %j is shown as "%s"', (account, shown) => expect(maskedAccount(account)).toBe(shown))
