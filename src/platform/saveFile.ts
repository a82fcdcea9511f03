import { isNative, openOutside } from './device'
import { localFile, offerFile, releaseFile } from './files'
import { httpDownload } from './http'
import { shareToSystem } from './share'

/**
 * Gives the user a file from a server: as the browser's download; in the container through the phone's share menu, which
 * offers to keep it or to open it elsewhere. A server that lets no page read its files gets the browser itself.
 */
export async function saveFile(url: string, name: string): Promise<void> {
  const reply = await httpDownload(url).catch(() => undefined)
  if (!reply) return openOutside(url)
  if (reply.status !== 200) throw `saveFile:fail ${reply.status}`
  const file = new File([await (await fetch(reply.data)).blob()], name)
  releaseFile(reply.data)
  if (!isNative()) return offerFile(file, name)
  await shareToSystem({ files: [localFile(file)] })
}
