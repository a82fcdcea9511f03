/*
 * Saves posters from the page and reads the codes on them, so that a test can check where a
 * printed code really leads. `savedCode` joins the two halves: the browser's download and the
 * decoding in Node. The tests block or delay single background pictures to see that a poster still
 * comes about, or can be asked for again.
 */
import { readFileSync } from 'node:fs'
import type { Page } from '@playwright/test'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import { expect, frame, holdBack, test } from './kit.ts'

test.use({ signedIn: true })

// The reader gets its binary from disk instead of loading it over the network. This has to happen
// before the first read.
prepareZXingModule({
  overrides: { wasmBinary: readFileSync('node_modules/zxing-wasm/dist/reader/zxing_reader.wasm').buffer },
})

/** Taps the button, and gives what the code on the saved poster says. The toast is gone before that is read. */
async function savedCode(page: Page, button: string, toast?: string) {
  // All three waits start together, since the download and the toast may come in either order.
  // Without a `toast` the last entry is just `undefined`, which `Promise.all` lets through.
  const [file] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: button }).click(),
    toast && expect(page.getByText(toast)).toBeVisible(),
  ])
  const codes = await readBarcodes(new Uint8Array(readFileSync(await file.path())))
  return codes.map(({ text }) => text)
}

test('a promotion card has a poster for each picture that can be had, and each leads to the registration', async ({
  page,
  baseURL,
}) => {
  await page.route('**/guide/home.svg*', (call) => call.abort())
  await page.goto('/#/shopPackage/pages/distribution/distribution-card/index')
  const card = frame(page, 'shopPackage/pages/distribution/distribution-card/index')
  await expect(card.locator('.carousel-dots i')).toHaveCount(2)
  const [link] = await savedCode(page, '保存到相册', '保存到相册成功~')
  expect(link).toMatch(`${baseURL}/#/shopPackage/pages/login/register?`)
  await page.goto(link!)
  await expect(page.getByLabel('邀请码')).toHaveValue('U138000')
})

test('an invitation keeps its background when another can’t be had', async ({ page }) => {
  await page.route('**/guide/tea.svg*', (call) => call.abort())
  await page.goto('/#/shopPackage/pages/canvasCode/canvasCode')
  const [first, second, third] = [1, 2, 3].map((n) => page.getByRole('button', { name: `${n}`, exact: true }))
  const poster = page.getByAltText('邀请码')
  await expect(poster).toBeVisible()
  await second!.click()
  await expect(page.getByText('获取背景图失败')).toBeVisible()
  await expect(first!).toHaveAttribute('aria-pressed', 'true')
  // Read only after the failed choice, so the change that follows can be put down to the third
  // button alone.
  const before = await poster.getAttribute('src')
  await third!.click()
  await expect(poster).not.toHaveAttribute('src', before!)
  expect(await savedCode(page, '保存')).toEqual([expect.stringMatching(/register\?p_fans_id=\d{19}$/)])
})

test('an invitation can be asked for again after a choice that was made too early', async ({ page }) => {
  const release = await holdBack(page, '**/guide/home.svg*')
  await page.route('**/guide/tea.svg*', (call) => call.abort())
  await page.goto('/#/shopPackage/pages/canvasCode/canvasCode')
  // The first background is still held back and the second fails, so there is no earlier poster to
  // fall back on and the page offers to try again.
  await page.getByRole('button', { name: '2', exact: true }).click()
  const again = page.getByRole('button', { name: '重试' })
  await expect(again).toBeVisible()
  release()
  await again.click()
  await expect(page.getByAltText('邀请码')).toBeVisible()
})
