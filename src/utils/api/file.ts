// Pictures.
import { appConfig } from '@/app/config'
import { phoneTime } from '@/platform/clock'
import type { Params } from './request'
import { uploadFile } from './upload'

// Records

// Calls

/** A text that no other picture's folder has. */
export const uniqueId = () => phoneTime().toString(36) + Math.random().toString(36).slice(2)

/** Uploads one picture; `data` of the reply is its address. Fields of `formData` win over the usual ones. */
export const uploadImageFun = (
  filePath: string,
  showLoading = false,
  formData?: Params | null,
  headers?: Record<string, string>,
  showModal = true,
) =>
  uploadFile(
    { file: filePath },
    { fileType: 'image', dir: uniqueId(), ...formData },
    showLoading,
    headers,
    showModal,
  )

/** Uploads a picture to where no session is needed; `link` of the reply is its address. */
export const uploadOpenly = (filePath: string, showLoading = false, showModal = true) =>
  uploadFile(
    {
      file: filePath,
      url: `${appConfig.basePath}/upms/file/upload/open?fileType=image&dir=user&system-id=0&tenantId=${appConfig.tenantId}`,
    },
    {},
    showLoading,
    { 'system-id': '0', 'third-session': '' },
    showModal,
  )
