/** The side of a picture's place. There are two rows of three. */
export const step = 120

export const placeOf = (index: number) => ({
  x: (index % 3) * step + 0.1,
  y: Math.floor(index / 3) * step + 0.1,
})

const last = placeOf(5)
const within = (value: number, most: number) => Math.min(Math.max(0, value), most)

/** Where a picture stops that is dragged out of the two rows. */
export const inRows = ({ x, y }: { x: number; y: number }) => ({ x: within(x, last.x), y: within(y, last.y) })

/** How far back a picture stands that lies there: further right and further down is later. */
const rank = ({ x, y }: { x: number; y: number }) =>
  (x || 0.1) * (y || 0.1) * Math.max(1, Math.ceil(y / step))

/** The pictures after one of them was laid down elsewhere. It goes before the one whose place it takes. */
export function reordered<T>(pictures: readonly T[], moved: number, to: { x: number; y: number }): T[] {
  return pictures
    .map((picture, index) => ({
      picture,
      rank: rank(index === moved ? to : placeOf(index)),
      isMoved: index === moved,
    }))
    .sort((a, b) => a.rank - b.rank || Number(b.isMoved) - Number(a.isMoved))
    .map(({ picture }) => picture)
}
