/*
 * Walks through the project pages on a signed-in phone: creating a project, setting its terms,
 * entering bills, investing, and passing rights on. The tests drive the forms by their labels and
 * then compare the calls sent to the service with what was typed. All these calls share one
 * address and differ by the `method` in their body, so `listen` and `answer` both sort them by
 * that name. `listen` has to run before the steps whose calls are counted, and a failure set up
 * with `answer` lasts until the function it gives is called.
 */
import type { Page, Request } from '@playwright/test'
import { answerFor, expect, frame, holdBack, test } from './kit.ts'

test.use({ signedIn: true })

const pages = 'projectPackage/pages/'
const service = '**/php/router/service*'
/**
 * An empty query adds nothing, not even a question mark; `project_id=5001` becomes
 * `?project_id=5001` behind the path. The frame is given back as a locator, which is looked up
 * anew at each use and so still works after a reload.
 */
const open = async (page: Page, path: string, query = '') => {
  await page.goto(`/#/${pages}${path}${query && `?${query}`}`)
  return frame(page, `${pages}${path}`)
}

type Asked = Record<string, string>
/** What the page asks of the service, by the operation's name. */
function listen(page: Page) {
  // The listener fills this list and the returned function filters it at each call. A result is
  // therefore a snapshot: ask again, or poll, for calls that may still come.
  const asked: Asked[] = []
  page.on('request', (request: Request) => {
    if (request.url().includes('/php/router/service') && request.method() === 'POST')
      asked.push(request.postDataJSON() as Asked)
  })
  return (name: string) => asked.filter(({ method }) => method === `project.${name}`)
}
/** Answers one operation in the sandbox's place. */
const answer = (page: Page, name: string, json?: object) =>
  answerFor(page, service, (route) => {
    // A request without a body gives null here; the empty object lets it fall through to the next
    // handler.
    const { method } = (route.request().postDataJSON() ?? {}) as Asked
    // Other operations go on to handlers registered earlier, so several of these, and `holdBack`,
    // can be in force on the same address.
    if (method !== `project.${name}`) return route.fallback()
    // Without a reply the call is aborted, which the page sees as a broken connection; with one,
    // the service itself seems to answer, for instance with a refusal.
    return json ? route.fulfill({ json }) : route.abort()
  })

async function choosePicture(page: Page) {
  const picture = '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>'
  // The wait has to begin before the tap, or the chooser could open before anyone listens for it.
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '添加图片' }).last().tap(),
  ])
  await chooser.setFiles({ name: 'paper.svg', mimeType: 'image/svg+xml', buffer: Buffer.from(picture) })
  // The picture has to be in the form before the caller goes on to submit it.
  await expect(page.getByRole('button', { name: '查看图片' })).toBeVisible()
}

test('a project is created in three steps', async ({ page }) => {
  const asked = listen(page)
  const form = await open(page, 'applyProject/applyProject')
  const next = form.getByRole('button', { name: '下一步' })
  await next.tap()
  // An empty first step marks six fields and doesn't go on; nothing may be created by this tap.
  await expect(form.getByRole('alert')).toHaveCount(6)

  await form.getByLabel('项目名称').fill('巷口修鞋铺')
  await form.getByRole('button', { name: '项目行业' }).tap()
  const sheet = page.getByRole('dialog', { name: '项目行业' })
  // The second tap on 教育 takes it off again, so two industries remain, and the call that creates
  // the project carries two ids, `2,1`.
  for (const name of ['餐饮', '教育', '手作工坊', '教育']) await sheet.getByRole('checkbox', { name }).tap()
  await sheet.getByRole('button', { name: '确定' }).tap()
  await expect(form.getByRole('button', { name: '项目行业' })).toContainText('餐饮,手作工坊')
  await form.getByLabel('最小预算金额').fill('8000')
  await form.getByLabel('最大预算金额').fill('12000')
  await form.getByLabel('期望加入成员说明').fill('会修鞋，或者愿意学')
  await choosePicture(page)
  await next.tap()

  await expect(form.getByLabel('核心收益权 比例')).toHaveValue('60')
  // The project is there by now: a reload must not lead to a second one.
  await page.reload()
  await expect(form.getByLabel('核心收益权 比例')).toHaveValue('60')
  // 70.1 takes the sum of the shares out of 0 to 100, while 59.9 passes, which also shows that
  // decimals are accepted. The step then stops at the next check, the two missing texts.
  await form.getByLabel('核心收益权 比例').fill('70.1')
  await next.tap()
  await expect(page.getByText('比例相加需在0-100之间')).toBeVisible()
  await form.getByLabel('核心收益权 比例').fill('59.9')
  await next.tap()
  // An array compares the number and the order of the alerts as well as their texts.
  await expect(form.getByRole('alert')).toHaveText(['请填写目标说明', '请填写预算计划'])

  await form.getByRole('button', { name: '目标说明' }).tap()
  const target = frame(page, `${pages}target/target`)
  await target.getByRole('textbox').fill('让旧鞋再走三年')
  await target.getByRole('button', { name: '编辑项目目标说明' }).tap()
  await expect(form.getByRole('button', { name: '目标说明' })).toContainText('让旧鞋再走三年')
  await form.getByRole('button', { name: '预算计划' }).tap()
  const budget = frame(page, `${pages}budgetPlan/budgetPlan`)
  await budget.getByLabel('预算项名称').fill('工具')
  await budget.getByLabel('金额 (元)').fill('3000')
  // Who goes back while it is saved is on the form already, which the answer must not close.
  const release = await holdBack(page, service)
  await budget.getByRole('button', { name: '保存' }).tap()
  await page.goBack()
  await expect(budget).toHaveCount(0)
  release()
  await expect(form.getByRole('button', { name: '预算计划' })).toContainText('已填写')
  await next.tap()

  await expect(form.getByRole('heading', { name: '巷口修鞋铺' })).toBeVisible()
  await form.getByLabel('邀请人手机号 1').fill('13900200001')
  const done = form.getByRole('button', { name: '提交审核完成' })
  await done.tap()
  // A phone number without a share is refused; both are needed before the list is sent.
  await expect(page.getByText('请填写完整成员信息')).toBeVisible()
  await form.getByLabel('分配比例 1').fill('4')
  await done.tap()
  await expect(form).toHaveCount(0)

  // The first step was tried with empty fields and the page reloaded afterwards, yet there must be
  // exactly one creation: whatever follows the first call lands in `again`.
  const [created, ...again] = asked('createProject')
  expect(again).toEqual([])
  expect(created).toMatchObject({ industry_ids: '2,1', nature: '1', bg_budget: '8000' })
  expect(asked('editProject')).toEqual([])
  // The list travels as JSON text inside the JSON body, hence the second parse. It names the
  // invited user by an id, not by the phone number typed in.
  expect(JSON.parse(asked('inviteUser')[0]!.invite_user_list!)).toEqual([
    { invite_user_id: expect.any(String), equity_profit: '4' },
  ])
})

test('nothing of a project is sent before it has been read', async ({ page }) => {
  const asked = listen(page)
  // The failure must be in place before the page opens, because the project is read on opening.
  let mend = await answer(page, 'projectInfo')
  const form = await open(page, 'applyProject/applyProject', 'project_id=5001')
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).tap()
  // Without the stored data there is no way onward, so empty fields can't overwrite the project.
  await expect(form.getByRole('button', { name: '下一步' })).toHaveCount(0)
  mend()
  await form.getByRole('button', { name: '重试' }).tap()
  await expect(form.getByLabel('项目名称')).toHaveValue('木棉里共享陶艺工坊')
  // Who was invited before has to be known before the last step, which sends the list.
  mend = await answer(page, 'projectUserList')
  await form.getByRole('button', { name: '下一步' }).tap()
  await expect(form.getByLabel('核心收益权 比例')).toBeVisible()
  await form.getByRole('button', { name: '下一步' }).tap()
  // The alert keeps the user on the second step; the next tap, after the mend, tries again and
  // gets through.
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).tap()
  mend()
  await form.getByRole('button', { name: '下一步' }).tap()
  await expect(form.getByLabel('邀请人手机号 1')).toHaveValue('13900200001')
  // Who hasn't answered yet has been promised a share, too.
  await expect(form.getByLabel('分配比例 2')).toHaveValue('2')
  expect(asked('createProject')).toEqual([])
  // An existing project goes on with the id from the address and its stored industries, without
  // `createProject`.
  expect(asked('createProjectSecond')[0]).toMatchObject({ project_id: '5001', industry_ids: '1,2' })
})

test('the terms for investors and rewards are read, changed and kept', async ({ page }) => {
  const asked = listen(page)
  const mend = await answer(page, 'getSettingChildVal')
  const home = await open(page, 'IncomeComfirm/IncomeComfirm', 'project_id=5001')
  await home.getByRole('button', { name: '需求投资' }).tap()
  const offer = frame(page, `${pages}IncomeComfirm/issueComtion/issueComtion`)
  await page.getByRole('alertdialog').getByRole('button', { name: '确认' }).tap()
  await expect(offer.getByRole('button', { name: '保存' })).toHaveCount(0)
  mend()
  await offer.getByRole('button', { name: '重试' }).tap()
  await expect(offer.getByLabel('确权比例')).toHaveValue('5')
  // The ratio may run from 0.1 to 20: 20.01 is just above, and an empty field gets a message of
  // its own.
  for (const [ratio, fault] of [
    ['20.01', '确权比例应在0.1-20%'],
    ['', '请输入确权比例,0.1-20%'],
  ]) {
    await offer.getByLabel('确权比例').fill(ratio!)
    await offer.getByRole('button', { name: '保存' }).tap()
    await expect(offer.getByRole('alert')).toHaveText(fault!)
  }
  await offer.getByLabel('确权比例').fill('7.5')
  await offer.getByRole('button', { name: '保存' }).tap()
  await expect(page.getByText('保存成功')).toBeVisible()
  // One ratio is entered but it is stored as a range, with 7.5 as both its lower and its upper
  // end.
  expect(JSON.parse(asked('editSettingChildVal')[0]!.val!)).toMatchObject({ min: '7.5', max: '7.5' })

  // The call succeeds but its reply refuses the change, so the switch must still be on afterwards.
  // The refusal is lifted before the second tap, which then turns the offer off and takes the save
  // button away.
  const refused = await answer(page, 'editInvestConfig', { code: 1, msg: '暂不能关闭', data: null })
  await offer.getByRole('switch').tap()
  await expect(page.getByText('暂不能关闭')).toBeVisible()
  await expect(offer.getByRole('switch')).toBeChecked()
  refused()
  await offer.getByRole('switch').tap()
  await expect(offer.getByRole('button', { name: '保存' })).toHaveCount(0)

  await page.goBack()
  await home.getByRole('button', { name: '打赏设置' }).tap()
  const rewards = frame(page, `${pages}IncomeComfirm/rewardSettings/rewardSettings`)
  // The first row is there already; a row is added only for the later two. They hold 100 and 0.1,
  // 200 and 0.2, 300 and 0.3.
  for (const at of [0, 1, 2]) {
    if (at) await rewards.getByRole('button', { name: '继续增加' }).tap()
    await rewards
      .getByLabel('打赏Korrin')
      .nth(at)
      .fill(`${at + 1}00`)
    await rewards
      .getByLabel('比例')
      .nth(at)
      .fill(`0.${at + 1}`)
  }
  // The first delete button on the page belongs to the second row, so 200 goes, and 100 and 300
  // are sent.
  await rewards.getByRole('button', { name: '删除' }).first().tap()
  await rewards.getByRole('button', { name: '添加确权' }).tap()
  // Index 1, because the ratio saved earlier went through the same operation. The call may not be
  // out yet, hence the poll and the optional access.
  await expect
    .poll(() => asked('editSettingChildVal')[1]?.val)
    .toBe('[{"min_money":"100","give":"0.1"},{"min_money":"300","give":"0.3"}]')
})

test('a bill is entered once and counts in its month', async ({ page }) => {
  const asked = listen(page)
  const bills = await open(page, 'billAnnou/billAnnou', 'project_id=5001')
  await expect(bills.getByRole('listitem').first()).toBeVisible()
  await bills.getByRole('button', { name: '添加新账单' }).tap()
  const form = frame(page, `${pages}addNewBill/addNewBill`)
  const add = form.getByRole('button', { name: '添加账单' })
  await add.tap()
  await expect(form.getByRole('alert')).toHaveCount(5)
  await form.getByRole('button', { name: '类型' }).tap()
  await page.getByRole('radio', { name: '出账' }).tap()
  await form.getByLabel('项目').fill('门口的灯')
  await form.getByLabel('金额').fill('128.6')
  await form.getByRole('button', { name: '操作人' }).tap()
  await page.getByRole('radio', { name: '陈小满' }).tap()
  await form.getByLabel('备注描述').fill('两盏')
  await add.tap()
  await expect(page.getByText('账单已添加')).toBeVisible()
  await expect(add).toBeDisabled()
  // The direction lies in `type`: an expense is sent as -1 with a positive amount, and only the
  // detail page shows it as -128.6. Matching against an array of one also proves that the bill was
  // sent once.
  expect(asked('addExpenditure')).toMatchObject([{ type: '-1', income: '128.6' }])
  await page.goBack()
  const month = bills.getByRole('listitem').first()
  // The list beneath has to take in the new bill after going back, and writes the sum with two
  // decimals.
  await expect(month).toContainText('128.60元')
  await month.getByRole('button', { name: '查看明细' }).tap()
  await expect(frame(page, `${pages}profitDetail/profitDetail`)).toContainText('-128.6')
})

test('an investor applies, finds the application again and offers rights for sale', async ({ page }) => {
  const asked = listen(page)
  const market = await open(page, 'investDemand/investDemand')
  const first = market.getByRole('article').first()
  for (const figure of ['40000', '5%', '8人']) await expect(first).toContainText(figure)
  // Remembered here to recognise the same project in the list of applications.
  const name = await first.getByRole('button').first().innerText()
  await first.getByRole('button', { name: '申请投资' }).tap()
  const form = frame(page, `${pages}investDemand/invesApply`)
  const send = form.getByRole('button', { name: '提交申请' })
  await send.tap()
  await expect(page.getByText('请输入联系方式')).toBeVisible()
  await form.getByLabel('联系方式').fill('13800138000')
  // The sandbox turns down an application under this name; the form must stay open so that it can
  // be corrected and sent again.
  await form.getByLabel('联系人').fill('驳回')
  await send.tap()
  await expect(page.getByText('申请未通过')).toBeVisible()
  await form.getByLabel('联系人').fill('陈小满')
  await send.tap()
  await expect(form).toHaveCount(0)
  const applied = await open(page, 'investApplyList/investApplyList')
  await expect(applied.getByRole('article').first()).toContainText(name)

  const own = await open(page, 'myInvestList/myInvestList')
  await expect(own.getByRole('article').first()).toContainText('收益确权 40%')
  await own.getByRole('article').first().getByRole('button', { name: '确权管理' }).tap()
  await frame(page, `${pages}myInvestList/myRight`).getByRole('button', { name: '申请转让' }).first().tap()
  const transfer = frame(page, `${pages}myInvestList/applyTransfer`)
  await transfer.getByLabel('当前比例').fill('2')
  // 50 is more than the 40 held, so the page stops it; the single call checked below shows that it
  // never reached the service.
  await transfer.getByLabel('转让比例').fill('50')
  await transfer.getByLabel('交易金额').fill('3000')
  await transfer.getByLabel('转让说明').fill('急用')
  await transfer.getByRole('button', { name: '提交申请' }).tap()
  await expect(page.getByText('最多可转让 40%')).toBeVisible()
  await transfer.getByLabel('转让比例').fill('0.5')
  await transfer.getByRole('button', { name: '提交申请' }).tap()
  await expect(transfer).toHaveCount(0)
  // The service takes the ratio in `phone` and the price in `name`; the current share has no field
  // and is appended to the message on a line of its own.
  expect(asked('userApplyTransformStock')).toMatchObject([
    { phone: '0.5', name: '3000', msg: '急用\n当前比例：2%' },
  ])
  // What is under review counts as given.
  const rights = frame(page, `${pages}myInvestList/myRight`)
  await expect(rights.getByText('转让审核中 0.5%')).toBeVisible()
  await rights.getByRole('button', { name: '申请转让' }).first().tap()
  await expect(transfer.getByText('转让审核中 0.5%')).toBeVisible()
  // 40 was within the limit before, but 0.5 is already under review, which leaves 40 − 0.5 = 39.5.
  await transfer.getByLabel('转让比例').fill('40')
  await transfer.getByLabel('交易金额').fill('3000')
  await transfer.getByRole('button', { name: '提交申请' }).tap()
  await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).tap()
  await expect(page.getByText('最多可转让 39.5%')).toBeVisible()
  // Who takes no part in a project has nothing to sell.
  const stranger = await open(page, 'myInvestList/applyTransfer', 'id=5020')
  await expect(page.getByText('您还没有加入该项目')).toBeVisible()
  await expect(stranger).toHaveCount(0)
})

test('applications to start or join projects stay open, and giving rights away says what it does', async ({
  page,
}) => {
  const asked = listen(page)
  const start = await open(page, 'becomeInitiator/becomeInitiator')
  await start.getByRole('button', { name: '提交申请' }).tap()
  await expect(start.getByRole('alert')).toHaveCount(4)
  await start.getByRole('button', { name: '行业选择' }).tap()
  await page.getByRole('checkbox', { name: '教育' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await start.getByLabel('方向说明').fill('驳回')
  await start.getByLabel('个人专业度说明').fill('教过十年书')
  await choosePicture(page)
  await start.getByRole('button', { name: '提交申请' }).tap()
  await expect(page.getByText('申请未通过')).toBeVisible()
  await start.getByLabel('方向说明').fill('社区课堂')
  await start.getByRole('button', { name: '提交申请' }).tap()
  await expect(page.getByText('申请已提交')).toBeVisible()
  await expect(start.getByRole('button', { name: '提交申请' })).toBeDisabled()
  // Index 1 is the second attempt, as the first was turned down. Name and phone were not typed in
  // by the test, yet they are sent along.
  expect(asked('projectStarter')[1]).toMatchObject({
    industry_ids: '3',
    real_name: '陈小满',
    phone: '13800138000',
  })

  const join = await open(page, 'applyInvestor/applyInvestor', 'id=5009')
  // Blanks alone count as empty, so this field is marked together with the two choices.
  await join.getByLabel('项目支持说明').fill('  ')
  await join.getByRole('button', { name: '提交申请' }).tap()
  await expect(join.getByRole('alert')).toHaveCount(3)
  await join.getByRole('button', { name: '成员选择' }).tap()
  await page.getByRole('radio', { name: '参与人' }).tap()
  await join.getByRole('button', { name: '加入原因' }).tap()
  await page.getByRole('radio', { name: '随便看看' }).tap()
  await join.getByLabel('项目支持说明').fill(' 周末有空 ')
  await join.getByRole('button', { name: '提交申请' }).tap()
  // The text is sent without the blanks around it, and the array of one rules out a second
  // application.
  await expect.poll(() => asked('applyActor')).toMatchObject([{ equity_id: '2', type: '1', msg: '周末有空' }])
  await expect(join.getByRole('button', { name: '提交申请' })).toBeDisabled()

  const gift = await open(page, 'IncomeComfirm/sendInterests/sendInterests', 'project_id=5001')
  await gift.getByLabel('赠送比例').fill('0.5')
  // The ratio stays filled in while only the recipient changes. Closing each dialog matters, as it
  // would otherwise lie over the form in the next round.
  for (const [phone, title] of [
    ['13900200000', '该用户当前不可用'],
    ['13900200001', '暂不能赠送'],
  ]) {
    await gift.getByLabel('赠送人').fill(phone!)
    await gift.getByRole('button', { name: '赠送确权' }).tap()
    await page.getByRole('alertdialog', { name: title }).getByRole('button', { name: '确定' }).tap()
  }
})
