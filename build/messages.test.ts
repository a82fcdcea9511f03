import { expect, test } from 'vitest'
import { placeKeys } from './messages.ts'

test('a package brings the texts that it alone shows', () => {
  const files = {
    'shopPackage/pages/order.vue': `$t('order.title') t(\`order.state.\${state}\`) { label: 'goods.pay' } 'cart.' + name`,
    'assetPackage/pages/money.vue': `"$t('money.title')" $t("goods.pay")`,
    'components/Cart.vue': `$t('cart.empty')`,
    'timPackage/pages/chat.vue': `import { cards } from '@/videoPackage/cards' t('chat.title')`,
    'videoPackage/cards.ts': `export const cards = ['video.title']`,
  }
  const keys = ['order.title', 'order.state.paid', 'money.title', 'goods.pay', 'cart.empty', 'cart.full']
  const places = placeKeys([...keys, 'chat.title', 'video.title', 'order.unused'], files)
  expect(Object.fromEntries(places)).toEqual({
    'order.title': 'shopPackage',
    'order.state.paid': 'shopPackage',
    'money.title': 'assetPackage',
    'goods.pay': 'rest',
    'cart.empty': 'rest',
    'cart.full': 'shopPackage',
    'chat.title': 'timPackage',
    // Whoever uses a package's code may show its texts.
    'video.title': 'rest',
  })
})
