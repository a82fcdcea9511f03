import { AppStore } from '@/app/store'
import { isCode } from '@/common/isCode'

/** Whether the tenant takes new accounts: all do that don't say otherwise. */
export const mayRegister = () =>
  !AppStore.mall_user_config || !isCode(String(AppStore.mall_user_config.enableRegister), 'false', 0)
