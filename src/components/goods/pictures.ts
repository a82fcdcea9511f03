import { whenPicturesMayCome } from '@/platform/pictures'
import { getDefaultImage } from '@/utils/links'

export const defaultPicture = () => getDefaultImage().default_goods_img

/** The first of several addresses with "," between them, or the tenant's default goods picture. */
export const firstPicture = (pictures: string | null | undefined) =>
  pictures?.split(',')[0]?.trim() || defaultPicture()

/** Puts the default goods picture in the place of one that doesn't load, until it may come. */
export function replacePicture(event: Event) {
  const picture = event.target as HTMLImageElement
  const wanted = picture.src
  const instead = defaultPicture()
  if (picture.getAttribute('src') === instead) return
  picture.src = instead
  // The card may show other goods by then.
  whenPicturesMayCome(picture, () => picture.getAttribute('src') === instead && (picture.src = wanted))
}
