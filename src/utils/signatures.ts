// How the older back ends know a request of this client: by a digest over its fields and a key that both sides have.
import { appConfig, settings } from '@/app/config'
import { fieldText } from '@/platform/http'
import { md5Text } from './md5'

type Fields = Record<string, unknown>

/** Name and value of each field that counts. A missing value isn't sent, so the server can't count it. */
const texts = (fields: Fields, uncounted: string[]) =>
  Object.entries(fields)
    .filter(([name, value]) => !uncounted.includes(name) && value !== undefined)
    .map(([name, value]) => name + fieldText(value))

/** The routers' signature: over the sorted fields, between two copies of the key. */
export const routerSignature = (fields: Fields, key: string) =>
  md5Text(key + texts(fields, ['image']).sort().join('') + key).toUpperCase()

/** The older services' key is made of the tenant id's value as a floating-point number. */
export function legacyKey(): string {
  const { factor, summand, suffix } = settings.legacyKey
  return md5Text(md5Text(String(Number(appConfig.tenantId) * factor + summand)) + suffix)
}

/** The older services' signature: over the fields in the order in which they were added, after the key. */
export const legacySignature = (fields: Fields) =>
  md5Text(legacyKey() + texts(fields, ['user_name', 'nickname', 'app', 'act', 'image_file_']).join(''))
