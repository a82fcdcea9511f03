/*
 * Follows the deliveries of a flower subscription from the calendar through the list of stages to
 * the detail and its pages for a new time or address. The first long test changes one delivery
 * step by step, so each step relies on the state and the page that the step before has left.
 * Requests are recorded on the way, which shows that refused or doubled submissions send nothing
 * extra. The later tests cover a pause whose answer is lost and a time wheel that is confirmed
 * while it moves.
 */
import type { Page } from '@playwright/test'
import { subscriptionNumber } from '../sandbox/orders/history.ts'
import { id } from '../sandbox/tenant/ids.ts'
import { expect, frame, test } from './kit.ts'

test.use({ signedIn: true })

const folder = 'assetPackage/pages/flowerCalendar'
const calendar = `${folder}/index`
const stages = `${folder}/list`
const detail = `${folder}/orderDetail`
const newTime = `${folder}/updateTime`
const newAddress = `${folder}/updateAddress`

/** The second Saturday of next month, never tomorrow. The demo user's flowers come on every one of them. */
const saturday = (() => {
  const today = new Date()
  // If the 1st is a Wednesday (3), (13 - 3) % 7 is 3 and the result 11, a week after the Saturday
  // on the 4th. A Saturday (6) gives 8 and a Sunday (0) gives 14, so adding 7 still stays within
  // the month. In December the month index 12 rolls over to January.
  return 8 + ((13 - new Date(today.getFullYear(), today.getMonth() + 1, 1).getDay()) % 7)
})()

const submit = (page: Page, route: string) => frame(page, route).locator('.bottom-bar button').last()

test('flowers open with their package', async ({ page }) => {
  await page.goto('/#/assetPackage/pages/subscribeFlower/index')
  await page.getByRole('button', { name: '每周一束鲜花' }).click()
  await expect(frame(page, 'shopPackage/pages/goods/goods-detail/index')).toContainText(
    '选一个你在家的日子，花会准时到',
  )
})

test('a delivery is paused, moved and sent elsewhere', async ({ page }) => {
  const sent: unknown[] = []
  page.on('request', (request) => {
    if (request.method() === 'PUT' && request.url().endsWith('/deliverySchedule'))
      sent.push(request.postDataJSON())
  })
  await page.goto(`/#/${calendar}`)
  const days = frame(page, calendar)
  const day = (number: number) =>
    days.getByRole('button', { name: String(number).padStart(2, '0'), exact: true })
  // Goes from the calendar to the detail of the chosen day, which the list of stages marks with
  // aria-current.
  const openDay = async () => {
    await days.getByText('订单编号').click()
    await frame(page, stages).locator('[aria-current]').click()
  }
  await days.getByRole('button', { name: '下个月' }).click()
  await day(saturday).click()
  await openDay()

  // The last button of the bar pauses the delivery here, and only after a confirmation; the detail
  // then closes and uncovers the stages.
  await submit(page, detail).click()
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
  await expect(frame(page, detail)).toHaveCount(0)
  await expect(frame(page, stages).locator('[aria-current]')).toContainText('已暂停')
  await frame(page, stages).locator('[aria-current]').click()
  await expect(frame(page, detail)).toContainText('已暂停')
  await frame(page, detail).getByRole('button', { name: '恢复配送' }).click()
  await expect(frame(page, detail)).toHaveCount(0)
  await expect(frame(page, stages).locator('[aria-current]')).toContainText('待发货')
  await frame(page, stages).locator('[aria-current]').click()

  await frame(page, detail).getByRole('button', { name: '修改时间' }).click()
  await submit(page, newTime).click()
  await expect(page.getByText('请选择收货日期')).toBeVisible()
  // The pause and the resumption make two; submitting without a date must not have added a third.
  expect(sent).toHaveLength(2)
  await frame(page, newTime).getByRole('button', { name: '选择收货日期' }).click()
  await page.getByRole('button', { name: '下一步' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  // The second click of the pair must send nothing, as the comparison of all recorded requests
  // below allows just one for the new time.
  await submit(page, newTime).dblclick()
  await expect(frame(page, newTime)).toHaveCount(0)
  // The calendar keeps the old day chosen, though its delivery has moved away.
  await expect(day(saturday)).toHaveAttribute('aria-pressed', 'true')
  await expect(days).toContainText('当天没有配送')
  expect(sent).toEqual([
    { id: expect.any(String), deliveryState: 5 },
    { id: expect.any(String), deliveryState: 1 },
    { id: expect.any(String), shouldDeliveryTime: expect.stringMatching(/^\d{4}-\d\d-\d\d 09:00:00$/) },
  ])

  await day(saturday + 7).click()
  await expect(days).toContainText('陈小满')
  // Turning back a month leaves the chosen day as it is, so openDay() still reaches the delivery
  // of the third Saturday.
  await days.getByRole('button', { name: '上个月' }).click()
  await openDay()
  await frame(page, detail).getByRole('button', { name: '修改地址' }).click()
  await submit(page, newAddress).click()
  // The button that picks an address bears the same words, so the message is the last match.
  await expect(page.getByText('请选择地址').last()).toBeVisible()
  await frame(page, newAddress).getByRole('button', { name: '请选择地址' }).click()
  await frame(page, 'shopPackage/pages/user/user-address/list/index').getByText('陈建华').click()
  await submit(page, newAddress).click()
  // Whoever turns back at once doesn't meet the detail as it was.
  await expect(page.getByText('修改成功').last()).toBeVisible()
  await page.goBack()
  await expect(frame(page, detail)).toHaveCount(0)
  await expect(days).toContainText('陈建华')
  await days.getByRole('button', { name: '下个月' }).click()
  await expect(day(saturday + 7)).toHaveAttribute('aria-pressed', 'true')
})

test('a pause that nobody has answered shows on the way back', async ({ page }) => {
  await page.goto(`/#/${calendar}`)
  const days = frame(page, calendar)
  await days.getByRole('button', { name: '下个月' }).click()
  await days.getByRole('button', { name: String(saturday).padStart(2, '0'), exact: true }).click()
  await days.getByText('订单编号').click()
  const stage = frame(page, stages).locator('[aria-current]')
  await stage.click()
  // The server carries out the pause, but the page sees a failed request. With times set to 1,
  // later requests pass untouched.
  await page.route('**/deliverySchedule', (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await submit(page, detail).click()
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).click()
  await page.goBack()
  // The page never got a success for the pause, so the list can show it only by asking the server
  // again.
  await expect(stage).toContainText('已暂停')
  await page.goBack()
  await expect(days).toContainText('已暂停')
})

test('a time is taken from a wheel that still turns', async ({ page, context }) => {
  const order = id('order', subscriptionNumber * 100)
  await page.goto(`/#/${newTime}?orderId=${order}&id=${id('delivery', subscriptionNumber * 10_000 + 11)}`)
  await frame(page, newTime).getByRole('button', { name: '选择收货日期' }).click()
  await page.getByRole('button', { name: '下一步' }).click()
  const hours = page.locator('.van-picker-column').nth(3)
  // Hovering waits until the column has stopped moving, so the box measured next is where the
  // finger will land.
  await hours.hover()
  const { x, y, height } = (await hours.boundingBox())!
  const client = await context.newCDPSession(page)
  // The finger moves up 90 pixels in two steps and is lifted without a point. The button is
  // pressed straight after, while the wheel may still be rolling.
  for (const [type, way] of [
    ['touchStart', 0],
    ['touchMove', 30],
    ['touchMove', 90],
    ['touchEnd', undefined],
  ] as const)
    await client.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: way === undefined ? [] : [{ x: x + 20, y: y + height / 2 - way }],
    })
  await page.getByRole('button', { name: '确定' }).click()
  // The hour must have two digits beginning with 1 or 2; 09, the hour that an untouched picker
  // gave above, would mean the turn was lost.
  await expect(frame(page, newTime)).toContainText(/ (1\d|2\d):00:00/)
})
