import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/** The MD5 digest of a text, 32 hexadecimal digits in lower case. */
export const md5Text = (text: string) => bytesToHex(md5(utf8ToBytes(text)))
