/*
 * Gathers a technician's application in one reactive form, checks it and sends it. On creation it
 * fetches the agreement in advance and looks up an earlier application. The contract comes from
 * useContract, whose `begun` and `signResult` share a draft with the form. Submitting runs in a
 * fixed order: the local checks, a count of accounts with that phone number, then the application
 * itself, and a failed step ends it.
 */
import { reactive, ref } from 'vue'
import { appConfig, settings } from '@/app/config'
import { getUser } from '@/app/session'
import { tenantHas } from '@/app/tenants'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { validateIdCard, validateMobile } from '@/common/validators'
import { demand } from '@/components/account/checks'
import { useDraft } from '@/components/use/useDraft'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showLoading, showModal, showToast } from '@/platform/dialogs'
import { launchMiniProgram } from '@/platform/weChat'
import { attempt, getupms, hasCode } from '@/utils/api'
import {
  appointTechnicianList,
  appointTechnicianUpdate,
  type TechnicianApplication,
} from '@/utils/api/consultation'
import { useContract } from './useContract'

/** The application of somebody who would work as a technician, with what became of an earlier one. */
export function useApplication() {
  // The keys are the field names that the server gets, because submit spreads this object into its
  // parameters. Renaming one changes the request and the draft.
  const form = reactive({
    picture: '',
    gender: 1,
    age: '',
    province_code: '',
    province_name: '',
    city_code: '',
    city_name: '',
    district_code: '',
    district_name: '',
    discription: '',
    shop_id: settings.technicianShop.id,
    shop_name: settings.technicianShop.name,
    phone_tel: '',
    profession_picture: [] as string[],
    contact_name: '',
    contact_tel: '',
    real_name: '',
    identity_card: '',
    identity_card_picture: [] as string[],
  })
  /** The password of the new account, which is kept nowhere. */
  const temp_secret = ref('')
  // Left out of the draft as the password is, so consent isn't kept with it.
  const hasAgreed = ref(false)

  // Where the tenant has no technicianContract, the signing check in isComplete passes whatever
  // signResult holds.
  const isNeedToSign = tenantHas('technicianContract')
  const { begun, signResult, readAgreement, sign } = useContract()
  // The signing in progress goes into the draft with the form: `begun` is what useContract needs
  // to find out later whether the contract was signed.
  useDraft({ form, begun, signResult })
  void readAgreement()

  // Asks first, then tries to launch the other mini program. The toast comes only after a
  // confirmed launch that gave a falsy result.
  async function openMerchantProgram() {
    const { confirm } = await showModal({
      content: t('showModal.goShopManager'),
      confirmText: t('goodsDetail.determines'),
      cancelText: t('shareComponent.cancel'),
    })
    if (!confirm || (await launchMiniProgram({ id: settings.merchantProgram, path: '', type: 0 }))) return
    showToast(t('showModal.undetectedPhoneWeiXinApp'))
  }

  const { tenantId } = appConfig
  // Without a user id nothing is asked and neither branch runs. Status 1 offers the merchant
  // program and 2 reports a refusal; neither locks the form, so another application can be sent.
  async function readFormer() {
    const { id: addUserId } = getUser()
    const status = addUserId && (await attempt(appointTechnicianList({ tenantId, addUserId })))?.data?.status
    if (isCode(status, 1)) await openMerchantProgram()
    else if (isCode(status, 2)) showToast('申请不通过！')
  }
  void readFormer()

  // The && chain stops at the first demand that fails, so the order of lines is the order in which
  // the user hears of gaps. Presence is tested before format: an empty phone number gets its own
  // message, not the one for a wrong number.
  const isComplete = () =>
    demand(form.picture, '请上传个人正面照！') &&
    demand(form.age, '年龄不能为空！') &&
    demand(form.province_name + form.city_name + form.district_name, '请选择地区') &&
    demand(form.shop_name, '请选择门店') &&
    demand(form.phone_tel, '请输入手机号码') &&
    demand(validateMobile(form.phone_tel), '请输入正确的手机号码') &&
    demand(form.profession_picture.length, '请上传资质证书或职业证书') &&
    demand(form.real_name, '请输入真实姓名') &&
    demand(form.identity_card, '请输入身份证号码') &&
    demand(validateIdCard(form.identity_card), '请输入正确的身份证号码') &&
    demand(form.identity_card_picture.length, '请上传身份证件') &&
    demand(temp_secret.value, '请输入登录密码') &&
    demand(!isNeedToSign || signResult.value === '已签约', '请先前往签署协议') &&
    demand(hasAgreed.value, '请先勾选入驻协议')

  const { busy, submit } = useSubmitGuard(async () => {
    if (!isComplete()) return
    // The lines after the spread must stay after it, since they replace the picture arrays with
    // joined text: ['a', 'b'] is sent as 'a,b'. The phone number doubles as the account name.
    const params: TechnicianApplication = {
      ...form,
      profession_picture: form.profession_picture.join(),
      identity_card_picture: form.identity_card_picture.join(),
      temp_secret: temp_secret.value,
      temp_account: form.phone_tel,
      add_user_id: getUser().id,
    }
    // An account with this phone number stops the application. A failed count stops it too,
    // because nothing would then be known about the number.
    const accounts = await attempt(getupms({ phone: form.phone_tel }))
    if (!accounts) return
    if (Number(accounts.data) > 0) return showToast('账号已经申请过')
    const hideMask = showLoading(t('clerksDetail.Loading'), true)
    // The mask is taken away in `finally`, before the reply is looked at, so it can't stay over
    // the toast or dialog below.
    const reply = await attempt(appointTechnicianUpdate({ tenantId, params })).finally(hideMask)
    if (!reply) return
    const title = reply.message || reply.msg || ''
    // Code 0 also comes for an application that was there already; only the text tells them apart,
    // and that case gets no success icon. Other codes open a dialog that waits for the user.
    if (hasCode(reply, 0))
      showToast({ title, icon: title === '已经提交过记录' ? 'none' : 'success', duration: 3000 })
    else
      await showModal({
        content: title,
        confirmText: t('goodsDetail.determines'),
        cancelText: t('shareComponent.cancel'),
      })
  })

  return { form, temp_secret, hasAgreed, isNeedToSign, signResult, sign, busy, submit }
}
