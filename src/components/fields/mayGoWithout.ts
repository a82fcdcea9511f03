import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'

let asking: Promise<boolean> | undefined

/** Whether a form may be sent without its files that didn't arrive. Several fields of a form ask once. */
export const mayGoWithout = () =>
  (asking ??= showModal({ content: t('widgets.fileMissing'), confirmText: t('calls.goOn') })
    .then(({ confirm }) => confirm)
    .finally(() => (asking = undefined)))
