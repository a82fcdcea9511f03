import { whenPictureComes } from '@/platform/pictures'
import { getDefaultImage, img } from '@/utils/links'

export const defaultPicture = () => getDefaultImage().default_goods_img

/** The picture of a goods item, or the tenant's default one. */
export const goodsPicture = (picture: string | null | undefined) => img(picture) || defaultPicture()

/** The same of several with "," between them: the first. */
export const firstPicture = (pictures: string | null | undefined) =>
  goodsPicture(pictures?.split(',')[0]?.trim())

/** Puts the default goods picture in the place of one that doesn't load, until it may come. */
export function replacePicture(event: Event) {
  const picture = event.target as HTMLImageElement
  const wanted = picture.src
  const instead = defaultPicture()
  if (picture.getAttribute('src') === instead) return
  picture.src = instead
  // The card may show other goods by then.
  const stands = () => picture.isConnected && picture.getAttribute('src') === instead
  whenPictureComes(wanted, stands, () => (picture.src = wanted))
}
