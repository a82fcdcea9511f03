/*
 * Compares the version named in a fetched document with the installed one and, when it is higher,
 * asks the user and opens its address outside the client. A failed request or an incomplete
 * document ends this without a word.
 */
import { isNative, openOutside } from './device'
import { showModal } from './dialogs'
import { httpRequest } from './http'
import { texts } from './texts'

interface VersionDocument {
  version?: string
  /** Where the new version is found. */
  url?: string
  note?: string
}

const isNewer = (offered: string, installed: string) => {
  const [a, b] = [offered, installed].map((version) => version.split('.').map(Number))
  // Parts count as numbers from the left and a lacking one as 0: "1.10" is newer than "1.9",
  // "1.2.0" not newer than "1.2".
  for (let at = 0; at < Math.max(a!.length, b!.length); at++) {
    const difference = (a![at] ?? 0) - (b![at] ?? 0)
    if (difference) return difference > 0
  }
  return false
}

/** Offers a newer version of the installed application. A browser always has the newest. */
export async function checkForUpdate(documentUrl: string, installed: string): Promise<void> {
  if (!documentUrl || !isNative()) return
  const reply = await httpRequest<VersionDocument>({ url: documentUrl }).catch(() => undefined)
  const { version, url, note } = reply?.data ?? {}
  if (reply?.status !== 200 || !version || !url?.startsWith('https://') || !isNewer(version, installed))
    return
  const { confirm } = await showModal({ title: `v${version}`, content: note || texts.newVersion })
  if (confirm) openOutside(url)
}
