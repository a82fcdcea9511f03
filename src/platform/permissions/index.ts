import { currentCause } from '../cause'
import { isAndroid, isIos, isNative } from '../device'
import { showModal } from '../dialogs'
import { log } from '../log'
import { openAppSettings } from '../settingsPages'
import { showNotice } from './notice'
import { requestPermissions } from './requests'
import { permissionState } from './system'
import { permissionMap, type PermissionKey, type PermissionPurpose } from './texts'

export { requestPermissions } from './requests'
export type { PermissionKey } from './texts'

export interface PermissionSpecification {
  title?: string
  content?: string
  /** Chooses the explanation and the permissions; title and content come with it. */
  permissionKey: PermissionKey | ''
  /** Whether the user has asked for the feature, so that a refusal leads to the settings. If missing, a tap right before tells. */
  isAsked?: boolean
}

/** Most requests for a permission that is there already answer before anybody could read an explanation. */
const showDelay = 200
const quietAfterAnswer = 120
let viewShow = true

function explain({ title, content }: PermissionPurpose): () => void {
  let close: (() => void) | undefined
  const timer = setTimeout(() => {
    if (!viewShow) return
    close = showNotice([
      { element: 'b', text: title },
      { element: 'p', text: content },
    ])
  }, showDelay)
  return () => {
    clearTimeout(timer)
    close?.()
  }
}

async function offerSettings() {
  const { confirm } = await showModal({
    title: '提示',
    content: '操作权限已被拒绝，请手动前往设置',
    confirmText: '立即设置',
    once: true,
  })
  if (confirm) await openAppSettings()
}

/** Explains and requests what a feature needs: -1 when the user refused it for good, who is then led to the settings. */
export async function askFor(purpose: PermissionPurpose, leads = true): Promise<1 | 0 | -1> {
  const permissions = purpose.name.split(',')
  const states = await Promise.all(permissions.map(permissionState))
  if (!states.includes('undetermined')) return 1

  const close = explain(purpose)
  const result = await requestPermissions(permissions, true)
  viewShow = false
  setTimeout(() => (viewShow = true), quietAfterAnswer)
  close()
  if (result === -1 && leads) void offerSettings()
  return result
}

export async function premissionCheck(
  key: PermissionKey | '',
  // Home and maps read the position by themselves. Who has refused it is led to the settings when they ask for it.
  isAsked = key !== 'LOCATION' || currentCause().tapped,
): Promise<1 | 0 | -1> {
  const purpose = key && permissionMap[key]
  if (isIos() || !purpose) return 1
  return askFor(purpose, isAsked)
}

/** The pickers of a browser need no permission of the page's. */
const isPickersOwn = (key: string) => !isNative() && /CAMERA|STORAGE/.test(key)

async function isAuthorized(key: PermissionKey) {
  if (isPickersOwn(key)) return true
  const states = await Promise.all(permissionMap[key].name.split(',').map(permissionState))
  return states.every((state) => state === 'authorized')
}

/**
 * Awaited before a feature uses the camera, the album, the microphone or the position: on Android it explains and
 * requests the permission. The feature goes on whatever comes out.
 */
export async function showPermissionSpecification(
  request: PermissionSpecification = { title: '提示', content: '', permissionKey: '' },
): Promise<'ios不进行判断' | 'authorized' | undefined> {
  log.debug('进入授权提示')
  if (!isAndroid()) return 'ios不进行判断'
  const { permissionKey, isAsked } = request
  if (permissionKey && (await isAuthorized(permissionKey))) return 'authorized'
  await premissionCheck(permissionKey, isAsked)
}

/** Whether a feature of the phone itself may go on; asks the user when that is still open. */
export async function allowed(permission: string): Promise<boolean> {
  const result = await requestPermissions([permission])
  if (result === -1) void offerSettings()
  return result === 1
}
