import { attempt } from '@/utils/api'
import { openWebPage } from '@/utils/links'

/** Where a web payment goes on, if the server says so. */
function addressIn(data: unknown): string | undefined {
  const { payUrl, codeUrl, url } = (data ?? {}) as Record<string, unknown>
  return [data, payUrl, codeUrl, url].find(
    (one): one is string => typeof one === 'string' && /^https?:\/\//i.test(one),
  )
}

/** Opens the page on which a payment goes on. False when the server has named none. */
export async function openPaymentPage(data: unknown): Promise<boolean> {
  const url = addressIn(data)
  if (url) await attempt(openWebPage(url))
  return Boolean(url)
}
