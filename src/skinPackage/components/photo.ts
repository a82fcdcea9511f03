import type { Area } from '@/platform/pictureCut'
import type { PhotoArea, SkinReport, SkinReportItem } from '@/utils/api/skin'
import { img } from '@/utils/links'

/** The analysed photo, and the map of its sensitive skin. */
export interface ReportPhoto {
  picture: string
  /** Empty when there is none. */
  redArea: string
  width: number
  height: number
  /** Where the face is, from the brows down; the whole photo when nobody knows. */
  face: PhotoArea
  /** The same with the forehead. */
  cut: Area
}

const prefix = 'data:image/png;base64,'

/** A picture's address from its Base64, which may be one already. */
export const formatBase64 = (text: string) => prefix + text.replace(prefix, '')

/** Photo pixels between the brows and the hair. */
const forehead = 250

export function photoOf(report: SkinReport, box: SkinReportItem | undefined): ReportPhoto {
  const [width, height] = [Number(report.picture_width) || 1, Number(report.picture_height) || 1]
  const face =
    Number(box?.width) && Number(box?.height)
      ? {
          left: Number(box!.left) || 0,
          top: Number(box!.top) || 0,
          width: Number(box!.width),
          height: Number(box!.height),
        }
      : undefined
  const whole = { left: 0, top: 0, width, height }
  const map = report.face_maps?.red_area
  return {
    picture: img(report.picture),
    redArea: map ? formatBase64(map) : '',
    width,
    height,
    face: face ?? whole,
    cut: face ? { ...face, top: face.top - forehead, height: face.height + forehead } : whole,
  }
}
