import { whenLineReturns } from './line'

/**
 * Does work once a picture that got lost has come, as long as somebody wants it. Until then it is asked for out of sight:
 * nothing flickers on the page for one that is gone for good.
 */
export function whenPictureComes(url: string, isWanted: () => boolean, work: () => void) {
  const wait = () => whenLineReturns(ask, ask)
  function ask() {
    if (!isWanted()) return
    const picture = new Image()
    picture.addEventListener('load', () => isWanted() && work())
    picture.addEventListener('error', wait)
    picture.src = url
  }
  wait()
}

/** Leaves the place of a picture that doesn't come empty, where a browser would draw a torn one, and asks for it again. */
export function followPictures() {
  const mark = ({ type, target: picture }: Event) => {
    if (!(picture instanceof HTMLImageElement)) return
    const isLost = type === 'error'
    picture.toggleAttribute('data-lost', isLost)
    if (!isLost) return
    const { src } = picture
    whenPictureComes(
      src,
      () => picture.isConnected && picture.hasAttribute('data-lost') && picture.src === src,
      () => {
        // To Safari the same address again is the same failure.
        picture.removeAttribute('src')
        picture.src = src
      },
    )
  }
  // They don't bubble, and `load` never comes as far as the window.
  document.addEventListener('error', mark, true)
  document.addEventListener('load', mark, true)
}
