/*
 * Follows a visiting card from the list to a like and a saved contact, and an application for one
 * whose answer is lost on the way back. Each test checks that a doubled click or a repeated
 * attempt has its effect just once, by the number shown or by the requests collected.
 */
import { readFileSync } from 'node:fs'
import { expect, frame, openAnew, test } from './kit.ts'

test.use({ signedIn: true })

const detail = 'babyPackage/pages/businessCard/businessCardDeatil'

test.describe('among the shops around an address', () => {
  test.use({ profile: 'place' })
  test('a customer finds somebody’s card, likes it once and keeps their number', async ({ page }) => {
    await page.goto('/#/babyPackage/pages/businessCard/businessCardList')
    await page.getByRole('button', { name: '林美仪' }).first().click()
    const card = frame(page, detail)
    await expect(card.getByText('card1@mumianli.example')).toBeVisible()
    // Two clicks in a row, yet the count may only go from 18 to 19.
    await card.getByRole('button', { name: '靠谱:18' }).dblclick()
    await expect(page.getByText('点赞成功')).toBeVisible()
    await expect(card.getByRole('button', { name: '靠谱:19', pressed: true })).toBeVisible()
    // The wait for the download starts together with the click, so the event can't slip by.
    const [file] = await Promise.all([
      page.waitForEvent('download'),
      card.getByRole('button', { name: '存入通讯录' }).click(),
    ])
    // Contact files end their lines with a carriage return and a line feed. The part in the middle
    // also matches line breaks, so other fields may stand between name and number.
    expect(readFileSync(await file.path(), 'utf8')).toMatch(
      /\r\nFN:林美仪\r\n[^]*\r\nTEL;TYPE=CELL:13800138100\r\n/,
    )
  })
})

test('who has no card yet applies for one, once; others see an empty one', async ({ page }) => {
  await page.goto(`/#/${detail}`)
  const own = frame(page, detail)
  await own.getByRole('button', { name: '申请名片' }).click()
  const form = frame(page, 'babyPackage/pages/businessCard/businessCardInformation')
  await form.getByLabel('职位').fill('花艺师')
  await form.getByLabel('邮箱').fill('chen@example.com')
  // Filled from the moment before the first submit, so that every attempt to make a card is
  // counted.
  const sent: string[] = []
  page.on('request', (call) => {
    const body = call.postData() ?? ''
    if (body.includes('card_createCard')) sent.push(body)
  })
  // The card is made, and its answer gets lost.
  await page.route(
    '**/php/router/rest',
    async (route) => {
      // The request is carried out first, so the card exists, and only then does the page see a
      // failure. The handler is used up by this one call, and later calls to the same address go
      // through.
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )
  const submit = form.getByRole('button', { name: '提交申请' })
  await submit.dblclick()
  const dialog = page.getByRole('alertdialog')
  await dialog.getByRole('button', { name: '确认' }).click()
  await submit.click()
  // The second submit must ask before sending, since the first may have worked. Cancelled, it
  // leaves the list at one request.
  await expect(dialog).toContainText('可能')
  await dialog.getByRole('button', { name: '取消' }).click()
  expect(sent).toHaveLength(1)
  await form.getByRole('button', { name: '返回' }).click()
  await expect(own.getByText('花艺师')).toBeVisible()
  await expect(own.getByText('chen@example.com')).toBeVisible()

  await openAnew(page, `/#/${detail}?card_id=1&user_id=2`)
  await expect(frame(page, detail).getByText('暂无数据')).toBeVisible()
})
