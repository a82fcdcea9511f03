/*
 * Sends made-up message events to the window and checks which of them hearFrame passes on, by
 * origin and source, until it is stopped.
 */
import { expect, test, vi } from 'vitest'
import { hearFrame } from './frameMessages'

test('only the page that the frame was opened with is heard, until the end', () => {
  const inside = {}
  const frame = { src: 'https://reports.example/index.php?a=1', contentWindow: inside }
  const heard = vi.fn()
  const stop = hearFrame(frame as HTMLIFrameElement, heard)
  const post = (data: unknown, origin = 'https://reports.example', source: object = inside) =>
    dispatchEvent(Object.assign(new Event('message'), { data, origin, source }))

  post('one')
  post(['two', 'three'])
  post('another site', 'https://elsewhere.example')
  // `undefined` picks the default origin, the right one, so only the source differs.
  post('another window', undefined, window)
  stop()
  post('late')
  expect(heard.mock.calls).toEqual([[['one']], [['two', 'three']]])
})
