import { dropMessages, showLoading } from '@/platform/dialogs'
import { inBackground, isUnanswered } from '@/utils/api'
import { saysOver } from './useGifts'

async function taken(take: () => Promise<unknown>, isHeld: () => Promise<boolean>) {
  // Only the answer to an earlier tap may have got lost: asked again, the server would say no.
  if (await inBackground(isHeld)) return 'taken'
  try {
    await take()
    return 'taken'
  } catch (failure) {
    if (failure instanceof Error) throw failure
    if (saysOver(failure)) return 'over'
    if (!isUnanswered(failure) || !(await inBackground(isHeld))) return undefined
    // The call has said that it failed, which isn't so.
    dropMessages()
    return 'taken'
  }
}

/**
 * Takes what a friend's link brings. `taken`: it is the user's now, or has been before. `over`: it is in other hands, which
 * has been said. Nothing when it may be asked for again. `isHeld` tells by the server's lists whether it is the user's.
 */
export function takeGift(take: () => Promise<unknown>, isHeld: () => Promise<boolean>) {
  const hide = showLoading('', true)
  return taken(take, isHeld).finally(hide)
}
