import { t } from '@/app/translator'
import { untilStored } from '@/components/fields/pickPicture'
import type { LocalFile } from '@/platform/media'
import { uploadFile, uploadUrl } from '@/utils/api'

/** Stores what belongs to an inquiry, and gives its address. The reply may hold nothing else. */
export const storeMaterial = ({ path }: LocalFile) =>
  untilStored(() =>
    uploadFile(
      { file: path, url: uploadUrl },
      { fileType: 'image', dir: 'goods/appraises/' },
      t('appraisesForm.Uploading'),
    ),
  )
