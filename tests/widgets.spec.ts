/*
 * Tries single widgets on a development page, where the `part` parameter picks what to show. The
 * tests act as a user would and read the result from the field, the focus, the saved file or a
 * `data-test` element in which the page writes what it was told. They don't build on one another,
 * as each opens the part it needs.
 */
import { readFile } from 'node:fs/promises'
import { expect, goByPhone, test } from './kit.ts'

const open = (part: string) => `/#/dev/widgets?part=${part}`

test('a sheet lies above its page, and back closes the upper one first', async ({ page }) => {
  await page.goto(open('sheet'))
  await page.getByText('打开弹层').click()
  const lower = page.getByRole('dialog', { name: '选择规格' })
  await lower.getByText('再开一层').click()
  const upper = page.getByRole('dialog', { name: '上面一层' })
  await expect(upper).toBeVisible()
  await page.goBack()
  await expect(upper).toBeHidden()
  await expect(lower).toBeVisible()
  await page.goBack()
  await expect(lower).toBeHidden()
  await expect(page.getByRole('button', { name: '打开弹层' })).toBeFocused()
})

test('the stepper stays within its bounds', async ({ page }) => {
  await page.goto(open('stepper'))
  const stepper = page.locator('[data-test=stepper]')
  const amount = stepper.getByRole('textbox')
  await expect(stepper.getByLabel('减少')).toBeDisabled()
  await stepper.getByLabel('增加').click()
  await expect(amount).toHaveValue('2')
  // The rows build on each other. 99 is cut to the upper bound 5; an empty field and 0 give back
  // the last good value, still 5, and not the lower bound 1; 3 is in range and stays. The value is
  // settled when the field is left.
  for (const [typed, shown] of [
    ['99', '5'],
    ['', '5'],
    ['0', '5'],
    ['3', '3'],
  ] as const) {
    await amount.fill(typed)
    await amount.blur()
    await expect(amount).toHaveValue(shown)
  }
})

test('a tap counts although the field that it leaves gets a word beneath', async ({ page }) => {
  await page.goto(open('fields'))
  const phone = page.getByLabel('手机号码')
  const word = page.getByText('手机号码不正确')
  for (const [size, way] of [
    ['L', 'click'],
    ['S', 'tap'],
  ] as const) {
    await phone.fill('13800138000')
    await expect(word).toBeHidden()
    await phone.fill('138')
    const choice = page.getByRole('radio', { name: size })
    // Pressing 3 pixels below the upper edge is the hard case: the field loses focus, its word
    // appears, and the choice may move down from under the finger.
    await choice[way]({ position: { x: 9, y: 3 } })
    await expect(word).toBeVisible()
    await expect(choice).toBeChecked()
  }
})

test('a picture is uploaded, shown and removed at its own place', async ({ page }) => {
  await page.goto(open('upload'))
  const field = page.locator('[data-test=pictures]')
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    field.getByLabel('添加图片').click(),
  ])
  await chooser.setFiles('public/static/public/logo.png')
  // One picture is there already, so the new one is second, and its width of 192 shows that it has
  // loaded. After the first is deleted, the remaining address must be this one.
  const uploaded = field.locator('img').nth(1)
  await expect(uploaded).toHaveJSProperty('naturalWidth', 192)
  const address = await uploaded.getAttribute('src')
  await field.getByLabel('删除').first().click()
  await expect(field.locator('img')).toHaveCount(1)
  await expect(field.locator('img')).toHaveAttribute('src', address!)
  await expect(page.locator('[data-test=uploads]')).toHaveText(/^added 3 \S+; removed 3 0$/)
})

test('a poster is drawn and saved', async ({ page }) => {
  await page.goto(open('sheet'))
  await page.getByText('分享菜单').click()
  await page.getByRole('button', { name: '分享海报' }).click()
  await expect(page.getByAltText('分享海报')).toHaveJSProperty('naturalWidth', 1125, { timeout: 15_000 })
  const [download] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: '保存到相册' }).click(),
  ])
  const picture = await readFile(await download.path())
  // A JPEG begins with these three bytes.
  expect(picture.subarray(0, 3).toString('hex')).toBe('ffd8ff')
  await expect(page.getByText('图片已保存到相册')).toBeVisible()
  await expect(page.getByAltText('分享海报')).toBeHidden()
})

test('the calendar never names a day that its month lacks', async ({ page }) => {
  await goByPhone(page)
  // Months count from 0, so this is 31 January. One month on there is no 31st: the day must fall
  // to 29, the last of February 2024.
  await page.clock.install({ time: new Date(2024, 0, 31, 10) })
  await page.goto(open('calendar'))
  const told = page.locator('[data-test=calendar]')
  await expect(told).toHaveText('2024-01-31 · 2024-1-01 – 2024-1-31')
  await page.getByLabel('下个月').click()
  await expect(told).toHaveText('2024-02-29 · 2024-2-01 – 2024-2-29')
  await page.getByRole('button', { name: '05' }).click()
  await expect(told).toHaveText('2024-02-05 · 2024-2-01 – 2024-2-29')
})
