import { canvasOf, fileOf, loadPicture, type DrawingFailure } from './canvas'

export interface Area {
  left: number
  top: number
  width: number
  height: number
}

/** Outlines to draw, in pixels of the whole picture. */
export interface Frames {
  colour: string
  areas: Area[]
}

export interface PictureCut {
  url: string
  /** In pixels of the picture. */
  area: Area
  /** Of the cut, to which the area is stretched. */
  width: number
  height: number
  frames?: Frames[]
  /** Of the frames, in pixels of the cut. */
  lineWidth?: number
}

/** Cuts a part out of a picture and gives the path of the cut, or fails with a `DrawingFailure`. */
export async function cutPicture({ url, area, width, height, frames = [], lineWidth = 2 }: PictureCut) {
  const picture = await loadPicture(url)
  if (!picture) throw { errMsg: 'canvas:fail no picture', url } satisfies DrawingFailure
  const { canvas, pen } = canvasOf(width, height)
  // Reaches beyond the picture where the area does.
  const [across, down] = [width / area.width, height / area.height]
  const [left, top] = [-area.left * across, -area.top * down]
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, width, height)
  pen.drawImage(picture, left, top, picture.naturalWidth * across, picture.naturalHeight * down)
  pen.lineWidth = lineWidth
  for (const { colour, areas } of frames) {
    pen.strokeStyle = colour
    for (const one of areas)
      pen.strokeRect(left + one.left * across, top + one.top * down, one.width * across, one.height * down)
  }
  return fileOf(canvas, 'cut.jpg', 'image/jpeg')
}

/** Keeps what a camera's view shows of its stream right now, and gives the picture's path. */
export function takeStill(view: HTMLVideoElement): Promise<string> {
  const { videoWidth, videoHeight, clientWidth, clientHeight } = view
  // The view fills its place and hides what is over.
  const scale = Math.min(videoWidth / clientWidth, videoHeight / clientHeight)
  const [width, height] = [Math.round(clientWidth * scale), Math.round(clientHeight * scale)]
  const { canvas, pen } = canvasOf(width, height)
  pen.drawImage(view, (width - videoWidth) / 2, (height - videoHeight) / 2)
  return fileOf(canvas, `photo_${Date.now()}.jpg`, 'image/jpeg')
}
