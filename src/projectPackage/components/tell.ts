import { t } from '@/app/translator'
import { useSendOnce } from '@/components/use/useSendOnce'
import { showToast } from '@/platform/dialogs'
import { attempt } from '@/utils/api'

interface Told {
  msg?: string
}

function tell<Reply extends Told>(reply: Reply | undefined): Reply | undefined {
  if (reply?.msg) showToast(reply.msg)
  return reply
}

/**
 * Waits for a call that changes something, shows the service's own word on it and gives the reply. It gives nothing when
 * the call was refused or not answered, of which the call itself has told.
 */
export const told = async <Reply extends Told>(call: Promise<Reply>) => tell(await attempt(call))

/** The same for what would be there twice: after a lost answer the user is asked before it is sent again. */
export function useToldOnce() {
  const sendOnce = useSendOnce(() => ({
    content: t('investment.maybeSent'),
    confirmText: t('investment.sendAgain'),
  }))
  return async <Reply extends Told>(send: () => Promise<Reply>) => tell((await sendOnce(send))?.reply)
}
