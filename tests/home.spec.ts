/*
 * Opens the home page under several sandbox profiles and checks what it shows, what it requests
 * and what it still holds after the user has been elsewhere. Profile and sign-in are set with
 * test.use, because the page fixture builds a test's world from them before its body runs. Changed
 * answers and request listeners are registered ahead of the step they cover, since neither reaches
 * back to calls already made. Assertions look inside the frame of a route, as pages beneath stay
 * in the document.
 */
import type { Profile } from '../sandbox/world.ts'
import { amend, expect, frame, placeOf, test } from './kit.ts'

const route = 'pages/index/index'

/** What the header says, and a part of the page below it. */
const homes: Record<Profile, [header: string, content: string]> = {
  mall: ['木棉里生活', '本周主题'],
  shop: ['木棉里·东山口店', '店主推荐'],
  place: ['越秀区五月花商业广场', '距你'],
  code: ['', '本周主题'],
  pickup: ['山野花房', '本周主题'],
}

test.use({ permissions: ['geolocation'], geolocation: { latitude: 23.129, longitude: 113.27 } })

for (const [profile, [header, content]] of Object.entries(homes))
  test.describe(`home of the profile ${profile}`, () => {
    test.use({ profile: profile as Profile })
    test('stands', async ({ page }) => {
      await page.goto(`/#/${route}`)
      const home = frame(page, route)
      await expect(home.getByText(content).first()).toBeVisible()
      // A string must match the whole text, so the empty header of `code` demands a bar that
      // exists and says nothing.
      await expect(home.locator('.home-bar')).toHaveText(header)
    })
  })

test.describe('a client of one shop that nobody was bound to yet', () => {
  test.use({ profile: 'shop' })
  // The escapes keep the scene one parameter: it decodes to `MML202&x&3`, where bare ampersands
  // would split the query.
  const code = '?scene=MML202%26x%263'
  for (const [who, signedIn, query, header, bindings] of [
    ['a user', true, '', '木棉里·东山口店', 0],
    ['a user with a scanned code', true, code, '半日闲茶舍', 1],
    ['a guest', false, '', '总部店', 0],
  ] as const)
    test.describe(who, () => {
      test.use({ signedIn })
      test(`comes to ${header}`, async ({ page }) => {
        await amend(page, /tenant\/config/, (rules: object) =>
          Object.assign(rules, { switchDefaultShop: false, defaultShopId: null }),
        )
        const asked: string[] = []
        // Listening starts before the page opens, otherwise a binding sent during start-up would
        // go uncounted.
        page.on('request', (request) => request.url().includes('bindUserToShop') && asked.push(request.url()))
        await page.goto(`/#/${route}${query}`)
        await expect(frame(page, route).locator('.home-place')).toHaveText(header)
        expect(asked).toHaveLength(bindings)
      })
    })
})

test.describe('a client of one shop', () => {
  test.use({ profile: 'shop' })
  test('keeps the place at home while the user looks at goods of the shop', async ({ page }) => {
    await page.goto(`/#/${route}`)
    const home = frame(page, route)
    const card = home.locator('.goods-card').nth(6)
    // Measured only once the layout rests; a position taken while content above still loads would
    // differ later without any fault of the page.
    const before = (await placeOf(card))!.y
    await card.click()
    await expect(frame(page, 'shopPackage/pages/goods/goods-detail/index')).toContainText('木棉里·东山口店')
    // Attached after the detail page has opened, so home's own first load doesn't count, only what
    // going back causes.
    const asked: string[] = []
    page.on('request', (request) => request.url().includes('pagedevise/diy?') && asked.push(request.url()))
    await page.goBack()
    await expect(card).toBeVisible()
    await page.waitForLoadState('networkidle')
    expect(asked).toEqual([])
    // The box is relative to the viewport, so an equal y means the scroll position survived.
    // placeOf would scroll the card into view and could hide a lost position.
    expect((await card.boundingBox())!.y).toBe(before)
  })
})

test.describe('a form on home', () => {
  test.use({ signedIn: true })

  test('keeps what is filled in until it is sent; whatever the page lists, it stands', async ({ page }) => {
    const link = { wap_url: '/pages/microPage/microPage?id=demo-workshop&name=x' }
    await amend(
      page,
      /diy\?pageType=DIY_INDEX/,
      ({ pageComponent }: { pageComponent: { value: unknown[] } }) => {
        // Null, a bare string and entries with few fields stand beside each other: none may keep
        // the form from showing.
        pageComponent.value = [
          null,
          'Text',
          { controller: 'Custom', formId: '1799000000000000620', submitText: '提醒我' },
          { controller: 'BottomNav', isShowName: true, nav: [{ title: '茶会' }, { title: '报名', link }] },
        ]
      },
    )
    const home = frame(page, route)
    const tab = (name: string) => page.locator('.tab-bar:visible').getByRole('button', { name, exact: true })
    // A swallowed tap leaves the page as it was, and the 350 ms wait outlasts the bar's pause, so
    // the next try counts.
    const elsewhereAndBack = async () => {
      // The bar takes no second tap within 300 ms.
      await expect(async () => {
        await tab('我的').click()
        await expect(home).toBeHidden({ timeout: 350 })
      }).toPass()
      await expect(async () => {
        await tab('首页').click()
        await expect(home).toBeVisible({ timeout: 350 })
      }).toPass()
    }
    await page.goto(`/#/${route}`)
    const phone = home.getByLabel('手机号')
    await phone.fill('13800138000')
    // Nothing lies over the page's own navigation.
    await home.getByRole('button', { name: '茶会' }).click()
    await elsewhereAndBack()
    await expect(phone).toHaveValue('13800138000')

    const submit = home.getByRole('button', { name: '提醒我' })
    await submit.click()
    await expect(submit).toBeDisabled()
    await elsewhereAndBack()
    // Once sent, the form comes back empty and ready for another entry, unlike the unsent one
    // above.
    await expect(submit).toBeEnabled()
    await expect(phone).toHaveValue('')
  })
})

test('another tab of the feed begins with its first goods, right below the tabs', async ({ page }) => {
  await page.goto(`/#/${route}`)
  const home = frame(page, route)
  const tabs = home.getByRole('tablist')
  const cards = home
    .locator('section')
    .filter({ has: page.getByRole('tablist') })
    .locator('.goods-card')
  await cards.nth(5).scrollIntoViewIfNeeded()
  const first = await cards.first().innerText()
  await tabs.getByRole('tab', { name: '母婴童趣' }).click()
  // Waits for the new goods; otherwise the old first card would be measured.
  await expect(cards.first()).not.toHaveText(first)
  // Gap between the strip's lower edge and the first card: strip at 50, 44 high, card at 100 gives
  // 6. A negative gap means the card lies under the strip.
  const below = async () => {
    const [strip, card] = [await tabs.boundingBox(), await cards.first().boundingBox()]
    return card!.y - strip!.y - strip!.height
  }
  await expect.poll(below).toBeGreaterThanOrEqual(0)
  expect(await below()).toBeLessThan(40)
})
