import { readFileSync } from 'node:fs'
import { expect, frame, test } from './kit.ts'

test.use({ signedIn: true })

const detail = 'babyPackage/pages/businessCard/businessCardDeatil'

test('a customer finds somebody’s card, likes it once and keeps their number', async ({ page }) => {
  await page.goto('/#/babyPackage/pages/businessCard/businessCardList')
  await page.getByRole('button', { name: '林美仪' }).first().click()
  const card = frame(page, detail)
  await expect(card.getByText('card1@mumianli.example')).toBeVisible()
  await card.getByRole('button', { name: '靠谱:18' }).dblclick()
  await expect(page.getByText('点赞成功')).toBeVisible()
  await expect(card.getByRole('button', { name: '靠谱:19', pressed: true })).toBeVisible()
  const [file] = await Promise.all([
    page.waitForEvent('download'),
    card.getByRole('button', { name: '存入通讯录' }).click(),
  ])
  expect(readFileSync(await file.path(), 'utf8')).toMatch(
    /\r\nFN:林美仪\r\n[^]*\r\nTEL;TYPE=CELL:13800138100\r\n/,
  )
})

test('who has no card yet is told so; others see an empty one', async ({ page }) => {
  await page.goto(`/#/${detail}`)
  await expect(page.getByRole('button', { name: '申请名片' })).toBeVisible()
  await page.goto(`/#/${detail}?card_id=1&user_id=2`)
  await page.reload()
  await expect(frame(page, detail).getByText('暂无数据')).toBeVisible()
})
