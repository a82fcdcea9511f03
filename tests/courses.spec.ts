/*
 * Follows a user from finding a course through trial, order and payment to studying it, and checks
 * that nobody pays twice for a course they already have. Two cashiers take part, the courses' own
 * and the mall's, and both have to notice this. Where a state is hard to reach, the tests change
 * the server's answers: `amend` edits a reply, `answerFor` replaces it until the returned function
 * is called, and `holdBack` keeps it waiting. Orders from another client are made by direct
 * requests. Requests are recorded beside what the page shows, as a second order or payment would
 * not be visible there.
 */
import type { Page } from '@playwright/test'
import { courseId } from '../sandbox/tenant/courses.ts'
import { goods, goodsForCourses } from '../sandbox/tenant/goods.ts'
import { amend, answerFor, expect, frame, hasRead, holdBack, test } from './kit.ts'

const course = (name: string) => `microClass/pages/${name}`
const categories = course('classCategory/classCategory')
const search = course('courseList/courseList')
const series = course('seriesCourseDetail/seriesCourseDetail')
const single = course('signalClassDetails/signalClassDetails')
const confirm = course('order/order-confirm/index')
const cashier = course('pay/index')
const success = course('applicationSuccess/applicationSuccess')
const orders = course('order/order-list/index')

/**
 * The school's calls share one path and differ only in the `method` parameter, so the whole name
 * has to be in the pattern.
 */
const operation = (name: string) => `**/php/router/service?method=education.${name}`

test.describe('a user', () => {
  test.use({ signedIn: true })

  test('finds a course, tries it, buys it once and studies it', async ({ page }) => {
    await page.goto('/#/pages/microPage/microPage?id=1721000000000000003')
    await page.getByRole('tab', { name: '学堂' }).click()
    await page.getByText('全部课程').click()
    await frame(page, categories).getByText('请输入课程名称').click()
    await frame(page, search).getByPlaceholder('请输入课程名称').fill('工夫')
    // Waits until the search has narrowed the list to one row before the course is opened.
    await expect(frame(page, search).locator('.course-row')).toHaveCount(1)
    await frame(page, search).getByRole('button', { name: '潮州工夫茶' }).click()

    // A trial, a lock, and a lesson that nobody has made yet.
    const detail = frame(page, series)
    // This lesson is locked before the purchase. The same one is opened again near the end of the
    // test, when it has to work.
    await detail.getByRole('button', { name: '纳茶、候汤、冲点' }).click()
    await expect(page.getByText('请先购买课程')).toBeVisible()
    await expect(detail.getByRole('button', { name: '结业' })).toContainText('待补充')
    await detail.getByRole('button', { name: '开课' }).click()
    // The trial really plays until its free part is over, which takes longer than an ordinary
    // wait.
    await expect(page.getByText('试看结束，请报名课程')).toBeVisible({ timeout: 15_000 })
    // The message alone would not show that the video has stopped behind it, so the element itself
    // is asked.
    expect(await detail.locator('video').evaluate((video: HTMLVideoElement) => video.paused)).toBe(true)

    await page.getByRole('button', { name: '立即报名' }).dblclick()
    await expect(frame(page, confirm)).toContainText('潮州工夫茶')
    // Created before the double click, so that the request can't slip by. Its body is examined
    // below.
    const placing = page.waitForRequest('**/mallapi/orderinfo/new')
    await page.getByRole('button', { name: '提交订单' }).dblclick()
    const order = (await placing).postDataJSON() as Record<string, unknown>
    expect(order).toMatchObject({ orderTag: 4, deliveryWay: '2', paymentPrice: 99 })
    // `toMatchObject` ignores additional fields, so the absence of the phone number needs a check
    // of its own.
    expect(order.buyersPhone).toBeUndefined()

    const due = frame(page, cashier)
    // Another course is looked at meanwhile.
    await page.evaluate(
      (id) => sessionStorage.setItem('tab.currentCourseId', JSON.stringify(id)),
      courseId(1004),
    )
    await due.getByRole('radio', { name: '余额支付' }).click()
    await due.getByRole('button', { name: /付款/ }).dblclick()
    // The stored course is now 1004, but this button has to lead to the course that was paid for.
    // The lesson opened further down belongs to the latter.
    await frame(page, success).getByRole('button', { name: '查看课程' }).click()

    await expect(page.getByText('当前进度：00:00:00 (未开始)')).toBeVisible()
    // The page of success must be gone from the document and not just covered by the course.
    await expect(frame(page, success)).toHaveCount(0)
    const words = frame(page, series).getByPlaceholder('添加评论')
    await words.fill('讲得真慢，正好。')
    await frame(page, series).getByRole('button', { name: '发送' }).dblclick()
    // One comment after two quick clicks: the second click must not send it again.
    await expect(frame(page, series).getByText('讲得真慢，正好。')).toHaveCount(1)
    await expect(words).toHaveValue('')
    await frame(page, series).getByRole('button', { name: '回复陈小满' }).click()
    await expect(frame(page, series).getByPlaceholder('回复 陈小满：')).toBeFocused()

    await frame(page, series).getByRole('button', { name: '目录>' }).click()
    await page.getByRole('dialog').getByRole('button', { name: '纳茶、候汤、冲点' }).click()
    await expect(frame(page, series).getByRole('heading', { name: '纳茶、候汤、冲点' })).toBeVisible()

    await page.goto(`/#/${orders}`)
    const bought = frame(page, orders).locator('article', { hasText: '潮州工夫茶' })
    await bought.getByRole('button', { name: '去上课' }).click()
    await expect(page.getByText('当前进度')).toBeVisible()
  })

  test('hears a part of a course, as often as they like', async ({ page }) => {
    await amend<{ data: { free_time: number } }>(page, operation('lesson_findApiLessonInfo'), ({ data }) => {
      // So short a free part is over almost as soon as it starts, and the test needn't wait for
      // the real one.
      data.free_time = 0.01
    })
    await page.goto(`/#/${single}?id=${courseId(1004)}`)
    const play = frame(page, single).getByRole('button', { name: '播放' })
    const over = page.getByText('试听结束，请购买课程')
    await play.click()
    await expect(over).toBeVisible()
    await expect(play).toHaveAttribute('aria-pressed', 'false')
    // The first message has to disappear before the second try; otherwise the last check would be
    // met by the old message.
    await expect(over).toHaveCount(0)
    await play.click()
    await expect(over).toBeVisible()
  })

  test('takes part for nothing, also without a phone number', async ({ page }) => {
    // Runs before the page's own scripts at each load, so the app already starts with a user
    // without a number. The reply about the user is changed below as well, or it could bring the
    // number back.
    await page.addInitScript(() => {
      const user = JSON.parse(localStorage.getItem('user_info')!) as object
      localStorage.setItem('user_info', JSON.stringify({ ...user, phone: null }))
    })
    await amend<{ phone: null }>(page, '**/mallapi/userinfo', (user) => (user.phone = null))
    await page.goto(`/#/${single}?id=${courseId(1006)}`)
    await page.getByRole('button', { name: '立即报名' }).click()
    await expect(frame(page, confirm)).toContainText(/商品总价\s*￥0\.00/)
    // The server refuses at first: then a tap tells it again. Nobody is asked how to pay nothing.
    const accept = await answerFor(page, '**/unifiedOrder2', (route) =>
      route.fulfill({ json: { code: 1, msg: '系统繁忙', data: null } }),
    )
    await page.getByRole('button', { name: '提交订单' }).click()
    await page.getByRole('alertdialog').filter({ hasText: '系统繁忙' }).getByRole('button').click()
    // Lifts the refusal before the next tap; the order has been placed by then, and only its
    // payment is still open.
    accept()
    // No radio button means that no way of paying is offered for a total of 0.00.
    await expect(frame(page, cashier).getByRole('radio')).toHaveCount(0)
    await frame(page, cashier).getByRole('button', { name: '确认' }).click()
    await expect(frame(page, success)).toBeVisible()
    await hasRead(page)
    await expect(page.getByRole('alertdialog')).toHaveCount(0)
  })

  test('doesn’t pay for what is theirs when the answer to that got lost', async ({ page }) => {
    const restore = await answerFor(page, operation('lesson_checkUserByLessonInfo'), (route) => route.abort())
    await page.goto(`/#/${series}?id=${courseId(1001)}`)
    // The page has to be up while the question of ownership still fails. If `restore` came
    // earlier, that question could be answered and the test would prove nothing.
    await expect(frame(page, series).getByRole('tab', { name: '目录' })).toBeVisible()
    restore()
    await page.getByRole('button', { name: '立即报名' }).click()
    await expect(page.getByText('当前进度')).toBeVisible()
    // The user lands in the course without passing the confirmation, so no order is begun.
    await expect(frame(page, confirm)).toHaveCount(0)
  })

  test('goes on with the order that waits for its payment, on whichever phone', async ({
    page,
    otherPhone,
  }) => {
    // Both phones write into this one list, so its length counts the orders of the user and not of
    // a single page.
    const placed: string[] = []
    const count = (phone: Page) =>
      phone.on('request', (one) => one.url().endsWith('/orderinfo/new') && placed.push(one.url()))
    count(page)
    await page.goto(`/#/${series}?id=${courseId(1002)}`)
    const apply = (phone: Page) => phone.getByRole('button', { name: '立即报名' }).click()
    await apply(page)
    await page.getByRole('button', { name: '提交订单' }).click()
    await expect(frame(page, cashier).getByRole('button', { name: /付款/ })).toBeVisible()
    const due = page.url()
    // The number of the first order, which each later attempt has to arrive at.
    const orderId = /orderId=(\w+)/.exec(due)![1]!
    await page.goBack()
    await apply(page)
    // The same button led to the confirmation at first; now that an order is waiting, it leads
    // straight to the cashier.
    await expect(page).toHaveURL(new RegExp(`${cashier}.*orderId=${orderId}`))

    const other = await otherPhone('13800138000')
    count(other)
    await other.goto(`/#/${series}?id=${courseId(1002)}`)
    await apply(other)
    await expect(other).toHaveURL(new RegExp(`${cashier}.*orderId=${orderId}`))
    expect(placed).toHaveLength(1)

    // A confirmation that stood open on the first phone meanwhile.
    await page.goto(`/#/${confirm}`)
    // The page must have loaded before the other phone pays, so that what it knows is out of date
    // when its button is tapped.
    await expect(page.getByRole('button', { name: '提交订单' })).toBeEnabled()
    await frame(other, cashier).getByRole('radio', { name: '余额支付' }).click()
    await frame(other, cashier).getByRole('button', { name: /付款/ }).click()
    await expect(frame(other, success)).toBeVisible()
    await page.getByRole('button', { name: '提交订单' }).click()
    // The outdated confirmation leads to the course and places nothing: the list still holds the
    // one order from the start.
    await expect(page.getByText('当前进度')).toBeVisible()
    expect(placed).toHaveLength(1)
  })

  test('reads that a course is theirs before they pay for it again', async ({ page }) => {
    await page.goto(`/#/${series}?id=${courseId(1002)}`)
    await page.getByRole('button', { name: '立即报名' }).click()
    const placing = page.waitForRequest('**/mallapi/orderinfo/new')
    await page.getByRole('button', { name: '提交订单' }).click()
    // The body of the page's own order is sent a second time below, which leaves two unpaid orders
    // for one course.
    const asked = await placing
    await expect(frame(page, cashier).getByRole('button', { name: /付款/ })).toBeVisible()
    // Another client has ordered it besides.
    const second = await page.request.post('/mallapi/orderinfo/new', {
      headers: { 'third-session': 'demo' },
      data: asked.postDataJSON() as object,
    })
    const { data } = (await second.json()) as { data: { id: string } }
    // Works on whichever order the courses' cashier shows: first on the one from the page, later
    // on the other client's.
    const pay = async () => {
      await frame(page, cashier).getByRole('radio', { name: '余额支付' }).click()
      await frame(page, cashier).getByRole('button', { name: /付款/ }).click()
    }
    await pay()
    await expect(frame(page, success)).toBeVisible()
    await hasRead(page)

    // Recording starts after the first payment, which is rightful. From here on any request to pay
    // is one too many, and the list has to stay empty to the end.
    const payments: string[] = []
    page.on('request', (one) => /unifiedOrder|pay\/doGo/.test(one.url()) && payments.push(one.url()))
    await page.goto(`/#/${orders}`)
    // The first order is for the same course, so the row is found by the number of the second.
    await frame(page, orders).locator('article', { hasText: data.id }).getByText('立即付款').click()
    await pay()
    await page.getByRole('alertdialog').getByRole('button', { name: '去上课' }).click()
    await expect(page.getByText('当前进度')).toBeVisible()

    // It stands among the orders of services too, which the mall's cashier takes.
    const services = frame(page, 'shopPackage/pages/order/virtualOrder/virtualOrder')
    await page.goto('/#/shopPackage/pages/order/virtualOrder/virtualOrder')
    await services.locator('article', { hasText: '待付款' }).first().getByText('立即付款').click()
    await page.getByRole('radio', { name: '余额支付' }).click()
    await frame(page, 'shopPackage/pages/pay/index').locator('.bottom-bar button').click()
    await page.getByRole('alertdialog').getByRole('button', { name: '去上课' }).click()
    await expect(page.getByText('当前进度')).toBeVisible()
    expect(payments).toEqual([])
  })
})

test.describe('at the mall’s cashier', () => {
  test.use({ signedIn: true })
  const mall = 'shopPackage/pages/pay/index'
  const paid = 'shopPackage/pages/order/order-pay-result/index'
  const [kungFuTea] = goodsForCourses
  const mug = goods.find(({ name }) => name.startsWith('粗陶马克杯'))!
  const voucher = goods.find(({ goodsType }) => goodsType === 5)!

  /** Orders goods that are collected at their shops, and pays for them. */
  async function buy(page: Page, ...bought: typeof goods) {
    // Takes the first variant of each item, once. With a quantity of one the prices can simply be
    // added up: items at 10 and 20 give a payment of 30.
    const skus = bought.map(({ id: spuId, skus: [sku] }) => ({
      spuId,
      skuId: sku!.id,
      quantity: 1,
      paymentPrice: sku!.salesPrice,
    }))
    const paymentPrice = skus.reduce((sum, sku) => sum + sku.paymentPrice, 0)
    const reply = await page.request.post('/mallapi/orderinfo/new', {
      headers: { 'third-session': 'demo' },
      data: { deliveryWay: '2', buyersPhone: '13800138000', paymentPrice, skus },
    })
    const { data } = (await reply.json()) as { data: { id: string } }
    await page.goto(`/#/${mall}?isPay=0&orderId=${data.id}`)
    // When the app is already open, only the part after the hash changes and the document isn't
    // loaded anew. Waiting for the new number makes sure that the address is that of this order
    // before anything is tapped.
    await expect(page).toHaveURL(new RegExp(data.id))
    // `tap` works only in a browser context with touch enabled, which the setup has to provide.
    await frame(page, mall).getByRole('radio', { name: '余额支付' }).tap()
    await frame(page, mall).locator('.bottom-bar button').tap()
  }

  test('a course is theirs also among goods; hours of lessons in person are bought again', async ({
    page,
  }) => {
    await buy(page, kungFuTea!)
    await expect(frame(page, paid)).toBeVisible()
    await hasRead(page)
    // A course that is already theirs stops the payment even when other goods are in the same
    // order.
    await buy(page, mug, kungFuTea!)
    await expect(page.getByRole('alertdialog')).toContainText('您已经可以学习这门课')
    await page.getByRole('alertdialog').getByRole('button', { name: '去上课' }).tap()
    await expect(page.getByText('当前进度')).toBeVisible()

    await amend<{ data: { type: number } }>(page, operation('lesson_findApiLessonInfo'), ({ data }) => {
      // From here on the course is reported with type 2, and the purchase that was just stopped
      // goes through.
      data.type = 2
    })
    await buy(page, kungFuTea!)
    await expect(frame(page, paid)).toBeVisible()
  })

  test('other services don’t wait for a school that doesn’t answer', async ({ page }) => {
    // The pattern takes in all of the school's calls, and the function that would let the answers
    // through is never used, so they stay away for the whole test.
    await holdBack(page, '**/php/router/service?method=education.**')
    await buy(page, voucher)
    // The payment has to succeed without the school's answer, within ten seconds.
    await expect(frame(page, paid)).toBeVisible({ timeout: 10_000 })
  })
})

// Stands outside the groups that set `signedIn`, so the visitor is a guest.
test('a guest looks around, and signs in to keep a course', async ({ page }) => {
  await page.goto(`/#/${single}?id=${courseId(1005)}`)
  const detail = frame(page, single)
  await expect(detail.getByText('购买后查看完整内容')).toBeVisible()
  await detail.getByRole('button', { name: '收藏' }).click()
  await page.getByRole('alertdialog').getByRole('button', { name: '前往登录' }).click()
  await expect(frame(page, 'shopPackage/pages/login/index')).toBeVisible()
})

test('where categories are tiles, lessons in person and undivided categories are found too', async ({
  page,
}) => {
  await amend<{ info: { name: string } }>(page, operation('cate_normalStyle'), ({ info }) => {
    // Switches the page of categories to its other layout, which both halves of this test depend
    // on.
    info.name = '二级分类样式'
  })
  await page.goto(`/#/${categories}?lessionType=2`)
  const list = frame(page, categories)
  await list.getByRole('button', { name: '全部' }).tap()
  // In this layout the courses of a category open in a view of their own.
  const below = frame(page, course('childrenCategory/childrenCategory'))
  await expect(below.locator('.course-row')).toContainText('少儿工夫茶')
  await page.goto(`/#/${categories}`)
  await list.getByRole('button', { name: '护肤' }).tap()
  // This category shows its courses in the list itself, without the further view.
  await expect(list.locator('.course-row').first()).toBeVisible()
})
