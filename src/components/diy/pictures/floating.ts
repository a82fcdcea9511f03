export interface Area {
  width: number
  height: number
}

/** Keeps a place inside an area with some space around, whatever is asked for. */
const within = (place: number, length: number, room: number, space: number) =>
  Math.max(space, Math.min(place, room - space - length))

export const inside = (place: { left: number; top: number }, stack: Area, area: Area, space: number) => ({
  left: within(place.left, stack.width, area.width, space),
  top: within(place.top, stack.height, area.height, space),
})

/**
 * Where a stack of floating buttons begins: 1 top left, 2 top right, 3 bottom left, 4 bottom right; at the bottom it
 * leaves `free` px to what stands there.
 */
export function startPlace(
  position: number | string | undefined,
  distance: number | string | undefined,
  area: Area,
  free = 0,
) {
  const away = Number.parseInt(String(distance), 10) || 0
  const corner = Number(position)
  const left = corner === 2 || corner === 4 ? area.width : 0
  if (corner === 1) return { left, top: away }
  return { left, top: corner === 3 || corner === 4 ? area.height - away - free : 0 }
}
