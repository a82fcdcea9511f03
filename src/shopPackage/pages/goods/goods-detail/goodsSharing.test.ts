/*
 * Checks what chatPayload puts into a chat link, with a fake server in place of the network. The
 * cases build a detail out of plain values wrapped in refs, fill storage and the store with the
 * user and the shop, then take the returned path apart again with readUrl. Storage, shop mode and
 * server are set anew before each test, since the payload depends on all of them.
 */
import { beforeEach, expect, test } from 'vitest'
import { ref, type Ref } from 'vue'
import { AppStore, setCurrentShop, setStoreValue } from '@/app/store'
import { readUrl } from '@/platform/pages'
import { setStorage } from '@/platform/storage'
import { fakeServer } from '@/utils/testing'
import type { GoodsDetail } from './goodsDetail'
import { chatPayload } from './goodsSharing'

type Values = { [K in keyof GoodsDetail]?: GoodsDetail[K] extends Ref<infer V> ? Partial<V> | V : never }

const page = {
  id: '7',
  goodsSpu: { id: '7', name: '粗陶马克杯', picUrls: ['/mug.svg', '/two.svg'] },
  doughId: '',
  groupId: '',
  isFromPay: '0',
  grouponUser: null,
  dough_obj: {},
  Micro: false,
  market_full_ids: ['a1'],
  newborn_obj: { activityId: 'a2' },
} as Values

/**
 * Values given by a case replace those of the page by key, then each becomes a ref. The open
 * groups are nested one level deeper, so they are added apart. The cast hides that most of a real
 * detail is absent: code that reads another field would meet undefined.
 */
const detailOf = (values: Values, groups: object[] = []) =>
  ({
    ...Object.fromEntries(Object.entries({ ...page, ...values }).map(([key, value]) => [key, ref(value)])),
    openGroups: { records: ref(groups) },
  }) as unknown as GoodsDetail

let server: ReturnType<typeof fakeServer>
// A recommendation id left in storage by an earlier test would turn up in the next link, and shop
// mode 2 would add the shop's parameters to it. The reply's r1 is what gets stored and comes back
// as cRecomHasGiftUserId.
beforeEach(() => {
  localStorage.clear()
  setStoreValue('shop_mode', 1)
  server = fakeServer()
  server.answer({ code: 0, data: 'r1' })
})

const group = { doughId: '3', groupId: '5' }
const mine = { sharer_user_code: 'U1', cRecomHasGiftUserId: 'r1' }

test.each<[string, Values, object[], Record<string, string>]>([
  ['the goods', {}, [], { id: '7', ...mine }],
  ['a group buy', { doughId: '3' }, [], { id: '7', doughId: '3', ...mine }],
  [
    'the group that the user was invited to',
    group,
    [{ userId: 'u2', groupId: '6' }],
    { id: '7', ...group, ...mine },
  ],
  [
    'rather the own one',
    group,
    [{ userId: 'u1', groupId: '6' }],
    { id: '7', doughId: '3', groupId: '6', ...mine },
  ],
  [
    'goods of a pick-up point',
    { Micro: true },
    [],
    { id: '7', Micro: '1', MicroShopInfo: '{"name":"a&b"}', ...mine },
  ],
])('a signed-in user shares %s', async (_, values, groups, query) => {
  setStorage('user_info', { id: 'u1', userCode: 'U1' })
  setStoreValue('MicroShopInfo', { name: 'a&b' })
  const { title, path, imageUrl } = await chatPayload(detailOf(values, groups))
  expect([title, imageUrl]).toEqual(['粗陶马克杯', '/mug.svg'])
  expect(readUrl(path)).toMatchObject({ route: 'shopPackage/pages/goods/goods-detail/index', query })
  // toMatchObject lets extra parameters pass, so the count catches them: plain goods must give
  // exactly three, the id and the two of the sharer.
  expect(Object.keys(readUrl(path).query)).toHaveLength(Object.keys(query).length)
  expect(server.sent.map(({ url }) => url.split('/mallapi')[1])).toEqual([
    '/cRecomHasGift/recommend/7',
    '/marketStatistics',
  ])
  // Both the activities of the goods and the one they are shown under are counted, in this order.
  expect(server.last().body).toEqual({ activityIds: ['a1', 'a2'] })
})

test('after the payment the paid group is shared, in a shop its name arrives whole', async () => {
  setStorage('user_info', { id: 'u1', userCode: 'U1' })
  setStoreValue('shop_mode', 2)
  setCurrentShop('12', '杯&碗')
  const { title, path, imageUrl } = await chatPayload(
    detailOf({
      ...group,
      isFromPay: '1',
      grouponUser: { id: '5', groupId: '5' },
      dough_obj: { shareTitle: '一起拼', picUrl: '/group.svg' },
    }),
  )
  expect([title, imageUrl]).toEqual(['一起拼', '/group.svg'])
  expect(readUrl(path)).toMatchObject({
    route: 'shopPackage/pages/groupon/groupon-user-detail/index',
    query: { id: '5', sharer_user_code: 'U1', shopId: '12', shopName: '杯&碗', pageType: AppStore.page_type },
  })
})

// The guest has no id, so no recommendation is asked for. The second user has no userCode and gets
// a refusal, so nothing is stored; both links shrink to the goods id.
test('a guest, and a user whose recommendation is refused, still share', async () => {
  expect((await chatPayload(detailOf({}))).path).toBe('/shopPackage/pages/goods/goods-detail/index?id=7')
  setStorage('user_info', { id: 'u1' })
  server.answer({ code: 1, msg: '已下架' })
  expect((await chatPayload(detailOf({}))).path).toBe('/shopPackage/pages/goods/goods-detail/index?id=7')
})
