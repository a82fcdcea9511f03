/*
 * Places keys by a small made-up `src`, given as paths and their code, and compares where each
 * text would be loaded from.
 */
import { expect, test } from 'vitest'
import { placeKeys } from './messages.ts'

test('a package brings the texts that it alone shows', () => {
  const files = {
    'shopPackage/pages/order.vue': `$t('order.title') t(\`order.state.\${state}\`) { label: 'goods.pay' } 'cart.' + name`,
    'assetPackage/pages/money.vue': `"$t('money.title')" $t("goods.pay")`,
    'components/Cart.vue': `$t('cart.empty')`,
    'timPackage/pages/chat.vue': `import Cards from '@/videoPackage/Cards.vue' t('chat.title')`,
    'videoPackage/Cards.vue': `import { title } from './title'`,
    'videoPackage/title.ts': `export const title = 'video.title'`,
    'videoPackage/pages/list.vue': `$t('video.list')`,
  }
  const keys = ['order.title', 'order.state.paid', 'money.title', 'goods.pay', 'cart.empty', 'cart.full']
  // `order.state.` before `${` and `'cart.'` with its final dot count as beginnings, so they claim
  // `order.state.paid` and both cart keys. `Cart.vue` lies outside the packages, which moves
  // `cart.empty` on to the rest. `order.unused` is named nowhere and gets no entry.
  const places = placeKeys([...keys, 'chat.title', 'video.title', 'video.list', 'order.unused'], files)
  expect(Object.fromEntries(places)).toEqual({
    'order.title': 'shopPackage',
    'order.state.paid': 'shopPackage',
    'money.title': 'assetPackage',
    'goods.pay': 'rest',
    'cart.empty': 'rest',
    'cart.full': 'shopPackage',
    'chat.title': 'timPackage',
    // The chat is made of it too.
    'video.title': 'rest',
    'video.list': 'videoPackage',
  })
})
