import { t } from '@/app/translator'
import { showToast, type ToastOptions } from '@/platform/dialogs'
import { saveImageToAlbum } from '@/platform/media'
import { attempt } from '@/utils/api'
import { useSubmitGuard } from '../use/useSubmitGuard'

/** Saves a poster to the phone's album, and gives whether it is there. The user has been told of a failure. */
export const usePosterSaving = (failure = (): string | ToastOptions => t('shareComponent.saveFailed')) =>
  useSubmitGuard(async (url: string) => {
    const saved = await attempt(saveImageToAlbum(url).then(() => true))
    if (!saved) showToast(failure())
    return Boolean(saved)
  })
