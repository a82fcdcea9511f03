import { openMatters } from '@/app/ledger'
import { deliverOpen } from './deliveries'

/**
 * Takes up what the user has paid for, or was paying for, when they left or closed the client: after the launch, and
 * after a sign-in.
 */
export async function finishOpen(): Promise<void> {
  const payments = openMatters('purchases').length && (await import('./leftPayments').catch(() => undefined))
  if (payments) payments.followOpen()
  await deliverOpen()
}
