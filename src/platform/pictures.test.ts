import { expect, test, vi } from 'vitest'
import { followPictures, whenPicturesMayCome } from './pictures'

test('a lost picture is asked for once more, as long as it stands on its page', () => {
  followPictures()
  const [stands, goes] = ['a.png', 'b.png'].map((src) => {
    const picture = document.body.appendChild(new Image())
    picture.src = src
    picture.dispatchEvent(new Event('error'))
    return { picture, asked: vi.spyOn(picture, 'setAttribute') }
  })
  goes!.picture.remove()
  dispatchEvent(new Event('online'))
  dispatchEvent(new Event('online'))
  expect([stands!.asked.mock.calls.length, goes!.asked.mock.calls.length]).toEqual([1, 0])
})

test('what stands in for a picture may get lost too: the picture itself is wanted', () => {
  const picture = document.body.appendChild(new Image())
  const want = vi.fn()
  picture.dispatchEvent(new Event('error'))
  whenPicturesMayCome(picture, want)
  picture.dispatchEvent(new Event('error'))
  dispatchEvent(new Event('online'))
  expect(want).toHaveBeenCalledOnce()
})
