import { Hono } from 'hono'

/**
 * Product pictures, banners and icons, drawn on request: /sandbox/picture/<drawing>/<name>.svg?w=&h=&hue=&text=
 * The same address always gives the same picture.
 */
export const pictures = new Hono()

export const picture = (drawing: string, name: string, options: Record<string, string | number> = {}) => {
  const query = new URLSearchParams(Object.entries(options).map(([key, value]) => [key, String(value)])).toString()
  return `/sandbox/picture/${drawing}/${encodeURIComponent(name)}.svg${query ? `?${query}` : ''}`
}

const hueOf = (name: string) => [...name].reduce((sum, letter) => (sum * 31 + letter.codePointAt(0)!) % 360, 7)

const escape = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

pictures.get('/sandbox/picture/:drawing/:file', (c) => {
  const name = c.req.param('file').replace(/\.svg$/, '')
  const [w, h] = [Number(c.req.query('w') ?? 600), Number(c.req.query('h') ?? 600)]
  const hue = Number(c.req.query('hue') ?? hueOf(name))
  const text = escape(c.req.query('text') ?? '')
  const body = `<svg xmlns="http://www.w3.org/2000/svg" width="${w}" height="${h}" viewBox="0 0 ${w} ${h}">
<defs><linearGradient id="g" x1="0" y1="0" x2="1" y2="1"><stop stop-color="hsl(${hue} 62% 90%)"/><stop offset="1" stop-color="hsl(${(hue + 30) % 360} 58% 78%)"/></linearGradient></defs>
<rect width="${w}" height="${h}" fill="url(#g)"/>
<text x="50%" y="50%" text-anchor="middle" dominant-baseline="middle" font-family="sans-serif" font-weight="600" font-size="${Math.round(Math.min(w, h) / 9)}" fill="hsl(${hue} 45% 32%)">${text}</text>
</svg>`
  return c.body(body, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'public, max-age=86400' })
})
