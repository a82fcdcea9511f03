/*
 * Drives the video pages through a signed-in viewer, a guest, a list with overlapping pages and
 * the client of a single shop. Pages are opened by hash route, and `frame` narrows the locators to
 * the page of one route. Expected counts such as 418 likes come from the sandbox's records. Where
 * the timing of an answer matters, a test holds back, aborts or replaces the request before the
 * step that sends it.
 */
import { shops } from '../sandbox/tenant/shops.ts'
import { videos } from '../sandbox/tenant/videos.ts'
import { answerFor, expect, frame, holdBack, test } from './kit.ts'

const zone = 'videoPackage/pages/index/index'
const list = 'videoPackage/pages/list/index'
const detail = 'videoPackage/pages/detail/index'
const rooms = 'shopPackage/pages/live/room-list/index'

test.describe('a viewer', () => {
  test.use({ signedIn: true })

  test('finds a video, likes it, opens the answers and writes one', async ({ page }) => {
    await page.goto(`/#/${zone}`)
    await frame(page, zone).getByRole('button', { name: '请输入关键字' }).click()
    const found = frame(page, list)
    await expect(found.locator('.video-tile')).toHaveCount(12)
    await found.getByRole('searchbox').fill('盖碗')
    await found.getByRole('button', { name: '搜索' }).click()
    await expect(found.locator('.video-tile')).toHaveCount(1)
    await found.locator('.video-tile').click()

    const video = frame(page, detail)
    const likes = video.getByLabel('喜欢')
    await expect(likes).toHaveText('418')
    const like = video.getByRole('button', { name: '点赞' })
    // A double click has to count as one like: 419 and pressed, neither 420 nor back at 418. The
    // single click after it takes the like back.
    await like.dblclick()
    await expect(likes).toHaveText('419')
    await expect(like).toHaveAttribute('aria-pressed', 'true')
    await like.click()
    await expect(likes).toHaveText('418')

    await expect(video.locator('.comment')).toHaveCount(2)
    const question = video.locator('.comment', { hasText: '第二泡的时候要等多久出汤？' }).first()
    // The count is checked before each tap, so the taps lead from 2 answers to 10, 20 and 23. A
    // fourth tap follows at 23, which means the button has to be there under the same name even
    // when all answers are shown.
    for (const count of [2, 10, 20, 23]) {
      await expect(question.locator('.comment-answers p')).toHaveCount(count)
      await question.getByRole('button', { name: '共23条回复' }).click()
    }

    await video.getByRole('button', { name: '查看全部评论' }).click()
    await video.getByRole('dialog').getByRole('button', { name: '回复小麦' }).click()
    const field = video.getByPlaceholder('请输入...')
    await expect(field).toBeFocused()
    const publish = video.getByRole('button', { name: '发布' })
    // What the server refuses stays as it was written.
    await field.fill('长'.repeat(201))
    await publish.click()
    await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).click()
    // `fill` replaces the 201 refused characters, so the second attempt sends the short answer
    // alone.
    await field.fill('是《雨打芭蕉》')
    await publish.click()
    await expect(page.getByText('发表成功')).toBeVisible()
    await expect(field).toBeHidden()
    await video.getByRole('button', { name: '查看全部评论' }).click()
    await expect(video.getByRole('dialog').locator('.comment', { hasText: '背景音乐' })).toContainText(
      '是《雨打芭蕉》',
    )
    // The steps below go on in the same video, so going back may close the dialog but not leave
    // the page.
    await page.goBack()

    await video.getByRole('button', { name: '添加评论...' }).click()
    // The field is shared by answers and new comments; the answer sent before must not be left in
    // it.
    await expect(field).toHaveValue('')
    await field.fill('谢谢分享')
    await publish.click()
    await expect(video.locator('.comment').first()).toContainText('谢谢分享')
  })

  test('takes a like back before the page knows of it', async ({ page }) => {
    // Locators are looked up at each use, so these can be made before the page opens and still
    // hold after the reload.
    const video = frame(page, detail)
    const likes = video.getByLabel('喜欢')
    const like = video.getByRole('button', { name: '点赞' })
    await page.goto(`/#/${detail}?id=${videos[0]!.id}`)
    await like.click()
    await expect(likes).toHaveText('419')

    // The hold has to stand before the reload, so that the tap comes while the page doesn't know
    // that the video is liked. Taken for a new like, that tap would leave 419 instead of 418.
    const tell = await holdBack(page, '**/videoLikes/status?*')
    await page.reload()
    await like.click()
    tell()
    await expect(likes).toHaveText('418')

    // The server may have taken what it didn't answer.
    await page.route('**/videoLikes/likes?*', (route) => route.fetch().then(() => route.abort()), {
      times: 1,
    })
    // This like reaches the server through `route.fetch`, while the page sees only a failed
    // request. The count still has to end at 419.
    await like.click()
    await expect(likes).toHaveText('419')
    await expect(like).toHaveAttribute('aria-pressed', 'true')

    // Nor does it say how things stand: the next tap asks for the same, and doesn't undo it.
    const agree = () => page.getByRole('alertdialog').getByRole('button').last().click()
    await agree()
    await like.click()
    await expect(likes).toHaveText('418')
    // Both kinds of request fail for the page, but only the like itself is passed on to the
    // server. The question about the status never gets there.
    const recover = await answerFor(page, '**/videoLikes/**', async (route) => {
      if (route.request().url().includes('/likes?')) await route.fetch()
      await route.abort()
    })
    // The wait is set up before the tap, as an event that has already passed would be missed.
    const untold = page.waitForEvent('requestfailed', (call) => call.url().includes('/videoLikes/status'))
    await like.click()
    await untold
    await agree()
    recover()
    // The server took the previous tap, though the page was told nothing. This one has to ask for
    // the like again and end at 419; sent as the opposite, it would end at 418.
    await like.click()
    await expect(likes).toHaveText('419')
    await expect(like).toHaveAttribute('aria-pressed', 'true')
  })
})

test('a guest sees a shared video, and signs in to like it', async ({ page }) => {
  const liked = page.waitForRequest(/videoLikes\/likes/)
  await page.goto(`/#/${detail}?id=${videos[0]!.id}`)
  await frame(page, detail).getByRole('button', { name: '点赞' }).click()
  // An empty string means that the parameter is sent without a value; if it were left out, `get`
  // would return null.
  expect(new URL((await liked).url()).searchParams.get('userId')).toBe('')
  await expect(frame(page, 'shopPackage/pages/login/index')).toBeVisible()
})

test('a list in which videos come twice has an end, whatever is typed meanwhile', async ({ page }) => {
  const asked: string[] = []
  await page.route('**/mallapi/videoInfo/list?*', (route) => {
    const query = new URL(route.request().url()).searchParams
    const current = Number(query.get('current'))
    asked.push(`${current}${query.get('title') ?? ''}`)
    // Each page begins with the last video of the one before it.
    const records = Array.from({ length: current < 3 ? 12 : 1 }, (_, at) => ({
      id: String((current - 1) * 11 + at + 1),
      title: '视频',
    }))
    // Page 1 holds the ids 1 to 12, page 2 holds 12 to 23 and page 3 only 23 again. That makes 25
    // records but 23 different videos, so a list that waits for 25 tiles would never end.
    return route.fulfill({ json: { code: 0, data: { records, total: 25 } } })
  })
  await page.goto(`/#/${list}`)
  const found = frame(page, list)
  await expect(found.locator('.video-tile')).toHaveCount(12)
  // The word is typed but not submitted, so pages 2 and 3 still have to be asked for without a
  // title.
  await found.getByRole('searchbox').fill('茶')
  await found.getByText('上拉加载更多').click()
  await expect(found.locator('.video-tile')).toHaveCount(23)
  await found.locator('.page-scroller').evaluate((scroller) => scroller.scrollTo(0, scroller.scrollHeight))
  await expect(found.getByText('没有更多了')).toBeVisible()
  await expect(found.locator('.video-tile')).toHaveCount(23)
  await found.getByRole('searchbox').press('Enter')
  await expect(found.locator('.video-tile')).toHaveCount(12)
  // No page 4 is asked for, although the third brought nothing new. Enter starts over at page 1
  // with the title, hence `1茶`.
  expect(asked).toEqual(['1', '2', '3', '1茶'])
})

test.describe('in the client of one shop', () => {
  test.use({ profile: 'shop' })

  test('the live rooms are those of the current shop', async ({ page }) => {
    const asked = page.waitForRequest(/roominfo\/list/)
    await page.goto(`/#/${rooms}`)
    await expect(frame(page, rooms).getByText('直播中').first()).toBeVisible()
    expect(new URL((await asked).url()).searchParams.get('shopId')).toBe(shops[0]!.id)
  })
})
