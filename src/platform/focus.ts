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

/** A sheet that was open when another page came has lost the focus to it. Keys and screen readers go on inside it. */
export function returnToLayer(page: HTMLElement) {
  const layers = [...page.querySelectorAll<HTMLElement>('[aria-modal="true"][tabindex]')]
  const open = layers.filter((layer) => layer.getClientRects().length).at(-1)
  const { activeElement } = document
  // What lies over all pages keeps it, and so does a field.
  if (activeElement === document.body || activeElement?.closest('.beneath'))
    open?.focus({ preventScroll: true })
}

/** What the UI kit draws as controls, but not as buttons or fields. */
const drawn = ['radio', 'checkbox', 'switch', 'tab', 'button'].map((role) => `div[role='${role}']`).join()
const stops = 'a, button, input, textarea, select, [tabindex]'

/** Such controls are pressed with the keys of a button. */
function press(event: KeyboardEvent, control: HTMLElement) {
  if (!control.matches(drawn) || event.repeat) return
  event.preventDefault()
  control.click()
}

/** From the last control of what covers its page the next one is the first again. */
function stayInside(event: KeyboardEvent, control: HTMLElement) {
  const layer = control.closest('[aria-modal="true"]')
  if (!layer) return
  const inside = [...layer.querySelectorAll<HTMLElement>(stops)].filter(
    (one) => one.tabIndex >= 0 && !one.matches(':disabled') && one.getClientRects().length,
  )
  const [from, to] = event.shiftKey ? [inside[0], inside.at(-1)] : [inside.at(-1), inside[0]]
  if (control !== from && !(event.shiftKey && control === layer)) return
  event.preventDefault()
  to?.focus()
}

/** For those who have a keyboard. */
export function followKeys() {
  addEventListener('keydown', (event) => {
    const { key, target, defaultPrevented } = event
    if (defaultPrevented || !(target instanceof HTMLElement)) return
    if (key === 'Tab') stayInside(event, target)
    else if (key === 'Enter' || key === ' ') press(event, target)
  })
}
