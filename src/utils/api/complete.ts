import { currentCause, stillInFront } from '@/platform/cause'
import { apiText } from './apiRequestMessages'
import { showMessage } from './request'

/**
 * A call that is asked for one thing, such as a sum or a number: an answer without it counts as none, and is never read as
 * 0. `find` gives what was asked for:
 *
 *     export const getBalance = complete(call<void, Balance | null>('/balance', 'get'), ({ data }) => data?.sum)
 */
/* @__NO_SIDE_EFFECTS__ */
export function complete<Call extends (...given: never[]) => Promise<unknown>>(
  call: Call,
  find: (reply: Awaited<ReturnType<Call>>) => unknown,
): Call {
  async function ask(...given: Parameters<Call>) {
    const cause = currentCause()
    const reply = (await call(...given)) as Awaited<ReturnType<Call>>
    const found = find(reply)
    if (found !== undefined && found !== null && found !== '') return reply
    if (!cause.withoutMessage && stillInFront(cause)) void showMessage(apiText('api.tryAgain'))
    return Promise.reject('incomplete answer')
  }
  return ask as Call
}
