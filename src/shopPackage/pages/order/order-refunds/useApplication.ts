import { t } from '@/app/translator'
import { useSendOnce } from '@/components/use/useSendOnce'

/** Sends requests for money back, each once, and tells whether the server has taken one. */
export function useApplication() {
  const sendOnce = useSendOnce(() => ({
    content: t('orderLogistics.maybeApplied'),
    confirmText: t('orderOperate.applyRefund'),
  }))
  return async (send: () => Promise<unknown>) => Boolean(await sendOnce(send))
}
