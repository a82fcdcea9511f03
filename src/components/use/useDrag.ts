/** What a finger does before it counts as dragging, in px. */
const slack = 8

interface Drag {
  /** Along one axis the browser keeps the other for scrolling: give the element the fitting `touch-action`. */
  axis: 'x' | 'y' | 'both'
  start?: () => void
  /** The way since the start, in px. */
  move: (x: number, y: number) => void
  /** px/ms */
  end?: (speed: { x: number; y: number }) => void
}

/** Listeners for `v-bind` on the element that is dragged. A drag is no click on what lies inside. */
export function useDrag({ axis, start, move, end }: Drag) {
  let from: { id: number; x: number; y: number; time: number } | undefined
  let dragging = false

  function finish(event: PointerEvent) {
    if (!from || event.pointerId !== from.id) return
    const time = Math.max(1, event.timeStamp - from.time)
    const speed = { x: (event.clientX - from.x) / time, y: (event.clientY - from.y) / time }
    from = undefined
    if (dragging) end?.(event.type === 'pointercancel' ? { x: 0, y: 0 } : speed)
  }

  return {
    onPointerdown(event: PointerEvent) {
      if (!event.isPrimary || event.button) return
      dragging = false
      from = { id: event.pointerId, x: event.clientX, y: event.clientY, time: event.timeStamp }
    },
    onPointermove(event: PointerEvent) {
      if (!from || event.pointerId !== from.id) return
      const x = event.clientX - from.x
      const y = event.clientY - from.y
      if (!dragging) {
        if (Math.hypot(x, y) < slack) return
        if (axis !== 'both' && axis !== (Math.abs(x) > Math.abs(y) ? 'x' : 'y')) {
          from = undefined
          return
        }
        dragging = true
        ;(event.currentTarget as Element).setPointerCapture(event.pointerId)
        start?.()
      }
      move(x, y)
    },
    onPointerup: finish,
    onPointercancel: finish,
    onClickCapture(event: MouseEvent) {
      if (!dragging) return
      dragging = false
      event.preventDefault()
      event.stopPropagation()
    },
    // A mouse would carry the picture away.
    onDragstart: (event: DragEvent) => event.preventDefault(),
  }
}
