import { whileAway } from '@/app/globalData'
import { t } from '@/app/translator'
import { currentCause, stillInFront } from '@/platform/cause'
import { showModal } from '@/platform/dialogs'
import { releaseFile } from '@/platform/files'
import { chooseImage } from '@/platform/media'
import { attempt, uniqueId, uploadFile, type UploadReply } from '@/utils/api'
import { isObject } from '@/utils/isObject'

let asking: Promise<boolean> | undefined

/** Several files that get lost at once are asked about once. */
const isWantedAgain = () =>
  (asking ??= showModal({ content: t('widgets.fileLost'), confirmText: t('widgets.uploadAgain') })
    .then(({ confirm }) => confirm)
    .finally(() => (asking = undefined)))

/**
 * Sends a file, and again until it has arrived or its user gives it up, for what has no room to show that it is missing.
 * Gives its address.
 */
export async function untilStored(send: () => Promise<UploadReply>): Promise<string | undefined> {
  const cause = currentCause()
  try {
    const { link, data } = await send()
    if (link || data) return link || data
  } catch (failure) {
    if (failure instanceof Error) throw failure
    // A refusal has been read, if it had words.
    if (!isObject(failure) && failure !== '') return undefined
  }
  return stillInFront(cause) && (await isWantedAgain()) ? untilStored(send) : undefined
}

interface Options {
  /** The file service's folder. */
  dir?: string
  /** The mask's text meanwhile. */
  loading?: string | boolean
  send?: (path: string) => Promise<UploadReply>
}

/** Lets the user choose one picture, such as a face, and stores it. Gives its address, or nothing: the former stays. */
export const pickPicture = ({
  dir = uniqueId(),
  loading = true,
  send = (path) => uploadFile({ file: path }, { fileType: 'image', dir }, loading),
}: Options = {}): Promise<string | undefined> =>
  whileAway(async () => {
    const [file] = (await attempt(chooseImage({ count: 1 }))) ?? []
    if (!file) return undefined
    const address = await untilStored(() => send(file.path))
    releaseFile(file.path)
    return address
  })
