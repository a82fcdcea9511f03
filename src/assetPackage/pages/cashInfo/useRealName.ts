import { shallowRef } from 'vue'
import { frontPage, push, usePage } from '@/platform/pages'
import { attempt, getIdCard, getIdCardCheck, type PayoutAccount } from '@/utils/api'
import { readMember } from '../authentication/member'

export const signContract = '/assetPackage/pages/authentication/tonglianSignContract'
const signConfirm = '/assetPackage/pages/authentication/tonglianSignConfirm'

/**
 * Who the user has proved to be. With Allinpay such a user is also led to what is still missing there; whoever turns
 * back from it isn't sent there a second time, or there would be no way out.
 */
export function useRealName(isAllinpay: () => boolean) {
  const page = usePage()
  const identity = shallowRef<Pick<PayoutAccount, 'realName' | 'certNo'>>()
  let ledTo = ''
  let question = 0

  async function getTonlianInfo() {
    const member = await readMember()
    if (!member || frontPage() !== page) return
    const next = { 3: signContract, 4: member.isSigned ? '' : signConfirm }[member.status] ?? ''
    if (!next || next === ledTo) return
    ledTo = next
    await attempt(push(next))
  }

  /** `settled` runs when the name or its loss is known. */
  async function checkRealName(settled: () => void) {
    const mine = ++question
    const reply = await attempt(getIdCardCheck())
    if (!reply || mine !== question) return
    if (reply.data !== true) {
      if (!identity.value) return
      identity.value = { realName: '' }
      settled()
      identity.value = undefined
      return
    }
    const card = await attempt(getIdCard())
    if (mine !== question) return
    if (card) identity.value = { realName: card.data?.realName ?? '', certNo: card.data?.idCard ?? '' }
    // Proved, though the name can't be told now: the one of the account stays.
    else identity.value ??= {}
    settled()
    if (isAllinpay()) await getTonlianInfo()
  }

  return { identity, checkRealName }
}
