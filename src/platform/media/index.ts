import { isIos, isNative } from '../device'
import { showActionSheet, showModal, showToast } from '../dialogs'
import { endingOf, localFile, offerFile } from '../files'
import { codeForTap } from '../lateCode'
import { writeNativeFile } from '../nativeFiles'
import { allowed } from '../permissions'
import { texts } from '../texts'
import { openView } from '../views'
import { pickFiles } from './pick'

/** A picked file, under a path that can be shown, uploaded and saved. */
export interface LocalFile {
  path: string
  name: string
  /** Bytes. */
  size: number
  type: string
}

export interface LocalVideo extends LocalFile {
  /** s */
  duration: number
  width: number
  height: number
}

export type MediaSource = 'album' | 'camera'

const keep = (file: Blob, name = file instanceof File ? file.name : ''): LocalFile => ({
  path: localFile(file, name),
  name,
  size: file.size,
  type: file.type,
})

/** What a picker that was closed without a choice fails with. */
const cancelled = (call: string) => `${call}:fail cancel`

const chooseSource = async (call: string, sources: MediaSource[]): Promise<MediaSource> => {
  if (sources.length < 2) return sources[0] ?? 'album'
  const index = await showActionSheet({ items: [texts.takePhoto, texts.fromAlbum] })
  if (index < 0) throw cancelled(call)
  return index === 0 ? 'camera' : 'album'
}

const read = async (path: string) => (await fetch(path)).blob()

async function pictureAt(path: string): Promise<Blob | undefined> {
  const file = await read(path).catch(() => undefined)
  return file?.type.startsWith('image/') ? file : undefined
}

async function containerPictures(count: number, source: MediaSource): Promise<LocalFile[]> {
  if (source === 'camera' && !(await allowed('android.permission.CAMERA'))) throw 'chooseImage:fail auth deny'
  const { Camera, CameraResultType, CameraSource } = await import('@capacitor/camera')
  try {
    const photos =
      source === 'camera'
        ? [
            await Camera.getPhoto({
              source: CameraSource.Camera,
              resultType: CameraResultType.Uri,
              quality: 90,
            }),
          ]
        : (await Camera.pickImages({ limit: count, quality: 90 })).photos
    return await Promise.all(
      photos
        .slice(0, count)
        .map(async ({ webPath, format }, index) =>
          keep(await read(webPath!), `IMG_${Date.now()}_${index}.${format}`),
        ),
    )
  } catch (error) {
    const message = error instanceof Error ? error.message : ''
    throw /cancel/i.test(message) ? cancelled('chooseImage') : `chooseImage:fail ${message}`
  }
}

/** Lets the user take or choose up to `count` pictures. Fails with a text when none was chosen. */
export async function chooseImage({
  count = 9,
  sourceType = ['album', 'camera'],
}: { count?: number; sourceType?: MediaSource[] } = {}): Promise<LocalFile[]> {
  // A browser's picker offers the camera by itself.
  const files = isNative()
    ? await containerPictures(count, await chooseSource('chooseImage', sourceType))
    : (
        await pickFiles({
          accept: 'image/*',
          multiple: count > 1,
          camera: sourceType.length === 1 && sourceType[0] === 'camera',
        })
      )
        .slice(0, count)
        .map((file) => keep(file))
  if (!files.length) throw cancelled('chooseImage')
  return files
}

const measure = (path: string) =>
  new Promise<Pick<LocalVideo, 'duration' | 'width' | 'height'>>((resolve) => {
    const video = document.createElement('video')
    const settle = () =>
      resolve({
        duration: Number.isFinite(video.duration) ? video.duration : 0,
        width: video.videoWidth,
        height: video.videoHeight,
      })
    video.addEventListener('loadedmetadata', settle)
    video.addEventListener('error', settle)
    video.preload = 'metadata'
    video.src = path
  })

/** Lets the user record or choose one video. */
export async function chooseVideo({
  sourceType = ['album', 'camera'],
}: { sourceType?: MediaSource[] } = {}): Promise<LocalVideo> {
  const source = isNative() ? await chooseSource('chooseVideo', sourceType) : sourceType.join()
  if (isNative() && source === 'camera' && !(await allowed('android.permission.CAMERA')))
    throw 'chooseVideo:fail auth deny'
  const [file] = await pickFiles({ accept: 'video/*', camera: source === 'camera' })
  if (!file) throw cancelled('chooseVideo')
  const kept = keep(file)
  return { ...kept, ...(await measure(kept.path)) }
}

/** Lets the user choose up to `count` documents; `extensions` ("pdf", ".doc") limits them to these endings. */
export async function chooseFile({
  count = 1,
  extensions = [],
}: { count?: number; extensions?: string[] } = {}): Promise<LocalFile[]> {
  const endings = extensions.map((ending) => `.${ending.replace(/^\./, '').toLowerCase()}`)
  const picked = await pickFiles({ accept: endings.join(), multiple: count > 1 })
  if (!picked.length) throw cancelled('chooseFile')
  // Pickers let the user look at all files all the same.
  const fitting = picked.filter(
    ({ name }) => !endings.length || endings.some((ending) => name.toLowerCase().endsWith(ending)),
  )
  if (!fitting.length) {
    showToast(texts.wrongFile)
    throw 'chooseFile:fail wrong type'
  }
  return fitting.slice(0, count).map((file) => keep(file))
}

export interface PictureAction {
  text: string
  run: (url: string) => unknown
}

/** Shows pictures over the whole phone, to swipe and to zoom; a long press offers the actions, if there are any. */
export async function previewImage(
  urls: string[],
  current: number | string = 0,
  actions: PictureAction[] = [],
) {
  if (!urls.length) return
  const { default: PictureViewer } = await codeForTap(() => import('./PictureViewer.vue'))
  const start = typeof current === 'string' ? urls.indexOf(current) : current
  const close = openView(PictureViewer, {
    urls,
    start: Math.min(Math.max(0, start), urls.length - 1),
    actions,
    closed: () => close(),
  })
}

/**
 * iOS lets a page into the album only by way of the share menu's own "save image". A browser opens the menu right after
 * a tap, and the pictures may have taken their time. Gives false where there is no such menu.
 */
async function saveByMenu(files: File[]): Promise<boolean> {
  if (isNative()) {
    const { Share } = await import('@capacitor/share')
    await Share.share({ files: await Promise.all(files.map((file) => writeNativeFile(file, file.name))) })
    return true
  }
  const data = { files }
  if (!navigator.canShare?.(data)) return false
  try {
    await navigator.share(data)
  } catch (error) {
    if (!(error instanceof DOMException && error.name === 'NotAllowedError')) throw error
    const { confirm } = await showModal({ content: texts.saveByMenu, confirmText: texts.share })
    if (!confirm) throw 'cancel'
    await navigator.share(data)
  }
  return true
}

/**
 * Saves pictures, given by their paths, addresses or data URLs, to the phone's album; where a browser has no way there,
 * it downloads them. One that can't be read doesn't keep the others from the album.
 */
export async function saveImageToAlbum(...sources: string[]): Promise<void> {
  const pictures = await Promise.all(sources.map(pictureAt))
  const now = Date.now()
  const files = pictures.flatMap((picture, at) =>
    picture ? new File([picture], `IMG_${now + at}.${endingOf(picture.type, 'jpg')}`, picture) : [],
  )
  if (!files.length) throw 'saveImageToPhotosAlbum:fail no picture'
  try {
    if (isIos() && (await saveByMenu(files))) return
    if (!isNative()) return files.forEach((file) => offerFile(file, file.name))
    if (!(await allowed('android.permission.WRITE_EXTERNAL_STORAGE'))) throw 'auth deny'
    for (const file of files) await writeNativeFile(file, `Pictures/${file.name}`, 'ExternalStorage')
  } catch (error) {
    throw `saveImageToPhotosAlbum:fail ${error instanceof Error ? error.message : String(error)}`
  }
}
