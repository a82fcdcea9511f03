/*
 * Draws six nursery goods as strings of SVG, coloured by the `main` and `accent` they are given.
 * Each drawing is a chain of concatenated shapes, and later ones paint over earlier ones, so the
 * order of the terms is the stacking order. Lists of shapes are joined with '' to keep commas out
 * of the markup.
 */
import { mix, type Drawing } from './brush.ts'

/**
 * Fixed, so wooden parts look the same whatever colours a drawing is given.
 */
const wood = '#d3ab7b'

/**
 * The bottle comes first, then its contents and the marks, which are 24 apart. The collar follows
 * the contents, and the small face is laid on top.
 */
const milk: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 86) +
  b.box(218, 244, 164, 222, 44, b.round(mix(accent, 0.34), 0.08)) +
  b.shape('M218 324Q300 338 382 324L382 424Q382 466 338 466L262 466Q218 466 218 424Z', '#fffdf8') +
  b.line(
    'M346 298L366 298M352 322L366 322M346 346L366 346M352 370L366 370M346 394L366 394',
    mix(main, -0.1),
    5,
  ) +
  b.box(210, 206, 180, 54, 16, b.round(main, 0.16)) +
  b.line(
    'M236 214L236 250M262 214L262 250M288 214L288 250M314 214L314 250M340 214L340 250M364 214L364 250',
    mix(main, -0.12),
    4,
  ) +
  b.shape(
    'M244 208Q244 176 276 168Q274 118 300 114Q326 118 324 168Q356 176 356 208Z',
    b.round('#f3dcc0', 0.14),
  ) +
  b.oval(272, 396, 30, 27, b.ball(main)) +
  b.oval(250, 374, 10, 10, main) +
  b.oval(294, 374, 10, 10, main) +
  b.oval(264, 392, 3, 4, '#4b4038') +
  b.oval(281, 392, 3, 4, '#4b4038') +
  b.shine(230, 278, 130, 10, 0.7)

/**
 * Arms and ears precede the body and the head, which hide where they join. Pairs mirror each other
 * about x = 300, so their centres add up to 600, as 206 and 394 do; move both together.
 */
const bear: Drawing = (b, { main, accent }) =>
  b.shadow(300, 468, 140, 22) +
  b.oval(206, 404, 34, 52, b.ball(main), 'transform="rotate(28 206 404)"') +
  b.oval(394, 404, 34, 52, b.ball(main), 'transform="rotate(-28 394 404)"') +
  b.oval(300, 392, 98, 84, b.ball(main)) +
  b.oval(300, 404, 58, 54, mix(main, 0.36)) +
  b.oval(224, 446, 44, 34, b.ball(mix(main, 0.04))) +
  b.oval(376, 446, 44, 34, b.ball(mix(main, 0.04))) +
  b.oval(222, 446, 22, 18, mix(main, 0.4)) +
  b.oval(378, 446, 22, 18, mix(main, 0.4)) +
  b.oval(212, 158, 40, 40, b.ball(main)) +
  b.oval(388, 158, 40, 40, b.ball(main)) +
  b.oval(212, 160, 21, 21, mix(main, 0.36)) +
  b.oval(388, 160, 21, 21, mix(main, 0.36)) +
  b.oval(300, 230, 118, 104, b.ball(main)) +
  b.oval(300, 262, 50, 38, mix(main, 0.42)) +
  b.oval(300, 246, 16, 11, '#4b3a2f') +
  b.line('M300 258L300 270Q290 282 278 276M300 270Q310 282 322 276', '#4b3a2f', 4) +
  b.oval(254, 224, 9, 10, '#3f3129') +
  b.oval(346, 224, 9, 10, '#3f3129') +
  b.oval(228, 254, 18, 11, '#e59c8c', 'opacity=".5"') +
  b.oval(372, 254, 18, 11, '#e59c8c', 'opacity=".5"') +
  b.shape('M300 330Q262 306 240 326Q238 352 300 340Q362 352 360 326Q338 306 300 330Z', b.round(accent)) +
  b.oval(300, 334, 12, 11, mix(accent, -0.12))

const rings: Drawing = (b, { main, accent }) => {
  // One ring per colour, from the bottom up.
  const colours = [main, '#e7c06d', mix(accent, -0.06), '#9fb78f', '#d99a86']
  // Each ring starts 19 further right and is 38 narrower, so all stay centred on 300: the lowest
  // spans 160 to 440, the fifth 236 to 364. They rise by 54 but are 56 high, so neighbours overlap
  // by 2 and no gap shows. A sixth colour would need a longer pole.
  return (
    b.shadow(300, 466, 168, 22) +
    b.box(146, 436, 308, 30, 15, b.round(wood)) +
    b.box(290, 130, 20, 310, 8, b.round(mix(wood, -0.1))) +
    colours
      .map((hex, i) => b.box(160 + i * 19, 382 - i * 54, 280 - i * 38, 56, 28, b.round(hex, 0.2)))
      .join('') +
    colours
      .map((_, i) => b.box(182 + i * 19, 392 - i * 54, 64 - i * 6, 9, 5, '#fff', 'opacity=".35"'))
      .join('') +
    b.oval(300, 132, 34, 34, b.ball(main))
  )
}

/**
 * The hanger is drawn first so that the garment covers its lower part; the daisies come last.
 */
const romper: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 130, 16) +
  b.line('M300 96Q300 72 318 74Q334 82 320 98L300 112L190 158M300 112L410 158', wood, 9) +
  b.shape(
    'M232 148Q300 186 368 148L452 214L412 276L384 256L388 376Q376 420 336 446L264 446Q224 420 212 376L216 256L188 276L148 214Z',
    b.round(main, 0.1),
  ) +
  b.line('M232 148Q300 192 368 148', mix(accent, -0.06), 12) +
  b.line('M156 222L194 268M444 222L406 268M266 440Q300 424 334 440', mix(accent, -0.06), 8) +
  b.oval(280, 438, 4, 4, '#fff') +
  b.oval(300, 434, 4, 4, '#fff') +
  b.oval(320, 438, 4, 4, '#fff') +
  [
    [250, 230],
    [300, 262],
    [350, 230],
    [250, 310],
    [350, 310],
    [300, 346],
    [256, 386],
    [344, 386],
  ]
    .map(([x, y]) => b.daisy(x!, y!, 13, mix(accent, 0.3), '#e0aa3e'))
    .join('')

const bike: Drawing = (b, { main, accent }) => {
  // Each line crosses the whole wheel, so four angles up to 135 give eight spokes. They reach 58
  // from the centre, just within the tyre's inner edge at 68 - 8.5 = 59.5.
  const wheel = (x: number) =>
    `<circle cx="${x}" cy="388" r="68" fill="${mix(accent, 0.3)}" stroke="#5a524c" stroke-width="17"/>` +
    [0, 45, 90, 135]
      .map((angle) => b.turned(angle, x, 388, b.line(`M${x} 330L${x} 446`, mix(accent, -0.16), 4)))
      .join('') +
    b.oval(x, 388, 15, 15, b.ball(main))
  // The wheel centres, 176 and 424, are also the ends of the frame, so they must move together.
  return (
    b.shadow(300, 466, 200, 18) +
    wheel(176) +
    wheel(424) +
    b.line('M176 388L256 296L372 296L424 388M256 296L300 388L176 388M300 388L378 282', b.round(main), 17) +
    b.line('M256 296L244 252', mix(main, -0.2), 13) +
    b.box(196, 228, 96, 28, 14, b.round(wood)) +
    b.line('M424 388L376 208', b.round(mix(main, -0.06)), 17) +
    b.line('M376 208L338 196', '#5a524c', 12) +
    b.line('M340 196L318 192', b.round(wood), 20) +
    b.box(378, 234, 62, 46, 8, b.round(wood)) +
    b.line('M380 250L438 250M380 264L438 264', mix(wood, -0.2), 3)
  )
}

const blocks: Drawing = (b, { main, accent }) => {
  // The mark is moved to the middle of the block, 56 being half of 112, so its path must be drawn
  // around the origin.
  const block = (x: number, y: number, hex: string, mark: string) =>
    b.box(x, y, 112, 112, 14, b.tall(hex, 0.12)) +
    b.box(x + 13, y + 13, 86, 86, 8, mix(hex, 0.42)) +
    `<g transform="translate(${x + 56} ${y + 56})" fill="${mix(hex, -0.16)}">${mark}</g>`
  const star = '<path d="M0-30L9-10L31-8L14 7L19 29L0 17L-19 29L-14 7L-31-8L-9-10Z"/>'
  const heart = '<path d="M0 28Q-44-4-24-24Q-8-34 0-14Q8-34 24-24Q44-4 0 28Z"/>'
  const moon = '<path d="M12-28A30 30 0 1 0 26 14A24 24 0 0 1 12-28Z"/>'
  // The upper blocks are tilted after being placed, each about a point near its own centre. The
  // roof's base lies at 236, their top edge before tilting.
  return (
    b.shadow(300, 466, 190, 20) +
    block(126, 354, main, star) +
    block(246, 354, '#e3bd6c', moon) +
    block(366, 354, '#9fb78f', heart) +
    b.turned(-5, 240, 290, block(184, 236, mix(accent, -0.08), heart)) +
    b.turned(4, 360, 290, block(306, 236, '#d99a86', star)) +
    b.shape('M246 236L300 138L354 236Z', b.round(main, 0.18))
  )
}

export const baby = { milk, bear, rings, romper, bike, blocks }
