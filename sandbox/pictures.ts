import { Hono } from 'hono'
import { plain, scenes } from './drawings/scenes.ts'

/**
 * Product pictures, banners and icons, drawn on request: /sandbox/picture/<drawing>/<name>.svg?w=&h=&text=...
 * The same address always gives the same picture.
 *
 * A product's drawing is one of `things` in drawings/scenes.ts, and the name a colour of drawings/tones.ts:
 * `picture('mug', 'clay', { view: 'close' })`. The further drawings are `banner` ("mug.clay" is the name), `guide`,
 * `front` (a shop), `avatar`, `logo` and `icon`.
 */
export const pictures = new Hono()

export const picture = (drawing: string, name: string, options: Record<string, string | number> = {}) => {
  const query = new URLSearchParams(
    Object.entries(options).map(([key, value]) => [key, String(value)]),
  ).toString()
  return `/sandbox/picture/${drawing}/${encodeURIComponent(name)}.svg${query ? `?${query}` : ''}`
}

const length = (text: string | undefined, otherwise: number) =>
  Math.min(Math.max(Number(text) || otherwise, 1), 4000)

pictures.get('/sandbox/picture/:drawing/:file', (c) => {
  const drawing = c.req.param('drawing')
  const scene = Object.hasOwn(scenes, drawing) ? scenes[drawing]! : plain
  const body = scene({
    name: c.req.param('file').replace(/\.svg$/, ''),
    w: length(c.req.query('w'), 600),
    h: length(c.req.query('h'), 600),
    text: c.req.query('text') ?? '',
    option: (key) => c.req.query(key),
  })
  return c.body(body, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'public, max-age=86400' })
})
