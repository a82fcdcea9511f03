/*
 * Checks which shop a promotion list shows, by running `shopOfList` against a store and storage
 * set up anew for each row.
 */
import { beforeEach, expect, test } from 'vitest'
import { setStoreValue } from '@/app/store'
import { setStorage } from '@/platform/storage'
import { shopOfList } from './shopOfList'

beforeEach(() => localStorage.clear())

test.each<[mode: number, own: string | number, shopType: string, asked: string | undefined, shop: string]>([
  [1, '5', '', '7', '7'],
  [1, '5', '', '-1', ''],
  [1, '5', '', undefined, ''],
  [2, '5', '', '7', '5'],
  [2, -1, '', '7', ''],
  [2, '5', '4', '7', '7'],
  [2, '5', '4', undefined, ''],
])(
  'in shop mode %s with shop %s of type %s a list opened for %s shows %s',
  (mode, own, shopType, asked, shop) => {
    // Both store values are overwritten for each row, whereas `shopType` is written only where a
    // row names one, so it relies on the clearing beforehand.
    setStoreValue('shop_mode', mode)
    setStoreValue('shop_id', own)
    if (shopType) setStorage('shopType', shopType)
    expect(shopOfList(asked)).toBe(shop)
  },
)
