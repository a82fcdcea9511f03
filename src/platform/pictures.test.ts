/*
 * Drives the retry of lost pictures by hand: no network takes part, since events are dispatched on
 * elements and on the window. Pictures requested out of sight land in `asked`, in order, so a test
 * can let each one fail or come.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { followPictures, whenPictureComes } from './pictures'

/** What is asked for out of sight. */
let asked: HTMLImageElement[] = []
beforeEach(() => {
  asked = []
  // Has to be a `function`: the code calls `new Image()`, which an arrow function can't serve, and
  // the object returned here becomes the result.
  vi.stubGlobal('Image', function () {
    const picture = document.createElement('img')
    asked.push(picture)
    return picture
  })
})

const tell = (picture: EventTarget, type: 'load' | 'error' | 'online') =>
  picture.dispatchEvent(new Event(type))
const lose = (src: string) => {
  const picture = document.body.appendChild(document.createElement('img'))
  picture.src = src
  tell(picture, 'error')
  return picture
}

test('a lost picture is asked for until it comes, as long as it stands on its page', () => {
  followPictures()
  const stands = lose('https://a.test/stands.png')
  lose('https://a.test/goes.png').remove()
  tell(window, 'online')
  tell(window, 'online')
  expect(asked.map(({ src }) => src)).toEqual([stands.src])

  tell(asked[0]!, 'error')
  // Only the hidden picture is asked for again; the visible one gets its address back once
  // `asked[1]` has loaded.
  const again = vi.spyOn(stands, 'src', 'set')
  tell(window, 'online')
  expect(again).not.toHaveBeenCalled()
  tell(asked[1]!, 'load')
  expect(again).toHaveBeenCalledWith('https://a.test/stands.png')
  tell(stands, 'load')
  expect(stands.hasAttribute('data-lost')).toBe(false)
})

test('a picture that nobody wants any more changes nothing when it comes', () => {
  const work = vi.fn()
  let isWanted = true
  whenPictureComes('https://a.test/late.png', () => isWanted, work)
  tell(window, 'online')
  isWanted = false
  tell(asked[0]!, 'load')
  expect(work).not.toHaveBeenCalled()
})
