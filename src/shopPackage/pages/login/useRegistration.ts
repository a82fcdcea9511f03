import { computed, reactive, ref } from 'vue'
import { appConfig } from '@/app/config'
import { getMode } from '@/app/launch'
import { AppStore } from '@/app/store'
import { tenantHas } from '@/app/tenants'
import { t } from '@/app/translator'
import { validateEmail, validateMobile } from '@/common/validators'
import {
  finishSignIn,
  keepSignedIn,
  landNew,
  landOn,
  useRegisterSync,
} from '@/components/account/afterSignIn'
import { demand } from '@/components/account/checks'
import { codeSent, signedInUser } from '@/components/account/requests'
import { useLeaveLater } from '@/components/use/useLeaveLater'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { relaunch } from '@/platform/pages'
import {
  attempt,
  getPhoneCode,
  mailLogin,
  register,
  resetPasswordByMail,
  sendMailCode,
  updateUserPassword,
  type SignedInUser,
} from '@/utils/api'
import { loginPage } from '@/utils/loginGuard'
import { congratulate, loginSub } from './registration'

export interface RegisterQuery {
  /** "reset": a forgotten password; "editpwd": another one for the signed-in user; anything else registers. */
  type?: string
  /** Where the way leads on to. */
  reUrl?: string
  /** Not empty: the user comes by an invitation. */
  register?: string
  /** Not empty: the page has no bar. */
  hidetab?: string
}

/** The purpose that a code is asked for, and the word for what the page does. */
const modes = {
  register: { type: '2', typeName: 'loginRegister.register' },
  reset: { type: '4', typeName: 'loginRegister.Reset' },
  editpwd: { type: '4', typeName: 'loginRegister.modify' },
}

/** An account created, or its password set anew, with a code sent to the phone or the e-mail address. */
export function useRegistration({ type: optionType = '', reUrl, register: iSInvite }: RegisterQuery) {
  const mode = optionType === 'reset' || optionType === 'editpwd' ? optionType : 'register'
  const { type, typeName: word } = modes[mode]
  const typeName = computed(() => t(word))

  const form = reactive({ phone: '', email: '', code: '', password: '' })
  const replacepassword = ref('')
  const isEmailRegister = ref(false)
  const agreement = ref(mode !== 'editpwd' || !appConfig.showPrivacyPolicy)
  /** Which of the three states a user of the pregnancy edition is in. */
  const currentSate = ref(0)
  const registerSync = useRegisterSync()

  function changeWay() {
    isEmailRegister.value = !isEmailRegister.value
    Object.assign(form, { phone: '', email: '', code: '' })
  }

  const isValid = () =>
    isEmailRegister.value
      ? demand(validateEmail(form.email), t('userInteral.emailaddress'))
      : demand(validateMobile(form.phone), t('codelogin.entercorrect'))

  const sendCode = async () =>
    isValid() &&
    codeSent(isEmailRegister.value ? sendMailCode(form.email) : getPhoneCode({ type, phone: form.phone }))

  /** What is sent by phone: without an empty address, which would become the account's. */
  const phoneForm = () => {
    const { phone, code, password } = form
    return { phone, code, password }
  }

  const leaveLater = useLeaveLater()
  const { busy, submit: regSub } = useSubmitGuard(async () => {
    const complete =
      isValid() &&
      demand(form.code, t('codelogin.enterVerificationCode')) &&
      demand(form.password, t('loginRegister.inputpassword')) &&
      demand(form.password === replacepassword.value, t('firmPackage.areinconsistent'))
    if (!complete) return
    // Who changes their password stays who they are, whatever address they type.
    if (isEmailRegister.value && mode !== 'editpwd') return emailLogin()
    if (mode !== 'register') return setPassword()
    const user = await signedInUser(register(phoneForm()))
    if (!user) return
    await congratulate(typeName.value)
    await welcome(user)
  })

  async function setPassword() {
    const { email, password, code } = form
    const changed = isEmailRegister.value
      ? resetPasswordByMail({ email, password, code })
      : updateUserPassword(phoneForm())
    if (!(await attempt(changed))) return
    await congratulate(typeName.value)
    await leaveLater(0, () => relaunch(loginPage(), { reUrl }))
  }

  /** An address and its code sign in, whether or not there was an account. */
  async function emailLogin() {
    const { code, email, password } = form
    const user = await signedInUser(mailLogin({ loginType: 4, code, email, password }))
    if (!user) return
    await finishSignIn(user, {
      waitForUser: false,
      land: () => (user.justNowRegister ? landNew(reUrl) : landOn(reUrl)),
    })
  }

  async function welcome(user: SignedInUser) {
    keepSignedIn(user)
    if (tenantHas('pregnancyEdition')) {
      void loginSub(form, registerSync.value)
      const archive = `/babyPackage/pages/datamprovement/datamprovement?state=${currentSate.value}&is_default=1`
      return landNew(reUrl, archive)
    }
    if (reUrl && iSInvite) return landOn(reUrl)
    await getMode({ refreshDefaultShop: false, modeTemp: AppStore.shop_mode })
    await leaveLater(0, () =>
      relaunch('/shopPackage/pages/user/user-perfect-avatar-name/index', { isLogin: 1, reUrl }),
    )
  }

  return {
    mode,
    typeName,
    form,
    replacepassword,
    isEmailRegister,
    changeWay,
    agreement,
    currentSate,
    sendCode,
    busy,
    regSub,
  }
}
