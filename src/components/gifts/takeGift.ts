import { dropMessages, showLoading } from '@/platform/dialogs'
import { dropFromAddress, frontPage } from '@/platform/pages'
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
 * `name` is what the page's address calls it, which goes on without it: nobody is asked again who loads the page anew.
 */
export async function takeGift(name: string, take: () => Promise<unknown>, isHeld: () => Promise<boolean>) {
  const page = frontPage()
  const hide = showLoading('', true)
  const how = await taken(take, isHeld).finally(hide)
  if (how && page) dropFromAddress(page, name)
  return how
}
