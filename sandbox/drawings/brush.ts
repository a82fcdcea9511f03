/** Mixes a colour with white (amount above 0) or black (below 0). */
export function mix(hex: string, amount: number) {
  const target = amount > 0 ? 255 : 0
  const share = Math.abs(amount)
  const part = (at: number) => {
    const value = parseInt(hex.slice(at, at + 2), 16)
    return Math.round(value + (target - value) * share)
      .toString(16)
      .padStart(2, '0')
  }
  return `#${part(1)}${part(3)}${part(5)}`
}

/** The colours of one picture: what the thing is made of, what goes with it, and the ground that it stands on. */
export interface Colours {
  main: string
  accent: string
  wall: string
  floor: string
}

/** A drawing stands in a square of 600, its foot near y = 465, lit from the upper left. */
export type Drawing = (brush: Brush, colours: Colours) => string

/** Collects the gradients that a picture uses, and draws its shapes. */
export class Brush {
  private gradients = new Map<string, string>()

  private gradient(kind: string, key: string, body: string) {
    const name = `${kind}${key.replace(/[^a-z0-9]/gi, '')}`
    this.gradients.set(name, body.replace('$', name))
    return `url(#${name})`
  }

  /** A round thing seen from the side: light on its left, shade on its right. */
  round(hex: string, depth = 0.16) {
    const body = `<linearGradient id="$"><stop stop-color="${mix(hex, depth)}"/><stop offset=".38" stop-color="${hex}"/><stop offset="1" stop-color="${mix(hex, -depth)}"/></linearGradient>`
    return this.gradient('r', hex + Math.round(depth * 100), body)
  }

  /** A thing lit from above. */
  tall(hex: string, depth = 0.14) {
    const body = `<linearGradient id="$" x2="0" y2="1"><stop stop-color="${mix(hex, depth)}"/><stop offset="1" stop-color="${mix(hex, -depth)}"/></linearGradient>`
    return this.gradient('t', hex + Math.round(depth * 100), body)
  }

  ball(hex: string, depth = 0.2) {
    const body = `<radialGradient id="$" cx=".36" cy=".3" r=".8"><stop stop-color="${mix(hex, depth)}"/><stop offset=".5" stop-color="${hex}"/><stop offset="1" stop-color="${mix(hex, -depth)}"/></radialGradient>`
    return this.gradient('b', hex + Math.round(depth * 100), body)
  }

  /** Fades from the colour in the middle to nothing. */
  glow(hex: string, strength = 0.5) {
    const body = `<radialGradient id="$"><stop stop-color="${hex}" stop-opacity="${strength}"/><stop offset=".55" stop-color="${hex}" stop-opacity="${strength * 0.42}"/><stop offset="1" stop-color="${hex}" stop-opacity="0"/></radialGradient>`
    return this.gradient('g', hex + Math.round(strength * 100), body)
  }

  get defs() {
    return `<defs>${[...this.gradients.values()].join('')}</defs>`
  }

  oval(cx: number, cy: number, rx: number, ry: number, fill: string, more = '') {
    return `<ellipse cx="${cx}" cy="${cy}" rx="${rx}" ry="${ry}" fill="${fill}" ${more}/>`
  }

  box(x: number, y: number, w: number, h: number, radius: number, fill: string, more = '') {
    return `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${radius}" fill="${fill}" ${more}/>`
  }

  shape(d: string, fill: string, more = '') {
    return `<path d="${d}" fill="${fill}" ${more}/>`
  }

  line(d: string, colour: string, width: number, more = '') {
    return `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`
  }

  /** The soft shadow under a thing, falling to the right. */
  shadow(cx: number, cy: number, rx: number, ry = rx * 0.16) {
    return (
      this.oval(cx + rx * 0.16, cy + ry * 0.25, rx * 1.28, ry * 1.5, this.glow('#4a382a', 0.3)) +
      this.oval(cx, cy, rx * 0.98, ry * 0.8, this.glow('#3a2a1e', 0.45))
    )
  }

  /** A strip of light on a glossy side. */
  shine(x: number, y: number, h: number, w = 12, strength = 0.32) {
    return this.box(x, y, w, h, w / 2, '#fff', `opacity="${strength}"`)
  }

  turned(angle: number, x: number, y: number, inner: string) {
    return `<g transform="rotate(${angle} ${x} ${y})">${inner}</g>`
  }

  placed(x: number, y: number, scale: number, inner: string) {
    return `<g transform="translate(${x} ${y}) scale(${scale})">${inner}</g>`
  }

  leaf(x: number, y: number, length: number, angle: number, hex = '#7f9a72', width = 0.3) {
    const half = length * width
    const d = `M${x} ${y}C${x + half} ${y - length * 0.3} ${x + half * 0.9} ${y - length * 0.8} ${x} ${y - length}C${x - half * 0.9} ${y - length * 0.8} ${x - half} ${y - length * 0.3} ${x} ${y}Z`
    const rib = `M${x} ${y}L${x} ${y - length * 0.82}`
    return this.turned(
      angle,
      x,
      y,
      this.shape(d, this.round(hex, 0.14)) + this.line(rib, mix(hex, 0.3), length * 0.018, 'opacity=".7"'),
    )
  }

  /** A full flower of layered petals, such as a ranunculus or a rose. */
  bloom(x: number, y: number, r: number, hex: string) {
    const ring = (count: number, away: number, size: number, colour: string, turn: number) =>
      Array.from({ length: count }, (_, i) => {
        const angle = ((i + turn) / count) * Math.PI * 2
        const cx = Math.round(x + Math.cos(angle) * away * r)
        const cy = Math.round(y + Math.sin(angle) * away * r)
        return this.oval(cx, cy, size * r, size * r, this.ball(colour, 0.12))
      }).join('')
    return (
      ring(7, 0.62, 0.42, mix(hex, -0.06), 0) +
      ring(6, 0.4, 0.38, mix(hex, 0.12), 0.5) +
      ring(4, 0.18, 0.28, mix(hex, 0.02), 0.2) +
      this.oval(x, y, r * 0.16, r * 0.16, mix(hex, -0.16))
    )
  }

  daisy(x: number, y: number, r: number, hex = '#fffaf0', heart = '#e0aa3e') {
    const petals = Array.from({ length: 10 }, (_, i) =>
      this.turned(i * 36, x, y, this.oval(x, y - r * 0.64, r * 0.2, r * 0.38, hex)),
    ).join('')
    return petals + this.oval(x, y, r * 0.27, r * 0.27, this.ball(heart))
  }
}
