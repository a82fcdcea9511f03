/*
 * Checks the pictures of a designed page by dragging them with the mouse: banners, a film between
 * posters, paged icons and a floating stack of buttons. `swipe` performs the drag, and the tests
 * then read colour, playback or position from the browser.
 */
import type { Locator, Page } from '@playwright/test'
import { expect, frame, test } from './kit.ts'

const micro = 'pages/microPage/microPage'

async function swipe(page: Page, place: Locator, way: number) {
  const box = (await place.boundingBox())!
  // Starts at four fifths of the width, which leaves room for a drag to the left.
  const [x, y] = [box.x + box.width * 0.8, box.y + box.height / 2]
  await page.mouse.move(x, y)
  await page.mouse.down()
  // Twenty steps send moves in between, as a finger would, rather than one jump.
  await page.mouse.move(x + way, y, { steps: 20 })
  await page.mouse.up()
}

test('a banner lends its colour and plays its film only while its page is in front', async ({ page }) => {
  await page.goto(`/#/${micro}?id=demo-banners`)
  const demo = frame(page, micro)
  const banner = demo.locator('.image-ads').first()
  await expect(banner).toHaveCSS('background-color', 'rgb(248, 223, 217)')
  await swipe(page, banner, -250)
  await expect(banner).toHaveCSS('background-color', 'rgb(219, 230, 207)')
  expect(page.url(), 'a swipe is no tap').toContain(micro)

  const film = demo.locator('video')
  const isPaused = () => film.evaluate((player: HTMLVideoElement) => player.paused)
  await demo.locator('.poster-cover').click()
  await expect.poll(isPaused).toBe(false)
  const posters = demo.locator('.carousel').last()
  await swipe(page, posters, -250)
  await expect.poll(isPaused).toBe(true)
  await swipe(page, posters, 250)
  await expect.poll(isPaused, 'it goes on where the user comes back to it').toBe(false)

  await demo.getByText('首页').click()
  const header = frame(page, 'pages/index/index').locator('.home-bar')
  await expect(header).toBeVisible()
  await expect(header).not.toHaveCSS('background-color', 'rgb(219, 230, 207)')
  // The page left behind may have been removed with its film; only a film that still exists has to
  // be paused.
  if (await film.count()) expect(await isPaused()).toBe(true)
})

test('an icon on the second page and a floating button lead to their own places', async ({ page }) => {
  await page.goto(`/#/${micro}?id=demo-navigation`)
  const demo = frame(page, micro)
  const icons = demo.locator('.icon-slides')
  await expect(icons).toBeVisible()
  await swipe(page, icons, -250)
  await expect(icons.locator('.carousel-dots i').last()).toHaveClass('on')
  // Counting starts at 0, so this is the thirteenth icon.
  await icons.getByRole('button').nth(12).click()
  await expect(page).toHaveURL(/categoryThird=\d+20.*shop_id=-1/)
  await page.goBack()

  const buttons = demo.locator('.float-stack')
  const left = async () => (await buttons.boundingBox())!.x
  // Polled, because the stack may still be moving when its position is read.
  await expect.poll(left).toBeGreaterThan(300)
  await swipe(page, buttons, -340)
  await expect.poll(left).toBeLessThan(100)
  await buttons.getByRole('button').last().click()
  await page.getByText('视频帖子').click()
  await expect(page).toHaveURL(/publishPost\?type=video/)
})
