/** What look/base.css makes as large as a finger. */
const wide = '.wide-tap, .van-button'
const controls = 'a, button, input, textarea, select, label, [role], [tabindex]'

const holds = ({ left, right, top, bottom }: DOMRect, { clientX: x, clientY: y }: MouseEvent) =>
  x >= left && x <= right && y >= top && y <= bottom

const lineAround = ({ left, top, width, height }: DOMRect, lineHeight: number) => {
  const room = Math.max(0, lineHeight - height)
  return new DOMRect(left, top - room / 2, width, height + room)
}

/** Whether the finger fell on a line of text that is the element's own. */
function onText(element: Element, event: MouseEvent) {
  const range = document.createRange()
  // The letters alone are lower than their line, by how much depends on the font.
  const height = parseFloat(getComputedStyle(element).lineHeight) || 0
  return [...element.childNodes].some((node) => {
    if (node.nodeType !== Node.TEXT_NODE) return false
    range.selectNode(node)
    return [...range.getClientRects()].some((line) => holds(lineAround(line, height), event))
  })
}

/** What stands beside the control, where the finger fell. */
function neighbour(control: Element, event: MouseEvent) {
  const hit = document.elementsFromPoint(event.clientX, event.clientY)
  for (const element of hit.filter((one) => !control.contains(one))) {
    const around = element.contains(control)
    if (onText(element, event) || (!around && element.matches(controls))) return element
    // What lies beneath isn't seen.
    if (around) return undefined
  }
}

/**
 * A control of the class `wide-tap` is hit beside its drawing too. Where a text or another control stands there, the tap
 * is theirs.
 */
export function passOn(event: MouseEvent) {
  const control = (event.target as Element).closest(wide)
  if (!control || !event.detail || holds(control.getBoundingClientRect(), event)) return
  const meant = neighbour(control, event)
  if (!meant) return
  event.preventDefault()
  event.stopPropagation()
  meant.dispatchEvent(new MouseEvent('click', event))
}
