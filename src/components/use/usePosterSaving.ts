import { t } from '@/app/translator'
import { showToast } from '@/platform/dialogs'
import { saveImageToAlbum } from '@/platform/media'
import { attempt } from '@/utils/api'
import { useSubmitGuard } from './useSubmitGuard'

/** Saves a poster to the phone's album, and gives whether it is there. The user has been told of a failure. */
export const usePosterSaving = () =>
  useSubmitGuard(async (url: string) => {
    const saved = await attempt(saveImageToAlbum(url).then(() => true))
    if (!saved) showToast(t('shareComponent.saveFailed'))
    return Boolean(saved)
  })
