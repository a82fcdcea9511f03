import { openMatters } from '@/app/ledger'
import { codeAtLast } from '@/platform/lateCode'
import { deliverOpen } from './deliveries'

/**
 * Takes up what the user has paid for, or was paying for, when they left or closed the client: after the launch, and
 * after a sign-in.
 */
export async function finishOpen(): Promise<void> {
  if (openMatters('purchases').length)
    void codeAtLast(() => import('./telling')).then(({ followOpen }) => followOpen())
  await deliverOpen()
}
