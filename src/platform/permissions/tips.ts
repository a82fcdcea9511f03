import { systemInfo } from '../device'
import { log } from '../log'
import { addRequestListener, setTips } from './requests'
import { launchTips } from './texts'

/** Installs the tips that explain the system's own permission dialogs on Android, until the returned call. */
export function checkPermiss(): () => void {
  const isHuawei = systemInfo().brand.toLowerCase() === 'huawei'
  let tips = launchTips
  setTips(tips)
  return addRequestListener({
    onRequest: (permissions) => log.debug('permission request', permissions.join()),
    onConfirm: (permissions) => log.debug('permission confirmed', permissions.join()),
    onComplete(results) {
      log.debug('permission results', Object.entries(results).join(' '))
      if (!isHuawei) return
      // What was refused is not explained again.
      tips = Object.fromEntries(Object.entries(tips).filter(([name]) => results[name] !== 'denied'))
      setTips(tips)
    },
  })
}
