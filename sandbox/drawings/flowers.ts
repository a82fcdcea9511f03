/*
 * Composes three flower pictures by joining SVG strings from back to front. Stems and leaves go
 * down before the flower heads, and the wrap, vase or pot comes later to cover or veil their lower
 * ends. Small local helpers draw a repeated flower at a given place and size. The brush keeps the
 * gradients, and pieces with the same kind, colour and depth share one.
 */
import { mix, type Drawing } from './brush.ts'

/**
 * The darker back sheet lies under the flowers and the lighter front sheet over them, which is
 * what makes them sit inside the paper. Moving the front sheet earlier would bring the lower
 * flowers out in front of it.
 */
const bouquet: Drawing = (b, { main, accent }) =>
  b.shadow(300, 468, 70, 14) +
  b.leaf(214, 236, 120, -46) +
  b.leaf(386, 236, 120, 46) +
  b.leaf(300, 190, 124, 4, '#90a982') +
  b.leaf(252, 190, 110, -24, '#90a982') +
  b.leaf(350, 190, 110, 26) +
  b.shape('M146 216Q190 180 300 204Q410 180 454 216L352 404L248 404Z', b.round(mix(accent, -0.1), 0.1)) +
  b.bloom(212, 208, 48, mix(main, 0.2)) +
  b.bloom(390, 206, 48, mix(main, 0.16)) +
  b.bloom(300, 158, 54, main) +
  b.daisy(244, 144, 34) +
  b.daisy(362, 142, 36) +
  b.bloom(264, 240, 46, mix(main, 0.34)) +
  b.bloom(342, 238, 50, mix(main, -0.04)) +
  b.daisy(302, 232, 28) +
  b.daisy(188, 254, 24) +
  b.daisy(420, 250, 24) +
  b.shape(
    'M146 220Q230 300 300 300Q372 300 454 220L362 404L342 466L258 466L238 404Z',
    b.round(accent, 0.08),
  ) +
  b.line('M190 268L252 400M410 268L348 400M300 304L300 400', mix(accent, -0.12), 3, 'opacity=".7"') +
  b.shape('M236 392L364 392L358 418L242 418Z', b.round(main)) +
  b.shape(
    'M300 404Q256 374 240 404Q250 436 300 404Q350 374 360 404Q350 436 300 404Z',
    b.round(mix(main, -0.08)),
  ) +
  b.line('M292 410L272 462M308 410L330 458', mix(main, -0.08), 9)

const tulips: Drawing = (b, { main, accent }) => {
  // Sizes are multiples of r and the turn is about the flower's own x and y, so tilting does not
  // move it. With y 138 and r 36 the tip is at 84 and the base at 174.
  const tulip = (x: number, y: number, r: number, hex: string, angle: number) =>
    b.turned(
      angle,
      x,
      y,
      b.shape(
        `M${x - r} ${y - r}Q${x - r * 1.1} ${y + r} ${x} ${y + r}Q${x + r * 1.1} ${y + r} ${x + r} ${y - r}Q${x + r * 0.5} ${y - r * 0.7} ${x} ${y - r * 1.5}Q${x - r * 0.5} ${y - r * 0.7} ${x - r} ${y - r}Z`,
        b.round(hex),
      ) +
        b.shape(
          `M${x - r * 0.5} ${y - r * 0.5}Q${x} ${y - r * 2} ${x + r * 0.5} ${y - r * 0.5}Q${x + r * 0.6} ${y + r} ${x} ${y + r}Q${x - r * 0.6} ${y + r} ${x - r * 0.5} ${y - r * 0.5}Z`,
          b.round(mix(hex, 0.2)),
        ),
    )
  // Heads cover the upper stem ends. The see-through glass and water are painted after the stems,
  // so these stay visible through them.
  return (
    b.shadow(300, 466, 88) +
    b.line(
      'M282 420Q270 280 214 190M296 420Q300 280 296 160M308 420Q324 290 380 186M290 420Q250 330 176 268M312 420Q350 330 424 262',
      '#86a274',
      8,
    ) +
    b.leaf(284, 360, 160, -30, '#8fab7d', 0.16) +
    b.leaf(318, 360, 156, 32, '#7b9a6a', 0.16) +
    tulip(210, 172, 32, main, -18) +
    tulip(296, 138, 36, mix(main, 0.14), 0) +
    tulip(386, 168, 32, mix(main, -0.05), 18) +
    tulip(166, 254, 28, mix(main, 0.3), -32) +
    tulip(434, 248, 28, mix(main, 0.3), 32) +
    b.shape('M232 300L368 300L382 440Q382 466 354 466L246 466Q218 466 218 440Z', '#fff', 'opacity=".46"') +
    b.shape(
      'M224 378L376 378L382 440Q382 466 354 466L246 466Q218 466 218 440Z',
      b.round(mix(accent, -0.16), 0.1),
      'opacity=".5"',
    ) +
    b.oval(300, 300, 68, 10, '#fff', 'opacity=".75"') +
    b.shine(240, 318, 118, 10, 0.8)
  )
}

const orchid: Drawing = (b, { main, accent }) => {
  // One petal above the centre is turned in steps of 72 degrees. With r 46 its far end is 52.44
  // from the centre, so neighbouring flowers need room for more than r. The heart goes last to
  // hide where the petals meet.
  const one = (x: number, y: number, r: number) =>
    [0, 72, 144, 216, 288]
      .map((angle) =>
        b.turned(angle, x, y, b.oval(x, y - r * 0.62, r * 0.42, r * 0.52, b.ball(mix(main, 0.28), 0.14))),
      )
      .join('') +
    b.oval(x, y, r * 0.26, r * 0.22, mix(main, -0.14)) +
    b.oval(x, y + r * 0.16, r * 0.12, r * 0.16, '#e8b64c')
  // Stems and leaves start at y 360 to 366, below the rim's top at 342, so the pot painted
  // afterwards hides their roots.
  return (
    b.shadow(300, 466, 92) +
    b.line('M296 360Q280 200 330 140Q380 96 452 132', '#7b8f62', 7) +
    b.line('M304 360Q300 250 250 200Q212 168 160 182', '#7b8f62', 6) +
    b.leaf(292, 366, 150, -72, '#7d9c74', 0.2) +
    b.leaf(308, 366, 150, 70, '#6f8f68', 0.2) +
    b.leaf(300, 366, 110, -40, '#93ae89', 0.2) +
    one(332, 150, 46) +
    one(392, 120, 42) +
    one(450, 144, 34) +
    one(240, 204, 42) +
    one(180, 186, 36) +
    one(306, 222, 40) +
    b.shape('M218 356L382 356L366 444Q362 466 340 466L260 466Q238 466 234 444Z', b.round(accent, 0.12)) +
    b.box(208, 342, 184, 28, 12, b.round(mix(accent, 0.1))) +
    b.line('M232 404Q300 420 368 404', main, 5, 'opacity=".7"')
  )
}

export const flowers = { bouquet, tulips, orchid }
