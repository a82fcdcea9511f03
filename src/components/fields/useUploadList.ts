import { computed, shallowRef, watch } from 'vue'
import { whileAway } from '@/app/globalData'
import { t } from '@/app/translator'
import { showToast } from '@/platform/dialogs'
import { releaseFile } from '@/platform/files'
import { chooseFile, chooseImage, chooseVideo, type LocalFile } from '@/platform/media'
import { attempt, uploadFile, type Params } from '@/utils/api'
import { apiText } from '@/utils/api/apiRequestMessages'
import { isObject } from '@/utils/isObject'

/** A picture is known by its address; a file keeps what the picker told, with the address as its path. */
export interface UploadEntry {
  url?: string
  path?: string
  name?: string
  size?: number
  [field: string]: unknown
}

/** Entries, or their addresses, which may be joined by ",". */
export type UploadSource = readonly (UploadEntry | string)[] | string | null

export interface UploadOptions {
  /** "img" for pictures, "video" for videos, anything else for documents. */
  type: string | number
  fileList?: UploadSource
  /** Videos have no limit. */
  count: number
  /** Megabytes, for documents. */
  size: number | string
  /** The file service's folder, in place of that for forms. */
  dir?: string
  headers?: Record<string, string>
  /** The mask's text meanwhile. */
  loading?: string
  /** In place of the usual picker. */
  pick?: () => Promise<LocalFile[]>
  /** In place of the file service: gives the address, or nothing when the file isn't stored. */
  send?: (file: LocalFile) => Promise<string | undefined>
}

const kinds = {
  picture: { fileType: 'image', dir: 'diyForm-img' },
  document: { fileType: 'file', dir: 'diyForm-file' },
}

/** Uploads a file and gives its address, or nothing once the user has been told that it failed. */
export async function storeFile(
  path: string,
  formData: Params,
  loading: boolean | string = true,
  headers: Record<string, string> = {},
): Promise<string | undefined> {
  const uploading = uploadFile({ file: path }, formData, loading, headers).catch((failure: unknown) => {
    // Refusals have been shown; a transfer that broke off is left to the caller.
    if (isObject(failure)) showToast(apiText('api.tryAgain'))
    throw failure
  })
  const reply = await attempt(uploading)
  return reply && (reply.link || reply.data)
}

const addressOf = ({ url, path }: UploadEntry) => url ?? path

/** The pictures, videos or documents of a form's field: picked, uploaded at once, removed. Follows those given. */
export function useUploadList(options: () => UploadOptions) {
  const isPicture = computed(() => options().type === 'img')
  const isVideo = computed(() => options().type === 'video')
  const given = computed(() => {
    const { fileList } = options()
    const list = typeof fileList === 'string' ? fileList.split(',') : (fileList ?? [])
    return list
      .filter(Boolean)
      .map((entry): UploadEntry =>
        typeof entry === 'string' ? { [isPicture.value ? 'url' : 'path']: entry } : { ...entry },
      )
  })
  const entries = shallowRef(given.value)
  // Hosts keep the same files, but may know less of them.
  const addresses = (list: UploadEntry[]) => list.map(addressOf).join()
  watch(
    () => addresses(given.value),
    (list) => {
      if (list !== addresses(entries.value)) entries.value = given.value
    },
  )
  const full = computed(() => !isVideo.value && entries.value.length >= options().count)

  const upload = (file: LocalFile): Promise<string | undefined> => {
    const kind = isPicture.value ? kinds.picture : kinds.document
    const { dir = kind.dir, headers = {}, loading = true } = options()
    return storeFile(file.path, { ...kind, dir }, loading, headers)
  }

  /** Gives the new entry, nothing when none was added. With a `place` it takes that of the entry there. */
  const add = (place?: number): Promise<UploadEntry | undefined> =>
    whileAway(async () => {
      if (place === undefined && full.value) return undefined
      const { pick, send } = options()
      const usual = async () =>
        isPicture.value
          ? chooseImage({ count: 1 })
          : isVideo.value
            ? [await chooseVideo()]
            : chooseFile({ count: 1 })
      const picked = await attempt((pick ?? usual)())
      const file = picked?.[0]
      if (!file) return undefined
      if (!isPicture.value && !isVideo.value && file.size > Number(options().size) * 1024 * 1024) {
        showToast({ title: t('widgets.fileTooLarge'), icon: 'error' })
        releaseFile(file.path)
        return undefined
      }
      const link = await (send ?? upload)(file)
      releaseFile(file.path)
      if (!link) return undefined
      const entry: UploadEntry = isPicture.value ? { url: link } : { ...file, path: link }
      entries.value =
        place === undefined
          ? [...entries.value, entry]
          : entries.value.map((one, at) => (at === place ? entry : one))
      return entry
    })

  const remove = (index: number) => void (entries.value = entries.value.filter((_, at) => at !== index))

  return { entries, isPicture, isVideo, full, add, remove }
}
