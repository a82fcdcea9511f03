/*
 * Drives the group-buying pages in a browser: one test starts a group, one joins a group that
 * waits, one lets a group run out. Prices, ids and group sizes are taken from the sandbox's own
 * records, so pages and sent orders are compared with the same source. The two tests that order
 * check the order request before they pay, since group, price and form come together there, and
 * then look at the team page afterwards.
 */
import { groupBuys } from '../sandbox/groupBuys.ts'
import { goods } from '../sandbox/tenant/goods.ts'
import { amend, expect, frame, payAtCashier, test } from './kit.ts'

test.use({ signedIn: true })

const folder = 'shopPackage/pages/groupon'
const [cushion, , tea] = groupBuys

/**
 * A request without a body becomes an empty record, so the match fails on missing fields and not
 * on a parse error.
 */
const orderOf = (body: string | null) => JSON.parse(body ?? '{}') as Record<string, unknown>

test('a group is started, paid and waits for friends', async ({ page }) => {
  const { remarkGroup } = goods.find(({ name }) => name.startsWith('刻字马克杯'))!
  // Puts the mug's form on this group buy's goods. It has to happen before the page is opened, and
  // the form's id is expected in the order as remarkGroupId.
  await amend<{ goodsSpu: object }>(page, `**/grouponinfo/${tea!.id}`, ({ goodsSpu }) =>
    Object.assign(goodsSpu, { remarkGroup }),
  )
  // %2526 is an ampersand encoded twice: decoded once it is %26, decoded again it is &. The order
  // must carry the id from the scene, next to which a separate id of 1 is given.
  await page.goto(`/#/${folder}/groupon-detail/index?scene=${tea!.id}%2526U1&id=1`)
  const groupBuy = frame(page, `${folder}/groupon-detail/index`)
  await groupBuy.getByRole('button', { name: '发起拼团' }).dblclick()
  const confirmation = frame(page, `${folder}/groupon-order-confirm/index`)
  await expect(confirmation.locator('.submit-bar .price')).toHaveText(`￥${tea!.grouponPrice.toFixed(2)}`)
  const address = confirmation.getByText('越秀区')
  await expect(address).toBeVisible()
  await confirmation.getByRole('radio', { name: '上门自提' }).click()
  await expect(address).toBeHidden()
  await confirmation.getByPlaceholder('给卖家留言').fill('周末来取')
  await confirmation.getByRole('button', { name: '提交订单' }).click()
  await expect(page.getByText('请先填写表单')).toBeVisible()
  await confirmation.getByRole('button', { name: '完善表单信息' }).click()
  const form = frame(page, 'shopPackage/pages/blindbox/order-confirm/form')
  await form.getByLabel('刻什么字').fill('小满')
  await form.getByRole('button', { name: '字体' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await form.getByRole('button', { name: '提交', exact: true }).click()
  // Listening starts after the refused submission and before the click, as a request that has
  // already gone out would be missed.
  const placing = page.waitForRequest('**/orderinfo/new')
  await confirmation.getByRole('button', { name: '提交订单' }).click()
  // relationId is empty because this order starts a group. '2' is the pick-up that was chosen
  // above.
  expect(orderOf((await placing).postData())).toMatchObject({
    orderMarketType: 2,
    marketId: tea!.id,
    relationId: '',
    deliveryWay: '2',
    userMessage: '周末来取',
    remarkGroupId: remarkGroup!.id,
    paymentPrice: tea!.grouponPrice,
  })
  await payAtCashier(page)
  await expect(page.getByRole('dialog').getByRole('button', { name: '邀请好友拼团' })).toBeVisible()

  await page.goto(`/#/${folder}/groupon-user-list/index`)
  const own = frame(page, `${folder}/groupon-user-list/index`)
  await own.getByRole('tab', { name: '拼团中' }).click()
  await own
    .getByRole('article')
    .filter({ hasText: tea!.name })
    .getByRole('button', { name: '查看详情' })
    .click()
  const team = frame(page, `${folder}/groupon-user-detail/index`)
  await expect(team.getByRole('button', { name: '邀请好友拼团' })).toBeVisible()
  // The starter fills one place, so a group of three would show two question marks.
  await expect(team.getByText('?', { exact: true })).toHaveCount(tea!.grouponNum - 1)
  await team.getByRole('button', { name: '订单详情' }).click()
  await expect(frame(page, 'shopPackage/pages/order/order-detail/index')).toContainText(tea!.name)
})

test('a group that waits is joined, and complete once the order is paid', async ({ page }) => {
  await page.goto(`/#/${folder}/groupon-detail/index?id=${cushion!.id}`)
  const groupBuy = frame(page, `${folder}/groupon-detail/index`)
  await expect(groupBuy.getByText('已有7个拼单')).toBeVisible()
  await groupBuy.getByRole('button', { name: '去拼团' }).nth(1).click()
  const team = frame(page, `${folder}/groupon-user-detail/index`)
  await expect(team.getByText('?', { exact: true })).toHaveCount(1)
  // The query stands behind the hash, where the URL's own search part doesn't reach, so the
  // address is split at the question mark.
  const groupId = new URLSearchParams(page.url().split('?')[1]).get('id')
  await team.getByRole('button', { name: '参与拼团' }).dblclick()
  const confirmation = frame(page, 'shopPackage/pages/order/order-confirm/index')
  const placing = page.waitForRequest('**/orderinfo/new')
  await confirmation.getByRole('button', { name: '提交订单' }).click()
  expect(orderOf((await placing).postData())).toMatchObject({
    orderMarketType: 2,
    marketId: cushion!.id,
    relationId: groupId,
    paymentPrice: cushion!.grouponPrice,
  })
  await payAtCashier(page)
  await expect(page.getByRole('dialog')).toHaveText('拼团完成团长')

  await page.goto(`/#/${folder}/groupon-user-detail/index?id=${groupId}`)
  // Going to another hash doesn't reload the document, so the earlier team page can still be in
  // it; the last one is meant.
  await expect(team.last().getByText('已完成拼团')).toBeVisible()
  await expect(team.last().getByText('团长')).toBeVisible()
})

test('a group whose time runs out while it is shown is no longer offered', async ({ page }) => {
  // Must come before the page is opened, so that its countdown runs on the clock that is moved
  // below.
  await page.clock.install()
  await page.goto(`/#/${folder}/groupon-detail/index?id=${cushion!.id}`)
  const groupBuy = frame(page, `${folder}/groupon-detail/index`)
  const ways = groupBuy.getByRole('button', { name: '去拼团' })
  await expect(ways).toHaveCount(2)
  // One of the two groups ends within these 21 hours and the other doesn't, so exactly one button
  // goes.
  await page.clock.fastForward(21 * 3_600_000)
  await expect(ways).toHaveCount(1)
})
