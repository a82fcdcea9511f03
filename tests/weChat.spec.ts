/*
 * Plays a user inside WeChat who comes to the same payment page in two ways: with an order number,
 * and with `motorman_sn` for a rider's deposit. Both sign in through the simulated WeChat dialog
 * and pay in the simulated wallet. Afterwards the tests ask the server what was paid, so a success
 * heading alone doesn't pass. The cookie has to be changed before the first page opens, which is
 * why it is done ahead of the tests.
 */
import { id } from '../sandbox/tenant/ids.ts'
import { expect, frame, hasRead, test } from './kit.ts'

const landing = 'shopPackage/pages/pay/apppay'
const addresses = 'shopPackage/pages/user/user-address/list/index'
const unpaid = id('order', 2200)

// The mini program has its users' numbers, and pays.
test.beforeEach(async ({ page, baseURL }) => {
  // The new value is built from the cookie the context already has, so one must be there before
  // this hook runs; with none, `cookie!.value` throws.
  const [cookie] = await page.context().cookies()
  await page.context().addCookies([{ name: 'sandbox', value: `${cookie!.value}.wechat`, url: baseURL! }])
})

test('a guest of the mini program signs in by its number, pays and takes an address along', async ({
  page,
}) => {
  const weChat = page.getByRole('alertdialog', { name: '模拟微信' })
  await page.goto(`/#/${landing}?orderId=${unpaid}&paymentPrice=0.01`)
  const bill = frame(page, landing)
  const signIn = bill.getByRole('button', { name: '一键登录并支付' })
  await signIn.tap()
  // Refusing must leave the button usable: the second tap has to bring the dialog up again.
  await weChat.getByRole('button', { name: '拒绝' }).tap()
  await signIn.tap()
  await weChat.getByRole('button', { name: '允许' }).tap()
  await page.getByRole('alertdialog', { name: '模拟支付' }).getByRole('button', { name: '支付' }).tap()
  await expect(bill.getByRole('heading', { name: '支付成功' })).toBeVisible()
  await hasRead(page)
  const reply = await page.request.get(`/mallapi/orderinfo/${unpaid}`, {
    headers: { 'third-session': 'demo' },
  })
  expect(await reply.json()).toMatchObject({ data: { isPay: '1' } })

  await page.goto(`/#/${addresses}`)
  await frame(page, addresses).getByRole('button', { name: '从微信导入' }).tap()
  await page.getByRole('menuitem', { name: /林小雨/ }).tap()
  const saving = page.waitForRequest(
    (call) => call.method() === 'POST' && call.url().endsWith('/useraddress'),
  )
  await expect(page.getByPlaceholder('请填写收货人的姓名')).toHaveValue('林小雨')
  await page.getByRole('button', { name: '保存' }).tap()
  expect((await saving).postDataJSON()).toMatchObject({
    areaCodes: ['440000', '440300', '440304'],
    detailInfo: '福华三路118号皇庭广场',
    telNum: '13800139001',
  })
  await expect(frame(page, addresses)).toContainText('林小雨')
})

test('a rider’s deposit is paid once, also after a reload; a link alone binds no rider', async ({ page }) => {
  const bound: unknown[] = []
  page.on('request', (call) => {
    if (call.url().endsWith('/bindWinxin')) bound.push(call.postDataJSON())
  })
  const bill = frame(page, landing)
  const paid = bill.getByRole('heading', { name: '支付成功' })
  const dialog = (name: string) => page.getByRole('alertdialog', { name })
  await page.goto(`/#/${landing}?motorman_sn=R7`)
  await bill.getByRole('button', { name: '一键登录并支付' }).tap()
  await dialog('模拟微信').getByRole('button', { name: '允许' }).tap()
  await dialog('模拟支付').getByRole('button', { name: '支付' }).tap()
  await expect(paid).toBeVisible()
  await page.reload()
  await expect(paid).toBeVisible()
  await expect(bill).toContainText(/骑手押金.*R7.*￥200\.00/s)
  await bill.getByRole('button', { name: '重新支付' }).tap()
  await expect(dialog('提示')).toContainText('骑手 R7 的押金已于')
  await dialog('提示').getByRole('button', { name: '取消' }).tap()

  // The wallet's answer gets lost.
  await page.goto(`/#/${landing}?motorman_sn=R8`)
  const pay = bill.getByRole('button', { name: '立即付款' })
  await expect(pay).toBeEnabled()
  // R8's page has loaded by now, and the list still holds R7 alone: opening the link with a user
  // who is signed in sent no second binding.
  expect(bound).toEqual([{ motorman_sn: 'R7', openid: 'wx-13800138000' }])
  // The fetch carries the payment to the server, and only the answer is dropped, so the money is
  // booked while the page learns nothing.
  await page.route('**/sandbox/provider/*', (route) => route.fetch().then(() => route.abort()))
  await pay.tap()
  await dialog('模拟支付').getByRole('button', { name: '支付' }).tap()
  const doubt = /骑手 R8 .*没有得到确认/
  await expect(dialog('提示')).toContainText(doubt)
  await page.reload()
  await pay.tap()
  await expect(dialog('提示')).toContainText(doubt)
  const books = await page.request.get('/sandbox/paid')
  // Arrays must match in length too: one 200 for R7 and one for R8, so a repeated payment would
  // show as a third entry.
  expect(await books.json()).toMatchObject([{ amount: 200 }, { amount: 200 }])
})
