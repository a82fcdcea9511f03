/*
 * Loads the config under stubbed settings and checks `isOwnSite` for a web, a gateway and a
 * picture address, each first unnamed, then named.
 */
import { expect, test, vi } from 'vitest'

test('pages pass for the client on its tenant’s sites, and among uploaded files only if a server names them', async () => {
  vi.stubEnv('VITE_BASE_PATH', 'https://gateway.example')
  vi.stubEnv('VITE_H5_HOST_URL', 'https://web.example/mall')
  vi.stubEnv('VITE_LOGO', 'https://pictures.example/logo.png')
  const rows = (isOwnSite: (address: string, isNamed?: boolean) => boolean) =>
    ['https://web.example/a', 'https://gateway.example/a.html', 'https://pictures.example/a.svg'].map(
      (address) => [isOwnSite(address), isOwnSite(address, true)],
    )
  // Without a host of their own pictures lie on the gateway.
  const { isOwnSite } = await import('./config')
  expect(rows(isOwnSite)).toEqual([
    [true, true],
    [false, true],
    [false, false],
  ])
  vi.stubEnv('VITE_PICTURE_HOST', 'https://pictures.example')
  // The config reads its settings once, while loading; without this the second import would return
  // the module built before the picture host was set.
  vi.resetModules()
  expect(rows((await import('./config')).isOwnSite)[1]).toEqual([true, true])
  vi.unstubAllEnvs()
})
