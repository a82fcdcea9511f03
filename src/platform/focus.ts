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
