/*
 * Draws an invented face photo as SVG, and separately a map of its red areas as a Base64 image.
 * Both use the same 1080 by 1440 coordinates, and the outlines of face, eyes and mouth are written
 * out in each, so moving a feature in one means moving it in the other. The map works pixel by
 * pixel, choosing an index into a fixed palette.
 */
import { Brush, mix } from './brush.ts'
import { png } from './png.ts'

/** A photo, as the phone's camera takes it, of a face that fills it well. */
export const photo = { width: 1080, height: 1440 }
/** From the brows to the chin. */
export const faceArea = { left: 250, top: 620, width: 580, height: 530 }

/**
 * Centre and radius in photo pixels. The radius is scaled by kind: an acne mark of 10 gets a glow
 * of 20 around a core of 8.
 */
export interface Mark {
  x: number
  y: number
  r: number
}
export interface Marks {
  spots: Mark[]
  moles: Mark[]
  acne: Mark[]
  closed: Mark[]
}

const skin = '#efc5a5'
const hair = '#3a2c27'

/**
 * The glint and lid keep the same offsets for both eyes rather than being mirrored, so the light
 * comes from one side.
 */
const eye = (b: Brush, x: number) =>
  b.shape(`M${x - 58} 700Q${x} 652 ${x + 58} 700Q${x} 734 ${x - 58} 700Z`, '#fffaf5') +
  b.oval(x, 696, 24, 25, '#4a3327') +
  b.oval(x, 696, 11, 11, '#1d1411') +
  b.oval(x - 8, 688, 6, 6, '#fff') +
  b.line(`M${x - 62} 700Q${x} 646 ${x + 62} 696`, '#2e211c', 7) +
  b.line(`M${x - 50} 738Q${x} 756 ${x + 50} 736`, mix(skin, -0.16), 5, 'opacity=".7"')

/** The photo of somebody with these marks on the skin. */
export function face({ spots, moles, acne, closed }: Marks): string {
  // A new brush for each call keeps other pictures' gradients out, and the body must be built
  // before defs is read below.
  const b = new Brush()
  const dots = (marks: Mark[], draw: (mark: Mark) => string) => marks.map(draw).join('')
  const body =
    `<rect width="1080" height="1440" fill="${b.tall('#dfe3df', 0.1)}"/>` +
    b.shape('M236 800Q190 300 540 262Q890 300 844 800L876 1250L204 1250Z', b.round(hair, 0.08)) +
    b.shape('M60 1440Q90 1266 400 1222L680 1222Q990 1266 1020 1440Z', b.tall('#f4efe6', 0.05)) +
    b.shape('M424 1060L656 1060L668 1240Q540 1330 412 1240Z', b.tall(mix(skin, -0.12), 0.06)) +
    b.shape(
      'M540 366C724 366 818 506 812 716C808 900 716 1152 540 1152C364 1152 272 900 268 716C262 506 356 366 540 366Z',
      b.ball(skin, 0.1),
    ) +
    b.oval(372, 862, 96, 66, b.glow('#e0705c', 0.42)) +
    b.oval(708, 862, 96, 66, b.glow('#e0705c', 0.42)) +
    b.shape(
      'M250 720Q240 340 540 320Q840 340 830 720Q800 520 690 440Q560 500 400 446Q286 520 250 720Z',
      b.round(hair, 0.1),
    ) +
    b.line('M346 628Q412 596 478 622', mix(hair, 0.12), 15) +
    b.line('M602 622Q668 596 734 628', mix(hair, 0.12), 15) +
    eye(b, 412) +
    eye(b, 668) +
    b.line('M528 720Q512 830 500 872Q540 902 580 872', mix(skin, -0.2), 7) +
    b.shape('M442 990Q500 962 540 976Q580 962 638 990Q590 1050 540 1050Q490 1050 442 990Z', '#cf7f74') +
    b.line('M446 991Q540 1012 634 991', '#a85a52', 5) +
    dots(spots, ({ x, y, r }) => b.oval(x, y, r, r * 0.8, '#b98360', 'opacity=".55"')) +
    dots(moles, ({ x, y, r }) => b.oval(x, y, r, r, '#4a3026')) +
    dots(closed, ({ x, y, r }) => b.oval(x, y, r, r, mix(skin, 0.35), 'opacity=".9"')) +
    dots(
      acne,
      ({ x, y, r }) =>
        b.oval(x, y, r * 2, r * 2, b.glow('#d8493c', 0.6)) + b.oval(x, y, r * 0.8, r * 0.8, '#cf4a3d'),
    )
  return `<svg xmlns="http://www.w3.org/2000/svg" width="1080" height="1440" viewBox="0 0 1080 1440">${b.defs}${body}</svg>`
}

/**
 * Shades take indexes 1 to 60, with 0 clear and 61 for the features.
 */
const steps = 60
/** From hardly tinted skin to deep red, and last what gives the map a face. */
const reds: [number, number, number, number][] = [
  [0, 0, 0, 0],
  ...Array.from({ length: steps }, (_, at): [number, number, number, number] => {
    const share = at / (steps - 1)
    return [250 - 50 * share, 226 - 190 * share, 208 - 176 * share, 150 + 90 * share]
  }),
  [150, 90, 78, 190],
]

/**
 * Gives 0 at the centre of an ellipse, 1 on its edge and more outside; the radii must not be zero.
 */
const within = (x: number, y: number, cx: number, cy: number, rx: number, ry: number) =>
  ((x - cx) / rx) ** 2 + ((y - cy) / ry) ** 2

/** Cheeks, nose and chin, by how far each reaches. */
const sore = [
  [382, 858, 170, 140, 0.95],
  [698, 858, 170, 140, 0.8],
  [540, 840, 90, 90, 0.6],
  [540, 1092, 120, 60, 0.45],
] as const

/** The same photo's map of sensitive skin, as Base64. */
export function redArea(intensity: number): string {
  // Intensity 0 still gives 0.35, and 65 or more gives the full 1.
  const strength = Math.min(1, 0.35 + intensity / 100)
  const drawn = png(photo.width, photo.height, reds, (x, y) => {
    if (within(x, y, 540, 759, 272, 393) > 1) return 0
    const isFeature =
      within(x, y, 412, 698, 58, 22) < 1 ||
      within(x, y, 668, 698, 58, 22) < 1 ||
      within(x, y, 540, 1006, 96, 32) < 1
    if (isFeature) return steps + 1
    // Taking the largest value, not the sum, stops overlapping areas from adding up; starting at 0
    // drops the negative values outside an ellipse.
    const red = sore.reduce(
      (most, [cx, cy, rx, ry, share]) => Math.max(most, share * (1 - within(x, y, cx, cy, rx, ry))),
      0,
    )
    // At the left cheek's centre with full strength, 0.95 * 59 rounds to 56 and gives index 57. No
    // redness gives 1, the palest shade.
    return 1 + Math.round(red * strength * (steps - 1))
  })
  return drawn.toString('base64')
}
