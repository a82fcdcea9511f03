import { id } from '../sandbox/tenant/ids.ts'
import { expect, frame, test } from './kit.ts'

const landing = 'shopPackage/pages/pay/apppay'
const addresses = 'shopPackage/pages/user/user-address/list/index'
const unpaid = id('order', 2200)

test('a guest of the mini program signs in by its number, pays and takes an address along', async ({
  page,
  context,
  baseURL,
}) => {
  const [cookie] = await context.cookies()
  await context.addCookies([{ name: 'sandbox', value: `${cookie!.value}.wechat`, url: baseURL! }])
  const weChat = page.getByRole('alertdialog', { name: '模拟微信' })
  await page.goto(`/#/${landing}?orderId=${unpaid}&paymentPrice=0.01`)
  const bill = frame(page, landing)
  const signIn = bill.getByRole('button', { name: '一键登录并支付' })
  await signIn.tap()
  await weChat.getByRole('button', { name: '拒绝' }).tap()
  await signIn.tap()
  await weChat.getByRole('button', { name: '允许' }).tap()
  await page.getByRole('alertdialog', { name: '模拟支付' }).getByRole('button', { name: '支付' }).tap()
  await expect(bill.getByRole('heading', { name: '支付成功' })).toBeVisible()
  const reply = await page.request.get(`/mallapi/orderinfo/${unpaid}`, {
    headers: { 'third-session': 'demo' },
  })
  expect(await reply.json()).toMatchObject({ data: { isPay: '1' } })

  // A link alone binds no rider to whoever opens it.
  const bound: unknown[] = []
  page.on('request', (call) => {
    if (call.url().endsWith('/bindWinxin')) bound.push(call.postDataJSON())
  })
  await page.goto(`/#/${landing}?motorman_sn=R7`)
  const deposit = bill.getByRole('button', { name: '立即付款' })
  await expect(deposit).toBeEnabled()
  expect(bound).toEqual([])
  await deposit.tap()
  await page.getByRole('alertdialog', { name: '模拟支付' }).getByRole('button', { name: '支付' }).tap()
  await expect(bill.getByRole('heading', { name: '支付成功' })).toBeVisible()
  expect(bound).toEqual([{ motorman_sn: 'R7', openid: 'wx-13800138000' }])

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
