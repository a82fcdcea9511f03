import { t } from '@/app/translator'
import { useSendOnce } from '@/components/use/useSendOnce'

/** Sends requests for money back on an order or a line of one, each once, and tells whether the server has taken one. */
export function useApplication(id = '') {
  const sendOnce = useSendOnce(
    () => ({
      content: t('orderLogistics.maybeApplied'),
      confirmText: t('orderOperate.applyRefund'),
    }),
    `refund ${id}`,
  )
  return async (send: () => Promise<unknown>) => Boolean(await sendOnce(send))
}
