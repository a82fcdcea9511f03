import type { Plugin, ResolvedConfig } from 'vite'

/** Settings that hold an address; those of pictures may also be a path on the picture host. */
const ofAddress = /^VITE_.*_(URL|SITE|HOST|PATH|BASE|SERVICE|FALLBACK|SOCKET|DOMAIN)$/
/** What is replaced in the links of other services may be any part of them. */
const ofPart = /_(REAL_NAME|CONTRACT)_/

const isAddress = (text: string) => /^(https?|wss?):\/\/[^/]/.test(text) && URL.canParse(text)

/** The settings that name no address where they should. */
export const wrongAddresses = (settings: Record<string, unknown>) =>
  Object.entries(settings).flatMap(([name, value]) =>
    ofAddress.test(name) && !ofPart.test(name) && value && !isAddress(String(value))
      ? `${name}=${String(value)}`
      : [],
  )

/** What a tenant's build can do without only if it is meant. */
const missing = ({ VITE_TENANT_ID, VITE_BASE_PATH }: Record<string, unknown>) => [
  ...(VITE_TENANT_ID ? [] : ['VITE_TENANT_ID is empty: this client belongs to the built-in tenant.']),
  ...(VITE_BASE_PATH
    ? []
    : ['VITE_BASE_PATH is empty: this client asks the origin that serves it. On a phone there is none.']),
]

/** Refuses addresses that are none, and names what is missing at the end, where it is read. */
export function tenantSettings(): Plugin {
  let config: ResolvedConfig
  return {
    name: 'halvenne:tenant-settings',
    configResolved(resolved) {
      config = resolved
      const wrong = wrongAddresses(config.env)
      if (wrong.length)
        throw new Error(`An address begins with https:// and has no blanks:\n${wrong.join('\n')}`)
    },
    closeBundle: () => missing(config.env).forEach((text) => config.logger.warn(text)),
  }
}
