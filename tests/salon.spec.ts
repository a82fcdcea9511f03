/*
 * Follows a booking from a shop by its technician and a service to the booking page, then moves it
 * to another shop of the chain. Each step starts from the page that the one before has opened.
 */
import { shops } from '../sandbox/tenant/shops.ts'
import { expect, frame, test } from './kit.ts'

const store = 'appointPackage/pages/storeDetail/storeDetail'
const clerk = 'appointPackage/pages/clerksDetail/clerksDetail'
const goods = 'shopPackage/pages/goods/goods-detail/index'
const booking = 'appointPackage/pages/appointProject/appointProject'
const stores = 'appointPackage/pages/storeList/storeList'

test.use({ signedIn: true, booking: 'multiShop' })

test('a shop leads to its technicians, they to a booking, and that to the chain’s other shops', async ({
  page,
}) => {
  await page.goto(`/#/${store}?shop_id=${shops[2]!.id}`)
  await frame(page, store).getByRole('tab', { name: '门店技师' }).click()
  await frame(page, store).getByRole('button', { name: '黄嘉敏' }).click()
  await frame(page, clerk).getByRole('button', { name: '预约' }).first().click()
  await frame(page, goods)
    .getByRole('button', { name: /预约|购买/ })
    .last()
    .click()
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /预约|购买|确定/ })
    .last()
    .click()
  // The technician was chosen two pages earlier, so the choice has to come through the goods page.
  await expect(frame(page, booking).getByRole('radio', { name: '黄嘉敏' })).toBeChecked()

  await frame(page, booking).getByRole('button', { name: '当前店铺' }).click()
  await frame(page, stores).getByRole('heading', { name: '花城汇店' }).click()
  await expect(frame(page, booking).getByRole('button', { name: '当前店铺' })).toContainText('花城汇店')
  // A list demands exactly these radios in number and order, so the first shop's technician must
  // be gone.
  await expect(frame(page, booking).getByRole('radio')).toHaveText(['区志华'])
})
