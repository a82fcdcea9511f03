/*
 * Walks through the community as a signed-in reader, a member and a guest: reading, liking,
 * commenting, publishing and watching films. A test opens a hash route, narrows its locators to
 * the frame of the page it expects there, and then checks what that page shows. Where it matters
 * that something is sent once or not at all, a request listener collects the calls and the list is
 * compared at the end. Such listeners have to be in place before the step they observe.
 */
import { id } from '../sandbox/tenant/ids.ts'
import { newUser } from '../sandbox/tenant/users.ts'
import { amend, expect, frame, test } from './kit.ts'

/**
 * These routes serve twice: as the address to open and as the key by which `frame` finds the page.
 * A changed route therefore has to be changed just here.
 */
const feed = 'findPackage/pages/find/find'
const older = 'findPackage/pages/themeDetail/themeDetail'
const detail = 'findPackage/pages/post/postDetail'
const film = 'videoPackage/pages/community/post/videoPost'
const form = 'findPackage/pages/publishTheme/publishTheme'
const diary = 'findPackage/pages/earthAbout/entrepreneurshipLog'
const square = 'findPackage/pages/earthAbout/ThemeSquare'
const post = id('other', 500)

test.describe('a signed-in reader', () => {
  test.use({ signedIn: true })

  test('likes and discusses a post, and follows its author', async ({ page }) => {
    await page.goto(`/#/${detail}?id=${post}`)
    const shown = frame(page, detail)
    // The author is already followed when the test begins, so this tap ends the following and the
    // count drops to 0.
    await shown.getByRole('button', { name: '取消关注' }).click()
    await expect(page.getByText('取消成功')).toBeVisible()
    await expect(shown.getByText('0 人关注了ta')).toBeVisible()

    // A second tap before the answer is none.
    const like = shown.getByRole('button', { name: '点赞', exact: true })
    await like.dblclick()
    // The count and the pressed state belong together: a second like would spoil the one, and a
    // like taken back would spoil the other.
    await expect(like).toHaveText('1')
    await expect(like).toHaveAttribute('aria-pressed', 'true')

    const said = shown.getByRole('article')
    await expect(said).toHaveCount(10)
    // The first ten comments have to be there before this, since `scrollHeight` is measured once,
    // at the moment of the call. Reaching the end brings the remaining two.
    await shown.locator('.page-scroller').evaluate((scroller) => scroller.scrollTo(0, scroller.scrollHeight))
    await expect(said).toHaveCount(12)
    await shown.getByPlaceholder('添加评论...').fill('周日下午见')
    await shown.getByPlaceholder('添加评论...').press('Enter')
    await expect(said.first()).toContainText('周日下午见')
    // An emptied field shows that the comment has gone out, and makes the next Enter fall on an
    // empty field. That Enter must add nothing, which is why the first comment is checked again at
    // the end.
    await expect(shown.getByPlaceholder('添加评论...')).toHaveValue('')
    await shown.getByPlaceholder('添加评论...').press('Enter')
    const thumb = said.first().getByRole('button', { name: '点赞评论' })
    await thumb.click()
    await expect(thumb).toHaveText('1')
    await expect(said.first()).toContainText('周日下午见')
  })

  test('publishes a post with a new topic once, after the service has refused it', async ({ page }) => {
    await page.goto(`/#/${feed}`)
    await frame(page, feed).getByRole('button', { name: '发布帖子' }).click()
    const written = frame(page, form)
    const publish = written.getByRole('button', { name: '发布信息' })
    // Publishing the empty form has to stop at the title. `exact` keeps longer texts that contain
    // the same words from matching.
    await publish.click()
    await expect(page.getByText('请输入标题', { exact: true })).toBeVisible()
    await written.getByLabel('标题').fill('违规的标题')
    await written.getByLabel('正文').fill('第一次在这里发帖')
    // The wait starts before the click and is awaited after it; started later, it could miss the
    // event.
    const chooser = page.waitForEvent('filechooser')
    await written.getByRole('button', { name: '添加图片' }).click()
    await (await chooser).setFiles('public/static/public/logo.png')
    // The button to delete the picture shows that the form has taken it in.
    await expect(written.getByRole('button', { name: '删除' })).toBeVisible()
    await written.getByRole('button', { name: '推荐商品' }).click()
    await written.getByRole('dialog').getByRole('button', { name: /^推荐/ }).first().click()
    await written.getByRole('button', { name: '关闭' }).click()
    await written.getByRole('button', { name: '分类' }).click()
    await written.getByRole('radio', { name: '喝茶' }).click()
    await written.getByLabel('发布话题').fill('周末')
    // The suggestion is shown but not tapped, so the typed 周末 stays a new topic and has to be
    // saved before the post.
    await expect(written.getByRole('button', { name: '# 周末去哪喝茶' })).toBeVisible()

    const sent: string[] = []
    page.on('request', (request) => {
      // Without a match `exec` gives null, the empty array steps in and `call` is undefined. An
      // address containing `client/topic/save` yields `topic/save`.
      const [, call] = /client\/(topic\/save|dynamic\/create)/.exec(request.url()) ?? []
      if (call) sent.push(call)
    })
    const confirm = page.getByRole('alertdialog').getByRole('button', { name: '确认' })
    // The topic is there, though nobody has said so.
    await page.route('**/topic/save', (route) => route.fetch().then(() => route.abort()), { times: 1 })
    // The first attempt ends with the lost answer to the topic. The second gets as far as the
    // post, which is refused for its title.
    await publish.click()
    await confirm.click()
    await publish.click()
    await confirm.click()
    await written.getByLabel('标题').fill('第一次发帖')
    // Both taps come before the page has moved on, and they may create one post between them.
    await publish.dblclick()
    await expect(page.getByText('发布成功')).toBeVisible()
    await expect(written).toBeHidden()
    await expect(frame(page, feed).getByText('第一次发帖')).toBeVisible()
    // The topic is saved once although its answer was lost. The two creations are the refused one
    // and the one that succeeded, so neither the retry nor the double tap has added a call.
    expect(sent).toEqual(['topic/save', 'dynamic/create', 'dynamic/create'])
  })

  test('is told that what a diary leads to is for everybody', async ({ page }) => {
    await page.goto(`/#/${form}?isPrivatePosts=1`)
    await expect(frame(page, form).getByText('这里发布的内容所有人都能看到')).toBeVisible()
  })

  test('reads their own diary without a membership', async ({ page }) => {
    await page.goto(`/#/${diary}`)
    await frame(page, diary).getByText('今天把阳台收拾出来了').first().click()
    await expect(frame(page, older).getByText('写给自己看的几句话')).toBeVisible()
  })

  test('reads their own post without a membership, and what others answer', async ({ page }) => {
    // The link carries the author's id beside the post's; here the author is the reader, which
    // opens the post without a membership.
    await page.goto(`/#/${older}?dynamic_id=${id('other', 580)}&user_id=${newUser('13800138000').id}`)
    await expect(frame(page, older).getByText('写给自己看的几句话')).toBeVisible()
    await expect(frame(page, older)).toContainText('全部评论')
  })

  test('learns why a post stays closed', async ({ page }) => {
    await page.goto(`/#/${feed}`)
    await frame(page, feed).getByText('在恩宁路的骑楼下').first().click()
    // The closed post still opens its page, and the way to a membership is offered there.
    await frame(page, older).getByRole('button', { name: '了解会员' }).click()
    await expect(frame(page, 'shopPackage/pages/plus-vip-join/plus-vip-join')).toBeVisible()
  })
})

test('a member reads and discusses posts of the older community', async ({ otherPhone }) => {
  const page = await otherPhone('13800138003')
  // Guards the premise: if this user had no level, the test would not be about a member at all.
  expect(newUser('13800138003').userLevelId).toBeTruthy()
  await page.goto(`/#/${square}`)
  const themes = frame(page, square)
  await themes.getByRole('tab', { name: '家居' }).click()
  const card = themes.getByRole('article').first()
  await expect(card).toContainText('用一盏灯就暖起来了')
  const like = card.getByRole('button', { name: '点赞' })
  // The count is read before the tap because the card may start from any number: 3 would have to
  // become 4.
  const before = Number(await like.textContent())
  await like.click()
  await expect(like).toHaveText(String(before + 1))
  await card.getByText('用一盏灯就暖起来了').click()

  const shown = frame(page, older)
  await shown.getByRole('button', { name: '+ 关注' }).click()
  await expect(shown.getByRole('button', { name: '已关注' })).toBeVisible()
  // The like was given on the card in the list, and the opened post has to know of it.
  await expect(shown.getByRole('button', { name: '点赞', exact: true })).toHaveAttribute(
    'aria-pressed',
    'true',
  )
  // Sending with an empty field has to ask for a text first.
  await shown.getByRole('button', { name: '发 送' }).click()
  await expect(page.getByText('请输入评论内容')).toBeVisible()
  await shown.getByPlaceholder('添加评论...').fill('灯是哪里买的')
  await shown.getByRole('button', { name: '发 送' }).click()
  await expect(shown.getByRole('article').first()).toContainText('灯是哪里买的')
})

test('a diary is only asked for in its user’s name', async ({ page }) => {
  const asked: string[] = []
  page.on('request', (request) => {
    if (request.url().includes('getCommunityDynamicList')) asked.push(request.url())
  })
  for (const route of ['earthAbout/entrepreneurshipLog', 'postsSearch/postsSearch?isPrivatePosts=1']) {
    // Leaves the login page of the round before; otherwise the check below could pass on what that
    // round left on the screen.
    await page.goto('/#/pages/index/index')
    await page.goto(`/#/findPackage/pages/${route}`)
    await expect(frame(page, 'shopPackage/pages/login/index')).toBeVisible()
  }
  // Reaching the login page is not enough: the list must not have been requested on the way there
  // either.
  expect(asked).toEqual([])
})

test('a guest’s post stays with them', async ({ page }) => {
  const sent: string[] = []
  // `void` discards the value of the expression, which is there just for its push.
  page.on('request', (request) => void (request.url().includes('dynamic/create') && sent.push(request.url())))
  const route = 'videoPackage/pages/community/publishPost'
  await page.goto(`/#/${route}`)
  // The locator is evaluated at each use, so it finds the question on arrival and again after the
  // attempt to publish.
  const question = page.getByRole('alertdialog').filter({ hasText: '请先登录' })
  await question.getByRole('button', { name: '取消' }).click()
  const written = frame(page, route)
  await written.getByLabel('标题').fill('第一次发帖')
  await written.getByLabel('正文').fill('还没有登录')
  const chooser = page.waitForEvent('filechooser')
  await written.getByRole('button', { name: '添加图片' }).click()
  await (await chooser).setFiles('public/static/public/logo.png')
  await expect(written.getByRole('button', { name: '删除' })).toBeVisible()
  // Title, text and picture are all filled in, so that signing in is the one thing left to stop
  // the post.
  await written.getByRole('button', { name: '发布信息' }).click()
  await expect(question).toBeVisible()
  expect(sent).toEqual([])
})

test('a film opens with its video from a link to a post, and can be sent to a friend where nothing else is offered', async ({
  page,
}) => {
  // Has to come before the page is opened, so that the configuration already arrives with both
  // sharing flags at 0.
  await amend(page, /\/upms\/tenant\/\d+/, (config: { shareApplet: number; shareHF: number }) =>
    Object.assign(config, { shareApplet: 0, shareHF: 0 }),
  )
  // The address names the page for ordinary posts, while the frame expected below is that of the
  // film page: a post with a video has to be passed on to it.
  await page.goto(`/#/videoPackage/pages/community/post/postDetail?id=${id('other', 505)}`)
  const shown = frame(page, film)
  await expect(shown.locator('video')).toBeVisible()
  await shown.getByRole('button', { name: '分享' }).click()
  await expect(shown.getByRole('dialog').getByRole('button', { name: '发送给朋友' })).toBeVisible()
})

test('a guest watches a film and signs in to say something', async ({ page }) => {
  // The value is encoded as a whole, so `&from=code` becomes `%26from%3Dcode` and stays inside
  // `scene`. Unencoded, it would start a parameter of its own.
  await page.goto(`/#/${film}?scene=${encodeURIComponent(`${id('other', 505)}&from=code`)}`)
  const shown = frame(page, film)
  await expect(shown.getByText('搬家第三天，终于有了像样的餐桌')).toBeVisible()
  await shown.getByRole('button', { name: '评论', exact: true }).click()
  await expect(shown.getByRole('dialog').getByRole('article')).toHaveCount(10)
  // A button and a field bear the same words: tapping the button has to bring up the field,
  // already focused.
  await shown.getByRole('button', { name: '喜欢就参与讨论吧!' }).click()
  const field = shown.getByPlaceholder('喜欢就参与讨论吧!')
  await expect(field).toBeFocused()
  await field.fill('桌子真好看')
  // Reading and writing are open to a guest; sending is the step that leads to the login page.
  await field.press('Enter')
  await expect(frame(page, 'shopPackage/pages/login/index')).toBeVisible()
})
