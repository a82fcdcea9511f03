/*
 * Puts the validity of a recharge card into words, by its type.
 */
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { periodText } from '@/components/goods/periodText'
import type { RechargeCardRecord } from '@/utils/api'

/** How long a card is good for once it is bought. */
export function cardValidity({ effectiveType, effectiveValue }: Partial<RechargeCardRecord>): string {
  if (isCode(effectiveType, 1)) return t('couponBag.permanent')
  const value = effectiveValue ?? ''
  // A type other than 1 and 2 shows nothing without a value, or the translated text would stand
  // there alone.
  return isCode(effectiveType, 2)
    ? `${t('userInteral.Afterpurchase')}${periodText(value)}${t('userInteral.Validfordays')}`
    : value === ''
      ? ''
      : `${value}${t('userInteral.Formervalid')}`
}
