// @vitest-environment node
import { expect, test } from 'vitest'
import { contentPolicy, originsOf } from './contentPolicy'

test('the addresses of the settings are found, whatever stands around them', () => {
  // The first two share an origin once path and slash are cut, so it appears once. The id and the
  // empty name don't match the pattern, and `false` is no string.
  expect(
    originsOf({
      VITE_BASE_PATH: 'http://192.168.1.5:8080/api/',
      VITE_DAS_DOMAIN: 'http://192.168.1.5:8080',
      VITE_MAP_TILE_URL: 'https://{s}.tiles.example/{z}/{x}/{y}.png?key=a',
      VITE_DIY_WEB_SOCKET: 'wss://push.example/socket',
      VITE_TENANT_ID: '1544493075198644224',
      VITE_STORE_NAME: '',
      DEV: false,
    }),
  ).toEqual(['http://192.168.1.5:8080', 'https://*.tiles.example', 'wss://push.example'])
})

test.each([
  [{}, false],
  [{ VITE_IM_APP_ID: '1400000000' }, true],
])('with the settings %j the messaging service can be reached: %s', (env, reached) => {
  const { configResolved, transformIndexHtml } = contentPolicy() as unknown as {
    configResolved: (config: { env: object }) => void
    transformIndexHtml: { handler: (html: string, about: object) => string }
  }
  // This must run first: it stores the settings that the handler reads.
  configResolved({ env })
  // The policy is put behind the charset tag, so without one nothing would be written. No `server`
  // means a build, which adds no `ws:`.
  const html = transformIndexHtml.handler('<meta charset="utf-8">', {})
  expect(/connect-src [^;]*wss:/.test(html)).toBe(reached)
  expect(html.includes('worker-src blob:')).toBe(reached)
})
