import { copyText, isNative } from './device'
import { fileName } from './files'
import { writeNativeFile } from './nativeFiles'

export interface SystemShare {
  title?: string
  text?: string
  url?: string
  /** Paths of local files. */
  files?: string[]
}

/** `copied`: there is no share menu here, the link lies in the clipboard instead. */
export type ShareOutcome = 'shared' | 'cancelled' | 'copied'

const readFile = async (path: string) => {
  const blob = await (await fetch(path)).blob()
  return new File([blob], fileName(path, blob.type), { type: blob.type })
}

const isCancel = (error: unknown) =>
  error instanceof Error && (error.name === 'AbortError' || /cancel/i.test(error.message))

/** Opens the share menu of the phone. */
export async function shareToSystem({ files: paths = [], ...content }: SystemShare): Promise<ShareOutcome> {
  const files = await Promise.all(paths.map(readFile))
  try {
    if (isNative()) {
      const { Share } = await import('@capacitor/share')
      const addresses = await Promise.all(files.map((file) => writeNativeFile(file, file.name)))
      await Share.share({ ...content, ...(files.length && { files: addresses }) })
      return 'shared'
    }
    const data = { ...content, ...(files.length && { files }) }
    if (navigator.canShare?.(data)) {
      await navigator.share(data)
      return 'shared'
    }
  } catch (error) {
    if (isCancel(error)) return 'cancelled'
  }
  await copyText(content.url || content.text || content.title || '')
  return 'copied'
}
