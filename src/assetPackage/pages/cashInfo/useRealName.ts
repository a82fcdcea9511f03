import { ref, shallowRef } from 'vue'
import { frontPage, push, usePage } from '@/platform/pages'
import { attempt, getIdCard, getIdCardCheck, inBackground, type PayoutAccount } from '@/utils/api'
import { readMember } from '../authentication/member'

export const signContract = '/assetPackage/pages/authentication/tonglianSignContract'
const signConfirm = '/assetPackage/pages/authentication/tonglianSignConfirm'

/**
 * Who the user has proved to be, and the page of what is `missing` with Allinpay. Who has proved their name is led to it;
 * whoever turns back isn't sent there a second time, or there would be no way out.
 */
export function useRealName(isAllinpay: () => boolean) {
  const page = usePage()
  const identity = shallowRef<Pick<PayoutAccount, 'realName' | 'certNo'>>()
  const missing = ref('')
  let ledTo = ''
  let question = 0

  async function getTonlianInfo() {
    const member = identity.value ? await readMember() : await inBackground(readMember)
    if (!member) return
    const next = { 3: signContract, 4: member.isSigned ? '' : signConfirm }[member.status] ?? ''
    missing.value = next
    if (!next || next === ledTo || !identity.value || frontPage() !== page) return
    ledTo = next
    await attempt(push(next))
  }

  /** `settled` runs when the name or its loss is known. */
  async function checkRealName(settled: () => void) {
    const mine = ++question
    const reply = await attempt(getIdCardCheck())
    if (!reply || mine !== question) return
    if (reply.data !== true) {
      if (identity.value) {
        identity.value = { realName: '' }
        settled()
        identity.value = undefined
      }
      if (isAllinpay()) await getTonlianInfo()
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

  return { identity, missing, checkRealName }
}
