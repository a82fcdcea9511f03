/*
 * Lets two signed-in browsers call each other, and checks who is heard, which devices stay on and
 * how a call ends. The two watchers replace browser methods by scripts that run before the page's
 * own, gather what passes through on window, and return a function that counts it, so they must be
 * set before the first visit. Whoever is to be called must have its event stream open before the
 * other side rings, which is why the tests wait for that response.
 */
import type { Page } from '@playwright/test'
import { cuidOf } from '../sandbox/messaging/people.ts'
import { courseId } from '../sandbox/tenant/courses.ts'
import { newUser } from '../sandbox/tenant/users.ts'
import { videos } from '../sandbox/tenant/videos.ts'
import { amend, expect, frame, holdBack, test } from './kit.ts'

test.use({
  signedIn: true,
  launchOptions: async ({ launchOptions }, use) => {
    // Chromium then supplies a generated picture and tone and grants access without asking, so no
    // real device or prompt is involved.
    const fakes = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream']
    // The arguments already configured are kept, and the new ones are added behind them.
    await use({ ...launchOptions, args: [...(launchOptions.args ?? []), ...fakes] })
  },
})

const choose = async (page: Page, way: string) => {
  await page.locator('.message-more').tap()
  await page.getByRole('button', { name: way }).tap()
}
const chatWith = (number: string) =>
  `/#/timPackage/pages/TUI-Login/login?conversationID=C2C${cuidOf(newUser(number))}`

/** Keeps all players that the page starts, and gives how many of them can be heard. */
async function watchPlayers(page: Page) {
  await page.addInitScript(() => {
    // A set, so an element that is started twice counts once. It also holds players that were
    // never put into the document, which a query for elements would miss.
    const players = new Set<HTMLMediaElement>()
    const { play } = HTMLMediaElement.prototype
    HTMLMediaElement.prototype.play = function () {
      players.add(this)
      return play.call(this)
    }
    Object.assign(window, { players })
  })
  return () =>
    page.evaluate(() => {
      const { players } = window as unknown as { players: Set<HTMLMediaElement> }
      // An element stops being paused as soon as play is called, even before any data has come. A
      // position above zero shows that it has really run.
      return [...players].filter(({ muted, paused, currentTime }) => !muted && !paused && currentTime).length
    })
}

/** Keeps what the page gets of its microphone and camera, and gives how many of it are still on. */
async function watchDevices(page: Page) {
  await page.addInitScript(() => {
    const tracks: MediaStreamTrack[] = []
    const { mediaDevices } = navigator
    // Bound, because the browser rejects the method when it is called apart from its object.
    const open = mediaDevices.getUserMedia.bind(mediaDevices)
    mediaDevices.getUserMedia = async (wanted) => {
      const stream = await open(wanted)
      tracks.push(...stream.getTracks())
      return stream
    }
    Object.assign(window, { tracks })
  })
  return () =>
    page.evaluate(() => {
      const { tracks } = window as unknown as { tracks: MediaStreamTrack[] }
      // A track is live until it is stopped or its source ends. Counting the tracks tells whether
      // the page has let go of the devices, whatever its buttons say.
      return tracks.filter(({ readyState }) => readyState === 'live').length
    })
}

const neighbour = '13800138001'

test('a call rings on whatever page is open; refused, then taken, it ends for both when one hangs up', async ({
  page,
  otherPhone,
}) => {
  const other = await otherPhone(neighbour)
  const devices = [await watchDevices(page), await watchDevices(other)]
  const heard = [await watchPlayers(page), await watchPlayers(other)]
  const listens = other.waitForResponse(/\/sandbox\/messaging\/events/)
  await other.goto('/#/pages/goods/goods-category/index')
  await page.goto(chatWith(neighbour))
  // Without this, the call could go out before the other side is able to hear of it.
  await listens

  const call = (way: string) => choose(page, way)
  await page.getByRole('textbox', { name: '说点什么呢~' }).fill('在吗？')
  await page.getByRole('button', { name: '发送', exact: true }).tap()
  await call('语音通话')
  await expect(other.getByRole('dialog', { name: '陈小满 邀请你语音通话' })).toBeVisible()
  await other.getByRole('button', { name: '拒绝' }).tap()
  await expect(page.getByText('对方已拒绝')).toBeVisible()
  await expect(page.getByText('拒绝通话')).toBeVisible()

  await call('视频通话')
  await other.getByRole('button', { name: '接听' }).tap()
  for (const one of [page, other]) {
    // A visible element may still be black, so its position has to move on as well.
    const picture = one.locator('.call-other video')
    await expect(picture).toBeVisible()
    await expect
      .poll(() => picture.evaluate((video: HTMLVideoElement) => video.currentTime))
      .toBeGreaterThan(0)
  }
  // Microphone and camera make two live tracks on each side.
  expect(await Promise.all(devices.map((live) => live()))).toEqual([2, 2])
  // One audible player each: a page that also played its own microphone aloud would give 2.
  expect(await Promise.all(heard.map((players) => players()))).toEqual([1, 1])
  await page.getByRole('button', { name: '关闭摄像头' }).tap()
  // Replaces the watched method during the call, so that turning the camera on again meets the
  // error of a refused permission. The reload further down brings the working method back.
  await page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('', 'NotAllowedError'))
  })
  await page.getByRole('button', { name: '打开摄像头' }).tap()
  await expect(page.getByText('无法打开摄像头')).toBeVisible()
  await other.getByRole('button', { name: '挂断' }).tap()
  await expect(page.getByText('通话已结束')).toBeVisible()
  await expect(page.getByText(/通话时长：00:\d\d/)).toBeVisible()
  // Hanging up on one side must release the devices on both.
  expect(await Promise.all(devices.map((live) => live()))).toEqual([0, 0])
  await expect(other).toHaveURL(/goods-category/)
  // Whoever has been called hasn't read what was written before.
  await expect(page.getByRole('log')).toContainText('未读')
  await page.reload()

  // Whoever closes the client has hung up.
  await call('语音通话')
  await other.getByRole('button', { name: '接听' }).tap()
  await expect(page.getByRole('button', { name: '静音' })).toBeVisible()
  // Polled, because the sound may start a little after the buttons of the call appear.
  for (const players of heard) await expect.poll(players).toBe(1)
  await other.reload()
  // The word about the former call may still be going.
  await expect(page.getByText('通话已结束').last()).toBeVisible()
})

test('of two who call each other at once, one takes the other’s call', async ({ page, otherPhone }) => {
  const other = await otherPhone(neighbour)
  // The ring of the other side stays on its way until release is called. Meanwhile this page
  // places its own call, so the two cross, and the other side ends up with a call to answer.
  const release = await holdBack(other, '**/messaging/ring')
  await Promise.all([page.goto(chatWith(neighbour)), other.goto(chatWith('13800138000'))])
  await choose(other, '语音通话')
  await expect(other.getByText('正在等待对方接受邀请')).toBeVisible()
  await choose(page, '语音通话')
  await expect(page.getByRole('log')).toContainText('发起通话')
  release()
  await other.getByRole('button', { name: '接听' }).tap()
  for (const one of [page, other]) await expect(one.getByRole('button', { name: '静音' })).toBeVisible()
})

test('a lesson is heard on after its page, until a film begins, and the film until somebody calls', async ({
  page,
  otherPhone,
}) => {
  const heard = await watchPlayers(page)
  await page.addInitScript(() => {
    // The samples are short.
    const { play } = HTMLMediaElement.prototype
    HTMLMediaElement.prototype.play = function () {
      // A sample that ran out would no longer count as heard. This wrapper and the one from
      // watchPlayers both pass the call on, so their order doesn't matter.
      this.loop = true
      return play.call(this)
    }
  })
  await amend<{ data: { free_time: number } }>(page, '**/*lesson_findApiLessonInfo', ({ data }) => {
    data.free_time = 5
  })
  const lesson = 'microClass/pages/signalClassDetails/signalClassDetails'
  const film = 'videoPackage/pages/detail/index'
  const listens = page.waitForResponse(/\/sandbox\/messaging\/events/)
  await page.goto(`/#/${lesson}?id=${courseId(1004)}`)
  await frame(page, lesson).getByRole('button', { name: '播放' }).tap()
  await expect.poll(heard).toBe(1)
  // Only the hash changes, so the document stays, and with it the lesson's player and the set that
  // counts it.
  await page.goto(`/#/${film}?id=${videos[0]!.id}`)
  const player = frame(page, film).locator('video')
  const start = frame(page, film).getByRole('button', { name: '播放' }).first()
  await expect(start).toBeVisible()
  expect(await heard()).toBe(1)
  await start.tap()
  await expect.poll(() => player.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0)
  // The film is known to run by now, so a count of one means that the lesson has stopped.
  expect(await heard()).toBe(1)

  await listens
  const other = await otherPhone(neighbour)
  await other.goto(chatWith('13800138000'))
  await choose(other, '语音通话')
  await expect(page.getByRole('button', { name: '接听' })).toBeVisible()
  // Ringing alone silences the film, before anyone answers. Once the call is taken, the one player
  // heard again is that of the call.
  expect(await heard()).toBe(0)
  await page.getByRole('button', { name: '接听' }).tap()
  await expect.poll(heard).toBe(1)
  // Nor does one begin by itself, as in a carousel.
  await player.evaluate((video: HTMLVideoElement) => video.play().catch(() => {}))
  await expect.poll(() => player.evaluate((video: HTMLVideoElement) => video.paused)).toBe(true)
})
