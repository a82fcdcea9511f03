import { createHash } from 'node:crypto'
import type { Plugin } from 'vite'

interface Settings {
  [name: string]: unknown
}

/** The origins of all addresses among a build's settings. `{s}` in a map's address stands for several hosts. */
export const originsOf = (settings: Settings) => [
  ...new Set(
    Object.values(settings).flatMap((value) =>
      typeof value === 'string'
        ? (/^(https?|wss?):\/\/[^/?#]+/.exec(value.replace('{s}', '*'))?.[0] ?? [])
        : [],
    ),
  ),
]

const hashOf = (text: string) => `'sha256-${createHash('sha256').update(text).digest('base64')}'`

/**
 * What the document may load and run. Scripts are the client's own, whatever a server's text or picture smuggles in.
 * Pictures, videos and streams come from wherever a tenant keeps them, as long as the way there is encrypted; plain
 * addresses only where the build's settings name them.
 */
function policy(html: string, settings: Settings, developing: boolean): string {
  const servers = ['https:', ...originsOf(settings).filter((origin) => !origin.startsWith('https:'))]
  const files = ["'self'", 'blob:', 'data:', ...servers]
  // The messaging service has many hosts, and keeps its own time in a worker.
  const chats = Boolean(settings.VITE_IM_APP_ID)
  const hashesOf = (blocks: RegExp) => [...html.matchAll(blocks)].map(([, text]) => hashOf(text!))
  const directives: Record<string, string[]> = {
    'default-src': ["'none'"],
    // The reader of bar codes is WebAssembly. The document's own script is known by its hash.
    'script-src': ["'self'", "'wasm-unsafe-eval'", ...hashesOf(/<script>([\s\S]*?)<\/script>/g)],
    // Texts of servers carry `style` attributes; whole blocks are the client's own.
    'style-src': ["'self'", "'unsafe-inline'"],
    ...(!developing && {
      'style-src-elem': ["'self'", ...hashesOf(/<style[^>]*>([\s\S]*?)<\/style>/g)],
      'style-src-attr': ["'unsafe-inline'"],
    }),
    'font-src': ["'self'", 'data:'],
    'img-src': files,
    'media-src': files,
    'connect-src': [...files, ...(developing ? ['ws:'] : []), ...(chats ? ['wss:'] : [])],
    ...(chats && { 'worker-src': ['blob:'] }),
    // Agreements, payment and signing pages, which reach nothing of the client.
    'frame-src': ['http:', 'https:'],
    // Providers take payments by a form.
    'form-action': servers,
    'base-uri': ["'none'"],
  }
  return Object.entries(directives)
    .map(([name, sources]) => `${name} ${sources.join(' ')}`)
    .join('; ')
}

/** Writes the document's Content-Security-Policy, with the addresses of this build's settings. */
export function contentPolicy(): Plugin {
  let settings: Settings = {}
  return {
    name: 'halvenne:content-policy',
    configResolved: (config) => void (settings = config.env),
    transformIndexHtml: {
      order: 'post',
      handler: (html, { server }) =>
        html.replace(
          /<meta charset[^>]*>/i,
          (charset) =>
            `${charset}\n    <meta http-equiv="Content-Security-Policy" content="${policy(html, settings, Boolean(server))}" />`,
        ),
    },
  }
}
