import { onForeground } from './device'

/** What is to be done, by the element that stands on the page for a lost picture. */
const waiting = new WeakMap<Element, () => void>()

/**
 * Does work once, when a picture that got lost may come: the phone is online again, or taken up again. Nothing is done
 * where its `place` has left the page by then.
 */
export function whenPicturesMayCome(place: Element, work: () => void) {
  place.toggleAttribute('data-waits', true)
  waiting.set(place, work)
}

function tryAgain() {
  for (const place of document.querySelectorAll('[data-waits]')) {
    place.removeAttribute('data-waits')
    waiting.get(place)?.()
  }
}

/** Leaves the place of a picture that doesn't come empty, where a browser would draw a torn one, and asks for it again. */
export function followPictures() {
  const mark = ({ type, target: picture }: Event) => {
    if (!(picture instanceof HTMLImageElement)) return
    const isLost = type === 'error'
    picture.toggleAttribute('data-lost', isLost)
    // Another one in its place may get lost, too: the first is wanted.
    if (isLost && !picture.hasAttribute('data-waits'))
      whenPicturesMayCome(
        picture,
        () => picture.hasAttribute('data-lost') && picture.setAttribute('src', picture.src),
      )
  }
  // They don't bubble.
  addEventListener('error', mark, true)
  addEventListener('load', mark, true)
  addEventListener('online', tryAgain)
  onForeground(tryAgain, () => {})
}
