import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { strToU8, zlibSync } from 'fflate'
import { serverTime } from '../clock'

const base64 = (bytes: Uint8Array) => btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))

const escapes: Record<string, string> = { '+': '*', '/': '-', '=': '_' }

/** How long a signature holds, in seconds: a client that stays open for a week signs in anew. */
const lifetime = 7 * 24 * 60 * 60

interface Signer {
  appId: number
  secretKey: string
  /** Seconds since 1970. */
  now?: number
  expire?: number
}

/** Proves to the messaging service that the holder of the application's key lets this user in. */
export function userSignature(
  userID: string,
  { appId, secretKey, now = Math.floor(serverTime() / 1000), expire = lifetime }: Signer,
): string {
  const signed = `TLS.identifier:${userID}\nTLS.sdkappid:${appId}\nTLS.time:${now}\nTLS.expire:${expire}\n`
  const ticket = {
    'TLS.ver': '2.0',
    'TLS.identifier': userID,
    'TLS.sdkappid': appId,
    'TLS.expire': expire,
    'TLS.time': now,
    'TLS.sig': base64(hmac(sha256, strToU8(secretKey), strToU8(signed))),
  }
  return base64(zlibSync(strToU8(JSON.stringify(ticket)))).replace(/[+/=]/g, (sign) => escapes[sign]!)
}
