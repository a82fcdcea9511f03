// @vitest-environment node
import { expect, test } from 'vitest'
import { originsOf } from './contentPolicy'

test('the addresses of the settings are found, whatever stands around them', () => {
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
