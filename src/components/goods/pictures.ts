import { getDefaultImage } from '@/utils/links'

export const defaultPicture = () => getDefaultImage().default_goods_img

/** The first of several addresses with "," between them, or the tenant's default goods picture. */
export const firstPicture = (pictures: string | null | undefined) =>
  pictures?.split(',')[0]?.trim() || defaultPicture()

/** Puts the default goods picture in the place of one that doesn't load. */
export function replacePicture(event: Event) {
  const picture = event.target as HTMLImageElement
  const instead = defaultPicture()
  if (picture.getAttribute('src') !== instead) picture.src = instead
}
