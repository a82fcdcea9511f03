/*
 * Walks a guest from the categories to a goods list, through two searches and a filter, to the
 * page of one article. What the lists show is read from their prices, and what the server was
 * asked is read from the request addresses. The steps build on each other: the search history and
 * the final sorting depend on the words and filters entered before.
 */
import type { Page } from '@playwright/test'
import { expect, frame, test } from './kit.ts'

const category = 'pages/goods/goods-category/index'
const goodsList = 'shopPackage/pages/goods/goods-list/index'
const search = 'shopPackage/pages/base/search/index'

/** The front list's prices, without the yuan sign. */
const prices = async (page: Page) =>
  (await frame(page, goodsList).locator('.goods-price').allInnerTexts()).map((text) =>
    Number(text.replace(/[^\d.]/g, '')),
  )

test('a guest finds goods by category and by a search, sorts and narrows them and opens one', async ({
  page,
}) => {
  await page.goto('/#/pages/index/index')
  await page.locator('.tab-bar:visible').getByRole('button', { name: '分类' }).tap()

  // The menu goes along with the page's scrolling, and a tap leads to the section without marking others.
  const tab = frame(page, category)
  const marked = tab.locator('.category-menu [aria-current]')
  await tab.getByRole('button', { name: '母婴童趣', exact: true }).first().tap()
  await expect(marked).toHaveText('母婴童趣')
  await expect(tab.getByRole('heading', { name: '母婴童趣' })).toBeInViewport()
  // The wheel turns whatever lies under the pointer, so the pointer is first brought over the
  // sections.
  await tab.getByRole('heading', { name: '母婴童趣' }).hover()
  await page.mouse.wheel(0, -2000)
  await expect(marked).toHaveText('家居生活')

  await tab.getByRole('button', { name: '餐厨器皿' }).tap()
  const list = frame(page, goodsList)
  await expect(list.locator('.sort-title')).toHaveText('餐厨器皿')
  await expect(list.getByRole('button', { name: '碗盘' })).toBeVisible()
  await list.getByRole('button', { name: '价格' }).tap()
  // With no or one price, the check of the order would pass by itself, so several must be there
  // first.
  await expect.poll(async () => (await prices(page)).length).toBeGreaterThan(3)
  await expect
    .poll(async () => {
      const shown = await prices(page)
      // Sorting makes a copy and compares numbers, so 9 comes before 10. Joining both lists lets
      // them be compared as text.
      return shown.join() === shown.toSorted((a, b) => a - b).join()
    })
    .toBe(true)
  await page.goBack()

  // A keyword reaches the server as it was typed, and stands first among the former ones.
  await tab.getByRole('button', { name: '请输入关键字' }).tap()
  const field = frame(page, search).getByRole('searchbox')
  await expect(field).toBeFocused()
  // These characters have a meaning in an address. Unescaped, the name would end at the ampersand
  // and arrive as a.
  await field.fill('a&b 100%')
  // The wait begins before the key is pressed, or the request could be over already.
  const asked = page.waitForRequest((request) => request.url().includes('/goodsspu/page?'))
  await field.press('Enter')
  expect(new URL((await asked).url()).searchParams.get('name')).toBe('a&b 100%')
  await expect(list.getByText('没有找到“a&b 100%”')).toBeVisible()
  await page.goBack()
  await field.fill('茶')
  await frame(page, search).getByRole('button', { name: '搜索', exact: true }).tap()
  // The search has led to its list by now, so going back returns to the search page with the word
  // stored.
  await expect(list.getByRole('tab', { name: '店铺' })).toBeVisible()
  await page.goBack()
  await expect(frame(page, search).locator('.search-word')).toHaveText(['茶', 'a&b 100%'])
  await frame(page, search).locator('.search-word').first().tap()

  // What the filter holds is asked for once it is confirmed, and stays for later sorting.
  await list.getByRole('button', { name: '全部筛选' }).tap()
  await list.getByRole('button', { name: '半日闲' }).tap()
  await list.getByLabel('自定最低价').fill('150')
  await list.getByRole('button', { name: '确定' }).tap()
  await expect.poll(async () => Math.min(...(await prices(page)))).toBeGreaterThanOrEqual(150)
  // Waits for the request that carries the new sorting, since the filter has already caused others
  // to the list.
  const sorted = page.waitForRequest((request) => request.url().includes('orderByFiled=sale_num'))
  await list.getByRole('button', { name: '销量' }).tap()
  // The keyword and the filter have to travel along with the sorting. Parameters not named here
  // may be present too.
  expect(Object.fromEntries(new URL((await sorted).url()).searchParams)).toMatchObject({
    name: '茶',
    orderByType: 'desc',
    priceDown: '150',
    freeShipping: 'true',
  })

  await list.locator('.goods-card').first().tap()
  await expect(page).toHaveURL(/goods-detail\/index\?id=\d+$/)
})
