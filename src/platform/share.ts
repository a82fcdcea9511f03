import { copyText, isNative } from './device'
import { showModal } from './dialogs'
import { fileName } from './files'
import { writeNativeFile } from './nativeFiles'
import { texts } from './texts'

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

/** Shares by the given menu; where there is none, the link goes to the clipboard. */
async function shareBy(
  menu: () => Promise<boolean>,
  { title, text, url }: SystemShare,
): Promise<ShareOutcome> {
  try {
    if (await menu()) return 'shared'
  } catch (error) {
    if (isCancel(error)) return 'cancelled'
  }
  await copyText(url || text || title || '')
  return 'copied'
}

/** Opens the share menu of the phone. */
export async function shareToSystem({ files: paths = [], ...content }: SystemShare): Promise<ShareOutcome> {
  const files = await Promise.all(paths.map(readFile))
  if (isNative())
    return shareBy(async () => {
      const { Share } = await import('@capacitor/share')
      const addresses = await Promise.all(files.map((file) => writeNativeFile(file, file.name)))
      await Share.share({ ...content, ...(files.length && { files: addresses }) })
      return true
    }, content)
  const data = { ...content, ...(files.length && { files }) }
  const share = () =>
    shareBy(async () => {
      if (!navigator.canShare?.(data)) return false
      await navigator.share(data)
      return true
    }, content)
  return share().catch(async () => {
    // iPhones share and copy only right after a tap, and the link may have taken its time.
    const { confirm } = await showModal({ content: content.title || content.url, confirmText: texts.share })
    return confirm ? share() : 'cancelled'
  })
}
