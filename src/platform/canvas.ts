import type { ErrorCorrection } from 'qr'
import { localFile, releaseFile } from './files'
import { httpDownload } from './transfer'
import { codeFor } from './lateCode'
import { log } from './log'

/** Elements with a higher `zIndex` cover those with a lower one; it is 0 when missing. */
interface Placed {
  x: number
  y: number
  zIndex?: number
}

interface PosterBlock extends Placed {
  width: number
  height: number
  borderWidth?: number
  borderColor?: string
  borderRadius?: number
  backgroundColor?: string
  opacity?: number
}

interface TextRun {
  text: string
  fontSize?: number
  color?: string
  marginLeft?: number
  /** With `lineNum`, the room that the text is confined to. */
  width?: number
  lineNum?: number
}

export interface PosterText extends Placed, Omit<TextRun, 'text'> {
  baseLine?: 'top' | 'middle'
  /** Runs follow each other on one line. */
  text: string | TextRun[]
}

export interface PosterPicture extends Placed {
  width: number
  height: number
  url: string
  borderRadius?: number
  /** Marks the place of the QR code, whose picture the caller fills in. */
  qrCodeName?: string
  /** Shown whole and pulled to the size of its place, instead of cut to it. */
  stretched?: boolean
  /** The drawing fails without it; in the place of others stays a grey field. */
  needed?: boolean
}

/** What a drawing fails with. */
export interface DrawingFailure {
  errMsg: string
  /** The picture that couldn't be had. */
  url?: string
}

/** A layout in units of its own, 750 wide as a rule. */
export interface PosterConfig {
  width: number
  height: number
  backgroundColor?: string
  debug?: boolean
  blocks?: PosterBlock[]
  texts?: PosterText[]
  images?: PosterPicture[]
}

/** Pixels: a poster is as wide as today's phones. */
const posterWidth = 1125
const lineHeight = 1.4
const font = (size: number) =>
  `${size}px -apple-system, 'PingFang SC', 'Noto Sans CJK SC', 'Microsoft YaHei', Roboto, sans-serif`

export function canvasOf(width: number, height: number) {
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = height
  // Drawn once and read at once: fetching it back from the graphics unit would take longer than the drawing.
  const pen = canvas.getContext('2d', { willReadFrequently: true })
  // A plain record: a phone without room for the drawing is no fault of the client.
  if (!pen) throw { errMsg: 'canvas:fail' } satisfies DrawingFailure
  return { canvas, pen }
}

type Pen = ReturnType<typeof canvasOf>['pen']

/** Encodes at once: `toBlob` waits for idle moments, and a busy phone may have none for seconds. */
export async function fileOf(canvas: HTMLCanvasElement, name: string, type: string): Promise<string> {
  const data = canvas.toDataURL(type, 0.92)
  // Phones limit what all canvases together may hold, and count them until they are swept up.
  canvas.width = 0
  const encoded = await fetch(data)
  return localFile(await encoded.blob(), name)
}

/**
 * The picture under an address, nothing when it can't be had. It is fetched as a file, because a canvas that holds a
 * picture of another origin can't be saved.
 */
export async function loadPicture(url: string): Promise<HTMLImageElement | undefined> {
  if (!url) return undefined
  let path = ''
  try {
    const reply = await httpDownload(url)
    path = reply.data
    const picture = new Image()
    picture.src = path
    await picture.decode()
    return picture
  } catch (failure) {
    log.warn('picture not drawn', url, failure)
    return undefined
  } finally {
    if (path) releaseFile(path)
  }
}

function outline(pen: Pen, { x, y, width, height, borderRadius = 0 }: Omit<PosterPicture, 'url'>) {
  const [right, bottom] = [x + width, y + height]
  const radius = Math.min(borderRadius, width / 2, height / 2)
  // iPhones with iOS 15 have no `roundRect`.
  pen.beginPath()
  pen.moveTo(x + radius, y)
  pen.arcTo(right, y, right, bottom, radius)
  pen.arcTo(right, bottom, x, bottom, radius)
  pen.arcTo(x, bottom, x, y, radius)
  pen.arcTo(x, y, right, y, radius)
  pen.closePath()
}

function drawBlock(pen: Pen, block: PosterBlock) {
  outline(pen, block)
  pen.globalAlpha = block.opacity ?? 1
  if (block.backgroundColor) {
    pen.fillStyle = block.backgroundColor
    pen.fill()
  }
  if (block.borderWidth) {
    pen.lineWidth = block.borderWidth
    pen.strokeStyle = block.borderColor ?? '#000'
    pen.stroke()
  }
}

/** Fills the place and cuts what is over, as a photo in a frame. */
function drawPicture(pen: Pen, place: PosterPicture, picture: HTMLImageElement | undefined) {
  outline(pen, place)
  pen.clip()
  if (!picture) {
    pen.fillStyle = '#f2f3f5'
    pen.fill()
    return
  }
  const { x, y, width, height } = place
  if (place.stretched) return pen.drawImage(picture, x, y, width, height)
  const own = { width: picture.naturalWidth || width, height: picture.naturalHeight || height }
  const scale = Math.max(width / own.width, height / own.height)
  const [cutWidth, cutHeight] = [width / scale, height / scale]
  const [left, top] = [(own.width - cutWidth) / 2, (own.height - cutHeight) / 2]
  pen.drawImage(picture, left, top, cutWidth, cutHeight, x, y, width, height)
}

/** Words of letters stay whole, other signs may stand at the end of any line. */
const pieces = (text: string): string[] => text.match(/[\p{Script=Latin}\p{N}'’.,-]+|\s+|./gsu) ?? []

/** Breaks a text into lines of the given width; what doesn't fit into the last one ends with an ellipsis. */
export function breakLines(
  text: string,
  width: number,
  lineNum: number,
  measure: (text: string) => number,
): string[] {
  const lines: string[] = []
  let line = ''
  const queue = pieces(text.replace(/\s+/g, ' ').trim())
  while (queue.length) {
    const piece = queue.shift()!
    if (measure(line + piece) <= width) {
      line += piece
      continue
    }
    if (lines.length === lineNum - 1) {
      const signs = [...(line + piece)]
      while (signs.length && measure(`${signs.join('')}…`) > width) signs.pop()
      return [...lines, `${signs.join('').trimEnd()}…`]
    }
    if (line.trim()) {
      lines.push(line.trimEnd())
      line = ''
      if (piece.trim()) queue.unshift(piece)
    } else if ([...piece].length > 1) queue.unshift(...piece)
    else line = piece
  }
  return line.trim() ? [...lines, line] : lines
}

function drawText(pen: Pen, place: PosterText, rightEdge: number) {
  const { x, y, baseLine = 'top', text, ...look } = place
  const runs = typeof text === 'string' ? [{ ...look, text }] : text
  pen.textBaseline = baseLine
  let at = x
  for (const run of runs) {
    const { fontSize = look.fontSize ?? 28, color = look.color ?? '#000', marginLeft = 0, width } = run
    at += marginLeft
    pen.fillStyle = color
    pen.font = font(fontSize)
    const measure = (part: string) => pen.measureText(part).width
    if (width) {
      const lines = breakLines(run.text, width, run.lineNum ?? 1, measure)
      lines.forEach((line, index) => pen.fillText(line, at, y + index * fontSize * lineHeight))
      at += Math.max(0, ...lines.map(measure))
    } else {
      // A translation may be longer than the words that the layout was made for. It shrinks while it can be read.
      const room = Math.max(1, rightEdge - at)
      const size = fontSize * Math.min(1, Math.max(0.7, room / measure(run.text)))
      pen.font = font(size)
      const fits = measure(run.text) <= room + 1
      const line = fits ? run.text : (breakLines(run.text, room, 1, measure)[0] ?? '')
      pen.fillText(line, at, y + (baseLine === 'top' ? (fontSize - size) / 2 : 0))
      at += measure(line)
    }
  }
}

/** Draws a layout and gives the path of the picture, or fails with a `DrawingFailure`. */
export async function drawPoster(config: PosterConfig): Promise<string> {
  const { width, height, blocks = [], images = [], texts = [] } = config
  const pictures = await Promise.all(images.map((image) => loadPicture(image.url)))
  const lacking = images.find((image, index) => image.needed && !pictures[index])
  if (lacking) throw { errMsg: 'canvas:fail no picture', url: lacking.url } satisfies DrawingFailure
  const density = posterWidth / width
  const { canvas, pen } = canvasOf(posterWidth, height * density)
  pen.scale(density, density)
  pen.fillStyle = config.backgroundColor ?? '#fff'
  pen.fillRect(0, 0, width, height)

  const margin = 30
  const steps = [
    ...blocks.map((block) => ({ block, draw: () => drawBlock(pen, block) })),
    ...images.map((image, index) => ({ block: image, draw: () => drawPicture(pen, image, pictures[index]) })),
    ...texts.map((text) => ({ block: text, draw: () => drawText(pen, text, width - margin) })),
  ].sort((a, b) => (a.block.zIndex ?? 0) - (b.block.zIndex ?? 0))
  for (const { draw } of steps) {
    pen.save()
    draw()
    pen.restore()
  }
  return fileOf(canvas, 'poster.jpg', 'image/jpeg')
}

/**
 * Draws the QR code of a text, with a small picture in its middle when one is named, and gives its path. `ecc` is how
 * much of it may be covered or worn.
 */
export async function drawQrCode(text: string, icon = '', ecc?: ErrorCorrection): Promise<string> {
  const [{ encodeQR }, middle] = await Promise.all([codeFor(() => import('qr')), loadPicture(icon)])
  const data = encodeQR(text, 'raw', { ecc: ecc ?? (middle ? 'quartile' : 'medium'), border: 1 })
  const dot = Math.max(4, Math.round(600 / data.length))
  const edge = data.length * dot
  const { canvas, pen } = canvasOf(edge, edge)
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, edge, edge)
  pen.fillStyle = '#000'
  data.forEach((row, y) => row.forEach((dark, x) => dark && pen.fillRect(x * dot, y * dot, dot, dot)))
  if (middle) {
    const [width, rim] = [edge * 0.16, edge * 0.015]
    const from = (edge - width) / 2
    const place = { x: from - rim, y: from - rim, width: width + 2 * rim, height: width + 2 * rim }
    drawBlock(pen, { ...place, borderRadius: width / 4, backgroundColor: '#fff' })
    pen.drawImage(middle, from, from, width, width)
  }
  return fileOf(canvas, 'qrcode.png', 'image/png')
}
