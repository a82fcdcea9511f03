import { isNative } from './device'

/** Draws the phone's clock and icons dark or light, as the page's bar asks for. A browser sees to it by itself. */
export async function setStatusBarText(color: 'black' | 'white') {
  if (!isNative()) return
  const { StatusBar, Style } = await import('@capacitor/status-bar')
  await StatusBar.setStyle({ style: color === 'white' ? Style.Dark : Style.Light })
}
