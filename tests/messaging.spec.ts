/*
 * Checks the chat between two phones, the way a guest takes to it through the sign-in, and the
 * recovery from a useless answer. Chats are opened by the login route, which moves on to the chat
 * itself. The first test drives the messaging object within both pages, so the order in which
 * listeners are set and messages sent decides whether it can end.
 */
import type { Page } from '@playwright/test'
import { cuidOf } from '../sandbox/messaging/people.ts'
import { newUser } from '../sandbox/tenant/users.ts'
import type { Messaging } from '../src/platform/messaging/types.ts'
import { answerFor, expect, test } from './kit.ts'

test.use({ signedIn: true })

declare const halvenne: { startMessaging: () => Promise<Messaging> }

const door = '/#/timPackage/pages/TUI-Login/login'
const neighbour = '13800138001'

/** Opens a chat through the door that all other pages use. */
async function openChat(page: Page, userID: string) {
  await page.goto(`${door}?conversationID=C2C${userID}`)
  // The `&` at the end keeps a longer user ID that begins alike from matching.
  await expect(page).toHaveURL(new RegExp(`/TUI-Chat/chat\\?conversationID=C2C${userID}&`))
}

test('two phones talk with each other, and each sees what the other has read', async ({
  page,
  otherPhone,
}) => {
  const mine = cuidOf(newUser('13800138000'))
  const theirs = cuidOf(newUser(neighbour))
  const other = await otherPhone(neighbour)
  await Promise.all([openChat(page, theirs), openChat(other, mine)])
  // Not awaited here: it resolves when the message arrives, and that is sent further down.
  // Awaiting it now would block the test for good.
  const heard = other.evaluate(async () => {
    const chat = await halvenne.startMessaging()
    return new Promise<string>((resolve) =>
      chat.on('received', ([message]) => {
        // Marking as read is what sets off `readByPeer` on the first phone.
        void chat.markRead(message!.conversationID)
        resolve(JSON.stringify([message!.conversationID, message!.nick, message!.content]))
      }),
    )
  })
  // The other one listens first.
  await other.evaluate(() => halvenne.startMessaging().then(() => {}))
  const isRead = await page.evaluate(async (to) => {
    const chat = await halvenne.startMessaging()
    // The listener is set before the message is sent, or a quick reader could be missed.
    const read = new Promise((resolve) => chat.on('readByPeer', resolve))
    await chat.send(chat.createMessage(`C2C${to}`, { kind: 'text', text: '周六见！' }))
    await read
    return (await chat.history(`C2C${to}`)).messages.map(({ isPeerRead }) => isPeerRead)
  }, theirs)
  expect(JSON.parse(await heard)).toEqual([`C2C${mine}`, '陈小满', { kind: 'text', text: '周六见！' }])
  // One entry, since the history holds the one message that was sent.
  expect(isRead).toEqual([true])
})

test.describe('a guest', () => {
  test.use({ signedIn: false })

  test('who wants to write to somebody comes back to them after the sign-in', async ({ page }) => {
    await page.goto('/#/findPackage/pages/userHomePage/userHomePage?user_id=lin-xiaoyu')
    await page.getByRole('button', { name: '私信' }).tap()
    // The address to come back to is encoded within `reUrl`, so its `?` and `=` show as `%3F` and
    // `%3D`.
    await expect(page).toHaveURL(/login\/index\?reUrl=.*userHomePage%3Fuser_id%3Dlin-xiaoyu/)
  })
})

test('a service that answers nonsense costs one try; the next one opens the chat', async ({ page }) => {
  let asked = 0
  const recover = await answerFor(page, /\/sandbox\/messaging\//, (route) => {
    asked++
    return route.fulfill({ json: { code: 0, data: null } })
  })
  await page.goto(`${door}?conversationID=C2Clin-xiaoyu`)
  const again = page.getByRole('button', { name: '重试' })
  await expect(again).toBeVisible()
  // One call for one try: the page waits for the user's tap and doesn't repeat by itself.
  expect(asked).toBe(1)
  recover()
  await again.tap()
  await expect(page).toHaveURL(/\/TUI-Chat\/chat\?conversationID=C2Clin-xiaoyu&/)
})
