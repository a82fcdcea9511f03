import { codeForTap } from '../lateCode'
import { chooseInView } from '../views'

/** Scans a QR code, and bar codes too unless `onlyQr`. Fails with a text when the user leaves. */
export async function scanCode({ onlyQr = false }: { onlyQr?: boolean } = {}): Promise<{ result: string }> {
  const { default: ScannerView } = await codeForTap(() => import('./ScannerView.vue'))
  return { result: await chooseInView<string>('scanCode', ScannerView, { onlyQr }) }
}
