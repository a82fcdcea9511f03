/*
 * Takes group buys from the goods page to the checkout and looks at the lines left in session
 * storage for the order. The addresses are built from the sandbox's group buys, with the goods as
 * id and the group buy as doughId, and a groupId is added for an invitation. Refusals are provoked
 * by altering the server's reply, and double clicks check that joining or receiving happens once.
 */
import { groupBuys } from '../sandbox/groupBuys.ts'
import { expect, frame, openAnew, test } from './kit.ts'

test.use({ signedIn: true })

const route = 'shopPackage/pages/goods/goods-detail/index'
const [groupBuy] = groupBuys
const address = `/#/${route}?id=${groupBuy!.spuId}&doughId=${groupBuy!.id}`

test('a group is joined at its price, with the variant that the group buy sells', async ({ page }) => {
  await page.goto(address)
  const goods = frame(page, route)
  await expect(goods.getByText('已有5个拼单')).toBeVisible()
  await goods.getByRole('button', { name: '加载更多' }).click()
  const groups = page.getByRole('dialog', { name: '当前正在拼' })
  await expect(groups.getByRole('listitem')).toHaveCount(7)
  // Both clicks together must lead to one order line, as the array compared below has a single
  // element.
  await groups.getByRole('button', { name: '去拼团' }).last().dblclick()
  await expect(page).toHaveURL(/order-confirm\/index\?goodsType=1$/)
  const lines = await page.evaluate(() => JSON.parse(sessionStorage.getItem('tab.param-orderConfirm')!))
  expect(lines).toEqual([
    expect.objectContaining({
      skuId: groupBuy!.skuId,
      specInfo: '豆沙粉',
      salesPrice: groupBuy!.grouponPrice,
      quantity: 1,
      newbornId: groupBuy!.id,
      orderMarketType: 2,
      relationId: expect.stringMatching(/^\d+$/),
    }),
  ])
})

test('a group buy that takes no orders says why, and the goods can still be bought alone', async ({
  page,
}) => {
  // The route spreads this over the reply's data at each call. It is replaced as a whole, so in
  // the second round only enable differs and status is the server's own again.
  let changes = {}
  await page.route(`**/mallapi/grouponinfo/${groupBuy!.id}`, async (call) => {
    const response = await call.fetch()
    const reply = await response.json()
    await call.fulfill({ response, json: { ...reply, data: { ...reply.data, ...changes } } })
  })
  for (const [change, refusal] of [
    [{ status: '0' }, '暂时无法发起拼团！'],
    [{ enable: '0' }, '该拼团已关闭'],
    [{ goodsSku: { id: groupBuy!.skuId, salesPrice: 69, stock: 0 } }, '拼团商品库存不足'],
  ] as const) {
    // Must be set before the page is opened, which is when the altered reply is fetched.
    changes = change
    await openAnew(page, address)
    await page.getByRole('button', { name: '发起拼团' }).click()
    await expect(page.getByText(refusal)).toBeVisible()
  }
  // None of the three refusals may have left a line for the checkout.
  expect(await page.evaluate(() => sessionStorage.getItem('tab.param-orderConfirm'))).toBeNull()
  await page.getByRole('button', { name: '原价购买' }).click()
  await expect(page).toHaveURL(/order-confirm/)
  const [line] = await page.evaluate(() => JSON.parse(sessionStorage.getItem('tab.param-orderConfirm')!))
  expect(line).toMatchObject({ salesPrice: 69, quantity: 1 })
  // The last change still holds, with no stock for the group buy, yet buying alone works and isn't
  // marked with an order type.
  expect(line.orderType).toBeUndefined()
})

test('an invitation shows the group with its free places', async ({ page }) => {
  const [, second] = groupBuys
  const { data } = await (
    await page.request.get(`/mallapi/grouponuser/page/grouponing?grouponId=${second!.id}`)
  ).json()
  // The last open group is somebody else's; the first, used further down, is led by the demo user.
  const { groupId } = data.records.at(-1)
  await page.goto(`/#/${route}?id=${second!.spuId}&doughId=${second!.id}&groupId=${groupId}`)
  const invitation = page.getByRole('dialog', { name: '邀你参团' })
  await expect(invitation.getByText('团长')).toBeVisible()
  // Free places are listed as well, so the items equal the group's full size, and the one "?" is
  // the place still open.
  await expect(invitation.getByRole('listitem')).toHaveCount(second!.grouponNum)
  await expect(invitation.getByText('?', { exact: true })).toHaveCount(1)
  // A click near the corner must not close the dialog, or the close button couldn't be pressed
  // next.
  await invitation.click({ position: { x: 5, y: 5 } })
  await invitation.getByRole('button', { name: '关闭' }).click()
  await expect(invitation).toBeHidden()

  // Who leads the group, and has just paid for it, isn't asked to pay again.
  await openAnew(
    page,
    `/#/${route}?id=${second!.spuId}&doughId=${second!.id}&groupId=${data.records[0].groupId}`,
  )
  await expect(invitation.getByText('团长')).toBeVisible()
  // Checked only after the leader is visible, since a count of 0 would also be met before the
  // dialog is drawn.
  await expect(invitation.getByRole('button', { name: '参加他的团' })).toHaveCount(0)
})

test('a coupon is received once, and stays in its place', async ({ page }) => {
  const taken: string[] = []
  page.on('request', (call) => {
    if (call.method() === 'POST' && call.url().endsWith('/couponUserNew')) taken.push(call.postData()!)
  })
  await page.goto(`/#/${route}?id=${groupBuy!.spuId}`)
  await page.getByText('领券').click()
  const cards = page.getByRole('dialog', { name: '促销' }).getByRole('article')
  // Found by position at every use, so the later checks fail if the card moves once it is
  // received.
  const fourth = cards.nth(3)
  await expect(fourth).toContainText('领取后15天有效')
  await fourth.getByRole('button', { name: '领取' }).dblclick()
  await expect(fourth).toContainText('已领取')
  await expect(fourth).toContainText('有效期至')
  // The double click may send one request only.
  expect(taken).toHaveLength(1)
})
