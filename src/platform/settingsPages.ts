import { isNative } from './device'
import { showToast } from './dialogs'
import { texts } from './texts'

/** Where the user can allow this application what was refused. */
export async function openAppSettings(): Promise<void> {
  if (!isNative()) return showToast(texts.allowInBrowser)
  const { NativeSettings, AndroidSettings, IOSSettings } = await import('capacitor-native-settings')
  await NativeSettings.open({
    optionAndroid: AndroidSettings.ApplicationDetails,
    optionIOS: IOSSettings.App,
  })
}

/** Where the phone's location service is switched on. */
export async function openLocationSettings(): Promise<void> {
  if (!isNative()) return showToast(texts.switchLocationOn)
  const { NativeSettings, AndroidSettings, IOSSettings } = await import('capacitor-native-settings')
  await NativeSettings.open({
    optionAndroid: AndroidSettings.Location,
    optionIOS: IOSSettings.LocationServices,
  })
}
