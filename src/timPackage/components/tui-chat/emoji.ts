/** One stroke or area of a picture, on a ground of 32 by 32. */
export interface Part {
  d: string
  fill?: string
  stroke?: string
  width?: number
}

const dark = '#5b3413'
const line = (d: string, stroke = dark, width = 2): Part => ({ d, stroke, width })
const area = (d: string, fill = dark): Part => ({ d, fill })
const dot = (x: number, y: number, r: number, fill = dark, h = r) =>
  area(`M${x - r} ${y}a${r} ${h} 0 1 0 ${2 * r} 0a${r} ${h} 0 1 0 ${-2 * r} 0z`, fill)
const heart = (x: number, y: number, size: number, fill = '#ee3f4d') =>
  area(
    `M${x} ${y + size}c${-size * 2.2} ${-size * 1.5} ${-size * 0.9} ${-size * 2.6} 0 ${-size * 1.3}c${size * 0.9} ${-size * 1.3} ${size * 2.2} ${-size * 0.2} 0 ${size * 1.3}z`,
    fill,
  )
const star = (x: number, y: number, fill: string) =>
  area(`M${x} ${y - 4}l1.2 2.7 3 .3-2.3 2 .7 2.9-2.6-1.6-2.6 1.6.7-2.9-2.3-2 3-.3z`, fill)

const face = [dot(16, 16, 14, '#ffc83d'), area('M3 20a14 14 0 0 0 26 0a15 15 0 0 1-26 0z', '#f5a623')]
const eyes = {
  open: [dot(11, 13, 1.7, dark, 2.4), dot(21, 13, 1.7, dark, 2.4)],
  happy: [line('M8 14q3-4.5 6 0M18 14q3-4.5 6 0')],
  closed: [line('M8 12.5q3 3.5 6 0M18 12.5q3 3.5 6 0')],
  tight: [line('M8.5 10.5l4.5 2.5-4.5 2.5M23.5 10.5l-4.5 2.5 4.5 2.5')],
  wink: [dot(11, 13, 1.7, dark, 2.4), line('M18 13.5q3-3 6 0')],
  flat: [line('M8 13h6M18 13h6')],
  wide: [dot(11, 12.5, 3.2, '#fff'), dot(21, 12.5, 3.2, '#fff'), dot(11, 12.5, 1.5), dot(21, 12.5, 1.5)],
  hearts: [heart(10.5, 12, 3), heart(21.5, 12, 3)],
  stars: [star(10.5, 12.5, '#fff'), star(21.5, 12.5, '#fff')],
  glasses: [
    area('M6 10h9v3a4 4 0 0 1-9 0zM17 10h9v3a4 4 0 0 1-9 0z', '#2b2f36'),
    line('M5 10.5h22', '#2b2f36'),
  ],
  cross: [line('M8 9.5l5 2.5M24 9.5l-5 2.5'), dot(11.5, 14, 1.5), dot(20.5, 14, 1.5)],
}
const mouths = {
  smile: [line('M10 19q6 6 12 0')],
  laugh: [area('M8.5 18h15a7.5 7.5 0 0 1-15 0z', '#7c2d12'), area('M9 18h14l-.5 2.5h-13z', '#fff')],
  tongue: [line('M9 18.5q7 4 14 0'), area('M14 20.5h6v2.5a3 3 0 0 1-6 0z', '#f2647c')],
  flat: [line('M11 21h10')],
  sad: [line('M10.5 23q5.5-5.5 11 0')],
  round: [dot(16, 21.5, 2.7, '#7c2d12', 3.5)],
  cry: [area('M10 24a6 5 0 0 1 12 0z', '#7c2d12')],
  kiss: [line('M15 18q4 1 .5 2.7q3.5 1 -.5 2.8')],
}
const blush = [dot(7.5, 18, 2.3, '#f78a66', 1.5), dot(24.5, 18, 2.3, '#f78a66', 1.5)]
const drop = (x: number, y: number) => area(`M${x} ${y}c-4 5-1.5 6.5 0 6.5s4-1.5 0-6.5z`, '#4aa8f0')
const streams = [area('M8.5 15h4v12l-4-2.5zM19.5 15h4v9.5l-4 2.5z', '#4aa8f0')]
const leaf = '#5fa84f'

const faces: Record<string, Part[][]> = {
  '😊': [eyes.happy, mouths.smile, blush],
  '😀': [eyes.open, mouths.laugh],
  '😄': [eyes.happy, mouths.laugh],
  '😆': [eyes.tight, mouths.laugh],
  '😂': [eyes.happy, mouths.laugh, [drop(5.5, 14), drop(26.5, 14)]],
  '😅': [eyes.happy, mouths.laugh, [drop(25.5, 4)]],
  '🙂': [eyes.open, mouths.smile],
  '😉': [eyes.wink, mouths.smile],
  '😍': [eyes.hearts, mouths.laugh],
  '😘': [eyes.wink, mouths.kiss, [heart(24, 21, 2.8)]],
  '😜': [eyes.wink, mouths.tongue],
  '😋': [eyes.happy, mouths.tongue],
  '🤩': [eyes.stars, mouths.laugh],
  '😎': [eyes.glasses, mouths.smile],
  '😌': [eyes.closed, mouths.smile],
  '😐': [eyes.open, mouths.flat],
  '😑': [eyes.flat, mouths.flat],
  '😮': [eyes.open, mouths.round],
  '😳': [eyes.wide, mouths.flat, blush],
  '😔': [eyes.closed, mouths.sad],
  '😢': [eyes.open, mouths.sad, [drop(10.5, 16)]],
  '😭': [eyes.closed, mouths.cry, streams],
  '😠': [eyes.cross, mouths.sad],
  '😴': [eyes.closed, mouths.round, [line('M21 4.5h5l-5 5.5h5', '#4a7fd0')]],
}
const things: Record<string, Part[]> = {
  '❤': [heart(16, 17, 10)],
  '👍': [
    area('M9 14l6-10c3 0 4 2 3.5 4.5L17.5 13H25c2.5 0 3.5 2 3 4l-2 8c-.5 1.7-1.7 2.5-3.5 2.5H9z', '#ffc83d'),
    area('M3.5 14H9v13.5H3.5z', '#4a7fd0'),
  ],
  '🌹': [
    line('M16 17v13', leaf, 2.5),
    area('M16 26c1-5 5-6 9-5-1 4-5 6-9 5z', leaf),
    dot(16, 10.5, 8, '#e0314b'),
    line('M11 9c2-4 8-4 10 0M12.5 13c2 3 6 2.5 7-.5M14 9.5q2 2.5 4.5 0', '#a3162c', 1.6),
  ],
  '🎁': [
    area('M4 13h24v15H4z', '#ee5a5a'),
    area('M3 9h26v5H3z', '#f47c7c'),
    area('M14 9h4v19h-4z', '#ffd75e'),
    line('M16 9c-2-6-9-5-7-1.5 1 1.5 5 1.5 7 1.5 2 0 6 0 7-1.5C25 4 18 3 16 9', '#e8b22e', 2.2),
  ],
  '🎂': [
    area('M4 18h24v10H4z', '#f7b6c8'),
    area('M4 18h24v3c-2 2.5-4 2.5-6 0-2 2.5-4 2.5-6 0-2 2.5-4 2.5-6 0-2 2.5-4 2.5-6 0z', '#fff3e0'),
    line('M16 11v7', '#4a7fd0', 2.5),
    area('M16 4c-3 4-2 6 0 6s3-2 0-6z', '#ffb02e'),
  ],
  '☕': [
    line('M22 14h3a3.5 3.5 0 0 1 0 8h-3', '#9aa4b2', 2.4),
    area('M5 12h18v9a6 6 0 0 1-6 6h-6a6 6 0 0 1-6-6z', '#b9c3d0'),
    area('M7 12h14v2.5H7z', '#7b4a25'),
    line('M11 4q-2 2.5 0 5M17 4q-2 2.5 0 5', '#9aa4b2', 1.8),
  ],
  '☀': [
    dot(16, 16, 7, '#ffb02e'),
    line(
      'M16 3v3M16 26v3M3 16h3M26 16h3M6.8 6.8l2.2 2.2M23 23l2.2 2.2M6.8 25.2 9 23M23 9l2.2-2.2',
      '#ffb02e',
      2.4,
    ),
  ],
  '🌙': [area('M20 3a13 13 0 1 0 9 19A12 12 0 0 1 20 3z', '#ffc83d')],
}

/** The pictures behind the characters that every phone knows. */
export const emoji: ReadonlyMap<string, readonly Part[]> = new Map([
  ...Object.entries(faces).map(([name, parts]) => [name, [face, ...parts].flat()] as const),
  ...Object.entries(things),
])

/** Skin tones and joined characters make another sign of it, which the phone draws. */
const known = new RegExp(
  `(${[...emoji.keys()].join('|')})(?!\\uFE0F?[\\u{1F3FB}-\\u{1F3FF}\\u200D])\\uFE0F?`,
  'u',
)

export interface TextRun {
  text: string
  picture?: readonly Part[]
}

/** A text in runs: plain ones, and the emoji that have a picture. */
export const textRuns = (text: string): TextRun[] =>
  text.split(known).flatMap((part) => (part ? { text: part, picture: emoji.get(part) } : []))
