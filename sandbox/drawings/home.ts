/*
 * Draws things for the home as SVG strings, from a brush and a palette. Pieces are joined from
 * back to front: parts that join a body, such as handles and stems, often go first so the body
 * hides their ends, and gloss or small details go last. Repeated parts are drawn once in an
 * upright position and turned about a shared centre. A drawing keeps no state of its own, but its
 * gradients gather in the brush, whose defs must be read afterwards.
 */
import { mix, type Drawing } from './brush.ts'

/**
 * Separate from the constant of the same name among the food drawings, so a change here does not
 * reach those.
 */
const wood = '#c39a6b'

/**
 * The handle's ends lie under the body painted after it. The accent band reuses the body's lower
 * curve point for point, so no line of the main colour shows at the foot. Three shrinking ovals
 * then make the rim, the inner wall and the drink.
 */
const mug: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 118) +
  b.line('M388 288Q474 278 470 346Q466 408 384 400', b.round(mix(main, -0.06)), 25) +
  b.shape('M190 238L196 408Q200 466 262 466L326 466Q388 466 392 408L398 238Z', b.round(main)) +
  b.shape(
    'M195 392L196 408Q200 466 262 466L326 466Q388 466 392 408L393 392Q294 414 195 392Z',
    b.round(accent),
  ) +
  b.oval(294, 238, 104, 25, mix(main, 0.28)) +
  b.oval(294, 240, 93, 19, mix(main, -0.32)) +
  b.oval(294, 246, 84, 13, '#9c6238') +
  b.oval(276, 243, 40, 5, '#fff', 'opacity=".18"') +
  b.shine(212, 276, 96) +
  b.line('M266 196Q250 172 268 150T262 108M318 200Q304 176 322 156T316 122', '#fff', 9, 'opacity=".6"')

/**
 * Handle and spout run a little way into the body and so must come before it. The lid follows the
 * body, and the thin line at its lower edge separates two nearly equal colours.
 */
const teapot: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 148) +
  b.line('M404 300Q494 268 484 352Q476 418 396 412', b.round(mix(main, -0.08)), 22) +
  b.shape(
    'M206 338Q158 330 140 262Q134 244 112 246Q128 226 162 232Q184 288 226 296Z',
    b.round(mix(main, 0.04)),
  ) +
  b.shape(
    'M170 370Q172 268 300 264Q428 268 430 370Q428 466 338 466L262 466Q172 466 170 370Z',
    b.round(main),
  ) +
  b.shape('M226 278Q240 234 300 232Q360 234 374 278Q300 294 226 278Z', b.round(mix(main, 0.1))) +
  b.oval(300, 218, 21, 19, b.ball(accent)) +
  b.line('M226 280Q300 296 374 280', mix(main, -0.22), 4, 'opacity=".6"') +
  b.shape('M204 340Q212 302 248 292Q224 322 220 366Q206 362 204 340Z', '#fff', 'opacity=".26"') +
  b.leaf(318, 404, 62, 42, mix(main, 0.26)) +
  b.leaf(318, 404, 50, -22, mix(main, 0.2))

/**
 * The glow goes before even the shadow, so it lights the background and not the lamp. Its opacity
 * falls from 0.75 in the middle to 0.315 at just over half way and to 0 at the edge. The pale
 * underside shares the shade's lower curve, so the two edges meet exactly.
 */
const lamp: Drawing = (b, { main, accent }) =>
  b.oval(300, 270, 250, 220, b.glow('#ffe9b8', 0.75)) +
  b.shadow(300, 466, 96) +
  b.shape(
    'M268 296Q290 390 242 452Q238 466 262 466L338 466Q362 466 358 452Q310 390 332 296Z',
    b.round(accent),
  ) +
  b.shape('M152 296Q158 150 300 148Q442 150 448 296Q300 336 152 296Z', b.round(main)) +
  b.shape('M152 296Q300 268 448 296Q300 336 152 296Z', '#fff1cc') +
  b.oval(300, 302, 56, 11, '#fff') +
  b.shape('M186 270Q196 192 262 172Q214 212 208 274Z', '#fff', 'opacity=".3"')

/**
 * Only the main colour is used; the frame is always wood. The back legs are darker and come first,
 * then the backrest and seat, and the front legs and arms last.
 */
const chair: Drawing = (b, { main }) =>
  b.shadow(300, 468, 168, 20) +
  b.line('M230 370L214 452M370 370L386 452', b.round(mix(wood, -0.2)), 14) +
  b.line('M196 250L184 356M404 250L416 356', b.round(wood), 15) +
  b.box(190, 128, 220, 178, 66, b.round(main)) +
  b.line('M300 146L300 290M244 144L248 290M356 144L352 290', mix(main, -0.14), 4, 'opacity=".55"') +
  b.box(172, 300, 256, 62, 30, b.tall(mix(main, 0.1), 0.12)) +
  b.line('M190 336Q300 350 410 336', mix(main, -0.16), 4, 'opacity=".5"') +
  b.box(176, 356, 248, 16, 8, b.round(wood)) +
  b.line('M190 372L170 466M410 372L430 466', b.round(wood), 16) +
  b.line('M152 262Q160 244 192 250M448 262Q440 244 408 250', b.round(wood), 18) +
  b.line('M152 262L166 356M448 262L434 356', b.round(wood), 13)

/**
 * The outline is used twice: filled at first, then as a stroke after the stripes, to cover their
 * ends with a seam. Tassels are drawn pointing up from a corner and turned outwards: at 454, 186
 * with 45 degrees the tip moves to about 471, 169. All of this sits inside the group tilted by -5.
 */
const cushion: Drawing = (b, { main, accent }) =>
  b.shadow(300, 464, 176, 22) +
  b.turned(
    -5,
    300,
    320,
    b.shape('M146 186Q300 216 454 186Q434 322 456 458Q300 432 144 458Q166 322 146 186Z', b.ball(main, 0.14)) +
      b.line(
        'M208 208Q222 320 206 438M254 212Q262 320 252 434M346 212Q338 320 348 434M392 208Q378 320 394 438',
        accent,
        9,
        'opacity=".85"',
      ) +
      b.line('M300 214L300 434', accent, 22, 'opacity=".85"') +
      b.line(
        'M146 186Q300 216 454 186Q434 322 456 458Q300 432 144 458Q166 322 146 186Z',
        mix(main, -0.14),
        5,
      ) +
      [
        [146, 186, -45],
        [454, 186, 45],
        [456, 458, 135],
        [144, 458, 225],
      ]
        .map(([x, y, angle]) =>
          b.turned(
            angle!,
            x!,
            y!,
            b.line(
              `M${x} ${y}L${x} ${y! - 24}M${x! - 5} ${y! - 6}L${x! - 9} ${y! - 24}M${x! + 5} ${y! - 6}L${x! + 9} ${y! - 24}`,
              accent,
              5,
            ),
          ),
        )
        .join(''),
  )

/**
 * Stems begin at y 280, below the mouth at 262, and the vase painted later hides their feet. The
 * vase itself is a fixed cream colour, so the palette shows in the flowers and in the two thin
 * bands.
 */
const vase: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 88) +
  b.line(
    'M292 280Q282 190 236 132M304 280Q310 180 304 96M312 280Q330 200 376 144M300 280Q262 230 204 214M308 280Q350 238 402 232',
    '#7b9069',
    6,
  ) +
  b.leaf(272, 210, 70, -62) +
  b.leaf(330, 214, 66, 58) +
  b.leaf(292, 170, 56, -34, '#90a982') +
  b.leaf(352, 178, 52, 80, '#90a982') +
  b.bloom(232, 122, 44, accent) +
  b.bloom(306, 92, 50, main) +
  b.bloom(384, 138, 42, mix(accent, 0.1)) +
  b.daisy(198, 206, 34) +
  b.daisy(410, 226, 32) +
  b.shape(
    'M264 262Q276 308 240 336Q196 372 200 414Q206 466 262 466L338 466Q394 466 400 414Q404 372 360 336Q324 308 336 262Z',
    b.round('#f3ece0', 0.12),
  ) +
  b.oval(300, 262, 36, 9, '#b7a894') +
  b.line('M206 392Q300 410 394 392', mix(main, 0.1), 5, 'opacity=".7"') +
  b.line('M203 404Q300 422 397 404', mix(main, 0.1), 3, 'opacity=".5"') +
  b.shine(226, 366, 60, 11, 0.6)

const towel: Drawing = (b, { main, accent }) => {
  // The inset narrows a towel from both sides at once: with 14 it runs from 154 to 446, a width of
  // 292. Its crease, curl and stripes shift by the same amount and stay within it.
  const fold = (y: number, hex: string, inset = 0) =>
    b.box(140 + inset, y, 320 - inset * 2, 70, 34, b.tall(hex, 0.12)) +
    b.line(`M${176 + inset} ${y + 36}L${452 - inset} ${y + 36}`, mix(hex, -0.2), 3, 'opacity=".6"') +
    b.line(
      `M${430 - inset} ${y + 20}Q${414 - inset} ${y + 36} ${430 - inset} ${y + 52}`,
      mix(hex, -0.16),
      3,
      'opacity=".55"',
    ) +
    b.box(206 + inset, y, 18, 70, 0, mix(hex, 0.3), 'opacity=".6"') +
    b.box(232 + inset, y, 6, 70, 0, mix(hex, 0.3), 'opacity=".6"')
  // The steps of 70 match a towel's height, so the pile has no gaps and ends at y 466. Growing
  // insets make it taper towards the top.
  return (
    b.shadow(300, 464, 176, 22) +
    fold(396, main) +
    fold(326, accent, 6) +
    fold(256, mix(main, 0.3), 14) +
    b.turned(
      -8,
      300,
      236,
      b.leaf(250, 246, 96, 74, '#8ba07c', 0.2) + b.leaf(268, 244, 74, 40, '#9db190', 0.2),
    )
  )
}

/**
 * As with the lamp, the glow lies behind everything. The wick is drawn before the flame and its
 * tip at y 238 just meets the flame's lowest point at 239, so changing one means changing the
 * other.
 */
const candle: Drawing = (b, { main, accent }) =>
  b.oval(300, 206, 170, 160, b.glow('#ffdf9a', 0.75)) +
  b.shadow(300, 466, 100) +
  b.box(204, 254, 192, 212, 24, b.round(mix(main, 0.06))) +
  b.oval(300, 264, 94, 21, mix(main, 0.42)) +
  b.oval(300, 268, 84, 15, mix(main, 0.22)) +
  b.line('M300 268L300 238', '#4c3a2e', 5) +
  b.shape('M300 156Q332 204 318 228Q300 250 282 228Q268 204 300 156Z', '#f6b545') +
  b.shape('M300 186Q316 212 309 226Q300 238 291 226Q284 212 300 186Z', '#fff3cd') +
  b.box(240, 326, 120, 92, 4, mix(accent, 0.45)) +
  b.line('M268 352L332 352', mix(main, -0.3), 5) +
  b.line('M276 372L324 372M284 390L316 390', mix(main, -0.1), 3) +
  b.shine(218, 296, 130)

const basket: Drawing = (b, { main, accent }) => {
  const cane = '#cda673'
  // Eight curved rows suggest the weave, built beforehand and put in after the basket's wall.
  const rows = Array.from({ length: 8 }, (_, i) => {
    const y = 312 + i * 19
    // Moves both ends inwards to follow the sloping sides: the first row runs from 176 to 424, the
    // last from 199.8 to 400.2.
    const inset = i * 3.4
    // A dash and its gap make 28, so an offset of 14 on even rows shifts them by half a pattern
    // and the strands alternate.
    return b.line(
      `M${176 + inset} ${y}Q300 ${y + 14} ${424 - inset} ${y}`,
      mix(cane, -0.2),
      6,
      `stroke-dasharray="15 13" stroke-dashoffset="${i % 2 ? 0 : 14}" opacity=".65"`,
    )
  }).join('')
  // The cloth goes in first and the wall covers its lower edge. The rim then hides the seam
  // between the two, and the side handles lie over the wall.
  return (
    b.shadow(300, 466, 132) +
    b.shape('M188 296Q196 216 262 232Q300 184 352 222Q420 214 414 296Z', b.round(main, 0.14)) +
    b.line('M262 234Q278 262 270 292M352 224Q338 256 352 292', mix(main, -0.18), 4, 'opacity=".6"') +
    b.line('M402 282Q430 300 432 352', mix(accent, 0.1), 9) +
    b.shape('M164 288L436 288L404 440Q398 466 370 466L230 466Q202 466 196 440Z', b.round(cane)) +
    rows +
    b.line('M168 290Q300 308 432 290', mix(cane, 0.18), 15) +
    b.line(
      'M174 300Q132 300 140 346Q146 374 186 366M426 300Q468 300 460 346Q454 374 414 366',
      mix(cane, -0.12),
      11,
    )
  )
}

/**
 * Stacked from the plate upwards. The upper bowl's foot reaches y 400, below the lower bowl's rim
 * at 356, so it must be painted after that rim to look as if it stands inside.
 */
const bowl: Drawing = (b, { main, accent }) =>
  b.shadow(300, 462, 190, 24) +
  b.oval(300, 448, 186, 26, b.round(mix(accent, 0.1))) +
  b.oval(300, 442, 150, 16, mix(accent, -0.06)) +
  b.shape('M176 356Q190 446 256 450L344 450Q410 446 424 356Z', b.round(mix(main, -0.06))) +
  b.oval(300, 356, 124, 22, mix(main, 0.14)) +
  b.shape('M184 304Q196 396 258 400L342 400Q404 396 416 304Z', b.round(mix(main, 0.14))) +
  b.oval(300, 304, 116, 22, mix(main, 0.34)) +
  b.oval(300, 308, 103, 16, mix(main, -0.1)) +
  b.line('M196 340Q300 366 404 340', accent, 6, 'opacity=".8"') +
  b.turned(-20, 300, 280, b.line('M150 282L470 258M152 300L472 276', b.round(wood), 8))

/**
 * The side handles start just inside the body's edge, so the body has to follow them. The lid
 * overlaps the band by two units, and its knob goes on last.
 */
const pot: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 166, 24) +
  b.line(
    'M156 352Q112 340 118 374Q124 396 160 388M444 352Q488 340 482 374Q476 396 440 388',
    mix(main, -0.12),
    18,
  ) +
  b.shape('M150 318L450 318L440 420Q434 466 386 466L214 466Q166 466 160 420Z', b.round(main)) +
  b.box(142, 300, 316, 24, 12, b.round(mix(accent, 0.12))) +
  b.shape('M154 302Q166 224 300 220Q434 224 446 302Z', b.round(mix(main, 0.06))) +
  b.box(284, 194, 32, 28, 8, b.round(mix(accent, -0.2))) +
  b.oval(300, 192, 34, 13, b.round(accent)) +
  b.shape('M190 288Q204 246 264 236Q222 262 212 290Z', '#fff', 'opacity=".35"') +
  b.shine(180, 346, 74, 12, 0.3)

/**
 * Board and knife turn about different points: the board by -4 near its foot, so it stays on its
 * shadow, and the knife by 24 about its own middle. Blade, collar and handle overlap by two units,
 * which keeps the joints closed after turning.
 */
const knife: Drawing = (b, { main }) =>
  b.shadow(306, 466, 150, 22) +
  b.turned(
    -4,
    300,
    460,
    b.box(186, 116, 232, 350, 34, b.round(wood)) +
      b.line(
        'M226 150L226 440M262 180L262 452M306 140L306 448M350 170L350 430M384 146L384 440',
        mix(wood, -0.12),
        3,
        'opacity=".5"',
      ) +
      b.oval(302, 150, 18, 18, mix(wood, -0.4)),
  ) +
  b.turned(
    24,
    300,
    320,
    b.shape('M270 120Q342 196 338 334L274 334Z', b.round('#d5dade', 0.22)) +
      b.line('M276 140L280 330', '#fff', 4, 'opacity=".7"') +
      b.box(270, 332, 70, 16, 4, '#a9afb4') +
      b.box(280, 346, 42, 128, 18, b.round(main)) +
      b.oval(301, 380, 5, 5, '#e9dcc7') +
      b.oval(301, 432, 5, 5, '#e9dcc7'),
  )

const fan: Drawing = (b, { main, accent }) => {
  // Five copies of one blade, 72 degrees apart, all with their root at the hub's centre, 300, 236.
  const blades = [0, 72, 144, 216, 288]
    .map((angle) =>
      b.turned(
        angle,
        300,
        236,
        b.shape(
          'M300 236Q252 190 278 130Q328 136 336 182Q332 216 300 236Z',
          mix(accent, -0.04),
          'opacity=".92"',
        ),
      ),
    )
    .join('')
  // With 24 bars at 15 degrees the circle closes. They run from 36 to 128 units off the centre,
  // between the hub of radius 34 and the inner edge of the outer ring at 130.
  const bars = Array.from({ length: 24 }, (_, i) =>
    b.turned(i * 15, 300, 236, b.line('M300 200L300 108', mix(main, 0.2), 2.5, 'opacity=".75"')),
  ).join('')
  // Disc, blades, guard and hub share one centre, so moving the head means changing it in all of
  // them. The hub comes last to cover the blade roots.
  return (
    b.shadow(300, 466, 104) +
    b.shape('M284 350L316 350L322 446L278 446Z', b.round(mix(main, -0.05))) +
    b.shape(
      'M206 452Q212 424 300 424Q388 424 394 452Q394 466 376 466L224 466Q206 466 206 452Z',
      b.round(main),
    ) +
    b.oval(300, 446, 12, 5, accent) +
    b.oval(300, 236, 138, 138, b.ball(mix(main, 0.5), 0.12)) +
    blades +
    bars +
    `<circle cx="300" cy="236" r="136" fill="none" stroke="${main}" stroke-width="12"/><circle cx="300" cy="236" r="92" fill="none" stroke="${mix(main, 0.2)}" stroke-width="2.5" opacity=".8"/>` +
    b.oval(300, 236, 34, 34, b.ball(main))
  )
}

/**
 * The accent is not used. Stems start at y 344, under the pot's rim at 332, so the pot must follow
 * them.
 */
const plant: Drawing = (b, { main }) =>
  b.shadow(300, 466, 96) +
  b.line(
    'M300 344Q296 240 300 140M298 320Q260 250 212 214M302 320Q344 250 396 220M298 336Q240 300 186 304M302 336Q360 300 418 312',
    '#6c8460',
    6,
  ) +
  b.leaf(300, 210, 132, 0, '#7d9c74', 0.34) +
  b.leaf(232, 236, 118, -48, '#6f8f68', 0.34) +
  b.leaf(372, 240, 114, 46, '#86a47c', 0.34) +
  b.leaf(214, 308, 94, -84, '#89a780', 0.34) +
  b.leaf(392, 312, 92, 82, '#6f8f68', 0.34) +
  b.leaf(270, 296, 88, -22, '#93ae89', 0.34) +
  b.leaf(330, 300, 84, 24, '#7d9c74', 0.34) +
  b.shape('M212 346L388 346L370 444Q366 466 344 466L256 466Q234 466 230 444Z', b.round(main)) +
  b.box(202, 332, 196, 32, 12, b.round(mix(main, 0.1))) +
  b.shine(236, 378, 60)

const clock: Drawing = (b, { main, accent }) => {
  // Every third mark, starting at the top, is 18 long and 7 wide; the others are 8 long and 4
  // wide. Mark 3 turns by 90 degrees and lands on the right.
  const marks = Array.from({ length: 12 }, (_, i) =>
    b.turned(i * 30, 300, 306, b.line(`M300 194L300 ${i % 3 ? 202 : 212}`, mix(main, -0.3), i % 3 ? 4 : 7)),
  ).join('')
  // The thin hand takes the main colour when the accent equals the dial's, as it would vanish
  // otherwise; the test compares the exact text. All hands turn about 300, 306, the centre of the
  // dial and its marks. The long one points straight up and the short one about 117 degrees round,
  // close to four o'clock.
  return (
    b.shadow(300, 466, 132) +
    b.line('M214 430L194 462M386 430L406 462', b.round(wood), 20) +
    b.oval(300, 306, 156, 156, b.round(main)) +
    b.oval(300, 306, 130, 130, '#fbf7ef') +
    marks +
    b.line('M300 306L300 230', '#4b4038', 9) +
    b.line('M300 306L354 334', '#4b4038', 9) +
    b.line('M300 322L300 214', accent === '#fbf7ef' ? main : accent, 4, 'transform="rotate(-58 300 306)"') +
    b.oval(300, 306, 10, 10, '#4b4038') +
    b.shape('M176 262Q196 196 262 174Q212 214 200 280Z', '#fff', 'opacity=".28"')
  )
}

/**
 * The sticks begin at y 282, inside the neck, which is painted over their feet. The liquid has the
 * same sides and lower corners as the glass, so it fills the bottle up to y 362 without a gap.
 */
const diffuser: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 92) +
  b.line('M290 282L222 96M296 282L268 78M302 282L316 72M308 282L362 88M312 282L404 120', b.round(wood), 7) +
  b.box(208, 300, 184, 166, 28, b.round(mix(main, 0.5), 0.1)) +
  b.shape('M208 362L392 362L392 438Q392 466 364 466L236 466Q208 466 208 438Z', b.round(main)) +
  b.box(264, 262, 72, 44, 8, b.round(mix(main, 0.4), 0.1)) +
  b.box(256, 256, 88, 20, 8, b.round(mix(accent, -0.1))) +
  b.box(246, 350, 108, 76, 3, '#fcf8f0') +
  b.line('M272 374L328 374', '#5b4c40', 5) +
  b.line('M282 394L318 394M288 408L312 408', '#a4968a', 3) +
  b.shine(222, 324, 112, 11, 0.5)

/**
 * In the lying book the pages start 12 units in from the left but end flush at 454, which leaves a
 * spine on one side only. The upright one is layered as back cover, pages and front cover, each
 * slightly shifted so that the paper shows at the edge.
 */
const book: Drawing = (b, { main, accent }) =>
  b.shadow(304, 466, 170, 22) +
  b.box(146, 420, 308, 46, 8, b.tall(accent)) +
  b.box(158, 428, 296, 28, 4, '#f8f2e6') +
  b.turned(
    -7,
    300,
    420,
    b.box(206, 128, 208, 288, 12, mix(main, -0.24)) +
      b.box(212, 134, 196, 280, 6, '#f8f2e6') +
      b.box(196, 124, 200, 288, 12, b.round(main, 0.1)) +
      b.box(196, 124, 28, 288, 10, mix(main, -0.16), 'opacity=".6"') +
      b.box(248, 186, 112, 84, 3, mix(accent, 0.3)) +
      b.line('M270 212L338 212', mix(main, -0.3), 5) +
      b.line('M280 232L328 232M288 248L320 248', mix(main, -0.1), 3) +
      b.line('M372 126L372 410', mix(accent, -0.1), 8),
  )

/**
 * One handle goes before the body and one after it, which gives the bag its depth. The two patches
 * come later still, to cover the front handle's ends.
 */
const bag: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 150, 22) +
  b.line('M242 250Q236 110 300 108Q364 110 358 250', mix(main, -0.18), 14) +
  b.shape('M170 234L430 234L448 446Q448 466 428 466L172 466Q152 466 152 446Z', b.round(main, 0.1)) +
  b.line('M170 252L430 252', mix(main, -0.16), 3, 'stroke-dasharray="10 8" opacity=".7"') +
  b.line('M232 236Q222 100 300 96Q378 100 368 236', mix(main, 0.06), 15) +
  b.box(222, 232, 22, 44, 4, mix(main, -0.1)) +
  b.box(356, 232, 22, 44, 4, mix(main, -0.1)) +
  b.leaf(300, 420, 110, 0, accent) +
  b.leaf(300, 420, 92, -48, mix(accent, -0.08)) +
  b.leaf(300, 420, 92, 48, mix(accent, -0.08))

/**
 * The lid is 12 units wider than the box on each side. One ribbon runs from the lid's top at 246
 * to the foot at 466, so it needs no joint. The loops mirror each other about x 300, and the knot
 * hides where they meet.
 */
const gift: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 150, 22) +
  b.box(162, 288, 276, 178, 10, b.round(main)) +
  b.box(150, 246, 300, 58, 10, b.round(mix(main, 0.1))) +
  b.box(278, 246, 44, 220, 0, b.round(accent)) +
  b.shape('M300 246Q220 250 206 204Q208 166 252 176Q292 194 300 246Z', b.round(accent)) +
  b.shape('M300 246Q380 250 394 204Q392 166 348 176Q308 194 300 246Z', b.round(mix(accent, -0.08))) +
  b.oval(300, 240, 20, 16, b.ball(mix(accent, -0.06)))

/**
 * Twenty lines from x 159 to 444 divide the white keys. The dark keys sit on the same lines but
 * skip those where key % 7 is 2 or 6, which leaves groups of two and three, 15 in all. A skipped
 * key gives an empty string and adds nothing to the path. The stool comes near the end because it
 * stands in front.
 */
const piano: Drawing = (b, { main, accent }) =>
  b.shadow(300, 466, 176, 22) +
  b.box(150, 166, 300, 294, 12, b.round(mix(main, -0.06), 0.12)) +
  b.box(138, 152, 324, 22, 8, b.round(mix(main, 0.1), 0.14)) +
  b.box(196, 196, 208, 96, 8, b.tall(mix(main, 0.08), 0.1)) +
  b.box(232, 186, 64, 88, 3, '#fffaf0') +
  b.box(304, 186, 64, 88, 3, '#fffdf7') +
  b.line('M242 206L286 206M242 222L286 222M242 238L276 238M314 206L358 206M314 222L350 222', '#b9ab98', 3) +
  b.box(132, 300, 336, 16, 5, b.round(mix(main, -0.14), 0.12)) +
  b.box(144, 314, 312, 24, 3, '#fffdf7') +
  b.line(
    Array.from({ length: 20 }, (_, key) => `M${159 + key * 15} 316L${159 + key * 15} 336`).join(''),
    '#d6cdc0',
    2,
  ) +
  b.line(
    Array.from({ length: 20 }, (_, key) =>
      [2, 6].includes(key % 7) ? '' : `M${159 + key * 15} 317L${159 + key * 15} 327`,
    ).join(''),
    '#3b332d',
    6,
  ) +
  b.box(132, 338, 336, 18, 5, b.round(mix(main, -0.1), 0.12)) +
  b.box(142, 354, 18, 110, 4, b.round(mix(main, -0.16))) +
  b.box(440, 354, 18, 110, 4, b.round(mix(main, -0.16))) +
  b.line('M244 430L232 466M356 430L368 466', b.round(wood), 12) +
  b.box(222, 402, 156, 32, 14, b.tall(accent, 0.12)) +
  b.shine(164, 190, 96, 9, 0.3)

/**
 * Helpers and the wood colour stay private; only finished drawings are reachable, under their
 * constants' names.
 */
export const home = {
  piano,
  mug,
  teapot,
  lamp,
  chair,
  cushion,
  vase,
  towel,
  candle,
  basket,
  bowl,
  pot,
  knife,
  fan,
  plant,
  clock,
  diffuser,
  book,
  bag,
  gift,
}
