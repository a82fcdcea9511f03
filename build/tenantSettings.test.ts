// @vitest-environment node
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { branded, doubts, wrongAddresses, wrongZone } from './tenantSettings'

test('addresses that are none are found, and nothing else', () => {
  // Each fails differently: no scheme, a bare path, one slash, no host. URL.canParse alone would
  // accept the third, since it mends the missing slash, so the pattern in isAddress has to refuse
  // it.
  const wrong = {
    VITE_BASE_PATH: 'api.tenant.example',
    VITE_DAS_DOMAIN: '/das',
    VITE_PROTOCOL_URL: 'https:/tenant.example',
    VITE_PICTURE_HOST: 'https://',
  }
  // An empty value is skipped, _CONTRACT_ exempts a bare host, and the last two names don't match
  // the pattern of address settings.
  const right = {
    VITE_H5_HOST_URL: '',
    VITE_RIDER_SERVICE: 'http://192.168.1.5:8080/api/',
    VITE_MAP_TILE_URL: 'https://{s}.tiles.example/{z}/{x}/{y}.png?key=a',
    VITE_DIY_WEB_SOCKET: 'wss://push.example/socket',
    VITE_CONTRACT_DOMAIN: 'sign.example',
    VITE_STORE_NAME: 'tenant.example',
    BASE_URL: '/',
  }
  // The result follows the order of the settings' keys, so both sides list them alike.
  expect(wrongAddresses({ ...wrong, ...right })).toEqual(
    Object.entries(wrong).map(([name, value]) => `${name}=${value}`),
  )
})

/**
 * Raises no doubt by itself, so that each row below changes only what it tests.
 * VITE_APP_DOWNLOAD_URL may be absent because VITE_H5_HOST_URL is set; emptying that one reports
 * both.
 */
const phones = {
  VITE_TENANT_ID: '1',
  VITE_STORE_NAME: 'Tea',
  VITE_LOGO: '/logo.png',
  VITE_BASE_PATH: 'https://api.tenant.example',
  VITE_H5_HOST_URL: 'https://m.tenant.example',
  VITE_DISTRIBUTION_SITE: 'https://m.tenant.example',
  VITE_SKIN_REPORT_SITE: 'https://report.example',
  VITE_CONSTITUTION_REPORT_SITE: 'https://report.example',
  VITE_SIGNING_RETURN_URL: 'https://m.tenant.example',
}

// Columns: title, changed settings, settings as written in their files, and the names expected in
// the order of the warnings. In the last row an escaped $, a $ before a digit and a braced
// reference all pass as uncut.
test.each([
  ['all that phones need', {}, {}, ''],
  ['no server', { VITE_BASE_PATH: '' }, {}, 'VITE_BASE_PATH'],
  ['no tenant', { VITE_TENANT_ID: '' }, {}, 'VITE_TENANT_ID'],
  ['no name and no logo', { VITE_STORE_NAME: '', VITE_LOGO: '' }, {}, 'VITE_STORE_NAME VITE_LOGO'],
  ['posters without a code', { VITE_H5_HOST_URL: '' }, {}, 'VITE_H5_HOST_URL VITE_APP_DOWNLOAD_URL'],
  ['a plain address', { VITE_DAS_DOMAIN: 'http://das.example' }, {}, 'VITE_DAS_DOMAIN'],
  [
    'one in a row',
    { VITE_PROJECT_BANNERS: 'https://a.example/1 http://a.example/2' },
    {},
    'VITE_PROJECT_BANNERS',
  ],
  ['what is replaced in links', { VITE_CONTRACT_DEFAULT_DOMAIN: 'http://sign.example' }, {}, ''],
  ['a key that lost its end', { VITE_MAP_KEY: 'ab' }, { VITE_MAP_KEY: 'ab$cd' }, 'VITE_MAP_KEY'],
  ['a whole one', {}, { VITE_MAP_KEY: 'ab\\$cd$5', VITE_DAS_DOMAIN: '${VITE_BASE_PATH}/das' }, ''],
])('the build warns of %s', (_, settings, written, names) => {
  const found = doubts({ ...phones, ...settings }, written).join('\n')
  // Repeated names are kept, so a setting that is reported twice fails too.
  expect([...found.matchAll(/VITE_\w+/g)].join(' ')).toBe(names)
  expect(found).not.toContain('$cd')
})

test("the document bears the tenant's name and logo, and keeps its own without them", () => {
  const html = readFileSync('index.html', 'utf8')
  expect(branded(html, {})).toBe(html)
  // The replacements are functions, so $1 lands in the title as it stands, while & is escaped.
  const own = branded(html, { VITE_STORE_NAME: 'Tea & $1', VITE_LOGO: 'https://t.example/l.png?a=1&b=2' })
  expect(own).toContain('<title>Tea &amp; $1</title>')
  // Matches every link tag: the icon is replaced, not added beside the old one.
  expect(own.match(/<link[^>]*>/g)).toEqual([
    '<link rel="icon" href="https://t.example/l.png?a=1&amp;b=2" />',
  ])
})

// Empty falls back to UTC; for an unknown zone Intl.DateTimeFormat throws, which wrongZone turns
// into the returned text.
test.each([
  ['', undefined],
  ['America/New_York', undefined],
  ['Shanghai', 'VITE_TIME_ZONE=Shanghai'],
])('the time zone "%s" is refused if there is none: %s', (VITE_TIME_ZONE, fault) =>
  expect(wrongZone({ VITE_TIME_ZONE })).toBe(fault),
)
