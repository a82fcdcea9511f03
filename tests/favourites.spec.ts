/*
 * Checks in a browser, as a signed-in visitor, that marked goods and shops, visited goods and
 * complaints turn up on their list pages, and that removed favourites are gone. Pages are opened
 * by hash route and read through frame(), while mark() stores favourites by a direct request. The
 * lists are expected newest first, so the order in which a test acts decides the order of the
 * headings it compares.
 */
import type { Page } from '@playwright/test'
import { goods } from '../sandbox/tenant/goods.ts'
import { allShops } from '../sandbox/tenant/shops.ts'
import { expect, frame, test } from './kit.ts'

test.use({ signedIn: true })

const goodsPage = 'shopPackage/pages/goods/goods-detail/index'
const shopPage = 'shopPackage/pages/shop/shop-detail/index'
const favourites = 'shopPackage/pages/user/user-collect/index'
const footprint = 'shopPackage/pages/user/user-footprint/index'
const complaints = 'assetPackage/pages/complaintRecord/index'

/** A shop that hasn't laid out a page of its own. */
const shop = allShops.find(({ name }) => name.includes('沙面'))!

/** Marks goods as a visitor of their pages would, oldest first. */
const mark = (page: Page, relationIds: string[]) =>
  page.request.post('/mallapi/usercollect', {
    headers: { 'third-session': 'demo' },
    data: { type: '1', relationIds },
  })

/**
 * Drags one finger from x 300 to x 150 along the text by raw DevTools touch events, which work in
 * Chromium only. The box is measured once, so the row must already stand still.
 */
async function swipeLeft(page: Page, text: string) {
  const box = (await page.getByText(text).last().boundingBox())!
  const client = await page.context().newCDPSession(page)
  // Called without an x, this sends an empty list of points, which the protocol demands for
  // touchEnd.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...x: number[]) =>
    client.send('Input.dispatchTouchEvent', { type, touchPoints: x.map((x) => ({ x, y: box.y + 5 })) })
  await touch('touchStart', 300)
  for (const x of [280, 220, 150]) await touch('touchMove', x)
  await touch('touchEnd')
}

test('goods and shops that were marked are found, and one that is removed takes no other along', async ({
  page,
}) => {
  // Thirteen goods are marked by request and one afterwards by its button, which makes that one
  // the newest.
  const [last, ...others] = goods.slice(0, 14)
  await page.goto('/')
  await mark(
    page,
    others.map(({ id }) => id),
  )
  await page.goto(`/#/${goodsPage}?id=${last!.id}`)
  await frame(page, goodsPage).getByRole('button', { name: '收藏' }).click()
  await expect(page.getByText('收藏成功')).toBeVisible()
  await page.goto(`/#/${shopPage}?id=${shop.id}`)
  await frame(page, shopPage).getByRole('button', { name: '收藏' }).click()
  await expect(frame(page, shopPage).getByRole('button', { pressed: true })).toBeVisible()

  await page.goto(`/#/${favourites}`)
  const list = frame(page, favourites)
  const names = list.locator('h3')
  // mark() takes the oldest first and the list shows the newest first, hence the reversal.
  const marked = [last!, ...others.toReversed()].map(({ name }) => name)
  await expect(names).toHaveText(marked.slice(0, 10))

  await list.getByRole('button', { name: '删除' }).nth(1).click()
  await page.getByRole('button', { name: '确定' }).click()
  // Index 1 is the entry whose button was pressed. Thirteen names remain, and the former eleventh
  // has to move up to complete the first ten.
  marked.splice(1, 1)
  await expect(names).toHaveText(marked.slice(0, 10))
  // Bringing the last entry into view makes the other three load. Comparing the whole array also
  // catches a name that is repeated or skipped.
  await names.last().scrollIntoViewIfNeeded()
  await expect(names).toHaveText(marked)

  await list.getByRole('searchbox').fill(marked[4]!)
  await list.getByRole('searchbox').press('Enter')
  await expect(names).toHaveText([marked[4]!])
  await list.getByRole('searchbox').fill('')

  await list.getByRole('tab', { name: '店铺' }).click()
  await expect(names).toHaveText([shop.name])
  await swipeLeft(page, shop.name)
  await list.getByRole('button', { name: '删除' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(list.getByText('还没有收藏')).toBeVisible()
})

test('what was looked at is found on its day', async ({ page }) => {
  // The listener is set before the first page opens, so no footprint request escapes the count.
  const asked: string[] = []
  page.on('request', (request) => {
    const url = new URL(request.url())
    if (url.pathname.endsWith('/userfootprint/page')) asked.push(url.searchParams.get('createTime')!)
  })
  const seen = goods.at(-1)!
  await page.goto(`/#/${goodsPage}?id=${seen.id}`)
  await expect(frame(page, goodsPage).getByText(seen.name).first()).toBeVisible()
  await page.goto(`/#/${footprint}`)
  const diary = frame(page, footprint)
  await expect(diary.locator('h3').first()).toHaveText(seen.name)
  expect(asked).toHaveLength(1)

  const yesterday = new Date(Date.now() - 86_400_000)
  const [month, day] = [yesterday.getMonth() + 1, String(yesterday.getDate()).padStart(2, '0')]
  await diary.getByLabel('展开整月').click()
  // On 1 March yesterday lies in February: month is 2, the present one 3, and the calendar has to
  // be turned back.
  if (month !== new Date().getMonth() + 1) await diary.getByLabel('上个月').click()
  await expect(diary.getByText(`${yesterday.getFullYear()}年${month}月`)).toBeVisible()
  await diary.getByRole('button', { name: day, exact: true }).click()
  await expect(diary.locator('h3')).toHaveCount(3)
  // The dash and the space pin the day: for day 05, "2024-05-12 " contains "-05-" but not "-05 ".
  await expect(diary.locator('time').first()).toContainText(`-${day} `)
})

test('a complaint goes out with its picture and stands among the records', async ({ page }) => {
  await page.goto(`/#/${complaints}`)
  const records = frame(page, complaints)
  await expect(records.locator('h2')).toHaveCount(3)
  await records.getByRole('button', { name: '投诉建议' }).click()
  const form = frame(page, 'shopPackage/pages/feedback/feedback')
  await form.getByRole('textbox').first().fill('门铃没响')
  await form.getByRole('button', { name: '投诉' }).click()
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), form.getByLabel('添加图片').click()])
  await chooser.setFiles('public/static/public/logo.png')
  await expect(form.getByLabel('删除')).toBeVisible()
  // The double click must make one complaint; a second would stand as a fifth heading among the
  // records.
  const [sent] = await Promise.all([
    page.waitForRequest((request) => request.method() === 'POST' && /userComplaint/.test(request.url())),
    form.getByRole('button', { name: '提交信息' }).dblclick(),
  ])
  expect(sent.postDataJSON()).toEqual({
    title: '门铃没响',
    content: '',
    type: 1,
    pictures: [expect.stringContaining('.png')],
  })
  await expect(records.locator('h2')).toHaveText([
    '门铃没响',
    '花束少了一枝尤加利',
    '希望增加夜间配送',
    '发票抬头写错了',
  ])
  // Text is matched in hidden elements too, so visibility needs a check of its own.
  await expect(records).toBeVisible()
})

test('what is taken out on its own page is gone from the list', async ({ page }) => {
  const [one, other] = goods
  await page.goto('/')
  await mark(page, [one!.id, other!.id])
  await page.goto(`/#/${favourites}`)
  const names = frame(page, favourites).locator('h3')
  await expect(names).toHaveCount(2)
  // The first name is the one marked last. After going back the list must lack it without being
  // reloaded by the test.
  await names.first().tap()
  await frame(page, goodsPage).getByRole('button', { name: '收藏' }).tap()
  await expect(page.getByText('已取消收藏')).toBeVisible()
  await page.goBack()
  await expect(names).toHaveCount(1)
})
