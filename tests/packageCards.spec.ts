/*
 * Gives uses of a package card to a friend and follows the count on both phones. A gift lowers the
 * count as soon as it is launched and is then either sent or taken back; the states in between are
 * reached by reloading and by spoiling single answers. The checks build on each other: the count
 * goes from 2 to 1 and back twice before one use really leaves.
 */
import { answerFor, expect, frame, test } from './kit.ts'

test.use({ signedIn: true })

const list = 'appointPackage/pages/couponBag/bagList/bagList'
const detail = 'appointPackage/pages/couponBag/bagDetail/bagDetail'
const booking = 'appointPackage/pages/appointProject/appointProject'

test('a friend gets uses of a package card, which are taken back as long as nobody has them', async ({
  page,
  otherPhone,
}) => {
  await page.goto('/#/pages/user/user-center/dragindex')
  await page.getByText('我的套餐卡', { exact: true }).click()
  await frame(page, list).getByRole('button', { name: '素白四季护理卡' }).click()
  const card = frame(page, detail)
  const care = card.getByRole('listitem').filter({ hasText: '剩余次数' }).first()
  await expect(care).toContainText('剩余次数：2/4')

  // Within this test the name stands for the alert dialog, not for the browser's window.
  const window = page.getByRole('alertdialog', { name: '提示' })
  const give = async () => {
    await care.getByRole('button', { name: '转赠他人' }).click()
    await page.getByRole('dialog').getByRole('button', { name: '转赠' }).click()
  }
  // The use is off the card before anybody has it: 2 of 4 becomes 1 of 4, and cancelling gives it
  // back.
  await give()
  await expect(care).toContainText('剩余次数：1/4')
  await window.getByRole('button', { name: '取消' }).click()
  await expect(care).toContainText('剩余次数：2/4')

  // Whoever closes the client before they are sent can still do so.
  await give()
  await expect(window).toBeVisible()
  await page.reload()
  await expect(care).toContainText('剩余次数：1/4')
  // The server's refusal is played, so the use stays given and the button to send it has to remain
  // for another try.
  const letTakeBack = await answerFor(page, '**/goodspackagedetail/reduce', (route) =>
    route.fulfill({ json: { code: 1, msg: '系统繁忙' } }),
  )
  await card.getByRole('button', { name: '发送给好友' }).click()
  await window.getByRole('button', { name: '取消' }).click()
  await window.getByRole('button', { name: '确认' }).click()
  letTakeBack()
  await card.getByRole('button', { name: '发送给好友' }).click()
  await window.getByRole('button', { name: '取消' }).click()
  await expect(care).toContainText('剩余次数：2/4')
  // Nothing is left to send once the use is back on the card.
  await expect(card.getByRole('button', { name: '发送给好友' })).toBeHidden()

  // When only the answer got lost, they have left, and are sent.
  const letLaunch = await answerFor(page, '**/goodspackage/launch', async (route) => {
    // The server launches the gift, but the page loses the answer and has to find out by itself
    // that the use has left.
    await route.fetch()
    await route.abort()
  })
  await give()
  letLaunch()
  // Needed for the copying and for `readText` below.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await window.getByRole('button', { name: '发送给好友' }).click()
  await expect(page.getByText('链接已复制')).toBeVisible()
  await expect(care).toContainText('剩余次数：1/4')
  const link = await page.evaluate(() => navigator.clipboard.readText())

  const friend = await otherPhone('13800138001')
  // Cut at `/#`, so the address is opened relative to the base that the friend's phone uses.
  await friend.goto(link.slice(link.indexOf('/#')))
  await friend.getByRole('alertdialog').getByRole('button', { name: '领取' }).click()
  await expect(frame(friend, list).getByRole('button', { name: '素白四季护理卡' })).toContainText(
    '剩余次数：×1',
  )

  // The giver still has one use and can book with it.
  await care.getByRole('button', { name: '预约使用' }).click()
  await expect(frame(page, booking)).toContainText('深层补水护理')
  await expect(frame(page, booking).getByRole('button', { name: '卡项预约' })).toBeVisible()
})
