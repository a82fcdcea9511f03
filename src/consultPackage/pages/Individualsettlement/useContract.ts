/*
 * Takes a signer to an outside signing page and finds out afterwards whether the signature was
 * made. `sign` stores the flow in `begun` and opens the page; when the page is shown again,
 * `follow` queries that flow, records a signature and sets signResult. The flow is dropped only
 * once it is recorded, so a failed record is tried again on the next return or the next `sign`.
 */
import { ref, shallowRef } from 'vue'
import { settings } from '@/app/config'
import { getUser } from '@/app/session'
import { validateIdCard, validateMobile } from '@/common/validators'
import { demand } from '@/components/account/checks'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { phoneTime } from '@/platform/clock'
import { onShow } from '@/platform/pages'
import { attempt, getRichText, hasCode, signContract } from '@/utils/api'
import { getSignUrl, querySigning, type SigningFlow } from '@/utils/api/signing'
import { openWebPage } from '@/utils/links'

/**
 * Goes into the request for a signing and into the stored flow, so the later query carries the
 * same value.
 */
const market = 'tamberly'

interface Signer {
  phone_tel: string
  real_name: string
  identity_card: string
}

/** The technician's contract: it is signed at an outside service, on a page of its own. */
export function useContract() {
  const signResult = ref<'' | '待签约' | '已签约'>('')
  let agreement: { id?: string; pdfUrl?: string } | undefined
  // Keeps the first agreement found. A failed read leaves the variable undefined, so the next call
  // asks again.
  const readAgreement = async () => (agreement ??= (await attempt(getRichText({ type: 2 })))?.data?.[0])

  /** The signing that was begun last, until it is signed and recorded. */
  const begun = shallowRef<SigningFlow>()
  // True needs three things in turn: result code 200, an agreement, and a record that went
  // through. A failure at any of them gives false, which leaves the flow open.
  async function isRecorded(flow: SigningFlow): Promise<boolean> {
    if (!hasCode({ code: (await attempt(querySigning(flow)))?.data?.resultCode }, 200)) return false
    const agreement = await readAgreement()
    const record = { userId: getUser().id, agreementId: agreement?.id, signFile: agreement?.pdfUrl }
    return Boolean(agreement && (await attempt(signContract(record))))
  }
  const { submit: follow } = useSubmitGuard(async () => {
    const flow = begun.value
    if (!flow) return
    const isDone = await isRecorded(flow)
    // `begun` may have been replaced during the wait. An answer about the former flow must then
    // neither set the state nor clear the new one.
    if (flow !== begun.value) return
    signResult.value = isDone ? '已签约' : '待签约'
    if (isDone) begun.value = undefined
  })
  onShow(follow)

  // With a flow open, `follow` runs first, and a new signing address is fetched only if that flow
  // is still there afterwards.
  const { submit: sign } = useSubmitGuard(async ({ phone_tel, real_name, identity_card }: Signer) => {
    const isKnown =
      demand(validateMobile(phone_tel), '请输入正确的手机号码') &&
      demand(real_name, '请输入真实姓名') &&
      demand(validateIdCard(identity_card), '请输入正确的身份证号码')
    if (!isKnown) return
    // Somebody who has signed already needn't do so again because it wasn't recorded.
    if (begun.value) {
      await follow()
      if (!begun.value) return
    }
    // The flow id is the time in whole seconds followed by the user id: 1760000000900 ms and user
    // 17 give '176000000017'.
    const reply = await attempt(
      getSignUrl({
        market,
        realName: real_name,
        idCard: identity_card,
        phone: phone_tel,
        fileUrl: (await readAgreement())?.pdfUrl ?? '',
        signFlowId: `${Math.floor(phoneTime() / 1000)}${getUser().id ?? ''}`,
        returnUrl: settings.signingReturnUrl,
      }),
    )
    if (!reply?.data) return
    const { signUrl, signToken, id } = reply.data
    // Stored before the page opens, so that `follow` has a flow to query on return. The id is the
    // one in the reply, not the signFlowId that was sent.
    begun.value = { market, signToken, id }
    await attempt(openWebPage(signUrl))
  })

  return { begun, signResult, readAgreement, sign }
}
