// @vitest-environment node
import { expect, test } from 'vitest'
import { wrongAddresses } from './tenantSettings'

test('addresses that are none are found, and nothing else', () => {
  const wrong = {
    VITE_BASE_PATH: 'api.tenant.example',
    VITE_DAS_DOMAIN: '/das',
    VITE_PROTOCOL_URL: 'https:/tenant.example',
    VITE_PICTURE_HOST: 'https://',
  }
  const right = {
    VITE_H5_HOST_URL: '',
    VITE_RIDER_SERVICE: 'http://192.168.1.5:8080/api/',
    VITE_MAP_TILE_URL: 'https://{s}.tiles.example/{z}/{x}/{y}.png?key=a',
    VITE_DIY_WEB_SOCKET: 'wss://push.example/socket',
    VITE_CONTRACT_DOMAIN: 'sign.example',
    VITE_STORE_NAME: 'tenant.example',
    BASE_URL: '/',
  }
  expect(wrongAddresses({ ...wrong, ...right })).toEqual(
    Object.entries(wrong).map(([name, value]) => `${name}=${value}`),
  )
})
