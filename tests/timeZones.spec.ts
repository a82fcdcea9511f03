/*
 * Runs the same four journeys on two phones whose time zone and clock both differ from the shop's,
 * making eight tests. Each journey ends at a countdown or at an appointment that comes out wrong
 * if the page trusts the phone's own time. The journeys sit in a table and know nothing of the
 * zone; the loop at the end sets it for a group and runs them all in it.
 */
import type { Page } from '@playwright/test'
import { groupBuys } from '../sandbox/groupBuys.ts'
import { exams } from '../sandbox/tenant/exams.ts'
import { goods } from '../sandbox/tenant/goods.ts'
import { homeServices } from '../sandbox/tenant/homeServices.ts'
import { timeText } from '../sandbox/tenant/time.ts'
import { expect, frame, test } from './kit.ts'

test.use({ signedIn: true })

/**
 * Takes the last matching button of the whole document, so a journey can cross pages without
 * naming each. A plain string matches part of a name.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last().tap()
const goodsPage = 'shopPackage/pages/goods/goods-detail/index'

/** What goes by the shop's clock, wherever the phone is and whatever its own clock says. */
const journeys: Record<string, (page: Page) => Promise<void>> = {
  async 'an exam lasts as long as it should'(page) {
    const pages = 'microClass/pages/examination'
    const list = `${pages}/examinationQuestions/examinationQuestions`
    await page.goto(`/#/${list}`)
    const one = frame(page, list).locator('li').filter({ hasText: exams[0]!.name })
    await one.getByRole('button', { name: /考试$/ }).tap()
    await tap(page, '确认开始')
    // An exam of 45 minutes that has just begun shows 00:44 and some seconds. The text holds for a
    // minute, which leaves room for a slow start.
    await expect(frame(page, `${pages}/questionMaking/questionMaking`).getByRole('timer')).toContainText(
      '00:44:',
    )
  },
  async 'a home service comes when it was proposed, and can be paid'(page) {
    const { id } = homeServices.find(({ goodsName }) => goodsName === '油烟机拆洗')!
    await page.goto(`/#/workOrderPackage/pages/servicesDetail/servicesDetail?id=${id}`)
    await tap(page, '去下单')
    await expect(frame(page, 'workOrderPackage/pages/cart/confirmPay')).toContainText('建设六马路')
    await tap(page, '提交工单')
    const cashier = frame(page, 'workOrderPackage/pages/cart/pay/index')
    // The same reasoning with half an hour to pay: shortly after the order is placed, 29 minutes
    // and some seconds are left.
    await expect(cashier.getByRole('timer')).toContainText('29:')
    await cashier.getByRole('radio', { name: '余额支付' }).tap()
    await tap(page, /立即付款/)
    await expect(frame(page, 'workOrderPackage/pages/cart/paySuccess')).toContainText('支付成功')
  },
  async 'an offer ends when it ends'(page) {
    // The cast tells the type checker that there is a first group buy. With an empty list the
    // destructuring itself would throw.
    const [{ id, spuId }] = groupBuys as [(typeof groupBuys)[0]]
    await page.goto(`/#/${goodsPage}?id=${spuId}&doughId=${id}`)
    // Just under 23 hours remain, so a clock that runs 25 hours ahead would have ended the offer
    // already.
    await expect(frame(page, goodsPage).getByRole('timer').filter({ hasText: '22:59:' })).toBeVisible()
  },
  async 'a visit keeps its day and its time'(page) {
    const { id } = goods.find(({ name }) => name.startsWith('深层补水护理'))!
    await page.goto(`/#/${goodsPage}?id=${id}`)
    await tap(page, '确认预约')
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
    await tap(page, '预约店员')
    await page.getByRole('radio', { name: '林美仪' }).tap()
    await page.getByRole('tab', { name: '后天' }).tap()
    await page.locator('.slot-times button', { hasText: '10:00' }).first().tap()
    await tap(page, '付费预约')
    await page.getByPlaceholder('联系人称呼').fill('陈小满')
    await page.getByPlaceholder('请输入手机号码').fill('13800138000')
    await tap(page, '提交预约')
    const cashier = frame(page, 'shopPackage/pages/pay/index')
    await cashier.getByRole('radio', { name: '余额支付' }).tap()
    await cashier.locator('.bottom-bar button').tap()
    // `Date.now()` is the test runner's clock, not the shifted one of the page. Two days of
    // 86,400,000 ms are added for 后天, and the first ten characters of the text are the date.
    const day = timeText(Date.now() + 2 * 86_400_000).slice(0, 10)
    await expect(frame(page, 'appointPackage/pages/appointSuccess/appointSuccess')).toContainText(
      `${day} 10:00 ~ 11:00`,
    )
  },
}

// 25 hours make 1500 minutes, enough to put the phone on another date; the negative value makes
// the other phone ten minutes slow.
for (const { timezoneId, minutesFast } of [
  { timezoneId: 'Asia/Tokyo', minutesFast: 25 * 60 },
  { timezoneId: 'America/Los_Angeles', minutesFast: -10 },
])
  test.describe(`on a phone in ${timezoneId}, ${minutesFast} minutes fast`, () => {
    test.use({ timezoneId, minutesFast })
    // The names repeat in both groups, and the title of the group around them keeps the tests
    // apart.
    for (const [name, journey] of Object.entries(journeys)) test(name, ({ page }) => journey(page))
  })
