import { whileAway } from '@/app/globalData'
import { releaseFile } from '@/platform/files'
import { chooseImage } from '@/platform/media'
import { attempt, uniqueId } from '@/utils/api'
import { storeFile } from '../fields/useUploadList'

/** Lets the user choose the picture of a person, and stores it. Gives its address, or nothing. */
export const pickPortrait = (): Promise<string | undefined> =>
  whileAway(async () => {
    const file = (await attempt(chooseImage({ count: 1 })))?.[0]
    if (!file) return undefined
    const address = await storeFile(file.path, { fileType: 'image', dir: uniqueId() })
    releaseFile(file.path)
    return address
  })
