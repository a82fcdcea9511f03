/*
 * Follows projects from the list through editing, news and invitations, and last as a guest.
 * Project calls share one address, so the tests tell them apart by the `method` in the body, or by
 * other contents of it, when they record, refuse or delay one. Much of the checking is about
 * timing: double taps, late answers and changes made elsewhere while a form is open. Where a form
 * has saved something, a different page is often opened afterwards to read it back.
 */
import { answerFor, expect, frame, holdBack, test } from './kit.ts'
import { newUser } from '../sandbox/tenant/users.ts'

const at = (name: string) => `projectPackage/pages/${name}`
const lists = at('listItem/listItem')
const detail = at('itemDetail/itemDetail')
const service = '**/php/router/service'

/** What a call of the project service asks for. */
const asks = (body: unknown, method: string) => (body as { method?: string } | null)?.method === method

test.describe('an initiator', () => {
  test.use({ signedIn: true })

  test('finds a project by its industry and says what they think of it', async ({ page }) => {
    await page.goto('/#/pages/user/user-center/dragindex')
    await page.getByText('众创项目').click()
    const list = frame(page, lists)
    await expect(list.getByRole('article')).not.toHaveCount(0)

    // Filled in the order of the requests, so `at(-1)` is the latest. The listener is added once
    // the list is there, which keeps the first load out.
    const asked: Record<string, unknown>[] = []
    page.on('request', (request) => {
      if (!request.url().includes('/php/router/service')) return
      const body = request.postDataJSON() as Record<string, unknown>
      if (asks(body, 'project.projectList')) asked.push(body)
    })
    await list.getByText('热度排序').click()
    await list.getByText('热度降序').click()
    // Polled, because the request may follow the tap with some delay.
    await expect.poll(() => asked.at(-1)).toMatchObject({ page: 1, sort: 'host', orderBy: 'desc' })
    await expect(list.getByText('热度降序')).toBeHidden()
    await list.getByText('行业分类').click()
    await list.getByRole('button', { name: '餐饮' }).click()
    await expect.poll(() => asked.at(-1)).toMatchObject({ page: 1, limit: 15, industry_id: 2 })
    // Choosing an industry starts over at page 1 and drops the earlier sorting. The poll above has
    // already made sure that `at(-1)` is the request with the industry.
    expect(asked.at(-1)).not.toHaveProperty('sort')
    expect(asked.at(-1)).not.toHaveProperty('user_id')

    await list.getByRole('button', { name: '河岸面包房二号店', exact: true }).click()
    const project = frame(page, detail)
    await project.getByRole('button', { name: '添加印象' }).click()
    const words = page.getByPlaceholder('请输入印象内容')
    const add = page.getByRole('dialog').getByRole('button', { name: '添加印象' })
    await words.fill('这里有广告')
    await add.click()
    await expect(page.getByText('内容含有敏感词')).toBeVisible()
    await expect(words).toHaveValue('这里有广告')
    await words.fill('面包真香')
    // A double click must still give one impression, which the count of 1 below checks.
    await add.dblclick()
    await expect(project.getByRole('listitem').filter({ hasText: '面包真香' })).toHaveCount(1)
  })

  test('changes what a project is for and costs, and loses nothing that didn’t load', async ({ page }) => {
    // Only the call that loads a project is refused; `fallback` leaves the others on the same
    // address to their usual handling.
    const recover = await answerFor(page, service, (route) =>
      asks(route.request().postDataJSON(), 'project.projectInfo')
        ? route.fulfill({ json: { code: -1, msg: '系统繁忙', data: null } })
        : route.fallback(),
    )
    await page.goto(`/#/${lists}?index=2`)
    await frame(page, lists).getByRole('button', { name: '木棉里共享陶艺工坊' }).click()
    const hub = frame(page, at('editProject/editProject'))
    await hub.getByRole('button', { name: '预算计划' }).click()
    const budget = frame(page, at('budgetPlan/budgetPlan'))
    const retry = budget.getByRole('button', { name: '重试' })
    await expect(retry).toBeVisible()
    // Without the loaded plan there must be nothing to save, or an empty form could replace the
    // stored budget.
    await expect(budget.getByRole('button', { name: '保存' })).toHaveCount(0)
    recover()
    await retry.click()
    await expect(budget.getByLabel('预算项名称').first()).toHaveValue('场地')
    await budget.getByRole('button', { name: '继续增加' }).click()
    await budget.getByRole('button', { name: '保存' }).click()
    await expect(page.getByText('请填写完整预算计划')).toBeVisible()
    await budget.getByLabel('预算项名称').last().fill('保险')
    // Three decimals are one too many, so this sum is refused.
    await budget.getByLabel('金额 (元)').last().fill('800.555')
    await budget.getByRole('button', { name: '保存' }).click()
    await expect(page.getByText('请输入正确的金额，最多两位小数')).toBeVisible()
    // A leading zero and a Chinese full stop are accepted as typed. The plan page further down
    // shows the sum as 800.5.
    await budget.getByLabel('金额 (元)').last().fill('0800。5')
    // What is sent can't be changed: the keyboard's "done" must not send it.
    const sent: unknown[] = []
    page.on('request', (one) => {
      if (
        one.url().includes('/php/router/service') &&
        asks(one.postDataJSON(), 'project.createProjectSecond')
      )
        sent.push(one)
    })
    await budget.getByLabel('金额 (元)').last().press('Enter')
    await budget.getByRole('button', { name: '保存' }).click()
    await expect(page.getByText('保存成功')).toBeVisible()
    // Enter and the button make two attempts, and one request may come of them. The two refused
    // saves don't matter here, as the listener was added after them.
    expect(sent).toHaveLength(1)

    await page.goBack()
    await hub.getByRole('button', { name: '目标说明' }).click()
    const target = frame(page, at('target/target'))
    await expect(target.getByLabel('目标说明')).toHaveValue(/旧仓库/)
    await target.getByLabel('目标说明').fill('驳回')
    await target.getByRole('button', { name: '编辑项目目标说明' }).click()
    await expect(page.getByText('内容未通过审核')).toBeVisible()
    await target.getByLabel('目标说明').fill('大家的窑')
    await target.getByRole('button', { name: '编辑项目目标说明' }).click()
    // The word on the budget may still be fading.
    await expect(page.getByText('保存成功').last()).toBeVisible()

    await page.goto(`/#/${at('plane/plane')}?id=5001`)
    await expect(frame(page, at('plane/plane')).getByRole('row', { name: '保险' })).toContainText('800.5')
    // Opened with `id`, the page only shows the text. With `project_id`, as in the next test, it
    // can be edited.
    await page.goto(`/#/${at('target/target')}?id=5001`)
    const look = frame(page, at('target/target'))
    await expect(look.getByText('大家的窑')).toBeVisible()
    await expect(look.getByRole('textbox')).toHaveCount(0)
  })

  test('saves one part of a plan, and the other stays as it is by now', async ({ page }) => {
    await page.goto(`/#/${at('applyProject/applyProject')}?project_id=5001`)
    const form = frame(page, at('applyProject/applyProject'))
    await form.getByRole('button', { name: '下一步' }).click()
    await form.getByRole('button', { name: '预算计划' }).click()
    const budget = frame(page, at('budgetPlan/budgetPlan'))
    await budget.getByLabel('金额 (元)').last().fill('9000')
    // Taken by the service; the answer comes when the user has gone back and on.
    let answer = () => {}
    const answered = new Promise<void>((resolve) => (answer = resolve))
    const taken = new Promise<void>((resolve) => {
      // Holds back just the save that contains 9000. `route.fetch()` lets the service store it,
      // `resolve()` tells the test so, and the page gets its answer only after `answer()`.
      // Requests without a budget fall back to the empty text and pass through.
      void page.route(service, async (route) => {
        const { budget = '' } = route.request().postDataJSON() as { budget?: string }
        if (!budget.includes('9000')) return route.fallback()
        const response = await route.fetch()
        resolve()
        await answered
        await route.fulfill({ response })
      })
    })
    await budget.getByRole('button', { name: '保存' }).click()
    // Going back any earlier could leave the plan before the service has stored it.
    await taken
    await page.goBack()
    await expect(budget).toHaveCount(0)
    await form.getByRole('button', { name: '下一步' }).click()
    answer()
    // The late answer belongs to a page that is already closed, so it must not move the form away
    // from the step the user has reached.
    await expect(form.getByRole('heading', { name: '邀请成员' })).toBeVisible()

    await page.goto(`/#/${at('target/target')}?project_id=5001`)
    const target = frame(page, at('target/target'))
    await target.getByLabel('目标说明').fill('大家的窑')
    const elsewhere = { target: '', target_image: '', budget: '[{"name":"保险","money":"9001"}]' }
    // Sent past the page, as from another device: the target is emptied and the budget set to
    // 9001, while the open page still holds what it loaded before.
    await page.request.post('/php/router/service', {
      headers: { 'third-session': 'demo' },
      data: { ...elsewhere, method: 'project.createProjectSecond', project_id: 5001 },
    })
    await target.getByRole('button', { name: '编辑项目目标说明' }).click()
    // The target has been emptied there too.
    await page.getByRole('button', { name: '仍要保存' }).click()
    await expect(page.getByText('保存成功').last()).toBeVisible()
    await page.goto(`/#/${at('plane/plane')}?id=5001`)
    // The page had loaded a budget of 9000. That 9001 is still there shows that saving the target
    // sent no old budget along.
    await expect(frame(page, at('plane/plane')).getByRole('row', { name: '保险' })).toContainText('9001')
  })

  test('tells news, which show at once', async ({ page }) => {
    await page.goto(`/#/${at('lastDevement/lastDevement')}?project_id=5001`)
    const news = frame(page, at('lastDevement/lastDevement'))
    await expect(news.getByRole('listitem')).not.toHaveCount(0)
    await news.getByRole('button', { name: '添加动态' }).click()
    const form = frame(page, at('addynamic/addynamic'))
    await form.getByRole('button', { name: '添加动态' }).click()
    await expect(page.getByText('请选择动态类型', { exact: true }).last()).toBeVisible()
    await form.getByRole('button', { name: '类型:' }).click()
    await page.getByRole('radio', { name: '进展' }).click()
    await form.getByLabel('动态描述').fill('第一窑出炉了')
    await form.getByRole('button', { name: '添加动态' }).dblclick()
    await expect(page.getByText('添加成功')).toBeVisible()
    // The button stays off after the success, so neither the second click nor a later one can tell
    // the same news again.
    await expect(form.getByRole('button', { name: '添加动态' })).toBeDisabled()
    await page.goBack()
    await expect(news.getByText('第一窑出炉了')).toHaveCount(1)
  })
})

test('somebody who is asked to found projects accepts one and refuses another', async ({ otherPhone }) => {
  const phone = await otherPhone('13800138006')
  // Confirms whichever question is open. The same button answers the prompt to go there, the
  // acceptance, the changed terms and the refusal.
  const agree = () => phone.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
  await phone.goto('/#/pages/index/index')
  // The prompt comes up by itself some time after the page, hence the longer wait.
  await expect(phone.getByText('有用户邀请您加入项目,是否前往')).toBeVisible({ timeout: 15_000 })
  await agree()
  const list = frame(phone, at('inviteInfo/inviteList'))
  await expect(list.getByRole('article')).toHaveCount(2)

  // Less is offered by now than stands there.
  const invited = [{ invite_user_id: newUser('13800138006').id, equity_profit: '0.2' }]
  await phone.request.post('/php/router/service', {
    headers: { 'third-session': 'demo' },
    data: { method: 'project.inviteUser', project_id: 5001, invite_user_list: JSON.stringify(invited) },
  })
  await list.getByRole('button', { name: '接受邀请' }).first().click()
  const release = await holdBack(phone, service)
  await agree()
  release()
  // Must be waited for: the next confirmation would otherwise meet the question with the old
  // terms. A changed offer is not accepted until the user has agreed to it anew.
  await expect(phone.getByText('这份邀请有了变动：核心创始人，收益权 0.2%')).toBeVisible()
  await agree()
  await expect(phone.getByText('已接受邀请')).toBeVisible()
  await expect(list.getByRole('article')).toHaveCount(1)
  await list.getByRole('button', { name: '拒绝邀请' }).click()
  await agree()
  await expect(list.getByText('没有等待答复的邀请')).toBeVisible()

  // Of the two invitations one was accepted, so one project is listed.
  await phone.goto(`/#/${at('joinProject/joinProject')}?type=1`)
  await expect(frame(phone, at('joinProject/joinProject')).getByRole('article')).toHaveCount(1)
})

test('a guest looks around, and signs in for what is their own', async ({ page }) => {
  await page.goto(`/#/${detail}?id=5012`)
  await frame(page, detail).getByRole('button', { name: '基础信息' }).click()
  // A guest can open the page, but the sum is masked for those who haven't joined.
  await expect(frame(page, at('baseInfo/baseInfo'))).toContainText('*****元 （加入后可查看）')
  await page.goto(`/#/${lists}`)
  await page.getByRole('tab', { name: '我的项目' }).click()
  await expect(frame(page, 'shopPackage/pages/login/index')).toBeVisible()
})
