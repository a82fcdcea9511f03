/*
 * Keeps the state of a page of goods for points: the goods, the chosen variant, what surrounds
 * them and the user's points. `load` fetches the goods, and `take` puts them in place and starts
 * the surrounding reads without waiting, so that each fills its own ref when it answers. A return
 * after an absence passes through `take` again, which is why the choices already made have to
 * outlast a reload. The points are read apart from this, by `loadUser`.
 */
import { ref, shallowRef } from 'vue'
import { shoppingCartCount } from '@/app/launch'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { entryId } from '@/components/entryId'
import { afterAbsence } from '@/components/use/afterAbsence'
import { withCause } from '@/platform/cause'
import { showModal } from '@/platform/dialogs'
import { back, frontPage, pageQuery, usePage } from '@/platform/pages'
import {
  attempt,
  couponInfoPage,
  goodsGet,
  goodsAppraisesPage,
  goodsSpecGet,
  inBackground,
  listEnsureBySpuId,
  listOf,
  simpleShopInfoGet,
  userInfoGet,
  type ApiPage,
  type CouponRecord,
  type GoodsAppraisal,
  type GoodsGuarantee,
  type ShopRecord,
  type SkuRecord,
  type SpecGroup,
  type SpuRecord,
} from '@/utils/api'
import { saysGone } from '@/utils/saysGone'

type PointsSpu = SpuRecord & {
  /** The id by which all that belongs to the goods is found; some have none. */
  spuId?: string | null
}

/** Goods for points with all that stands around them. */
export function usePointsDetail() {
  const page = usePage()
  const id = ref(entryId(pageQuery<{ scene: string; id: string }>()))
  // Shallow: Vue notices a new object put into `value`, but not a change to one of its fields, so
  // the goods are replaced as a whole.
  const goodsSpu = shallowRef<PointsSpu>({ id: '' })
  /** The chosen variant, empty until there is one. */
  const goodsSku = shallowRef<Partial<SkuRecord>>({})
  const goodsSpecData = shallowRef<SpecGroup[]>([])
  const shopInfo = shallowRef<ShopRecord | null>(null)
  const couponInfoList = shallowRef<CouponRecord[]>([])
  const goodsAppraises = shallowRef<Partial<ApiPage<GoodsAppraisal>>>({})
  const ensureList = shallowRef<GoodsGuarantee[]>([])
  /** The points that the user can spend. */
  const point = ref(getUser().point as number | undefined)
  const failed = ref(false)

  async function load() {
    failed.value = false
    try {
      // One message is enough: the page has its own, which leads back.
      const { data } = await withCause({ withoutMessage: true }, () => goodsGet(id.value))
      if (data) take(data)
      else await leave()
    } catch (failure) {
      // An Error goes on to the caller and leaves `failed` false; only other rejections are judged
      // below.
      if (failure instanceof Error) throw failure
      // Everything else may go better the next time.
      if (saysGone(failure)) await leave()
      else failed.value = true
    }
  }

  afterAbsence(async () => {
    const { data } = await goodsGet(id.value)
    // An empty reply leaves the goods on the page as they are; unlike `load`, this path neither
    // shows the message nor leads back.
    if (data) take(data)
  })

  async function leave() {
    await showModal({
      content: t('integralGoodsDetail.productdeleted'),
      showCancel: false,
      confirmText: t('goodsDetail.determines'),
    })
    // The user may be on another page by the time the message is closed, and going back would then
    // close that one.
    if (frontPage() === page) await attempt(back())
  }

  function take(goods: PointsSpu) {
    goodsSpu.value = goods
    // The choice is found again by its id, so that it takes its figures from the new reply. If
    // variant '7' is no longer among them, goods with specType 0 fall back to their first variant,
    // and others to an empty object, which means no choice.
    const chosen = listOf(goods.skus).find(({ id }) => id === goodsSku.value.id)
    goodsSku.value = chosen ?? ((String(goods.specType) === '0' && goods.skus?.[0]) || {})
    const { spuId, shopId } = goods
    if (spuId) void loadSurroundings(spuId)
    if (shopId)
      void inBackground(() => simpleShopInfoGet(shopId)).then(
        (reply) => (shopInfo.value = reply?.data ?? null),
      )
  }

  const loadSurroundings = (spuId: string) =>
    Promise.all([
      inBackground(() => goodsSpecGet({ spuId })).then((reply) => {
        // The user may have chosen from an earlier reply.
        if (!goodsSpecData.value.length)
          goodsSpecData.value = listOf(reply?.data).map((group) => ({ ...group, checked: '' }))
      }),
      inBackground(() => couponInfoPage({ current: 1, size: 50, descs: 'create_time', spuId })).then(
        (reply) => (couponInfoList.value = listOf(reply?.data?.records)),
      ),
      inBackground(() => goodsAppraisesPage({ current: 1, size: 3, descs: 'create_time', spuId })).then(
        (reply) => (goodsAppraises.value = reply?.data ?? {}),
      ),
      inBackground(() => listEnsureBySpuId({ spuId })).then(
        (reply) => (ensureList.value = listOf(reply?.data)),
      ),
    ])

  /** The user may have bought something since. */
  async function loadUser() {
    // Without a signed-in user the points are cleared and neither request is made.
    if (!getUser().id) return void (point.value = undefined)
    void shoppingCartCount()
    const reply = await inBackground(() => userInfoGet())
    // A reply without data keeps the points shown so far.
    if (reply?.data) point.value = reply.data.point as number
  }

  return {
    id,
    goodsSpu,
    goodsSku,
    goodsSpecData,
    shopInfo,
    couponInfoList,
    goodsAppraises,
    ensureList,
    point,
    failed,
    load,
    loadUser,
  }
}
