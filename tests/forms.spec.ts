/*
 * Fills in forms that belong to an order and checks what survives a refusal, a cancelled payment
 * or a return without submitting. The first test takes a form with many kinds of field through to
 * payment and compares the recorded request bodies with what was entered. The second opens the
 * form of a checkout several times to see which answers it keeps. Pickers are mostly confirmed as
 * they open, through pickDate() for dates, and files go through upload().
 */
import type { Locator, Page } from '@playwright/test'
import { goods } from '../sandbox/tenant/goods.ts'
import { expect, frame, test } from './kit.ts'

test.use({ signedIn: true })

// Ten fields take their time on a busy machine.
test.setTimeout(60_000)

const picture = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

/**
 * Accepts the date the picker opens with. The wait for the button to vanish matters, because the
 * next picker has one of the same name and a click could hit the old one.
 */
const pickDate = async (page: Page, control: Locator) => {
  await control.click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByRole('button', { name: '确定' })).toBeHidden()
}

/**
 * Listening for the chooser starts before the click, or the event could be missed. The delete
 * button serves as the sign that the file has been taken up.
 */
const upload = async (
  page: Page,
  field: Locator,
  file: { name: string; mimeType: string; buffer: Buffer },
) => {
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    field.getByRole('button').first().click(),
  ])
  await chooser.setFiles(file)
  await expect(field.getByLabel('删除')).toBeVisible()
}

test('a form keeps its entries when it is refused, and its order is paid at the second try', async ({
  page,
}) => {
  // Both arrays are filled by the same listener, so an index in one belongs to the same request in
  // the other.
  const sent: Record<string, unknown>[] = []
  const paths: string[] = []
  page.on('request', (request) => {
    const path = new URL(request.url()).pathname
    if (request.method() !== 'POST' || !/remarkGroup|orderinfo|pay\/doGo/.test(path)) return
    paths.push(path.split('/').pop()!)
    sent.push(request.postDataJSON() as Record<string, unknown>)
  })

  // Runs before the page's own scripts, so the user is in storage when they first look.
  await page.addInitScript(() => localStorage.setItem('user_info', '{"id":"7"}'))
  await page.goto('/#/pages/microPage/microPage?id=demo-workshop')
  const form = frame(page, 'pages/microPage/microPage')
  const submit = form.getByRole('button', { name: '报名并支付' })
  const field = (name: string) => form.locator('.remark-field').filter({ hasText: name })

  await form.getByLabel('怎么称呼您').fill('陈小满')
  // This attempt must not reach the server: the paths compared at the end have no entry for it.
  await submit.click()
  await expect(page.getByText('您还有必填项未选择')).toBeVisible()

  await field('想来的时间').getByRole('button').click()
  await page.getByRole('dialog').getByText('9:00-10:00').click()
  await page.getByRole('button', { name: '确定' }).click()
  await pickDate(page, field('孩子的生日').getByRole('button'))
  await pickDate(page, field('方便联系的日子').getByRole('button').first())
  await pickDate(page, field('方便联系的日子').getByRole('button').last())
  await field('想做什么').getByRole('button').click()
  await form.getByLabel('花瓶').check()
  await form.getByLabel('苔绿').check()
  await field('还需要什么').getByRole('button').click()
  await form.getByLabel('围裙').check()
  await form.getByLabel('邮寄到家').check()
  await upload(page, field('参考图'), { name: 'a.png', mimeType: 'image/png', buffer: picture })
  await upload(page, field('自己画的图纸'), {
    name: 'a.txt',
    mimeType: 'text/plain',
    buffer: Buffer.from('a'),
  })
  await form.getByLabel('想对老师说的话').fill('左撇子\n第一次来')

  // Answers the first handover with a refusal and never passes it on. It still counts in paths,
  // and the second one reaches the server.
  await page.route(
    '**/remarkGroup/activity',
    (route) => route.fulfill({ json: { code: 1, msg: '名额确认中' } }),
    {
      times: 1,
    },
  )
  await submit.click()
  await page.getByRole('alertdialog').filter({ hasText: '名额确认中' }).getByRole('button').last().click()
  await expect(form.getByLabel('怎么称呼您')).toHaveValue('陈小满')
  await expect(field('想做什么')).toContainText('花瓶、苔绿')

  await submit.click()
  const payment = page.getByRole('alertdialog').filter({ hasText: '模拟支付' })
  // Cancelling leaves an order that can still be paid, so the button offered next must reuse it.
  await payment.getByRole('button', { name: '取消' }).click()
  const again = form.getByRole('button', { name: '继续支付' }).first()
  await again.click()
  await payment.getByRole('button', { name: '支付' }).click()
  await expect(submit).toBeDisabled()

  // One refused and one accepted handover, a single order, then a cancelled and a completed
  // payment. A second "new" would mean that trying again had ordered twice.
  expect(paths).toEqual(['activity', 'activity', 'new', 'doGo', 'doGo'])
  // The refused answers are skipped; first and second are the two payment requests, which must be
  // alike.
  const [, answers, order, first, second] = sent
  expect(first).toEqual(second)
  // One mug, though it comes in four colours.
  expect([order!.paymentPrice, first!.amount]).toEqual([59, 59])
  expect(order!.skus).toHaveLength(4)
  const values = (answers!.remarkItems as { value: unknown[] }[]).map(({ value }) => value)
  const day = expect.stringMatching(/^\d{4}-\d\d-\d\d$/)
  // Values stand in the order of the fields, each in an array. Single choices give one entry per
  // group with a string, multiple choices one entry with an array; a picture is reduced to its
  // url, while a file also keeps its name.
  expect(values).toEqual([
    ['陈小满'],
    [expect.stringMatching(/^\d{4}-\d\d-\d\d\(周.\)9:00-10:00$/)],
    [day],
    [day, day],
    [
      { key: '器型', value: '花瓶' },
      { key: '釉色', value: '苔绿' },
    ],
    [{ key: '加购', value: ['围裙', '邮寄到家'] }],
    [{ url: expect.stringContaining('.png') }],
    [expect.objectContaining({ name: 'a.txt', path: expect.stringContaining('.txt') })],
    ['左撇子\n第一次来'],
  ])
})

test('an order keeps the answers that were handed over, not those that were left behind', async ({
  page,
}) => {
  const checkout = frame(page, 'shopPackage/pages/order/order-confirm/index')
  const form = frame(page, 'shopPackage/pages/blindbox/order-confirm/form')
  const mug = goods.find(({ name }) => name.startsWith('刻字马克杯'))!
  await page.goto(`/#/shopPackage/pages/goods/goods-detail/index?id=${mug.id}`)
  await page.getByRole('button', { name: '立即购买' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  const open = checkout.getByRole('button', { name: '完善表单信息' })

  await open.click()
  // Without exact, the name would match any button that merely contains it.
  const submit = form.getByRole('button', { name: '提交', exact: true })
  await submit.click()
  await expect(page.getByText('您还有必填项未选择')).toBeVisible()
  await form.getByLabel('刻什么字').fill('小满')
  await form.getByRole('button', { name: '字体' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(form.getByRole('button', { name: '字体' })).toContainText('宋体')
  // From here on these answers count as handed over.
  await submit.click()

  await open.click()
  await form.getByLabel('刻什么字').fill('改了主意')
  // Leaves without submitting, so the changed text has to be dropped and the submitted one shown
  // when the form opens again.
  await form.getByRole('button', { name: '返回' }).click()
  await open.click()
  await expect(form.getByLabel('刻什么字')).toHaveValue('小满')
  await expect(form.getByRole('button', { name: '字体' })).toContainText('宋体')
})
