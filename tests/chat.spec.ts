/*
 * Runs the chat page in a browser, in several tests with a second phone as the other party, and
 * judges it mainly by what the message log shows. Small helpers do the touching: openChat waits
 * until the text field is there, say and choose work the input bar, and write goes through the
 * messaging object without touching the page. A conversation is addressed by the other party's id,
 * so page opens them while the other phone opens me. Whatever a test fakes, be it an answer, a
 * failing call or the keyboard, has to be in place before the step that meets it.
 */
import type { Page } from '@playwright/test'
import { cuidOf } from '../sandbox/messaging/people.ts'
import { newUser } from '../sandbox/tenant/users.ts'
import type { Messaging, MessageDraft } from '../src/platform/messaging/types.ts'
import { answerFor, expect, frame, test } from './kit.ts'

/**
 * Exists only inside the page, so it may be used just in callbacks that are handed to evaluate.
 * The declaration produces no code; in the test process itself the name would throw a
 * ReferenceError.
 */
declare const halvenne: { startMessaging: () => Promise<Messaging> }

test.use({
  signedIn: true,
  permissions: ['microphone'],
  // A microphone that hears a beep each second.
  launchOptions: async ({ launchOptions }, use) => {
    // The first flag replaces the hardware with the browser's fake device, the second answers its
    // permission prompt without a tap. The arguments configured elsewhere are spread in first,
    // since args would otherwise replace them.
    const fakes = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream']
    await use({ ...launchOptions, args: [...(launchOptions.args ?? []), ...fakes] })
  },
})

const route = 'timPackage/pages/TUI-Chat/chat'
const neighbour = '13800138001'
const me = cuidOf(newUser('13800138000'))
const them = cuidOf(newUser(neighbour))

async function openChat(page: Page, userID: string) {
  await page.goto(`/#/${route}?conversationID=C2C${userID}`)
  await expect(field(page)).toBeVisible()
}
const field = (page: Page) => page.getByRole('textbox', { name: '说点什么呢~' })
const log = (page: Page) => frame(page, route).getByRole('log')

async function say(page: Page, text: string) {
  await field(page).fill(text)
  await page.getByRole('button', { name: '发送', exact: true }).tap()
}
async function choose(page: Page, what: string) {
  await frame(page, route).getByRole('button', { name: '更多', expanded: false }).tap()
  await page.getByRole('button', { name: what }).tap()
}

/** Sends without a page, as often as asked. */
const write = (page: Page, to: string, draft: MessageDraft, times = 1) =>
  page.evaluate(
    async ({ to, draft, times }) => {
      // The callback is serialised and runs in the page, which is why recipient, draft and count
      // come in as an argument instead of being captured.
      const chat = await halvenne.startMessaging()
      for (let at = 1; at <= times; at++) {
        // Only a text that is sent more than once gets numbers: '早上好 ' with times 50 becomes 早上好 1
        // to 早上好 50, while a single 在吗？ stays as it is. Each send is awaited before the next,
        // which keeps the numbers in order.
        const one = draft.kind === 'text' && times > 1 ? { ...draft, text: `${draft.text}${at}` } : draft
        await chat.send(chat.createMessage(`C2C${to}`, one))
      }
    },
    { to, draft, times },
  )

/** Speaks for more than the second that a voice needs, and may slide up before letting go. */
async function hold(page: Page, slide = 0) {
  const { x, y } = (await page.getByRole('button', { name: '按住说话' }).boundingBox())!
  await page.mouse.move(x + 50, y + 10)
  await page.mouse.down()
  // The wait below has to count from the start of the recording, not from the press, or a slow
  // start could leave less than the second needed.
  await expect(page.getByText('正在录音')).toBeVisible()
  await page.waitForTimeout(1500)
  // y grows downwards, so a slide is subtracted: 150 puts the pointer 140 above the button's upper
  // edge. With 0 the pointer stays where it is and letting go sends the voice.
  await page.mouse.move(x + 50, y + 10 - slide)
  if (slide) await expect(page.getByText('松开手指，取消发送')).toBeVisible()
  await page.mouse.up()
}

/** Lets the button go in the moment in which the recording begins, however slow the machine is. */
const letGoAtOnce = (page: Page) =>
  page.getByRole('button', { name: '按住说话' }).evaluate((button) => {
    // The first change inside the button triggers the release. Disconnecting first keeps the
    // changes which that release causes from dispatching another one. The observer must be
    // watching before the press, so this helper is awaited first.
    new MutationObserver((_, observer) => {
      observer.disconnect()
      button.dispatchEvent(new PointerEvent('pointerup'))
    }).observe(button, { childList: true, characterData: true, subtree: true })
  })

test('two phones exchange everything that a chat can carry', async ({ page, otherPhone }) => {
  const other = await otherPhone(neighbour)
  await Promise.all([openChat(page, them), openChat(other, me)])

  await say(page, '周六去花市吗？😊')
  await expect(log(other)).toContainText('周六去花市吗？')
  await expect(log(other).getByRole('img', { name: '😊' })).toBeVisible()
  await expect(log(page)).toContainText('已读')
  await say(other, '去！')
  await expect(log(page)).toContainText('去！')

  const chooser = page.waitForEvent('filechooser')
  await choose(page, '发送图片')
  await (await chooser).setFiles('docs/client.png')
  const picture = log(other).getByRole('button', { name: '查看图片' })
  await expect(picture.locator('img')).toHaveJSProperty('complete', true)

  await choose(page, '发送位置')
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(log(other).locator('.map-picture')).toBeVisible()

  await page.getByRole('button', { name: '发送订单' }).tap()
  const sheet = page.getByRole('dialog', { name: '选择订单' })
  await sheet.getByRole('button', { name: '发送' }).first().tap()
  await log(other).getByRole('button', { name: '订单号:' }).tap()
  await expect(other.getByText('只有下单人可以查看这笔订单')).toBeVisible()
  await log(page).getByRole('button', { name: '订单号:' }).tap()
  await expect(frame(page, 'shopPackage/pages/order/order-detail/index')).toBeVisible()
})

test('a voice is sent when the finger lets go, and taken back when it has slid up', async ({
  page,
  otherPhone,
}) => {
  const other = await otherPhone(neighbour)
  await Promise.all([openChat(page, them), openChat(other, me)])
  await page.getByRole('button', { name: '语音输入' }).tap()
  await letGoAtOnce(page)
  await page.getByRole('button', { name: '按住说话' }).hover()
  await page.mouse.down()
  await expect(page.getByText('录音时间太短')).toBeVisible()
  // The recording was ended by the dispatched event while the mouse was still down. Without this
  // the next mouse.down would not be a new press.
  await page.mouse.up()
  // Another app takes the phone.
  await page.mouse.down()
  await expect(page.getByText('正在录音')).toBeVisible()
  await page.getByRole('button', { name: '抬起停止' }).dispatchEvent('pointercancel')
  await expect(page.getByText('录音中断了')).toBeVisible()
  await page.mouse.up()
  await hold(page, 150)
  await hold(page)

  const voice = log(other).getByRole('button', { name: /播放语音/ })
  await expect(voice).toBeVisible()
  // Four presses, one voice: the short one, the interrupted one and the one that slid up leave
  // nothing behind. Counting after the voice has reached the other phone makes sure that the
  // sending is over.
  await expect(log(page).getByRole('button', { name: /播放语音/ })).toHaveCount(1)
  const loaded = other.waitForResponse(/\.mp3$/)
  await voice.tap()
  expect((await loaded).headers()['content-type']).toBe('audio/mpeg')
  await expect(voice).toHaveClass(/playing/)
  await expect(voice).not.toHaveClass(/playing/)
})

test('a picture that the service would refuse isn’t sent', async ({ page }) => {
  await openChat(page, 'lin-xiaoyu')
  const chooser = page.waitForEvent('filechooser')
  await choose(page, '发送图片')
  // This is 20,971,520 bytes, exactly 20 MB, while the message asks for less: the smallest size
  // that has to be refused. The hidden resend button then shows that no failed message was left in
  // the chat.
  await (
    await chooser
  ).setFiles({ name: 'a.jpg', mimeType: 'image/jpeg', buffer: Buffer.alloc(20 * 2 ** 20) })
  await expect(page.getByText('图片须小于 20 MB')).toBeVisible()
  await expect(page.getByRole('button', { name: /点按重发/ })).toBeHidden()
})

test('what could not be sent waits in its chat for another try', async ({ page }) => {
  await openChat(page, 'lin-xiaoyu')
  const recover = await answerFor(page, /\/sandbox\/messaging\/send/, (call) => call.abort())
  await say(page, '我到门口了')
  const again = page.getByRole('button', { name: /点按重发/ })
  await expect(again).toBeVisible()
  await field(page).fill('还没写完')
  await page.getByRole('button', { name: '表情' }).tap()
  // With the emoji panel open, going back closes the panel and stays in the chat. The trip to the
  // start page further down is what really leaves it, with a failed message and an unfinished
  // text.
  await page.goBack()
  await expect(page.getByRole('button', { name: '表情', expanded: false })).toBeVisible()

  await page.goto('/#/pages/index/index')
  await page.goBack()
  await expect(again).toBeVisible()
  await expect(field(page)).toHaveValue('还没写完')
  recover()
  await again.tap()
  await expect(again).toBeHidden()
  // The retry must take the place of the failed message; a count of two would mean that it had
  // been added as a new one.
  await expect(log(page).getByText('我到门口了')).toHaveCount(1)
})

test('who reads further up keeps their place, whatever comes', async ({ page, otherPhone }) => {
  const other = await otherPhone(neighbour)
  await other.goto('/')
  await other.waitForFunction(() => 'startMessaging' in (window as { halvenne?: object }).halvenne!)
  await write(other, me, { kind: 'text', text: '早上好 ' }, 50)
  await openChat(page, them)
  await expect(log(page).getByText('早上好 50', { exact: true })).toBeInViewport()

  const old = log(page).getByText('早上好 38', { exact: true })
  // Offset 0 is the newest end of this list and older messages lie at negative offsets, so minus
  // the full height, which the browser clamps, is the oldest end loaded so far. Reaching it brings
  // in earlier messages such as number 22.
  await log(page).evaluate((list) => list.scrollTo(0, -list.scrollHeight))
  await expect(log(page).getByText('早上好 22', { exact: true })).toBeAttached()
  await old.scrollIntoViewIfNeeded()
  const { y } = (await old.boundingBox())!
  await write(other, me, { kind: 'text', text: '在吗？' })
  const unseen = page.getByRole('button', { name: '1 条新消息' })
  await expect(unseen).toBeVisible()
  // Compares the position of one old message before and after the arrival. Less than two pixels
  // leaves room for rounding, but not for a shift by a line.
  expect(Math.abs((await old.boundingBox())!.y - y)).toBeLessThan(2)

  await unseen.tap()
  await expect(log(page).getByText('在吗？')).toBeInViewport()
  await expect(unseen).toBeHidden()

  await log(page).evaluate((list) => list.scrollTo(0, -600))
  await expect(log(page).getByText('在吗？')).not.toBeInViewport()
  // Someone else's message leaves the reader in place, but one's own brings the list back to the
  // newest end.
  await say(page, '在的')
  await expect(log(page).getByText('在的')).toBeInViewport()
})

test('the assistant answers texts in the other one’s place until the user switches it off', async ({
  page,
}) => {
  await page.route(/sysconfig\/obj\?key=mall\.kf/, (call) =>
    call.fulfill({ json: { code: 0, data: { enableAi: true } } }),
  )
  await openChat(page, 'lin-xiaoyu')
  await say(page, '几点开门？')
  const answers = log(page).getByText('小助手：稍后会有客服为您解答。')
  await expect(answers).toHaveCount(1)
  await choose(page, '关闭自动回复')
  await expect(field(page)).toBeFocused()
  let asked = 0
  // Registered after the switch, so the answer to the first question isn't counted. The request is
  // still let through, as the count alone decides.
  await page.route(/\/im-service\/ai\/chat/, (call) => (asked++, call.continue()))
  await say(page, '几点关门？')
  await expect(log(page).getByText('未读').or(log(page).getByText('已读')).last()).toBeVisible()
  expect(asked).toBe(0)
})

test('the field stays above the keyboard', async ({ page }) => {
  await page.addInitScript(() => {
    const keyboard = Object.assign(new EventTarget(), { boundingRect: new DOMRect() })
    Object.defineProperty(navigator, 'virtualKeyboard', { value: keyboard })
    const open = (height: number) => {
      keyboard.boundingRect = new DOMRect(0, innerHeight - height, innerWidth, height)
      keyboard.dispatchEvent(new Event('geometrychange'))
    }
    document.addEventListener('focusin', ({ target }) => target instanceof HTMLTextAreaElement && open(300))
  })
  await openChat(page, 'lin-xiaoyu')
  await field(page).tap()
  const bottom = async () => {
    const { y, height } = (await field(page).boundingBox())!
    return page.viewportSize()!.height - y - height
  }
  await expect.poll(bottom).toBeGreaterThan(300)
  await expect(log(page).getByRole('button').last()).toBeInViewport()
  // The page grows with the first touch; the tap counts all the same.
  await page.getByRole('button', { name: '表情' }).tap()
  await expect(page.getByRole('button', { name: '😊' })).toBeVisible()
  await field(page).tap()
  await expect.poll(bottom).toBeGreaterThan(300)
  await log(page).tap()
  await expect.poll(bottom).toBeLessThan(60)
})

test('a chat that does not exist says so and leads back', async ({ page }) => {
  // Opened first so that there is a page to be led back to. openChat would not do here, since it
  // waits for a text field and builds a C2C id.
  await page.goto('/#/pages/index/index')
  await page.goto(`/#/${route}?conversationID=GROUPnowhere`)
  await expect(page.getByText('没有找到相应的用户或群主')).toBeVisible()
  await expect(page.getByText('会话不存在')).toBeVisible()
  await expect(page).toHaveURL(/pages\/index\/index/)
})
