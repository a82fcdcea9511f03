/*
 * Turns a brush and a set of colours into SVG markup, one picture for each care product. A drawing
 * only joins strings, and later pieces paint over earlier ones, so the order of the terms is the
 * stacking order, with the shadow first. Fills made by the brush return a url reference and leave
 * their gradient inside that brush, so its defs must be read after the drawing has run and be
 * placed in the same SVG.
 */
import { mix, type Drawing } from './brush.ts'

/**
 * Bars are placed by fractions of the card, so they scale with it: at x 240 and width 120 the top
 * bar runs from 264 to 336. Stroke colour sits on the group and both paths inherit it.
 */
const label = (x: number, y: number, w: number, h: number, ink: string) =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="3" fill="#fdf9f2"/>` +
  `<g stroke="${ink}" stroke-linecap="round"><path stroke-width="6" d="M${x + w * 0.2} ${y + h * 0.26}H${x + w * 0.8}"/><path stroke-width="3" opacity=".6" d="M${x + w * 0.28} ${y + h * 0.46}H${x + w * 0.72}M${x + w * 0.33} ${y + h * 0.6}H${x + w * 0.67}M${x + w * 0.4} ${y + h * 0.8}H${x + w * 0.6}"/></g>`

/**
 * Ribs come after the collar they mark, and the rubber top starts at y 178, two units inside the
 * collar, so no gap shows.
 */
const serum: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 82) +
  b.box(218, 262, 164, 204, 30, b.round(main, 0.24)) +
  b.box(228, 318, 144, 138, 20, mix(main, -0.18), 'opacity=".35"') +
  b.box(264, 226, 72, 44, 8, b.round(mix(main, -0.08), 0.2)) +
  b.box(258, 176, 84, 58, 9, b.round(mix(accent, -0.04), 0.16)) +
  b.line(
    'M272 184L272 226M286 184L286 226M300 184L300 226M314 184L314 226M328 184L328 226',
    mix(accent, -0.16),
    2.5,
  ) +
  b.shape('M274 178Q270 104 300 100Q330 104 326 178Z', b.round('#4b4541', 0.2)) +
  label(240, 318, 120, 112, mix(main, -0.3)) +
  b.shine(230, 288, 150, 10, 0.5)

const cream: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 146, 24) +
  b.box(166, 326, 268, 140, 34, b.round(main, 0.2)) +
  b.box(190, 340, 220, 108, 24, b.round(mix(main, 0.34), 0.1), 'opacity=".55"') +
  b.box(158, 244, 284, 92, 18, b.round(accent, 0.12)) +
  b.oval(300, 250, 134, 14, mix(accent, 0.3)) +
  b.line('M262 384L338 384', mix(main, -0.34), 8) +
  b.line('M274 404L326 404M284 418L316 418', mix(main, -0.2), 4) +
  b.shine(182, 268, 50, 11, 0.6) +
  b.leaf(452, 466, 74, 52, '#93a985', 0.24) +
  b.leaf(450, 466, 52, 86, '#a5b998', 0.24)

/**
 * Body, collar, stem and spout overlap by a few units: the collar ends at y 244 while the body
 * starts at 240.
 */
const lotion: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 94) +
  b.shape(
    'M208 286Q208 244 252 240L348 240Q392 244 392 286L392 438Q392 466 364 466L236 466Q208 466 208 438Z',
    b.round(main, 0.16),
  ) +
  b.box(264, 204, 72, 40, 8, b.round(accent, 0.14)) +
  b.box(288, 156, 24, 52, 4, b.round(mix(accent, -0.08))) +
  b.shape(
    'M230 124Q232 112 248 112L336 112Q350 114 350 132L350 158L262 158Q258 142 236 142Q228 140 230 124Z',
    b.round(accent, 0.14),
  ) +
  label(238, 296, 124, 124, mix(main, -0.34)) +
  b.shine(222, 280, 156, 11, 0.42)

/**
 * Each bubble row is x, y and radius, and the non-null marks rely on all three being there. For
 * 440, 316, 27 the glint lands at 431.9, 306.55. The final join keeps commas out of the markup.
 */
const soap: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 190, 22) +
  b.box(128, 428, 344, 36, 18, b.tall('#c9a67c')) +
  b.line('M168 446L432 446', '#a9845b', 4, 'opacity=".5"') +
  b.box(166, 342, 268, 92, 34, b.tall(main, 0.16)) +
  b.line('M252 388L348 388', mix(main, -0.16), 8, 'opacity=".7"') +
  b.turned(
    -6,
    300,
    300,
    b.box(184, 254, 236, 88, 34, b.tall(mix(accent, -0.02), 0.12)) +
      b.leaf(262, 316, 64, 66, mix(main, 0.05)) +
      b.leaf(340, 282, 50, -114, mix(main, 0.12)),
  ) +
  [
    [440, 316, 27],
    [478, 350, 17],
    [462, 274, 13],
    [150, 318, 19],
    [126, 288, 10],
  ]
    .map(
      ([x, y, r]) =>
        b.oval(x!, y!, r!, r!, '#fff', 'opacity=".5"') +
        b.oval(x! - r! * 0.3, y! - r! * 0.35, r! * 0.25, r! * 0.18, '#fff'),
    )
    .join('')

/**
 * Everything but the shadow tilts about a point near the foot, so the cap stays on its shadow
 * while the top edge, 348 units higher, swings about 24 to the right.
 */
const tube: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 80) +
  b.turned(
    4,
    300,
    460,
    b.shape('M206 132L394 132L362 408L238 408Z', b.round(main, 0.16)) +
      b.box(202, 112, 196, 28, 5, b.round(mix(main, -0.08))) +
      b.line(
        'M220 116L220 136M240 116L240 136M260 116L260 136M280 116L280 136M300 116L300 136M320 116L320 136M340 116L340 136M360 116L360 136M380 116L380 136',
        mix(main, -0.2),
        3,
      ) +
      b.box(240, 404, 120, 60, 12, b.round(accent, 0.14)) +
      b.leaf(300, 252, 70, 0, mix(accent, 0.1)) +
      b.leaf(300, 252, 56, -50, mix(accent, 0.02)) +
      b.leaf(300, 252, 56, 50, mix(accent, 0.02)) +
      b.line('M262 296L338 296', '#fff', 8, 'opacity=".9"') +
      b.line('M272 318L328 318M280 334L320 334', '#fff', 4, 'opacity=".75"') +
      b.shape('M222 146L240 146L256 392L246 392Z', '#fff', 'opacity=".28"'),
  )

const perfume: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 110) +
  b.box(184, 262, 232, 204, 26, b.round(mix(main, 0.4), 0.14)) +
  b.box(204, 300, 192, 146, 14, b.round(main, 0.2)) +
  b.box(270, 230, 60, 36, 4, b.round('#d8c29a', 0.24)) +
  b.box(246, 146, 108, 88, 16, b.round(accent, 0.16)) +
  b.line('M260 366L340 366', '#fff', 7) +
  b.line('M274 386L326 386', '#fff', 4, 'opacity=".8"') +
  b.shine(196, 288, 146, 9, 0.7)

export const care = { serum, cream, lotion, soap, tube, perfume }
