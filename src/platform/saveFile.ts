import { isNative, openOutside } from './device'
import { showModal } from './dialogs'
import { localFile, offerFile, releaseFile } from './files'
import { httpDownload } from './transfer'
import { shareToSystem } from './share'
import { texts } from './texts'

/** The name without a way to another folder: others choose the names of what they send. */
const bareName = (name: string) => name.split(/[/\\]/).pop()!.replace(/^\.+/, '') || 'file'

/**
 * Gives the user a local file: as the browser's download; in the container through the phone's share menu, which offers
 * to keep it or to open it elsewhere.
 */
export async function handOver(path: string, name: string): Promise<void> {
  const file = new File([await (await fetch(path)).blob()], bareName(name))
  if (!isNative()) return offerFile(file, file.name)
  await shareToSystem({ files: [localFile(file)] })
}

/** Browsers open another page only right after a tap, and the download has taken its time. */
function openLate(address: string, name: string): void {
  if (isNative()) return openOutside(address)
  const page = window.open(address, '_blank')
  if (page) page.opener = null
  else
    void showModal({ content: name, confirmText: texts.open }).then(
      ({ confirm }) => void (confirm && openOutside(address)),
    )
}

/**
 * Gives the user a file from a server. A server that lets no page read its files gets the browser itself, but for the
 * client's own: a page that somebody has uploaded there would read the session. `openSite` is for addresses that a user has
 * sent.
 */
export async function saveFile(address: string, name: string, openSite = openLate): Promise<void> {
  const { href, host, protocol } = new URL(address, document.baseURI)
  if (!/^https?:$/.test(protocol)) throw 'saveFile:fail no web address'
  const reply = await httpDownload(href).catch(() => undefined)
  if (!reply) {
    if (host === location.host) throw 'saveFile:fail no answer'
    return openSite(href, bareName(name))
  }
  if (reply.status !== 200) throw `saveFile:fail ${reply.status}`
  try {
    await handOver(reply.data, name)
  } finally {
    releaseFile(reply.data)
  }
}
