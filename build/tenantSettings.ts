import { existsSync, readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import { parseEnv } from 'node:util'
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

/** Nothing if it names a time zone, or none at all. */
export function wrongZone({ VITE_TIME_ZONE: timeZone }: Record<string, unknown>): string | undefined {
  try {
    Intl.DateTimeFormat('en', { timeZone: String(timeZone || 'UTC') })
  } catch {
    return `VITE_TIME_ZONE=${String(timeZone)}`
  }
}

/** What lacks on phones, where no origin serves the client, while one of these settings is empty. */
const neededOnPhones = {
  VITE_BASE_PATH: 'no server is asked: nothing comes',
  VITE_H5_HOST_URL: 'what users share has no link',
  VITE_APP_DOWNLOAD_URL: 'posters have no code',
  VITE_DISTRIBUTION_SITE: "invitations to an agent's team lead nowhere",
  VITE_SKIN_REPORT_SITE: 'tests of the skin have no report',
  VITE_CONSTITUTION_REPORT_SITE: 'tests of the constitution have no report',
  VITE_SIGNING_RETURN_URL: 'technicians who have signed their contract find no way back',
}

/** Phones, and sites on https, load nothing that isn't encrypted. Addresses may stand in a row. */
const isPlain = (value: string) => /(^|\s)(http|ws):\/\//.test(value)

/** Whether a `$` took what follows it for the name of another setting, of which a key knows nothing. */
const isCut = (value: string) => /(?<!\\)\$[A-Za-z_]/.test(value)

const listed = (title: string, lines: string[]) => (lines.length ? [[title, ...lines].join('\n  ')] : [])

/** What may be wrong, in words: `written` holds the settings as their files have them. No value is shown, it may be a key. */
export function doubts(settings: Record<string, unknown>, written: Record<string, string> = {}): string[] {
  const isNeeded = (name: string) =>
    !settings[name] && !(name === 'VITE_APP_DOWNLOAD_URL' && settings.VITE_H5_HOST_URL)
  const namesOf = (record: Record<string, unknown>, isWrong: (value: string) => boolean) =>
    Object.keys(record).filter(
      (name) => name.startsWith('VITE_') && !ofPart.test(name) && isWrong(String(record[name])),
    )
  return [
    ...(settings.VITE_TENANT_ID
      ? []
      : ['VITE_TENANT_ID is empty: this client belongs to the built-in tenant.']),
    ...listed(
      'These settings are empty. The browser, posters and their codes bear a made-up tenant instead:',
      ['VITE_STORE_NAME', 'VITE_LOGO'].filter((name) => !settings[name]),
    ),
    ...listed(
      'A $ cuts these values short. Write \\$ for the sign, ${NAME} for another setting:',
      namesOf(written, isCut),
    ),
    ...listed('Phones refuse http:// and ws://, and so do sites on https:', namesOf(settings, isPlain)),
    ...listed(
      'These settings are empty. In a browser the origin that serves the client stands in for them, on phones there is none:',
      Object.entries(neededOnPhones).flatMap(([name, lack]) => (isNeeded(name) ? `${name}: ${lack}` : [])),
    ),
  ]
}

/** The settings as they stand in the files that Vite reads: each overrides those before it. */
const writtenSettings = ({ envDir, mode }: ResolvedConfig): Record<string, string> =>
  Object.assign(
    {},
    ...['.env', '.env.local', `.env.${mode}`, `.env.${mode}.local`]
      .map((name) => resolve(envDir || '', name))
      .filter((file) => existsSync(file))
      .map((file) => parseEnv(readFileSync(file, 'utf8'))),
  ) as Record<string, string>

const signs: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' }
const asHtml = (text: unknown) => String(text).replace(/[&<>"]/g, (sign) => signs[sign]!)

/** The document bears the tenant's name and logo. */
export const branded = (html: string, { VITE_STORE_NAME: name, VITE_LOGO: logo }: Record<string, unknown>) =>
  html
    .replace(/(?<=<title>).*?(?=<\/title>)/, (former) => (name ? asHtml(name) : former))
    .replace(/<link\s+rel="icon"[^>]*>/, (former) =>
      logo ? `<link rel="icon" href="${asHtml(logo)}" />` : former,
    )

/** Refuses addresses that are none, brands the document, and says at the end, where it is read, what may be wrong. */
export function tenantSettings(): Plugin {
  let config: ResolvedConfig
  return {
    name: 'halvenne:tenant-settings',
    configResolved(resolved) {
      config = resolved
      const wrong = wrongAddresses(config.env)
      if (wrong.length)
        throw new Error(`An address begins with https:// and has no blanks:\n${wrong.join('\n')}`)
      const zone = wrongZone(config.env)
      if (zone) throw new Error(`A time zone is named like Asia/Shanghai: ${zone}`)
    },
    transformIndexHtml: (html) => branded(html, config.env),
    closeBundle: () =>
      doubts(config.env, writtenSettings(config)).forEach((text) => config.logger.warn(`\n${text}`)),
  }
}
