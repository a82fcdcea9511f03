import { endingOf, fileName } from '../files'

/** The file behind a path of the pickers and the recorder. */
export async function fileAt(path: string): Promise<File> {
  const blob = await (await fetch(path)).blob()
  return new File([blob], fileName(path, blob.type), { type: blob.type })
}

/** A picture under a name that fits its type: the service goes by the ending, and files have any. */
export async function pictureFileAt(path: string): Promise<File> {
  const file = await fileAt(path)
  return new File([file], `picture.${endingOf(file.type, 'jpg')}`, { type: file.type })
}

/** The types that the service takes, by their usual endings. */
const taken = { image: ['jpg', 'png', 'gif', 'bmp', 'webp'], video: ['mp4', 'quicktime'] }

export const canBeSent = (kind: keyof typeof taken, { type }: { type: string }) =>
  taken[kind].includes(endingOf(type, ''))

/** MB, from which on the service refuses a file. */
export const tooLarge = { image: 20, video: 100 }

export const isTooLarge = (kind: keyof typeof tooLarge, { size }: { size: number }) =>
  size >= tooLarge[kind] * 2 ** 20

/** The size of a picture, 0 for one that can't be drawn. */
export async function pictureSize(path: string) {
  const picture = new Image()
  picture.src = path
  await picture.decode().catch(() => {})
  return { width: picture.naturalWidth, height: picture.naturalHeight }
}
