import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { whileAway } from '@/app/globalData'
import { t } from '@/app/translator'
import { showToast } from '@/platform/dialogs'
import { releaseFile } from '@/platform/files'
import { chooseFile, chooseImage, chooseVideo, type LocalFile } from '@/platform/media'
import { attempt, uploadFile, uploadOpenly } from '@/utils/api'
import { untilStored } from './pickPicture'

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
  /** As many pictures as there is room for can be chosen at once. */
  several?: boolean
  /** Megabytes, for documents. */
  size: number | string
  /** The file service's folder, in place of that for forms. */
  dir?: string
  headers?: Record<string, string>
  /** The mask's text meanwhile. */
  loading?: string
  /** In place of the usual picker. */
  pick?: () => Promise<LocalFile[]>
  /**
   * In place of the file service: gives the address, nothing when the file didn't arrive, and an empty one when its user
   * has given it up.
   */
  send?: (file: LocalFile) => Promise<string | undefined>
}

const kinds = {
  picture: { fileType: 'image', dir: 'diyForm-img' },
  document: { fileType: 'file', dir: 'diyForm-file' },
}

/** The `send` of fields whose pictures need no session: applications to the tenant itself. */
export const storeOpenly = ({ path }: LocalFile) => untilStored(() => uploadOpenly(path, true))

const addressOf = ({ url, path }: UploadEntry) => url ?? path

/** A file that didn't arrive, and the place of the entry that it was to replace. */
interface LostFile {
  file: LocalFile
  place?: number
}

/**
 * The pictures, videos or documents of a form's field: picked, uploaded at once, removed. Follows those given. What didn't
 * arrive, as its user has read, waits beside them for another try.
 */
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
  const lost = shallowRef<LostFile[]>([])
  onScopeDispose(() => lost.value.forEach(({ file }) => releaseFile(file.path)), true)
  const room = computed(
    () =>
      options().count - entries.value.length - lost.value.filter(({ place }) => place === undefined).length,
  )
  const full = computed(() => !isVideo.value && room.value <= 0)

  const upload = (file: LocalFile): Promise<string | undefined> => {
    const kind = isPicture.value ? kinds.picture : kinds.document
    const { dir = kind.dir, headers = {}, loading = true } = options()
    return untilStored(() => uploadFile({ file: file.path }, { ...kind, dir }, loading, headers))
  }

  async function store(file: LocalFile, place?: number): Promise<UploadEntry | undefined> {
    if (!isPicture.value && !isVideo.value && file.size > Number(options().size) * 1024 * 1024) {
      showToast({ title: t('widgets.fileTooLarge'), icon: 'error' })
      releaseFile(file.path)
      return undefined
    }
    const link = await (options().send ?? upload)(file)
    if (link === undefined) lost.value = [...lost.value, { file, place }]
    else releaseFile(file.path)
    if (!link) return undefined
    const entry: UploadEntry = isPicture.value ? { url: link } : { ...file, path: link }
    entries.value =
      place === undefined || !entries.value[place]
        ? [...entries.value, entry]
        : entries.value.map((one, at) => (at === place ? entry : one))
    return entry
  }

  /** Gives a new entry, nothing when none was added. With a `place` it takes that of the entry there. */
  const add = (place?: number): Promise<UploadEntry | undefined> =>
    whileAway(async () => {
      if (place === undefined && full.value) return undefined
      const { pick, several } = options()
      const most = several && place === undefined ? room.value : 1
      const usual = async () =>
        isPicture.value
          ? chooseImage({ count: most })
          : isVideo.value
            ? [await chooseVideo()]
            : chooseFile({ count: 1 })
      const picked = await attempt((pick ?? usual)())
      const added = await Promise.all((picked ?? []).slice(0, most).map((file) => store(file, place)))
      return added.find(Boolean)
    })

  const remove = (index: number) => void (entries.value = entries.value.filter((_, at) => at !== index))

  const takeOut = (one: LostFile) => void (lost.value = lost.value.filter((other) => other !== one))
  /** Sends a lost file again. Gives its entry once it has arrived. */
  function sendAgain(one: LostFile) {
    takeOut(one)
    return store(one.file, one.place)
  }
  function giveUp(one: LostFile) {
    takeOut(one)
    releaseFile(one.file.path)
  }

  return { entries, isPicture, isVideo, full, add, remove, lost, sendAgain, giveUp }
}
