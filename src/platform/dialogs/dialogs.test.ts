/*
 * Drives the toast, mask and modal state through the functions that change it, and reads the
 * result from `open` or from what DialogHost draws. Modals are settled with the back key instead
 * of a button, so closeShown picks their answers. The state outlives a test, so each one closes
 * the modals and masks it opened.
 */
import { expect, test, vi } from 'vitest'
import { createApp, nextTick } from 'vue'
import { backKeyHeld, offerBackKey } from '../backKey'
import { open, showLoading, showModal, showToast } from '.'
import DialogHost from './DialogHost.vue'

test('the back key closes the modal that is seen, then those that waited behind it', async () => {
  const answers: string[] = []
  const question = showModal({ title: 'question' }).then(({ confirm, cancel }) =>
    answers.push(`question ${confirm || cancel}`),
  )
  const message = showModal({ title: 'message', showCancel: false }).then(({ confirm }) =>
    answers.push(`message ${confirm}`),
  )
  // This means the question, first in the queue, though the message took the back key later.
  // `showCancel` isn't false there, so it ends without a button: `confirm` and `cancel` are both
  // false.
  offerBackKey()
  await question
  expect(answers).toEqual(['question false'])
  offerBackKey()
  await message
  expect(answers).toEqual(['question false', 'message true'])
  expect(backKeyHeld()).toBe(false)
})

test('a mask gives way to a question that is asked under it, and comes back for the work that follows', async () => {
  const place = document.createElement('div')
  const host = createApp(DialogHost)
  host.mount(place)
  const hideMask = showLoading('提交中')
  const seen = async () => {
    await nextTick()
    return [...place.querySelectorAll('.dialog-note, .dialog-modal p')]
      .filter((part) => !part.closest('.dialog-leave-active'))
      .map(({ textContent }) => textContent)
  }
  // Set by hand, as showLoading would draw it only after 200 ms. hideMask clears it and the timer
  // that still runs.
  open.loading = '提交中'
  expect(await seen()).toEqual(['提交中'])
  const asked = showModal({ content: '再提交一次吗？' })
  expect(await seen()).toEqual(['再提交一次吗？'])
  offerBackKey()
  await asked
  expect(await seen()).toEqual(['提交中'])
  hideMask()
  host.unmount()
})

test('a toast without a reason leaves it to the message that has one, whichever comes first', async () => {
  const offline = { content: '网络正在开小差', once: true }
  const failed = { title: '未知错误', yields: true }
  showToast(failed)
  expect(open.toast).toMatchObject(failed)
  const told = showModal(offline)
  expect(open.toast).toBeUndefined()
  showToast(failed)
  expect(open.toast).toBeUndefined()
  showToast('已复制')
  expect(open.toast).toMatchObject({ title: '已复制' })
  offerBackKey()
  await told
})

test('a toast is seen in full, also in a browser that calls itself hidden', () => {
  vi.useFakeTimers()
  const seen = vi.spyOn(document, 'visibilityState', 'get')
  const turn = (state: DocumentVisibilityState) => {
    seen.mockReturnValue(state)
    document.dispatchEvent(new Event('visibilitychange'))
  }
  const stands = (ms: number) => {
    vi.advanceTimersByTime(ms)
    return Boolean(open.toast)
  }
  showToast('已提交')
  expect(stands(1900)).toBe(true)
  turn('hidden')
  expect(stands(60_000)).toBe(true)
  turn('visible')
  // The count begins anew on the return: 1900 of 2000 ms leave the toast standing, 2100 don't.
  expect([stands(1900), stands(200)]).toEqual([true, false])

  turn('hidden')
  showToast('已提交')
  // After a press the time runs, though the page still says hidden.
  dispatchEvent(new Event('pointerdown'))
  expect([stands(1900), stands(200)]).toEqual([true, false])
  turn('visible')
  vi.useRealTimers()
})
