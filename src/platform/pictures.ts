import { onForeground } from './device'

let waiting: (() => void)[] = []

/** Does work once, when a picture that got lost may come: the phone is online again, or taken up again. */
export const whenPicturesMayCome = (work: () => void) => void waiting.push(work)

function tryAgain() {
  const due = waiting
  waiting = []
  for (const work of due) work()
}

/** Leaves the place of a picture that doesn't come empty, where a browser would draw a torn one, and asks for it again. */
export function followPictures() {
  const mark = ({ type, target: picture }: Event) => {
    if (!(picture instanceof HTMLImageElement)) return
    const isLost = type === 'error'
    picture.toggleAttribute('data-lost', isLost)
    if (isLost)
      whenPicturesMayCome(() => picture.hasAttribute('data-lost') && picture.setAttribute('src', picture.src))
  }
  // They don't bubble.
  addEventListener('error', mark, true)
  addEventListener('load', mark, true)
  addEventListener('online', tryAgain)
  onForeground(tryAgain, () => {})
}
