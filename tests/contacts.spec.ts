/*
 * Plays the messaging pages, partly on two phones at once: `page` belongs to the signed-in user
 * and `otherPhone` supplies the second. What one side does by tapping is checked on the other
 * side's screen, so the order of steps across the two matters. `shown` takes the phone as its
 * first argument and narrows the locators to one messaging page on it. Names and titles come from
 * the sandbox's own data or its service, which keeps the expectations in step with what it serves.
 */
import type { Page } from '@playwright/test'
import { cuidOf } from '../sandbox/messaging/people.ts'
import { articles } from '../sandbox/tenant/articles.ts'
import { newUser } from '../sandbox/tenant/users.ts'
import { videos } from '../sandbox/tenant/videos.ts'
import type { Messaging } from '../src/platform/messaging/types.ts'
import { answerFor, expect, frame, holdBack, test } from './kit.ts'

test.use({ signedIn: true })

/**
 * Declares a type and creates nothing: the global lives in the browser, so it can be used just
 * inside callbacks given to `evaluate`.
 */
declare const halvenne: { startMessaging: () => Promise<Messaging> }

const own = newUser('13800138000')
const theirs = newUser('13800138001')

const shown = (page: Page, name: string) => frame(page, `timPackage/pages/${name}`)
const conversations = 'TUI-Conversation/conversation/conversation'
const contacts = 'TUI-Firends/TUI-Firends-List/TUI-Firends-List'
const chat = 'TUI-Chat/chat'
const group = 'TUI-Group/TUI-Group-Profile/TUI-Group-Profile'

/**
 * Several pages may be in the document at once, each with its own back button. Limiting the search
 * to the visible one keeps the locator from matching more than one.
 */
const goBack = (page: Page) =>
  page.locator('[data-route]:visible').getByRole('button', { name: '返回' }).tap()
const openList = (page: Page) => page.goto(`/#/timPackage/pages/${conversations}`)

test('two people find each other by telephone, become friends, and part from a group of theirs', async ({
  page,
  otherPhone,
}) => {
  const other = await otherPhone(theirs.phone)
  await page.goto('/#/pages/user/user-center/dragindex')
  await page.getByText('我的消息').tap()
  // The second phone waits on its list from the start, so that it learns of the request while it
  // is open.
  await Promise.all([openList(other), other.waitForURL(/conversation/)])

  // The first looks for the second.
  await shown(page, conversations).getByRole('button', { name: '添加好友' }).tap()
  const search = shown(page, 'TUI-Firends/TUI-Add-Firend/TUI-Add-Firend')
  // Three searches take three ways: a number of the wrong form is turned down with a message, a
  // well-formed but unknown one finds nobody, and the real one leads to the profile.
  await search.getByRole('searchbox').fill('12800138001')
  await search.getByRole('button', { name: '搜索' }).tap()
  await expect(page.getByText('请输入正确手机号码')).toBeVisible()
  await search.getByRole('searchbox').fill('13800138999')
  await search.getByRole('button', { name: '搜索' }).tap()
  await expect(search.getByText('该用户不存在')).toBeVisible()
  await search.getByRole('searchbox').fill(theirs.phone)
  await search.getByRole('button', { name: '搜索' }).tap()
  const profile = shown(page, 'TUI-Firends/TUI-User-Profile/TUI-User-Profile')
  await expect(profile.getByRole('heading', { name: theirs.nickName })).toBeVisible()
  await profile.getByRole('button', { name: '添加到通讯录' }).tap()
  await expect(page.getByText('发送成功')).toBeVisible()

  // The second agrees, and finds the first among the friends.
  await shown(other, conversations).getByRole('button', { name: '通讯录' }).first().tap()
  await shown(other, contacts).getByRole('button', { name: '新的朋友' }).tap()
  await other.getByRole('button', { name: '同意' }).tap()
  await expect(other.getByText('添加成功')).toBeVisible()
  await goBack(other)
  await expect(shown(other, contacts).getByRole('button', { name: own.nickName })).toBeVisible()
  await goBack(other)

  // From a chat of two the first makes one of three.
  await goBack(page)
  await goBack(page)
  await shown(page, conversations).getByRole('button', { name: '通讯录' }).tap()
  await shown(page, contacts).getByRole('button', { name: theirs.nickName }).tap()
  await page.getByRole('button', { name: '发消息' }).tap()
  await shown(page, chat).getByRole('button', { name: '更多' }).first().tap()
  await page.getByRole('button', { name: '添加成员' }).tap()
  const choice = shown(page, 'TUI-Group/create-group/create')
  // The partner of the chat belongs to the new group anyway and cannot be unticked, so one further
  // choice makes a group of three.
  await expect(choice.getByRole('checkbox', { name: theirs.nickName })).toBeDisabled()
  await choice.getByRole('checkbox', { name: '林晓雨' }).tap()
  await choice.getByRole('button', { name: '确定' }).tap()
  // The number in the heading includes the user: the two of the chat and the one just added.
  await expect(shown(page, chat).getByRole('heading', { name: '群聊(3)' })).toBeVisible()

  // A fourth one is brought in.
  await shown(page, chat).getByRole('button', { name: '更多' }).first().tap()
  await shown(page, group).getByRole('button', { name: '邀请好友' }).tap()
  await page.getByRole('checkbox', { name: '周毅' }).tap()
  await page.getByRole('button', { name: '完成' }).tap()
  await expect(shown(page, chat).getByRole('heading', { name: '群聊(4)' })).toBeVisible()

  // The second has heard of it all, keeps the group quiet and on top, and leaves it in the end.
  const rows = shown(other, conversations).getByRole('listitem')
  await rows.filter({ hasText: '群聊' }).tap()
  await shown(other, chat).getByRole('button', { name: '更多' }).first().tap()
  // Each switch has to show its new state before the next step, so that leaving the page does not
  // overtake the change.
  for (const name of ['消息免打扰', '置顶聊天']) {
    await shown(other, group).getByRole('switch', { name }).tap()
    await expect(shown(other, group).getByRole('switch', { name })).toBeChecked()
  }
  await goBack(other)
  await goBack(other)
  // Pinned, the group has to head the list.
  await expect(rows.first()).toContainText('群聊')
  await rows.first().tap()
  await shown(other, chat).getByRole('button', { name: '更多' }).first().tap()
  await shown(other, group).getByRole('button', { name: '删除并退出' }).tap()
  await other.getByRole('alertdialog').getByRole('button', { name: '确定' }).tap()
  await expect(shown(other, conversations)).toBeVisible()
  // Leaving removes the group's row, while the conversation with the first user has to stay.
  await expect(rows.filter({ hasText: '群聊' })).toHaveCount(0)
  await expect(rows.filter({ hasText: own.nickName })).toHaveCount(1)
  // The first phone has not been touched meanwhile: its open chat has to go from 4 to 3 by itself.
  await expect(shown(page, chat).getByRole('heading', { name: '群聊(3)' })).toBeVisible()
})

test('an article, a post and a video reach a friend as cards', async ({ page, otherPhone }) => {
  const other = await otherPhone(theirs.phone)
  await Promise.all([openList(page), openList(other)])
  // Befriends through the messaging interface, as the tapping is covered by the test before. The
  // callback runs in the browser and cannot see outer variables, so both values are passed in; `as
  // const` keeps them a typed pair, with `way` still the name of a method.
  const befriend = (phone: Page, id: string, way: 'requestFriend' | 'acceptFriend') =>
    phone.evaluate(async ([id, way]) => (await halvenne.startMessaging())[way](id), [id, way] as const)
  // Both apps have to be up before the calls below, which use a global of the running page.
  for (const phone of [page, other]) await expect(shown(phone, conversations).locator('nav')).toBeVisible()
  await befriend(page, cuidOf(theirs), 'requestFriend')
  // Accepting presupposes the request, so the two calls are awaited one after the other.
  await befriend(other, cuidOf(own), 'acceptFriend')

  const share = shown(page, 'TUI-Firends/TUI-Share-Firend/TUI-Share-Firend')
  // Expects the page for sharing to be open already, and ends in the friend's chat with that page
  // gone. The next card therefore cannot meet leftovers of this one. `last` allows for a message
  // from an earlier round that is still showing.
  async function send() {
    // The later choice counts.
    await share.getByRole('radio', { name: '林晓雨' }).tap()
    await share.getByRole('radio', { name: theirs.nickName }).tap()
    await share.getByRole('button', { name: '确定' }).tap()
    await expect(page.getByText('分享成功').last()).toBeVisible()
    await expect(shown(page, chat)).toBeVisible()
    await expect(share).toHaveCount(0)
  }

  const [article] = articles
  await page.goto(`/#/shopPackage/pages/article/article-new-detail/index?id=${article!.id}`)
  await page.getByRole('button', { name: '分享' }).tap()
  await page.getByRole('button', { name: '发送给朋友' }).tap()
  // The answer is lost: sent again, the card arrives once all the same.
  const recover = await answerFor(page, /\/sandbox\/messaging\/send/, (call) =>
    call.fetch().then(() => call.abort()),
  )
  // The service has carried out this call and just its answer is cut off, so the user reads of a
  // failure although the card is already on its way.
  await share.getByRole('radio', { name: theirs.nickName }).tap()
  await share.getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('分享失败')).toBeVisible()
  // Lets answers through again; without it the second attempt would fail like the first.
  recover()
  await send()

  const [video] = videos
  await page.goto(`/#/videoPackage/pages/detail/index?id=${video!.id}`)
  await page.getByRole('button', { name: '分享' }).tap()
  await page.getByRole('button', { name: '好友' }).tap()
  await send()

  // Asks the service for a post, since its id and title are both needed: the id for the address,
  // the title for the check in the friend's chat.
  const posts = await page.request.get('/socialhub/client/dynamic/page')
  const [post] = ((await posts.json()) as { data: { records: { id: string; title: string }[] } }).data.records
  await page.goto(
    `/#/timPackage/pages/TUI-Firends/TUI-Share-Firend/TUI-Share-Firend?type=post&id=${post!.id}`,
  )
  await send()

  await shown(other, conversations).getByRole('listitem').filter({ hasText: own.nickName }).tap()
  // A locator that matches two elements fails this check, so it also proves that the article sent
  // twice arrived once.
  for (const title of [article!.articleTitle, video!.title, post!.title])
    await expect(shown(other, chat).getByText(title, { exact: true })).toBeVisible()
})

test('a conversation that is pushed aside can be deleted; a push is no tap', async ({ page }) => {
  await openList(page)
  const row = shown(page, conversations).getByRole('listitem').filter({ hasText: '林晓雨' })
  const { x, y, width, height } = (await row.boundingBox())!
  // Pushes from the middle of the row to 40 pixels from its left edge: in a row 360 wide, 140 to
  // the left. The eight steps produce a series of movements, as a finger would, instead of one
  // jump.
  await page.mouse.move(x + width / 2, y + height / 2)
  await page.mouse.down()
  await page.mouse.move(x + 40, y + height / 2, { steps: 8 })
  await page.mouse.up()
  await row.getByRole('button', { name: '删除' }).tap()
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).tap()
  await expect(row).toHaveCount(0)
  // Had the push counted as a tap, the chat would have opened instead of the list staying.
  await expect(shown(page, conversations)).toBeVisible()
})

test('the chat of a group opens once the user has joined it, however late', async ({ page }) => {
  // Set up before the tap, so that the answer to joining waits until `release` is called.
  const release = await holdBack(page, /\/sandbox\/messaging\/joinGroup/)
  await page.goto('/#/timPackage/pages/TUI-Group/join-group/join')
  const join = shown(page, 'TUI-Group/join-group/join')
  await join.getByRole('searchbox').fill('market')
  await join.getByRole('searchbox').press('Enter')
  await join.getByRole('checkbox', { name: '岭南花市早市' }).tap()
  await join.getByRole('button', { name: '确认加入' }).tap()
  // While the answer is held back, the button has to show that it is working. The chat may open
  // after the release, not on the tap itself.
  await expect(join.locator('.van-button--loading')).toBeVisible()
  release()
  await expect(shown(page, chat).getByRole('heading', { name: '岭南花市早市(3)' })).toBeVisible()
})
