import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { useDone } from '@/components/use/useLeaveLater'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { dropMessages, showLoading, showToast } from '@/platform/dialogs'
import { hasCode, inBackground, isUnanswered, ordeWorkOrderCmd } from '@/utils/api'

export const orderList = '/workOrderPackage/pages/myWorkList/myWorkList'

/** Whether an order has gone on from the step at which it waited for the user. */
export async function hasLeft(step: number, orderNo: string): Promise<boolean> {
  const { data } = await ordeWorkOrderCmd({ cmd: 'SeeWork', orderNo })
  return Boolean(data) && !isCode(data?.status, step)
}

interface Answer {
  code?: number | string
  msg?: string
}

/**
 * For pages that end with what the user says to a worker's doing: tells the server's answer, and goes back once it
 * agrees. `isTaken` asks whether it has taken what it didn't answer.
 */
export function useVerdict(isTaken: () => Promise<boolean> = () => Promise.resolve(false)) {
  const done = useDone(orderList)

  async function answerTo(send: () => Promise<Answer>): Promise<Answer | undefined> {
    try {
      return await send()
    } catch (failure) {
      if (failure instanceof Error) throw failure
      if (!isUnanswered(failure) || !(await inBackground(isTaken))) return undefined
      dropMessages()
      return { code: 0 }
    }
  }

  return useSubmitGuard(async (send: () => Promise<Answer>) => {
    const hideMask = showLoading('加载中', true)
    const reply = await answerTo(send).finally(hideMask)
    if (!reply) return
    if (hasCode(reply, 0)) return done(reply.msg || t('userInteral.Submitted'))
    if (reply.msg) showToast(reply.msg)
  })
}
