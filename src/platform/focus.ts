import type { VNode } from 'vue'

/**
 * Keeps in mind what has the focus; the returned function gives it back. Fields stay out: focusing one again would
 * bring up the keyboard.
 */
export function keepFocus(): () => void {
  const before = document.activeElement
  return () => {
    if (before instanceof HTMLElement && before.isConnected && !before.matches('input, textarea'))
      before.focus({ preventScroll: true })
  }
}

/** For `@vue:mounted` of a dialog, so that keys and screen readers go on inside it. */
export const takeFocus = ({ el }: VNode) => (el as HTMLElement).focus({ preventScroll: true })
