/*
 * Plays through what users do with profiles: following others, keeping work, schools and albums,
 * and filling in a new profile. Several tests hold back or cut off an answer to see that the page
 * neither loses what was typed nor enters or shows something twice. `frame` gives locators that
 * are looked up afresh at each use, which is why `shown` and `sheet` stay usable after moving
 * between pages. The counts build on earlier steps of the same test, so those can't be reordered
 * freely.
 */
import { answerFor, expect, frame, holdBack, test } from './kit.ts'

const person = 'findPackage/pages/userHomePage/userHomePage'
const short = 'findPackage/pages/homepage/homepage'
const follows = 'findPackage/pages/followUserList/followUserList'
const profile = 'babyPackage/pages/changeUserInfo/changeUserInfo'
const tags = 'babyPackage/pages/changeUserInfo/changeUserTags'
const entries = 'babyPackage/pages/selectUserInfo/selectUserInfo'
const schools = 'babyPackage/pages/selectUserInfo/schoolConfig'
const album = 'findPackage/pages/userHomePage/albums/albums'
const addition = 'findPackage/pages/userHomePage/addAlbums/addAlbums'

test.describe('a user of the community', () => {
  test.use({ signedIn: true })

  test('says something of somebody, follows them and looks through their own follows', async ({ page }) => {
    await page.goto(`/#/${person}?user_id=zhou-yi`)
    const shown = frame(page, person)
    // `exact` is needed because a name is otherwise matched in part, and `关注` is also contained in
    // `已关注`.
    await shown.getByRole('button', { name: '关注', exact: true }).click()
    await expect(shown.getByRole('button', { name: '已关注' })).toBeVisible()
    await shown.getByRole('button', { name: '添加印象' }).click()
    const sheet = shown.getByRole('dialog')
    await sheet.getByLabel('印象').last().fill('手冲高手')
    await sheet.getByRole('button', { name: '添加印象' }).click()
    await expect(shown.getByText('手冲高手')).toBeVisible()

    await page.goto(`/#/${person}`)
    // Matched by its end, so that whatever stands before the word, such as a number, makes no
    // difference.
    await shown.getByRole('button', { name: /关注$/ }).click()
    const list = frame(page, follows)
    const row = list.getByRole('listitem').filter({ hasText: '周毅' })
    await row.getByRole('button', { name: '已关注' }).click()
    await expect(row.getByRole('button', { name: '关注', exact: true })).toBeVisible()
    // Of all that the profile holds, only who it is goes along.
    expect(decodeURIComponent(page.url())).toMatch(/data=\{"cuid":"c\d+"\}/)
    // The row that was just unfollowed stays in the list with its button changed, so it can be
    // followed again; the count is still 2.
    await expect(list.getByRole('listitem')).toHaveCount(2)
    await list.getByRole('tab', { name: '粉丝' }).click()
    const fan = (name: string) => list.getByRole('listitem').filter({ hasText: name }).getByRole('button')
    await expect(fan('林晓雨')).toHaveText('已关注')
    await expect(fan('阿文')).toHaveText('回关')
    await fan('阿文').click()
    // The word on the first follow may still be fading.
    await expect(page.getByText('关注成功').last()).toBeVisible()
    await expect(fan('阿文')).toHaveText('已关注')
  })

  test('keeps their work and their schools', async ({ page }) => {
    await page.goto(`/#/${entries}?type=2`)
    const shown = frame(page, entries)
    const sheet = shown.getByRole('dialog', { name: '请完善工作经历' })
    await shown.getByRole('button', { name: '点击添加新的职场工作经历' }).click()
    // Saving the empty form first shows that it is refused and that the sheet stays open for the
    // entries below.
    await sheet.getByRole('button', { name: '保存' }).click()
    await expect(sheet.getByText('请选择行业信息')).toBeVisible()
    await sheet.getByLabel('公司名称').fill('西关面包房')
    await sheet.getByLabel('所属部门').fill('后厨')
    await sheet.getByLabel('职位信息').fill('面包师')
    await sheet.getByLabel('职场岗位').fill('每天第一炉')
    await sheet.getByRole('button', { name: '选择行业' }).click()
    const industries = shown.getByRole('dialog', { name: '选择行业' })
    // The sheet is saved without choosing anything, so it takes what is already selected. That
    // needs the industries to be loaded; saving sooner would have nothing to take.
    await expect(industries.getByText('茶饮咖啡')).toBeVisible()
    await industries.getByRole('button', { name: '保存' }).click()
    await expect(sheet.getByText('餐饮 茶饮咖啡')).toBeVisible()
    await sheet.getByRole('button', { name: '保存' }).click()
    await expect(shown.getByText('后厨 - 面包师')).toBeVisible()
    await shown.getByText('后厨 - 面包师').click()

    // The next entry is begun before the answer comes.
    const release = await holdBack(page, '**/userEmployed/delete/**')
    await sheet.getByRole('button', { name: '删除' }).click()
    // Going back closes the sheet while the deletion is still unanswered.
    await page.goBack()
    await expect(sheet).toBeHidden()
    await shown.getByRole('button', { name: '点击添加新的职场工作经历' }).click()
    await sheet.getByLabel('公司名称').fill('东山茶室')
    release()
    // This has to come before the check of the field: once the old entry is gone, the late answer
    // has been dealt with. Only then does the kept name prove that the answer neither closed nor
    // emptied the new form.
    await expect(shown.getByText('后厨 - 面包师')).toBeHidden()
    await expect(sheet.getByLabel('公司名称')).toHaveValue('东山茶室')

    await page.goto(`/#/${entries}?type=3`)
    await shown.getByText('广州美术学院').click()
    await shown.getByRole('button', { name: '学校名称' }).click()
    await frame(page, schools).getByPlaceholder('请输入学校名称').fill('暨南')
    await frame(page, schools).getByRole('button', { name: '搜索' }).click()
    // The search has to have narrowed the list before a school is picked from it.
    await expect(frame(page, schools).getByText('中山大学')).toBeHidden()
    await frame(page, schools).getByText('暨南大学').click()
    await shown.getByRole('dialog').getByRole('button', { name: '编辑' }).click()
    await expect(page.getByText('编辑成功')).toBeVisible()
    await expect(shown.getByText('暨南大学').first()).toBeVisible()
  })

  test('sees whether an entry is there whose answer got lost, and enters it once', async ({ page }) => {
    await page.goto(`/#/${entries}?type=2`)
    const shown = frame(page, entries)
    const sheet = shown.getByRole('dialog', { name: '请完善工作经历' })
    await shown.getByRole('button', { name: '点击添加新的职场工作经历' }).click()
    await sheet.getByLabel('公司名称').fill('西关面包房')
    await sheet.getByLabel('所属部门').fill('后厨')
    await sheet.getByLabel('职位信息').fill('面包师')
    await sheet.getByLabel('职场岗位').fill('每天第一炉')
    await sheet.getByRole('button', { name: '选择行业' }).click()
    const industries = shown.getByRole('dialog', { name: '选择行业' })
    await expect(industries.getByText('茶饮咖啡')).toBeVisible()
    await industries.getByRole('button', { name: '保存' }).click()
    // The creation reaches the service through `route.fetch()`, but the page sees a failed
    // request. The list is cut off as well, so the page can't find out at once whether the entry
    // was stored.
    const connect = await answerFor(page, /userEmployed\/(create|page)/, async (route) => {
      if (route.request().url().includes('create')) await route.fetch()
      await route.abort()
    })
    await sheet.getByRole('button', { name: '保存' }).click()
    const message = page.getByRole('alertdialog')
    await message.getByRole('button', { name: '确认' }).click()
    connect()
    await sheet.getByRole('button', { name: '保存' }).click()
    // With the connection back, saving again brings up a question instead of a second entry.
    // Declining it must leave the form as it was filled in.
    await message.getByRole('button', { name: '取消' }).click()
    await expect(sheet.getByLabel('公司名称')).toHaveValue('西关面包房')
    await page.goBack()
    // One entry after two attempts to save: the first had been stored although its answer was
    // lost.
    await expect(shown.getByText('后厨 - 面包师')).toHaveCount(1)
  })

  test('adds pictures to the album and deletes an entry', async ({ page }) => {
    await page.goto(`/#/${album}`)
    const shown = frame(page, album)
    await expect(shown.getByRole('listitem')).toHaveCount(2)
    await shown.getByRole('button', { name: '添加图片' }).click()
    const form = frame(page, addition)
    await form.getByRole('button', { name: '保存' }).click()
    await expect(page.getByText('请上传图片')).toBeVisible()
    // The wait starts before the click, as the event would otherwise be missed.
    const chooser = page.waitForEvent('filechooser')
    await form.getByRole('button', { name: '添加图片' }).click()
    await (await chooser).setFiles('public/static/public/logo.png')
    // Shows that the picture has arrived in the form. Saving before that could be refused again
    // for want of a picture.
    await expect(form.getByRole('button', { name: '删除' })).toBeVisible()
    await form.getByRole('button', { name: '保存' }).click()
    await expect(page.getByText('保存成功')).toBeVisible()
    // After a success the button stays off, so the same pictures can't be added twice.
    await expect(form.getByRole('button', { name: '保存' })).toBeDisabled()
    await page.goBack()
    await expect(shown.getByRole('listitem')).toHaveCount(3)
    // Deletes whatever entry is first at that moment and confirms the question. Two calls take the
    // album from 3 entries to 2 and then to 1.
    const drop = async () => {
      await shown.getByRole('button', { name: '删除' }).first().click()
      await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
    }
    await drop()
    await expect(shown.getByRole('listitem')).toHaveCount(2)
    // What is gone doesn't stay in the list because the answer got lost.
    await page.route('**/userImageStore/delete/**', (route) => route.fetch().then(() => route.abort()), {
      times: 1,
    })
    await drop()
    await expect(page.getByText('网络正在开小差')).toBeVisible()
    await expect(shown.getByRole('listitem')).toHaveCount(1)
  })
})

test('a newcomer completes their profile and says what they like', async ({ otherPhone }) => {
  const page = await otherPhone('13800138005')
  await page.goto(`/#/${profile}`)
  const shown = frame(page, profile)
  const next = shown.getByRole('button', { name: '保存，下一步' })
  await next.click()
  await expect(shown.getByRole('alert').filter({ hasText: '请设置昵称' })).toBeVisible()
  await shown.getByLabel('昵称').fill('小五')
  await shown.getByLabel('实名认证').fill('123')
  await next.click()
  await expect(shown.getByText('身份证号码有误')).toBeVisible()
  // A number is checked only if there is one: `123` is refused, while an empty field lets the form
  // go on.
  await shown.getByLabel('实名认证').fill('')
  // Both pickers are confirmed with what they show first. Each must have loaded its regions before
  // that, and must be closed before the next opens, since both are found by the same role.
  for (const region of [/^地区/, /^家乡/]) {
    await shown.getByRole('button', { name: region }).click()
    await expect(shown.getByRole('dialog').getByText('北京市').first()).toBeVisible()
    await shown.getByRole('dialog').getByRole('button', { name: '确定' }).click()
    await expect(shown.getByRole('dialog')).toBeHidden()
  }
  await next.click()
  const liked = frame(page, tags)
  await liked.getByRole('button', { name: '烘焙' }).click()
  await liked.getByRole('button', { name: '读书' }).click()
  // What the page beneath has said.
  await expect(page.getByText('编辑成功')).toBeHidden()
  await liked.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('编辑成功')).toBeVisible()
  await liked.getByRole('button', { name: '跳过' }).click()
  await expect(frame(page, 'pages/index/index')).toBeVisible()
  await page.goto(`/#/${short}`)
  await expect(frame(page, short).getByRole('heading', { name: '小五' })).toBeVisible()
  await frame(page, short).getByRole('button', { name: '个人资料' }).click()
  // The tag was chosen two pages earlier, so finding it here shows that it was stored and not just
  // marked on the form.
  await expect(frame(page, person).getByText('读书')).toBeVisible()
})
