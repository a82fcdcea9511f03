import { t } from '@/app/translator'
import { phoneCall } from '@/platform/device'
import { showToast } from '@/platform/dialogs'

/** Dials a shop's number; says so when it has none that can be dialled. */
export function callShop(number: string | null | undefined) {
  const text = String(number ?? '')
  if (/\d/.test(text)) phoneCall(text)
  else showToast({ title: t('goodsDetail.noContact'), icon: 'error' })
}
