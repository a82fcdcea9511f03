/*
 * Draws map tiles as SVG from arithmetic alone, so no map data is stored. A tile's path gives its
 * corner in pixels of zoom 16, and streets and greens are worked out from absolute street numbers,
 * which makes neighbouring tiles join.
 */
import type { Calls } from '../index.ts'

/** Some number from 0 to below `most` that always belongs to the same two. */
const some = (a: number, b: number, most: number) => Math.abs((a * 73_856_093) ^ (b * 19_349_663)) % most

/** Streets cross about every `block` pixels of zoom 16. */
const block = 150
/**
 * The shift stays below 75, so neighbouring streets are 76 to 224 pixels apart and never change
 * places.
 */
const street = (n: number, axis: number) => n * block + some(n, axis, block / 2)

/** The streets of a made-up town, the same at every zoom. */
const calls: Calls = (app) => {
  app.get('/map-tiles/:z/:x/:file', (c) => {
    const scale = 2 ** (Number(c.req.param('z')) - 16)
    const side = 256 / scale
    const left = Number(c.req.param('x')) * side
    const top = parseInt(c.req.param('file')) * side
    if (!Number.isFinite(left + top + scale)) return c.notFound()
    // Zoomed out, streets are left out: zoom 14 has scale 0.25 and draws only multiples of 4.
    const step = Math.max(1, Math.round(1 / scale))
    // Starts one street before the tile, because shifts and wide strokes reach across its edge.
    const numbers = (from: number) =>
      Array.from(
        { length: Math.ceil(side / block / step) + 3 },
        (_, i) => (Math.floor(from / block / step) - 1 + i) * step,
      )
    const [columns, rows] = [numbers(left), numbers(top)]
    const at = (n: number, axis: number) => (street(n, axis) - (axis ? top : left)) * scale
    const greens = columns.flatMap((x) =>
      rows
        .filter((y) => some(x, y, 7) === 0)
        .map(
          (y) =>
            `<path fill="#d5e5c8" d="M${at(x, 0)} ${at(y, 1)}H${at(x + step, 0)}V${at(y + step, 1)}H${at(x, 0)}z"/>`,
        ),
    )
    const line = (n: number, axis: number) =>
      `<path stroke-width="${n % 4 ? 7 : 14}" stroke="${n % 4 ? '#fff' : '#fbe3ae'}" d="M${
        axis ? `0 ${at(n, 1)}H256` : `${at(n, 0)} 0V256`
      }"/>`
    const streets = [...rows.map((n) => line(n, 1)), ...columns.map((n) => line(n, 0))]
    return c.body(
      `<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256"><path fill="#f0efe9" d="M0 0h256v256H0z"/>${greens.join('')}${streets.join('')}</svg>`,
      200,
      { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'public, max-age=86400' },
    )
  })
}
export default calls
