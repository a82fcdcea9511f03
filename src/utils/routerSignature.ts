import { fieldText } from '@/platform/http'
import { md5Text } from './md5'

/** The routers know a request by the digest over its sorted fields between two copies of the shared key. */
export function routerSignature(params: Record<string, unknown>, key: string): string {
  const fields = Object.entries(params)
    // A missing value isn't sent, so the router can't count it.
    .filter(([name, value]) => name !== 'image' && value !== undefined)
    .map(([name, value]) => name + fieldText(value))
    .sort()
  return md5Text(key + fields.join('') + key).toUpperCase()
}
