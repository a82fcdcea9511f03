import { fileName } from '../files'

/** The file behind a path of the pickers and the recorder. */
export async function fileAt(path: string): Promise<File> {
  const blob = await (await fetch(path)).blob()
  return new File([blob], fileName(path, blob.type), { type: blob.type })
}

/** The size of a picture, 0 for one that can't be drawn. */
export async function pictureSize(path: string) {
  const picture = new Image()
  picture.src = path
  await picture.decode().catch(() => {})
  return { width: picture.naturalWidth, height: picture.naturalHeight }
}
