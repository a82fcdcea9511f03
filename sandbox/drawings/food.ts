/*
 * Draws food and drink as SVG strings, each picture stacked from its shadow upwards. What lies in
 * a vessel is painted before or after its front wall, depending on whether the wall should hide
 * it. Soup and meal share one bowl and only supply the contents, while fruit, cake and pastry
 * repeat a local helper. Gradients collect in the brush during the call, so its defs are complete
 * only once the drawing has returned.
 */
import { mix, type Brush, type Colours, type Drawing } from './brush.ts'

/**
 * Shared by the tea scoop, the bread board and the honey dipper. It must keep the six-digit form,
 * because mix cuts the channels out at fixed positions.
 */
const wood = '#c39a6b'

/**
 * The lid reaches down to y 244 over a body that starts at 226, and the dark line at 244 marks the
 * seam. The scoop's two ovals turn in one group about the same point, so its filling stays in
 * place.
 */
const tea: Drawing = (b, { main, accent }) =>
  b.shadow(290, 466, 128) +
  b.box(198, 226, 184, 240, 18, b.round(main)) +
  b.box(192, 180, 196, 64, 16, b.round(mix(main, 0.08))) +
  b.oval(290, 184, 90, 12, mix(main, 0.28)) +
  b.line('M196 244L384 244', mix(main, -0.28), 3, 'opacity=".6"') +
  b.box(228, 282, 124, 138, 62, mix(accent, 0.3)) +
  b.leaf(290, 372, 62, 0, '#7f9a72') +
  b.leaf(290, 372, 52, -52, '#92aa86') +
  b.leaf(290, 372, 52, 52, '#92aa86') +
  b.line('M268 390L312 390M276 402L304 402', mix(main, -0.1), 4) +
  b.shine(212, 268, 150) +
  b.turned(18, 436, 450, b.oval(436, 450, 46, 15, b.round(wood)) + b.oval(436, 446, 36, 9, '#56683f')) +
  b.leaf(404, 462, 30, 80, '#5f7546') +
  b.leaf(470, 468, 26, 50, '#6d8452')

/**
 * The lid comes after the tea and leaves a sliver of it in view: its lower edge reaches y 276 in
 * the middle, while the tea goes down to 295. The painted pattern must follow the surfaces it
 * decorates.
 */
const gaiwan: Drawing = (b, { main, accent }) =>
  b.shadow(300, 464, 168, 22) +
  b.shape('M140 428Q160 464 248 466L352 466Q440 464 460 428Z', b.round(mix(accent, 0.16))) +
  b.oval(300, 428, 160, 20, mix(accent, 0.36)) +
  b.shape('M178 274Q196 410 264 430L336 430Q404 410 422 274Z', b.round(mix(accent, 0.3), 0.12)) +
  b.oval(300, 274, 122, 24, mix(accent, 0.5)) +
  b.oval(300, 278, 108, 17, '#b9773f') +
  b.shape('M200 262Q226 210 300 208Q374 210 400 262Q300 290 200 262Z', b.round(mix(accent, 0.26), 0.12)) +
  b.box(276, 186, 48, 24, 10, b.round(mix(accent, 0.16))) +
  b.line('M190 312Q300 342 410 312', main, 5, 'opacity=".8"') +
  b.line('M228 352Q258 320 300 352T372 346M252 378Q290 350 344 374', main, 5, 'opacity=".65"') +
  b.line('M216 254Q300 276 384 254', main, 4, 'opacity=".7"')

/**
 * Whole fruits use a helper, but the cut one is built from a rind, a pale oval and a ring of
 * wedges.
 */
const fruit: Drawing = (b, { main, accent }) => {
  // The gloss and the stem mark are offset by shares of r, so they keep their place at any size.
  // With r 82 the gloss sits 29.52 left and 34.44 above the centre.
  const one = (x: number, y: number, r: number, hex: string) =>
    b.oval(x, y, r, r * 0.94, b.ball(hex, 0.24)) +
    b.oval(x - r * 0.36, y - r * 0.42, r * 0.2, r * 0.12, '#fff', 'opacity=".45"') +
    b.oval(x + r * 0.06, y - r * 0.84, r * 0.09, r * 0.05, mix(hex, -0.4))
  // The same wedge is turned about the cut face's centre at 372, 402, from 20 to 335 degrees. It
  // starts 6 units off that centre, which leaves a small pale core.
  const segments = [0, 45, 90, 135, 180, 225, 270, 315]
    .map((angle) =>
      b.turned(angle + 20, 372, 402, b.shape('M372 396Q348 366 372 350Q396 366 372 396Z', mix(main, 0.26))),
    )
    .join('')
  // The upper fruit is drawn first so the front row overlaps it. The wedges must follow the pale
  // oval, which would otherwise cover them.
  return (
    b.shadow(300, 466, 182, 24) +
    one(304, 264, 82, mix(main, 0.06)) +
    b.line('M306 188Q308 168 322 156', '#6c7d50', 7) +
    b.leaf(312, 182, 92, 66, '#7b9a5f', 0.24) +
    b.leaf(306, 186, 70, -58, '#8eab72', 0.24) +
    one(206, 386, 82, main) +
    b.oval(372, 402, 78, 74, b.ball(main)) +
    b.oval(372, 402, 69, 65, mix(accent, 0.5)) +
    segments +
    one(476, 430, 36, mix(main, 0.1))
  )
}

/**
 * Takes no colours, so the loaf looks the same whatever palette is passed; the type allows a
 * function to leave out the last parameter.
 */
const bread: Drawing = (b) => {
  const crust = '#d39b5c'
  return (
    b.shadow(300, 466, 196, 22) +
    b.box(112, 436, 376, 28, 14, b.tall(wood)) +
    b.shape(
      'M138 380Q128 286 214 270Q300 228 386 262Q470 280 464 380Q462 438 404 438L198 438Q140 438 138 380Z',
      b.tall(crust, 0.2),
    ) +
    b.line(
      'M212 296Q252 318 248 372M288 278Q330 304 326 362M366 288Q404 316 396 368',
      mix(crust, 0.52),
      20,
      'opacity=".85"',
    ) +
    b.line(
      'M224 290Q264 314 260 370M300 272Q342 300 338 360M378 284Q416 312 408 366',
      mix(crust, -0.24),
      4,
      'opacity=".5"',
    ) +
    b.turned(
      12,
      170,
      400,
      b.shape(
        'M98 330Q92 276 156 274Q220 276 214 330Q222 348 210 356L208 436L104 436L102 356Q90 348 98 330Z',
        crust,
      ) +
        b.shape(
          'M110 332Q106 288 156 286Q206 288 202 332Q208 346 198 352L196 426L116 426L114 352Q104 346 110 332Z',
          '#fbeed4',
        ) +
        [
          [136, 320],
          [170, 344],
          [146, 376],
          [178, 392],
          [134, 404],
          [162, 306],
        ]
          .map(([x, y]) => b.oval(x!, y!, 6, 4, '#ead5ae'))
          .join(''),
    )
  )
}

/**
 * The dashes ask for 8 on and 7 off, but round caps add 1.5 at both ends, so about 11 show with
 * gaps of 4. The dipper is drawn upright and then turned 38 degrees about its head, which carries
 * the handle's top about 76 units to the right.
 */
const honey: Drawing = (b, { main, accent }) =>
  b.shadow(286, 466, 132) +
  b.box(178, 244, 216, 222, 46, b.round(mix(main, 0.04), 0.24)) +
  b.box(190, 266, 192, 190, 36, b.round(mix(main, -0.06), 0.2), 'opacity=".7"') +
  b.shape('M176 262Q168 214 206 196L366 196Q404 214 396 262Q286 282 176 262Z', b.round(accent, 0.1)) +
  b.line('M184 236Q286 256 388 236', mix(main, -0.2), 7) +
  b.line(
    'M206 206Q286 216 366 206M190 256Q286 274 382 256',
    mix(accent, -0.14),
    3,
    'stroke-dasharray="8 7"',
  ) +
  b.shape('M286 300L338 330L338 390L286 420L234 390L234 330Z', '#fdf6e4') +
  b.shape('M286 326L316 343L316 377L286 394L256 377L256 343Z', b.ball(main)) +
  b.shine(200, 300, 116, 13, 0.45) +
  b.turned(
    38,
    452,
    420,
    b.box(446, 296, 12, 110, 6, b.round(wood)) +
      b.oval(452, 420, 28, 34, b.round(mix(wood, -0.05))) +
      b.line('M428 406L476 406M425 420L479 420M428 434L476 434', mix(wood, -0.34), 5),
  )

/**
 * In the noodle paths T mirrors the last control point: after Q190 270 226 298 the next one is
 * 262, 326, so the strand dips and the wave goes on by itself. The bowl's front follows the egg
 * and noodles to hide their lower parts. A gradient stroke works on the slanted chopsticks, but
 * would not show on a single level or upright line, whose bounding box has no area.
 */
const noodles: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 150, 24) +
  b.oval(300, 300, 184, 46, b.round(mix(accent, 0.12))) +
  b.oval(300, 300, 164, 36, '#c98645') +
  b.line(
    'M160 300Q190 270 226 298T296 292T366 298T438 294M174 314Q210 290 246 316T322 312T420 310M196 286Q240 262 280 284T372 278',
    '#f5dc9f',
    13,
  ) +
  b.line('M180 306Q214 284 250 308T330 302T430 302', '#fdeec2', 5) +
  b.oval(238, 284, 46, 25, '#fffaf0') +
  b.oval(238, 284, 22, 13, b.ball('#eda33c')) +
  b.leaf(330, 300, 76, 38, '#7fa05e') +
  b.leaf(346, 304, 64, 72, '#94b471') +
  b.oval(318, 312, 17, 8, '#d9594a') +
  b.shape(
    'M116 304Q124 440 234 458L366 458Q476 440 484 304Q470 346 300 348Q130 346 116 304Z',
    b.round(main),
  ) +
  b.box(236, 450, 128, 16, 6, b.round(mix(main, -0.12))) +
  b.line('M132 360Q300 416 468 360', accent, 7, 'opacity=".8"') +
  b.line('M360 292L520 138M382 300L540 156', b.round('#8d5a3b'), 9) +
  b.line('M236 232Q222 208 240 186T236 146M292 224Q278 198 298 174T292 130', '#fff', 9, 'opacity=".5"')

/**
 * Stacked as plate, sponge, filling, icing, berries and candle.
 */
const cake: Drawing = (b, { main, accent }) => {
  // The point is at y + r and both leaves spring from 0.6 r above the centre, tilted 60 degrees
  // each way. They come after the fruit so that they lie on it.
  const berry = (x: number, y: number, r: number) =>
    b.shape(
      `M${x} ${y + r}Q${x - r * 1.2} ${y} ${x - r * 0.7} ${y - r * 0.7}Q${x} ${y - r} ${x + r * 0.7} ${y - r * 0.7}Q${x + r * 1.2} ${y} ${x} ${y + r}Z`,
      b.ball('#d9534a'),
    ) +
    b.leaf(x, y - r * 0.6, r * 0.9, -60, '#7f9f62', 0.36) +
    b.leaf(x, y - r * 0.6, r * 0.9, 60, '#7f9f62', 0.36)
  // The drips start and end at the same points as the icing's sides, 152 and 448, so top and drips
  // read as one piece. The front berry is the last of the four, and the candle's foot at y 222
  // just overlaps the back one.
  return (
    b.shadow(300, 468, 200, 22) +
    b.oval(300, 448, 200, 24, b.round(mix(accent, -0.04))) +
    b.oval(300, 442, 178, 17, mix(accent, 0.3)) +
    b.shape('M152 288L448 288L448 424Q440 446 300 448Q160 446 152 424Z', b.round('#fbf1e0', 0.1)) +
    b.shape('M152 340Q300 366 448 340L448 366Q300 392 152 366Z', mix(main, 0.2), 'opacity=".85"') +
    b.oval(300, 288, 148, 34, b.round(main)) +
    b.shape(
      'M152 288Q152 328 174 328Q190 328 192 312Q202 350 222 346Q238 342 236 320Q254 368 276 360Q292 350 292 326Q306 356 326 348Q344 338 340 320Q356 344 374 336Q388 326 386 314Q404 330 420 318Q448 312 448 288Q440 320 300 322Q160 320 152 288Z',
      b.round(main),
    ) +
    berry(232, 262, 27) +
    berry(370, 262, 27) +
    berry(300, 246, 32) +
    berry(300, 284, 27) +
    b.box(295, 152, 10, 70, 3, mix(main, -0.14)) +
    b.shape('M300 116Q316 140 308 152Q300 160 292 152Q284 140 300 116Z', '#f6b545')
  )
}

const pastry: Drawing = (b, { main, accent }) => {
  // The ring is an oval with fill none, its stroke passed through the extra attributes. Three
  // strokes turned by 0, 60 and 120 degrees make a star of six rays, since each runs through the
  // centre.
  const one = (x: number, y: number, hex: string) =>
    b.box(x - 84, y - 8, 168, 62, 26, b.round(mix(hex, -0.06))) +
    b.oval(x, y - 2, 82, 28, b.ball(mix(hex, 0.14))) +
    b.oval(x, y - 4, 52, 16, 'none', `stroke="${mix(hex, -0.18)}" stroke-width="4"`) +
    [0, 60, 120]
      .map((angle) =>
        b.turned(angle, x, y - 4, b.line(`M${x - 14} ${y - 4}L${x + 14} ${y - 4}`, mix(hex, -0.18), 4)),
      )
      .join('')
  // The upper pastry must come last: its side reaches y 358, while the tops of the lower two begin
  // at 348.
  return (
    b.shadow(300, 468, 206, 22) +
    b.oval(300, 440, 206, 30, b.round(accent, 0.1)) +
    b.oval(300, 434, 180, 21, mix(accent, 0.3)) +
    one(212, 378, main) +
    one(388, 378, mix(main, 0.08)) +
    one(300, 304, mix(main, 0.04)) +
    b.leaf(452, 430, 54, 70, '#86a274')
  )
}

/**
 * The label has square corners and spans 212 to 388, the full width of the bottle's straight part,
 * so it seems to wrap around. The strip of light follows it and crosses both glass and label.
 */
const juice: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 92) +
  b.shape(
    'M258 206L342 206Q344 260 376 290Q388 304 388 330L388 438Q388 466 360 466L240 466Q212 466 212 438L212 330Q212 304 224 290Q256 260 258 206Z',
    b.round(main, 0.2),
  ) +
  b.box(250, 158, 100, 50, 12, b.round(accent, 0.12)) +
  b.line(
    'M262 172L262 198M280 172L280 198M300 172L300 198M320 172L320 198M338 172L338 198',
    mix(accent, -0.14),
    3,
  ) +
  b.box(212, 328, 176, 92, 0, '#fdf8ee') +
  b.oval(256, 374, 26, 26, b.ball(mix(main, -0.02))) +
  b.leaf(262, 350, 26, 50, '#7f9f62') +
  b.line('M300 360L364 360', mix(main, -0.36), 7) +
  b.line('M300 378L352 378M300 392L340 392', mix(main, -0.16), 4) +
  b.shine(228, 312, 130, 11, 0.4)

/** A bowl from the side, with what is in it. */
const inBowl = (b: Brush, { main, accent }: Colours, inside: string) =>
  b.shadow(300, 466, 150, 22) +
  b.shape('M116 288Q130 430 236 462L364 462Q470 430 484 288Z', b.round(mix(accent, 0.2), 0.12)) +
  b.line('M136 340Q300 372 464 340', main, 7, 'opacity=".75"') +
  b.oval(300, 288, 184, 52, mix(accent, 0.5)) +
  inside

/**
 * The contents are built before the bowl, as an argument, yet land last in the markup. That is
 * harmless because gradients are looked up by name, not by order. The broth is 18 units narrower
 * on each side than the opening, leaving a rim.
 */
const soup: Drawing = (b, colours) =>
  inBowl(
    b,
    colours,
    b.oval(300, 292, 166, 42, '#d9a65c') +
      b.line(
        'M176 290Q220 262 262 290T346 288T420 284M190 306Q240 284 286 308T380 304M214 320Q270 300 330 320',
        '#f6e2ae',
        9,
      ) +
      b.oval(238, 282, 42, 18, b.ball('#a8613f')) +
      b.oval(316, 272, 40, 17, b.ball('#98532f')) +
      b.oval(384, 292, 32, 20, b.ball('#fbf3e4')) +
      b.oval(386, 290, 15, 10, '#eda63a') +
      b.leaf(300, 314, 46, 62, '#7c9a56') +
      b.leaf(214, 312, 40, -64, '#8dab66'),
  )

/**
 * Slices are 40 units apart, and each turns about a point that moves with it, so they lean alike
 * instead of fanning out. The mound rises to y 208, above the rim's top at 236, which makes the
 * bowl look full.
 */
const meal: Drawing = (b, colours) =>
  inBowl(
    b,
    colours,
    b.shape('M140 290Q176 214 300 208Q424 214 460 290Q300 340 140 290Z', b.ball('#fbf6ea', 0.12)) +
      [0, 1, 2, 3]
        .map((at) =>
          b.turned(-16, 250 + at * 40, 262, b.box(232 + at * 40, 226, 30, 74, 12, b.round(colours.main))),
        )
        .join('') +
      b.leaf(196, 300, 64, 34, '#6f9450') +
      b.leaf(178, 296, 52, -8, '#86aa64') +
      b.oval(424, 276, 30, 24, b.ball('#fbf3e4')) +
      b.oval(425, 274, 14, 11, '#eda63a'),
  )

/**
 * The keys are the constants' own names, so renaming a drawing also renames its key.
 */
export const food = { tea, gaiwan, fruit, bread, honey, noodles, cake, pastry, juice, soup, meal }
