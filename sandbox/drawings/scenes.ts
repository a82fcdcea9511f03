/*
 * Turns a request (a name, a size, a text and options) into the text of one SVG picture. The table
 * at the end maps names to scene functions: one made by `product` for every entry of `things`,
 * plus a few composed scenes, while `plain` is exported on its own. A scene picks its colours
 * through `toneOf`, draws with a fresh `Brush`, and joins the parts in painting order, since later
 * markup covers earlier markup. Scenes that use a brush read its `defs` only after the drawing
 * calls are done, so whatever those calls add there is included. The same request leads to the
 * same choices, because nothing here uses chance or the clock.
 */
import { baby } from './baby.ts'
import { Brush, mix, type Colours, type Drawing } from './brush.ts'
import { care } from './care.ts'
import { flowers } from './flowers.ts'
import { food } from './food.ts'
import { home } from './home.ts'
import { icons } from './icons.ts'
import { isTone, tones } from './tones.ts'

/** Everything that the shops sell, by the name of its drawing. */
const things = { ...home, ...food, ...care, ...baby, ...flowers }
/**
 * Lets the compiler check the names used in the still lifes; names that arrive in a request are
 * plain strings and need a fallback at run time.
 */
type Thing = keyof typeof things

/**
 * `w` and `h` set the size of the finished picture. An empty `text` is meaningful: banners then
 * centre the thing, and logos show the flower alone. `option` gives undefined for a key that is
 * absent.
 */
interface Request {
  name: string
  w: number
  h: number
  text: string
  option: (key: string) => string | undefined
}

export type Scene = (request: Request) => string

const font = `font-family="'PingFang SC','Noto Sans SC','Noto Sans CJK SC','Source Han Sans SC',sans-serif"`

/**
 * All signs are replaced in one pass, so the "&" of a new reference is not escaped again: "a&b"
 * becomes "a&#38;b". The apostrophe stays as it is, which suits text between tags and attributes
 * in double quotes.
 */
const escape = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

/**
 * With `view` left out, one drawing unit is one unit of the picture's size. Scenes drawn on a
 * fixed grid pass their own view, such as 600 by 600, and the viewer then scales it evenly and
 * centres it when the proportions differ.
 */
const svg = (w: number, h: number, body: string, view = `0 0 ${w} ${h}`) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${w}" height="${h}" viewBox="${view}">${body}</svg>`

/**
 * A known tone name gives that tone. Any other name is added up by its letters and wrapped to the
 * list, so it keeps its colours between calls: "ab" is 97 + 98 = 195, which among eight tones
 * would pick index 3. Adding or reordering tones recolours such names.
 */
const toneOf = (name: string): Colours => {
  if (isTone(name)) return tones[name]
  const all = Object.values(tones)
  return all[[...name].reduce((sum, letter) => sum + letter.codePointAt(0)!, 0) % all.length]!
}

/**
 * Finds the tone by its `main` colour and steps three places on, wrapping at the end, so that a
 * companion differs from the thing beside it. That needs a list of more than three tones, with no
 * `main` used twice.
 */
const nextTone = (colours: Colours): Colours => {
  const all = Object.values(tones)
  const at = all.findIndex(({ main }) => main === colours.main)
  return all[(at + 3) % all.length]!
}

/** The quiet sweep that every product stands on. */
const ground = (b: Brush, { wall, floor }: Colours) => {
  const sweep = `<linearGradient id="sweep" x2="0" y2="1"><stop stop-color="${mix(wall, 0.3)}"/><stop offset=".6" stop-color="${wall}"/><stop offset=".76" stop-color="${mix(floor, 0.08)}"/><stop offset="1" stop-color="${mix(floor, 0.2)}"/></linearGradient>`
  return `<defs>${sweep}</defs><rect width="600" height="600" fill="url(#sweep)"/>${b.oval(170, 130, 330, 290, b.glow('#ffffff', 0.55))}`
}

/**
 * Scales `inner` so that its point (x, y) lands in the middle of the 600 grid. For scale 1.7 about
 * (300, 300) the shift is 300 - 510 = -210, and 300 * 1.7 - 210 is 300 again.
 */
const around = (scale: number, x: number, y: number, inner: string) =>
  `<g transform="translate(${300 - x * scale} ${300 - y * scale}) scale(${scale})">${inner}</g>`

/** One thing, seen in four ways: whole, close, together with a second one, and at home. */
const product =
  (thing: Drawing): Scene =>
  ({ name, w, h, option }) => {
    const b = new Brush()
    const colours = toneOf(name)
    const seen = () => thing(b, colours)
    // The views are functions so that only the chosen one draws; otherwise the brush would be used
    // for pictures that are not shown.
    const views: Record<string, () => string> = {
      close: () => around(1.7, 300, 300, seen()),
      // The second thing comes first in the markup and so stands behind, a little smaller and in
      // another tone.
      pair: () => b.placed(-10, 62, 0.74, thing(b, nextTone(colours))) + b.placed(140, 92, 0.84, seen()),
      home: () =>
        b.shape('M40 0L230 0L330 420L140 420ZM262 0L452 0L552 420L362 420Z', '#fff', 'opacity=".34"') +
        b.line('M0 426L600 426', mix(colours.floor, -0.08), 3, 'opacity=".5"') +
        b.placed(340, 176, 0.54, home.plant(b, nextTone(colours))) +
        b.placed(-10, 76, 0.86, seen()),
    }
    // A request without a view shows the whole thing, slightly enlarged.
    const body = (views[option('view') ?? ''] ?? (() => around(1.14, 300, 302, seen())))()
    const back = ground(b, colours)
    return svg(w, h, b.defs + back + body, '0 0 600 600')
  }

/**
 * Splits "thing.tone": "tea.moss" is the tea in moss. Without a tone it is sand, and a thing that
 * is not in the table becomes the vase, so a drawing always comes back.
 */
const thingOf = (name: string): [Drawing, Colours] => {
  const [thing = '', tone = ''] = name.split('.')
  return [(things as Record<string, Drawing>)[thing] ?? things.vase, toneOf(tone || 'sand')]
}

/**
 * `y` is the baseline of the first line, and each further line sits 1.28 sizes lower: at y 100 and
 * size 50 the baselines are 100, 164 and 228. The text is escaped, but `more` is inserted as it
 * stands, so it must be well-formed attributes.
 */
const lines = (text: string, x: number, y: number, size: number, colour: string, more = '') =>
  text
    .split('|')
    .map(
      (line, i) =>
        `<text x="${x}" y="${y + i * size * 1.28}" font-size="${size}" fill="${colour}" ${font} ${more}>${escape(line)}</text>`,
    )
    .join('')

/**
 * A headline beside or above a thing; "|" breaks the line. `sub` is the smaller line, `button` a label on a pill.
 * `inset` ("left,top,right,bottom") leaves an empty edge around rounded corners, for blocks that know no gaps.
 */
const banner: Scene = (request) => {
  // Parts that are not numbers count as 0. Fewer than four parts, as when the option is absent,
  // mean no inset at all, and the banner fills the whole picture.
  const edges = (request.option('inset') ?? '').split(',').map((edge) => Number(edge) || 0)
  if (edges.length < 4) return svg(request.w, request.h, bannerBody(request))
  const [left, top, right, bottom] = edges as [number, number, number, number]
  // The body is laid out for the size of the card, not of the picture. An inset of "20,0,20,0" on
  // 750 by 300 gives a card of 710 by 300, moved 20 to the right.
  const [w, h] = [request.w - left - right, request.h - top - bottom]
  // The clip starts at 0,0 because it is measured in the coordinates of the group that uses it,
  // which are already moved by `left` and `top`.
  const clip = `<clipPath id="card"><rect width="${w}" height="${h}" rx="20"/></clipPath>`
  const card = `<g transform="translate(${left} ${top})" clip-path="url(#card)">${bannerBody({ ...request, w, h })}</g>`
  return svg(request.w, request.h, clip + card)
}

function bannerBody({ name, w, h, text, option }: Request) {
  const b = new Brush()
  const [thing, colours] = thingOf(name)
  const dark = mix(colours.main, -0.62)
  const soft = mix(colours.main, -0.4)
  const wide = w / h > 1.35
  // The thing's square may be larger than the room it has, so its margins run off the edge. At 800
  // by 400 it is 424 wide and starts near y 6, which leaves about 30 below the picture.
  const side = wide ? h * 1.06 : Math.min(w, h) * 0.78
  const x = !text ? (w - side) / 2 : wide ? w - side * 1.02 : w - side * 0.92
  const y = wide ? h - side * 0.93 : h - side * 0.88
  const strip = w / h > 3
  // Pictures are drawn at a third of their size: smaller words could not be read.
  const least = w > 400 ? 46 : 0
  // For 750 by 300 the wide rule gives the smaller of 40.5 and 51, and the floor then lifts 40.5
  // to 46. A strip takes its size from the height alone.
  const size = Math.max(strip ? h * 0.19 : wide ? Math.min(h * 0.135, w * 0.068) : w * 0.115, least)
  const left = wide ? h * 0.13 : w * 0.08
  const top = strip ? h * 0.49 : wide ? h * 0.36 : w * 0.08 + size
  const sub = option('sub') ?? ''
  const button = option('button') ?? ''
  // Baseline of the last headline line. The smaller line and the pill are placed from here, so
  // each "|" pushes both down; the factor 1.28 must stay equal to the one in `lines`.
  const under = top + (text.split('|').length - 1) * size * 1.28
  const small = Math.max(size * 0.52, least * 0.7)
  const pill = under + small * 3.1
  const back = `<defs><linearGradient id="back" x2="1" y2="1"><stop stop-color="${mix(colours.wall, 0.25)}"/><stop offset="1" stop-color="${colours.floor}"/></linearGradient></defs><rect width="${w}" height="${h}" fill="url(#back)"/>`
  const disc = b.oval(
    x + side / 2,
    y + side * 0.46,
    side * 0.46,
    side * 0.46,
    mix(colours.wall, 0.55),
    'opacity=".75"',
  )
  const drawn = b.placed(x, y, side / 600, thing(b, colours))
  // The pill allows one `small` of width per character plus 1.9 for its ends: four characters at
  // 20 make it 118 wide. An empty `button` adds nothing.
  const words =
    lines(text, left, top, size, dark, 'font-weight="700"') +
    lines(sub, left, under + small * 1.75, small, soft) +
    (button &&
      `<rect x="${left}" y="${pill}" width="${small * (button.length + 1.9)}" height="${small * 1.9}" rx="${small}" fill="${mix(colours.main, -0.22)}"/>` +
        lines(button, left + small * 0.95, pill + small * 1.31, small * 0.96, '#fff'))
  return b.defs + back + disc + drawn + words
}

/** Still lifes, back to front: thing, colour, middle, foot and size. */
const stills: Record<string, { tone: string; things: [Thing, string, number, number, number][] }> = {
  home: {
    tone: 'clay',
    things: [
      ['lamp', 'honey', 780, 1530, 1.1],
      ['chair', 'clay', 400, 1610, 1.5],
      ['plant', 'cream', 880, 1690, 0.95],
      ['cushion', 'sand', 640, 1740, 0.62],
    ],
  },
  tea: {
    tone: 'sage',
    things: [
      ['tea', 'moss', 770, 1530, 1.1],
      ['teapot', 'sage', 430, 1620, 1.5],
      ['gaiwan', 'sage', 770, 1740, 0.95],
      ['pastry', 'honey', 330, 1800, 0.8],
    ],
  },
  flower: {
    tone: 'blush',
    things: [
      ['vase', 'blush', 520, 1590, 1.7],
      ['gift', 'blush', 830, 1680, 0.9],
      ['candle', 'cream', 220, 1690, 0.8],
      ['perfume', 'lilac', 500, 1790, 0.7],
    ],
  },
  advert: {
    tone: 'honey',
    things: [
      ['bouquet', 'clay', 710, 1580, 1.55],
      ['basket', 'sage', 350, 1650, 1.35],
      ['honey', 'honey', 830, 1760, 0.95],
      ['fruit', 'honey', 500, 1810, 0.85],
    ],
  },
}

/** A whole screen for the first run and for the start-up advert: a still life under an arch. */
const guide: Scene = ({ name, w, h, text, option }) => {
  const b = new Brush()
  // A name without a still life falls back to the home one.
  const still = stills[name] ?? stills.home!
  const colours = toneOf(still.tone)
  const dark = mix(colours.main, -0.55)
  // Only the full-width comma divides the headline, and anything after a second one is dropped.
  const [first = '', second = ''] = text.split('，')
  const arch = 'M140 1560L140 1040Q140 640 540 640Q940 640 940 1040L940 1560Z'
  const back = `<defs><linearGradient id="back" x2="0" y2="1"><stop stop-color="${mix(colours.wall, 0.35)}"/><stop offset="1" stop-color="${colours.wall}"/></linearGradient><linearGradient id="arch" x2="0" y2="1"><stop stop-color="${mix(colours.main, 0.42)}"/><stop offset="1" stop-color="${mix(colours.main, 0.68)}"/></linearGradient></defs><rect width="1080" height="2000" fill="url(#back)"/>`
  const room =
    b.shape(arch, 'url(#arch)') +
    b.oval(540, 860, 420, 330, b.glow('#ffffff', 0.4)) +
    b.shape('M0 1470Q540 1430 1080 1470L1080 2000L0 2000Z', mix(colours.floor, 0.12)) +
    b.shape('M0 1470Q540 1430 1080 1470L1080 1482Q540 1442 0 1482Z', '#fff', 'opacity=".4"')
  // The point (300, 465) of each drawing is put at its middle and foot, whatever the size, so
  // things stand on their given line. The lamp at size 1.1 starts at 780 - 330 = 450 and 1530 -
  // 511.5 = 1018.5. The order of the list decides what covers what.
  const objects = still.things
    .map(([thing, tone, middle, foot, size]) =>
      b.placed(middle - 300 * size, foot - 465 * size, size, things[thing](b, toneOf(tone))),
    )
    .join('')
  // Without a second headline line the smaller line moves up from 548 to 440 to close the gap. An
  // empty `sub` stays empty; only an absent one gets the default.
  const words =
    `<g text-anchor="middle">` +
    lines(first, 540, 330, 84, dark, 'font-weight="700" letter-spacing="6"') +
    lines(second, 540, 450, second.length > 8 ? 62 : 84, dark, 'font-weight="700" letter-spacing="6"') +
    lines(
      option('sub') ?? '木棉里生活',
      540,
      second ? 548 : 440,
      38,
      mix(colours.main, -0.3),
      'letter-spacing="14"',
    ) +
    `</g>`
  return svg(w, h, b.defs + back + room + objects + words, '0 0 1080 2000')
}

/** A shop seen from the street, its name on the sign. */
const front: Scene = ({ name, w, h, text }) => {
  const b = new Brush()
  const colours = toneOf(name)
  const { main } = colours
  // Ten stripes of 46 run from 70 to 530, exactly the width of the shop wall below; change the
  // count or the width only together with that box.
  const stripes = Array.from({ length: 10 }, (_, i) => {
    const x = 70 + i * 46
    const hex = i % 2 ? '#fdf7ee' : main
    return b.shape(`M${x} 208L${x + 46} 208L${x + 46} 278Q${x + 23} 306 ${x} 278Z`, b.tall(hex, 0.08))
  }).join('')
  // The stripes are added after window and door because their rounded ends reach down to 292 and
  // must hang over both frames, which start at 290 and 286.
  const body =
    `<rect width="600" height="600" fill="${mix(colours.wall, 0.1)}"/>` +
    b.box(0, 516, 600, 84, 0, b.tall(mix(colours.floor, -0.04), 0.08)) +
    b.box(70, 96, 460, 424, 10, b.tall(mix(main, 0.62), 0.06)) +
    b.box(58, 82, 484, 26, 8, mix(main, -0.14)) +
    b.box(106, 126, 388, 66, 10, mix(main, -0.4)) +
    `<text x="300" y="171" text-anchor="middle" font-size="${text.length > 7 ? 34 : 40}" font-weight="600" letter-spacing="3" fill="#fff6e6" ${font}>${escape(text)}</text>` +
    b.box(96, 290, 236, 186, 8, mix(main, -0.3)) +
    b.box(106, 300, 216, 166, 4, b.tall('#fbeecb', 0.12)) +
    b.line('M214 300L214 466M106 386L322 386', mix(main, -0.3), 5) +
    b.placed(112, 306, 0.15, things.teapot(b, colours)) +
    b.placed(222, 304, 0.15, things.vase(b, toneOf('blush'))) +
    b.placed(110, 386, 0.14, things.basket(b, toneOf('sand'))) +
    b.placed(226, 386, 0.14, things.tea(b, toneOf('sage'))) +
    b.box(366, 286, 124, 234, 8, mix(main, -0.3)) +
    b.box(378, 298, 100, 150, 4, b.tall('#f7e7c2', 0.1)) +
    b.box(396, 340, 64, 34, 6, '#fffaf0') +
    b.line('M410 357L446 357', mix(main, -0.2), 6) +
    b.oval(386, 470, 6, 6, '#f2d9a0') +
    stripes +
    b.placed(482, 372, 0.27, things.plant(b, toneOf('clay'))) +
    b.placed(-22, 372, 0.27, things.plant(b, toneOf('cream')))
  return svg(w, h, b.defs + body, '0 0 600 600')
}

const skins = ['#f3cfb3', '#eec2a2', '#f6d8c2']
const hairs = ['#3b2f2a', '#54392b', '#2f2d33', '#6b4a35']

/** A portrait that follows from the name. */
const avatar: Scene = ({ name, w, h }) => {
  const b = new Brush()
  // Unlike a plain sum, this depends on the order of the letters. "a" gives 7 * 31 + 97 = 314,
  // hence skin 2, hair 2 and, being even, long hair. Changing the length of either colour list
  // changes the portraits of existing names.
  const seed = [...name].reduce((sum, letter) => (sum * 31 + letter.codePointAt(0)!) % 997, 7)
  const colours = toneOf(name)
  const skin = skins[seed % skins.length]!
  const hair = hairs[seed % hairs.length]!
  const long = seed % 2 === 0
  // Long hair is drawn in two parts: the back before shoulders and face, the fringe after them.
  const body =
    `<rect width="600" height="600" fill="${mix(colours.main, 0.52)}"/>` +
    (long ? b.shape('M150 300Q140 120 300 114Q460 120 450 300L462 470L138 470Z', b.round(hair, 0.1)) : '') +
    b.shape('M84 600Q92 452 230 432L370 432Q508 452 516 600Z', b.round(colours.main)) +
    b.box(256, 360, 88, 106, 40, mix(skin, -0.08)) +
    b.oval(300, 282, 114, 126, b.ball(skin, 0.08)) +
    (long
      ? b.shape(
          'M180 300Q170 148 300 140Q430 148 420 300Q410 220 350 196Q270 248 204 224Q186 250 180 300Z',
          b.round(hair, 0.12),
        )
      : b.shape(
          'M176 268Q160 130 300 122Q440 130 424 268Q412 206 366 190Q300 214 226 192Q190 210 176 268Z',
          b.round(hair, 0.12),
        )) +
    b.oval(258, 290, 10, 12, '#3b2f2a') +
    b.oval(342, 290, 10, 12, '#3b2f2a') +
    b.oval(232, 326, 20, 12, '#e88f7c', 'opacity=".4"') +
    b.oval(368, 326, 20, 12, '#e88f7c', 'opacity=".4"') +
    b.line('M274 344Q300 366 326 344', '#9c4f40', 8)
  return svg(w, h, b.defs + body, '0 0 600 600')
}

/** The kapok flower of the tenant, or a brand's name in its own colour, which survives a crop to half its height. */
const logo: Scene = ({ name, w, h, text }) => {
  const b = new Brush()
  const colours = toneOf(name)
  // One petal, pointing up from the centre, is repeated every 72 degrees.
  const petals = [0, 72, 144, 216, 288]
    .map((angle) =>
      b.turned(
        angle,
        300,
        300,
        b.shape(
          'M300 296Q214 232 244 150Q272 112 300 138Q328 112 356 150Q386 232 300 296Z',
          text ? colours.main : '#fff6ea',
        ),
      ),
    )
    .join('')
  const flower = petals + b.oval(300, 300, 30, 30, text ? '#fff' : colours.main)
  // With a text, flower and name both stay between 150 and 450, the middle half of the height. Up
  // to four characters are set at 100; eight shrink to 57.5 so that the name keeps within the
  // width.
  const body = text
    ? `<rect width="600" height="600" fill="#fffdfa"/>${b.placed(192, 118, 0.36, flower)}<text x="300" y="424" text-anchor="middle" font-size="${Math.min(100, 460 / text.length)}" font-weight="700" letter-spacing="6" fill="${mix(colours.main, -0.45)}" ${font}>${escape(text)}</text>`
    : `<rect width="600" height="600" rx="130" fill="${b.tall(colours.main, 0.1)}"/>${flower}`
  return svg(w, h, b.defs + body, '0 0 600 600')
}

/** A line icon: `color` and `ground` are hexadecimal without "#"; without a ground it is transparent. */
const icon: Scene = ({ name, w, h, option }) => {
  // Accepts exactly six hexadecimal digits and otherwise gives undefined, so other option text
  // does not reach the markup and the defaults apply.
  const hex = (key: string) => /^[0-9a-f]{6}$/i.exec(option(key) ?? '')?.[0]
  const back = hex('ground')
  const colour = `#${hex('color') ?? '5c544d'}`
  // `filled` counts as set for any non-empty value, even "0". An unknown name draws the `more`
  // icon.
  const path = `<path d="${icons[name] ?? icons.more}" fill="${option('filled') ? mix(colour, 0.78) : 'none'}" stroke="${colour}" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round"/>`
  // On a ground the 24-unit icon grows to 26.4 and is centred in 48: (48 - 26.4) / 2 = 10.8.
  return svg(
    w,
    h,
    back
      ? `<rect width="48" height="48" rx="17" fill="#${back}"/><g transform="translate(10.800 10.800) scale(1.1)">${path}</g>`
      : path,
    back ? '0 0 48 48' : '0 0 24 24',
  )
}

/** Any other name gives its text on a plain ground. */
export const plain: Scene = ({ name, w, h, text }) => {
  // The type is a ninth of the shorter side, so 300 by 180 gives 20. The text stays on one line,
  // since "|" is not split here.
  const colours = toneOf(name)
  return svg(
    w,
    h,
    `<rect width="${w}" height="${h}" fill="${colours.wall}"/><text x="50%" y="50%" text-anchor="middle" dominant-baseline="middle" font-weight="600" font-size="${Math.round(Math.min(w, h) / 9)}" fill="${mix(colours.main, -0.4)}" ${font}>${escape(text)}</text>`,
  )
}

/**
 * The composed scenes come after the things, so they would win over a thing of the same name.
 */
export const scenes: Record<string, Scene> = {
  ...Object.fromEntries(Object.entries(things).map(([name, thing]) => [name, product(thing)])),
  banner,
  guide,
  front,
  avatar,
  logo,
  icon,
}
