/*
 * Checks the address and site that a link is opened with: keys join the query with "?" or "&",
 * site 0 adds none, and a telephone link keeps its address.
 */
import { expect, test } from 'vitest'
import { openedLink } from './openLink'

test.each([
  // wap_url, site, keys, opened address, opened site
  ['/pages/a', 0, { shop_id: 7 }, '/pages/a?shop_id=7', undefined],
  ['/pages/a?id=1', '0', { shop_id: -1 }, '/pages/a?id=1&shop_id=-1', undefined],
  ['https://a.shop/b', 3, { index: 0 }, 'https://a.shop/b?index=0', 3],
  ['/pages/http-guide', '12', {}, '/pages/http-guide', '12'],
  // A further digit would call somebody else.
  ['tel:10086', 3, { shop_id: 7 }, 'tel:10086', 3],
  [undefined, 3, { shop_id: 7 }, undefined, 3],
] as const)('%s opened from site %s', (wap_url, siteId, keys, opened, site) => {
  const link = Object.freeze({ wap_url, type: 1 })
  // A second tap must give the same result: if the first had changed the link, its keys would
  // appear twice. Freezing makes such a write throw.
  for (let tap = 0; tap < 2; tap++)
    expect(openedLink(link, siteId, keys)).toEqual({
      type: 1,
      wap_url: opened,
      ...(site !== undefined && { site_id: site }),
    })
})
