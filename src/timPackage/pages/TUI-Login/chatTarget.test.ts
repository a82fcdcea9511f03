import { expect, test } from 'vitest'
import { readUrl } from '@/platform/pages'
import { chatTarget } from './chatTarget'

const chat = 'timPackage/pages/TUI-Chat/chat'
const profile = 'timPackage/pages/TUI-Firends/TUI-User-Profile/TUI-User-Profile'
const create = 'timPackage/pages/TUI-Conversation/create-conversation/create'
const goods = '/shopPackage/pages/goods/goods-detail/index?id=7'

test.each([
  ['conversationID=C2C123', false, chat, { conversationID: 'C2C123', shopId: '', isTeacher: 'false' }],
  ['conversationID=456&i=3&shopId=9', false, chat, { conversationID: 'GROUP456', shopId: '9' }],
  ['conversationID=456&i=2&isTeacher=1', false, chat, { conversationID: '456', isTeacher: '1' }],
  ['i=2', false, create, {}],
  [
    'toUrl=1&conversationID=C2C1&data=%7B%22userID%22%3A%22c9%22%7D',
    true,
    profile,
    { data: '{"userID":"c9"}' },
  ],
  [
    `url=${encodeURIComponent(goods)}&type=x`,
    true,
    'shopPackage/pages/goods/goods-detail/index',
    { id: '7', type: 'x' },
  ],
  [
    `url=${encodeURIComponent(encodeURIComponent(goods))}`,
    true,
    'shopPackage/pages/goods/goods-detail/index',
    { id: '7' },
  ],
  [`url=${encodeURIComponent(goods)}&conversationID=C2C1`, false, chat, { conversationID: 'C2C1' }],
])('%s leads on, with a fresh start %s, to %s with %j', (asked, isFreshStart, route, query) => {
  const target = readUrl(chatTarget(readUrl(`/door?${asked}`).query, isFreshStart))
  expect(target.route).toBe(route)
  expect(target.query).toMatchObject(query)
})
