import { execFileSync } from 'node:child_process'
import { once } from 'node:events'
import { createServer, type AddressInfo } from 'node:net'
import { fileURLToPath } from 'node:url'
import { defineConfig, devices } from '@playwright/test'

async function freePort() {
  const probe = createServer().listen(0, '127.0.0.1')
  await once(probe, 'listening')
  const { port } = probe.address() as AddressInfo
  await once(probe.close(), 'close')
  return port
}

// On a known port another clone's server may stand. The workers read this file too, and get the same port.
process.env.TEST_PORT ||= String(await freePort())
const port = Number(process.env.TEST_PORT)

function chromium(): string {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  for (const name of ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome'])
    try {
      return execFileSync('which', [name], { encoding: 'utf8' }).trim()
    } catch {}
  throw new Error('No Chromium found. Install one (Debian: apt-get install chromium) or name it in CHROMIUM.')
}

// Days and times in the tests are those of the shop, as in the sandbox. So are the phone's, unless a test has another
// `timezoneId`, or PHONE_ZONE sends all of them away.
process.env.TZ = 'Asia/Shanghai'

export default defineConfig({
  testDir: 'tests',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  // As many as there are processors.
  workers: '100%',
  // What a busy machine needs; tests that pass never wait for it.
  timeout: 60_000,
  expect: { timeout: 15_000 },
  reporter: 'list',
  use: {
    ...devices['Pixel 7'],
    baseURL: `http://127.0.0.1:${port}`,
    locale: 'zh-CN',
    timezoneId: process.env.PHONE_ZONE,
    launchOptions: {
      executablePath: fileURLToPath(new URL('tests/browser.sh', import.meta.url)),
      env: { ...process.env, CHROMIUM: chromium() },
      args: [
        '--disable-quic',
        '--no-first-run',
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
      ],
    },
    // Recording takes a fifth of the time.
    trace: 'on-first-retry',
  },
  webServer: {
    command: `npx vite preview --mode test --port ${port} --strictPort --bypass-lock`,
    port,
    reuseExistingServer: false,
  },
})
