import type { DiyLink } from '@/utils/api'

/** A picture, or a video with its cover, in an image-ads block. */
export interface Slide {
  imageUrl?: string
  link?: DiyLink
  fileType?: string
  videoUrl?: string
  /** The colour that the slide lends the home header. */
  swiperBg?: string
  imgWidth?: number | string
  imgHeight?: number | string
}

/** A small carousel under a heading of its own. */
export interface Column {
  title?: string
  desc?: string
  link?: DiyLink
  swiperList?: Slide[]
}

export const isVideo = (slide: Slide | undefined) => slide?.fileType === 'video' && Boolean(slide.videoUrl)

/** Width by height of the first slide whose size is known: the others are cropped to it. */
export function rateOf(slides: readonly Slide[]): number | undefined {
  const rates = slides.map(({ imgWidth, imgHeight }) => Number(imgWidth) / Number(imgHeight))
  return rates.find((rate) => rate > 0 && Number.isFinite(rate))
}

type Fraction = number | string

/** A part of a picture that has a link of its own; its place and size are fractions of the drawn picture. */
export interface TapZone {
  position?: { point?: { x?: Fraction; y?: Fraction }; width?: Fraction; height?: Fraction }
  link?: DiyLink
}

const share = (fraction: Fraction | undefined) => `${(Number(fraction) || 0) * 100}%`

export const zoneBox = ({ position }: TapZone) => ({
  left: share(position?.point?.x),
  top: share(position?.point?.y),
  width: share(position?.width),
  height: share(position?.height),
})
