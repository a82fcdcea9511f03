import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'
import { lastBegunBy } from './purchases'

/** Asks whoever has bought from the same page, and doesn't know yet whether it is paid, before they order another. */
export async function mayBuyAnother(about: string): Promise<boolean> {
  if (!lastBegunBy(about)) return true
  const { confirm } = await showModal({
    title: t('shopDetail.Tips'),
    content: t('pay.unconfirmed'),
    confirmText: t('pay.another'),
  })
  return confirm
}
