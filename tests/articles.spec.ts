/*
 * Plays a signed-in reader's way through the article pages, and then the page that shows an
 * outside address in an iframe. The reader's tests put a handler between page and server with
 * `answerFor`, to hold back, lose or replace a reply, and then check what the screen shows. The
 * iframe test runs outside that sign-in setting and walks through the browser's history, so each
 * of its steps depends on the ones before.
 */
import { videos } from '../sandbox/tenant/videos.ts'
import { answerFor, expect, frame, test } from './kit.ts'

const list = 'shopPackage/pages/article/article-list/index'
const detail = 'shopPackage/pages/article/article-new-detail/index'
const search = 'shopPackage/pages/article/article-search/searchList'
const webView = 'shopPackage/pages/public/webview/webview'

test.describe('a reader', () => {
  test.use({ signedIn: true })

  test('finds an article, likes and keeps it, says a word and answers one', async ({ page }) => {
    await page.goto(`/#/${list}`)
    await frame(page, list)
      .getByRole('button', { name: /一只杯子，为什么要烧三次/ })
      .click()
    const article = frame(page, detail)
    await expect(article.getByText('46分享 218点赞')).toBeVisible()

    const like = article.getByRole('button', { name: '点赞' })
    const star = article.getByRole('button', { name: '收藏' })
    // The article that is read again after the like doesn't know of the star yet.
    let late: (() => unknown) | undefined
    // The handler fetches the reply but only stores the call that would deliver it, so the page
    // waits until `late` is run further down.
    const letThrough = await answerFor(page, '**/articleinfo/get?*', async (route) => {
      const response = await route.fetch()
      late = () => route.fulfill({ response })
    })
    await like.click()
    await expect.poll(() => late).toBeDefined()
    letThrough()
    await star.click()
    await expect(star).toHaveAttribute('aria-pressed', 'true')
    // This reply was fetched before the star was tapped, so a page that took over all of it would
    // show the star unpressed again.
    await late!()
    await expect(article.getByText('219点赞')).toBeVisible()
    await expect(star).toHaveAttribute('aria-pressed', 'true')

    const answers = article.locator('.comment', { hasText: '请问柴窑的杯子可以进洗碗机吗？' })
    await expect(answers.getByText('学到了，我也去煮一下。')).toHaveCount(0)
    await answers.getByRole('button', { name: '共5条 回复>' }).click()
    await expect(answers.getByText('学到了，我也去煮一下。')).toBeVisible()

    // An answer that the server refuses stays as it was written, and stays an answer.
    await answers.getByRole('button', { name: '回复阿敏' }).click()
    const field = article.getByPlaceholder('回复阿敏')
    const send = article.getByRole('button', { name: '发送' })
    await field.fill('长'.repeat(501))
    await send.click()
    await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).click()
    // The field is found by its reply placeholder, so this works only while the page still answers
    // 阿敏. Had it gone back to a plain comment, the locator would match nothing.
    await field.fill('我也想知道，谢谢！')
    await send.click()
    await expect(answers.getByText('我也想知道，谢谢！')).toBeVisible()

    const word = article.getByPlaceholder('添加评论...')
    await expect(word).toHaveValue('')
    await word.fill('写得真好')
    await send.click()
    await expect(article.locator('.comment').first()).toContainText('写得真好')
    await expect(like).toHaveAttribute('aria-pressed', 'true')
    await expect(star).toHaveAttribute('aria-pressed', 'true')
  })

  test('is asked before a word whose answer got lost goes out again', async ({ page }) => {
    await page.goto(`/#/${list}`)
    await frame(page, list)
      .getByRole('button', { name: /一只杯子，为什么要烧三次/ })
      .click()
    const article = frame(page, detail)
    const word = article.getByPlaceholder('添加评论...')
    const send = article.getByRole('button', { name: '发送' })
    const dialog = page.getByRole('alertdialog')
    const sent: unknown[] = []
    // The listener belongs to the page and not to the document in it, so it goes on collecting
    // after the reload.
    page.on('request', (request) => {
      if (request.url().endsWith('/articleinfo/comment')) sent.push(request.postDataJSON().content)
    })
    const recover = await answerFor(page, '**/articleinfo/comment', async (route) => {
      // The server gets the comment and answers it before the page is told of a network failure.
      await route.fetch()
      await route.abort()
    })
    await word.fill('写得真好')
    await send.click()
    await dialog.getByRole('button', { name: '确认' }).click()
    recover()

    // The client was closed meanwhile.
    await page.reload()
    await word.fill('写得真好')
    await send.click()
    await expect(dialog).toContainText('可能已经成功')
    await dialog.getByRole('button', { name: '取消' }).click()
    await expect(dialog).toHaveCount(0)
    await expect(word).toHaveValue('写得真好')
    await word.fill('再读一遍')
    await send.click()
    await expect(article.locator('.comment').first()).toContainText('再读一遍')
    // The first entry is the one whose answer got lost. The repeat was cancelled and adds nothing,
    // and the changed text went out without a question.
    expect(sent).toEqual(['写得真好', '再读一遍'])
  })

  test('doesn’t hear the film of an article from under the next page', async ({ page }) => {
    // `muted` lets the browser play it without a user's gesture, and `loop` keeps it from pausing
    // by reaching its end.
    const articleContent = `<video src="${videos[0]!.url}" loop muted></video>`
    await answerFor(page, '**/articleinfo/get?*', (route) =>
      route.fulfill({ json: { code: 0, data: { articleContent } } }),
    )
    await page.goto(`/#/${list}`)
    await frame(page, list).locator('.article-card').first().click()
    const film = frame(page, detail).locator('video')
    await film.evaluate((video: HTMLVideoElement) => video.play())
    await page.evaluate(
      (url) => (window as never as { halvenne: { push: Function } }).halvenne.push(url),
      `/${search}`,
    )
    await expect(frame(page, search)).toBeVisible()
    await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.paused)).toBe(true)
  })
})

test('a web page stands in a frame at its exact address, and the way back passes over where it led', async ({
  page,
}) => {
  await page.route('https://elsewhere.example/**', (route) =>
    route.fulfill({ contentType: 'text/html', body: `<a href="/next">next</a>` }),
  )
  const open = (route: string, url?: string) =>
    page.evaluate(
      ([route, url]) =>
        (window as never as { halvenne: { push: Function } }).halvenne.push(`/${route}`, { url }),
      [route, url] as const,
    )
  const shown = frame(page, webView)
  // The browser may drop the mouse's click on a frame that has just come.
  const follow = () =>
    shown
      .frameLocator('iframe')
      .getByText('next')
      .evaluate((link: HTMLElement) => link.click())
  await page.goto(`/#/${search}`)
  await expect(frame(page, search)).toBeVisible()
  await open(list)

  await open(webView, 'javascript:alert(1)')
  await expect(shown.getByText('没有可以打开的网页')).toBeVisible()
  await expect(shown.locator('iframe')).toHaveCount(0)
  await shown.getByRole('button', { name: '返回' }).click()

  // The escapes have to arrive untouched. Decoded once too often, `a%2Fb%3Fc%3D1` becomes
  // `a/b?c=1` and `%2B%25` becomes `+%`, which is another address.
  const address = 'https://elsewhere.example/sign?return=a%2Fb%3Fc%3D1&sum=%2B%25'
  await open(webView, address)
  await expect(shown.locator('iframe')).toHaveAttribute('src', address)
  // Focus inside the framed document makes the iframe the focused element of the outer one. A page
  // pushed on top has to take it away.
  await shown.frameLocator('iframe').getByText('next').focus()
  await expect(shown.locator('iframe')).toBeFocused()
  await open('dev/widgets')
  await expect(shown.locator('iframe')).not.toBeFocused()
  await page.goBack()
  await follow()
  // The `src` attribute doesn't change when a link is followed inside, so the address is read from
  // the frame itself. Index 0 is the main frame.
  await expect.poll(() => page.frames()[1]?.url()).toBe('https://elsewhere.example/next')
  await shown.getByRole('button', { name: '返回' }).click()
  // Following the link has added an entry to the browser's history. One tap on 返回 has to pass over
  // it and the web page's own entry, and land on the list.
  await expect(page).toHaveURL(new RegExp(`${list}$`))
  await page.goBack()
  await expect(frame(page, search)).toBeVisible()

  // A page that was opened by its address makes room for home, and its links with it.
  await page.goto('https://elsewhere.example/')
  // Encoded once more for the query, so `%2F` travels as `%252F` and one decoding gives the
  // address back.
  await page.goto(`/#/${webView}?url=${encodeURIComponent(address)}`)
  await follow()
  await expect.poll(() => page.frames()[1]?.url()).toBe('https://elsewhere.example/next')
  await shown.getByRole('button', { name: '首页' }).click()
  await expect(page).toHaveURL(/pages\/index\/index$/)
  await page.goBack()
  await expect(page).toHaveURL('https://elsewhere.example/')
})
