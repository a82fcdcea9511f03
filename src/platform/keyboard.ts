/** What Chromium tells of the phone's keyboard. */
interface VirtualKeyboard extends EventTarget {
  /** The page keeps its size and place, and sees for itself what is covered. */
  overlaysContent: boolean
  boundingRect: DOMRect
}

/** What browsers' own bars take and give back is no keyboard. */
const leastHeight = 100

/**
 * Hears how much of the page the phone's keyboard covers from below, in px, until the returned function is called. Where
 * the system makes room for the keyboard by itself, as it does for the container on Android, that is 0. Begin when the
 * field that keeps above it gets the focus, and end when it loses it: other fields are shown by the browser.
 */
export function onKeyboardHeight(changed: (height: number) => void): () => void {
  const { virtualKeyboard: keyboard } = navigator as { virtualKeyboard?: VirtualKeyboard }
  const view = window.visualViewport
  const told = (height: number) => changed(height < leastHeight ? 0 : Math.round(height))

  if (keyboard) {
    // Otherwise the browser pushes the whole page up, and its bar out of sight.
    keyboard.overlaysContent = true
    const look = () => told(keyboard.boundingRect.height)
    keyboard.addEventListener('geometrychange', look)
    return () => {
      keyboard.removeEventListener('geometrychange', look)
      keyboard.overlaysContent = false
    }
  }
  if (!view) return () => {}

  const look = () => {
    if (view.scale > 1) return told(0)
    // The browser has pushed the page up to show the field; from now on the page does so itself.
    if (view.offsetTop) scrollTo(0, 0)
    told(window.innerHeight - view.height - view.offsetTop)
  }
  view.addEventListener('resize', look)
  view.addEventListener('scroll', look)
  return () => {
    view.removeEventListener('resize', look)
    view.removeEventListener('scroll', look)
  }
}
