import { t } from '@/app/translator'
import { addressFrom } from '@/components/fields/useUploadList'
import type { LocalFile } from '@/platform/media'
import { uploadFile, uploadUrl } from '@/utils/api'

/** Stores what belongs to an inquiry, and gives its address. The reply may hold nothing else. */
export const storeMaterial = ({ path }: LocalFile) =>
  addressFrom(
    uploadFile(
      { file: path, url: uploadUrl },
      { fileType: 'image', dir: 'goods/appraises/' },
      t('appraisesForm.Uploading'),
    ),
  )
