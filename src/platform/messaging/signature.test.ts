/*
 * Checks userSignature by undoing it: read puts the base64 signs back, unpacks the zlib data and
 * parses the JSON. Time and lifetime are given, so the expected values don't depend on the clock.
 */
import { strFromU8, unzlibSync } from 'fflate'
import { expect, test } from 'vitest'
import { userSignature } from './signature'

const read = (signature: string) => {
  const signs: Record<string, string> = { '*': '+', '-': '/', _: '=' }
  const packed = atob(signature.replace(/[*\-_]/g, (sign) => signs[sign]!))
  return JSON.parse(strFromU8(unzlibSync(Uint8Array.from(packed, (sign) => sign.charCodeAt(0)))))
}

test('a user signature is the one that another implementation makes', () => {
  const signature = userSignature('c1722000013800138000', {
    appId: 1400000000,
    secretKey: '5bd2850fff3ecb11d7c805251c51ee463a25727bddc2385f3fa8bfee1bb93b5e',
    now: 1700000000,
    expire: 604800,
  })
  expect(signature).toMatch(/^[\w*-]+$/)
  // The unpacked fields are compared, so the exact bytes that the compressor makes don't matter.
  expect(read(signature)).toEqual({
    'TLS.ver': '2.0',
    'TLS.identifier': 'c1722000013800138000',
    'TLS.sdkappid': 1400000000,
    'TLS.expire': 604800,
    'TLS.time': 1700000000,
    'TLS.sig': 'F1zqu430ewsT1EbhpqCrUalywk3h4c10bdAQfzFOVPk=',
  })
})
