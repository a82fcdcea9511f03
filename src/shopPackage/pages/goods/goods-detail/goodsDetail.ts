import { computed, inject, provide, ref, shallowRef, type InjectionKey } from 'vue'
import { getUser, type UserInfo } from '@/app/session'
import { AppStore } from '@/app/store'
import type { AppointSettings } from '@/common/util/appoint'
import type { ShareParams } from '@/components/sharing/share'
import { usePagedList } from '@/components/use/usePagedList'
import { usePage } from '@/platform/pages'
import {
  grouponUserPageGrouponing,
  type ApiPage,
  type CouponRecord,
  type CycleMarketSku,
  type DisMember,
  type GoodsAppraisal,
  type GoodsAttribute,
  type GoodsGuarantee,
  type GrouponInfo,
  type GrouponUser,
  type MarketActivity,
  type ShopRecord,
  type SkuRecord,
  type SpecGroup,
  type SpuRecord,
} from '@/utils/api'

/** The goods as the page shows them, under the terms of their activity. */
export interface ShownGoods extends SpuRecord {
  /** Full reductions and discounts by who pays for them. */
  activityList?: { platform: MarketActivity[]; business: MarketActivity[] }
  /** The range of prices before the activity's. */
  newborn_priceDown?: SpuRecord['priceDown']
  newborn_priceUp?: SpuRecord['priceUp']
}

/** The query of the page, besides the keys that it only hands on. */
export interface GoodsDetailQuery {
  id: string
  /** From a scanned code: the goods id, then further parts behind "&". */
  scene: string
  /** Shows the goods as offered in that activity. */
  activityId: string
  /** The group buy, and a group in it to join. */
  doughId: string
  groupId: string
  /** "1": the buyer comes from paying for the group. */
  isFromPay: string
  /** A periodic purchase. */
  packageId: string
  /** "1": bought for a pick-up point. */
  Micro: string
  /** The pick-up point as JSON. */
  MicroShopInfo: string
  justNowRegister: string
  /** The recommendation that brought the user here. */
  cRecomHasGiftUserId: string
  appointId: string
  appointIdWithpage: string
}

/** What a tapped button wants of the choosers: "1" the cart, "2" to buy, "" lets the user decide there. */
export type ChooserIntent = '' | '1' | '2'

export interface RewardQuestion {
  spuId: string
  skuId: string
  quantity: number
  salePrice?: number | string
  marketId?: string
}

/** The state of the page. Server records are replaced, never changed inside. */
function createGoodsDetail() {
  const goodsSpu = shallowRef<ShownGoods>({ id: '', picUrls: [] })
  const newborn_obj = shallowRef({
    type: '' as number | string,
    activityId: '',
    /** Unix seconds. */
    beginTime: 0,
  })
  const specialOfferBeStart = ref(false)
  const doughId = ref('')

  return {
    page: usePage(),
    /** Nothing is drawn before the shop, the theme and the language are settled. */
    showPage: ref(false),
    /** The goods didn't come. */
    failed: ref(false),
    /** The server has answered that there are none. */
    gone: ref(false),
    /** The goods id. */
    id: ref(''),
    options: shallowRef<Partial<GoodsDetailQuery>>({}),
    userInfoGroup: shallowRef<UserInfo>(getUser()),
    justNowRegister: ref(0),

    // The goods and what belongs to them.
    goodsSpu,
    /** The chosen variant, empty until there is one. */
    goodsSku: shallowRef<Partial<SkuRecord>>({}),
    goodsSpecData: shallowRef<SpecGroup[]>([]),
    cartNum: ref(1),
    startSaleNum: ref(1),
    shopInfo: shallowRef<ShopRecord | null>(null),
    /** The shop that the user isn't a customer of yet: see `followShop`. */
    toFollow: shallowRef<ShopRecord>(),
    couponInfoList: shallowRef<CouponRecord[]>([]),
    ensureList: shallowRef<GoodsGuarantee[]>([]),
    spuAttribute: shallowRef<GoodsAttribute[]>([]),
    goodsAppraises: shallowRef<Partial<ApiPage<GoodsAppraisal>>>({}),
    /** A few goods of the same shop. */
    goodsListRecom: shallowRef<SpuRecord[]>([]),
    article_description: ref(''),
    /** The description of goods from the outside procurement platform. */
    JDDescriptionImgs: shallowRef<string[]>([]),
    shoppingCartCount: computed(() => AppStore.cartNumber),
    /** The reward that the user may expect for the purchase asked about, 0 for none. */
    PreNum: ref<number | string>(0),
    PreObj: shallowRef<RewardQuestion>(),

    // What they are bought as.
    /** -1 at their ordinary price, 1 in an activity, 2 in a group buy. */
    priceTitle_type: ref<-1 | 1 | 2>(-1),
    /** The activity in force. */
    newborn_obj,
    /** The page was opened for an activity that hasn't begun. */
    specialOfferBeStart,
    /** What order and cart lines name as their activity. */
    confirmActivityId: computed(() => (specialOfferBeStart.value ? '' : newborn_obj.value.activityId)),
    /** All full reductions and discounts of the goods. */
    market_full_ids: shallowRef<string[]>([]),
    /** Set for a periodic purchase. */
    packageId: ref(''),
    cycleMarketSkuInfo: shallowRef<Partial<CycleMarketSku>>({}),
    /** The goods are a package of others. */
    card: ref(false),
    /** Bought for a pick-up point. */
    Micro: ref(false),
    /** 1 for services that are booked, 0 for all others, 2 until the goods are there. */
    isShowCart: ref<0 | 1 | 2>(2),
    /** A form or a document comes before the purchase. */
    isCollect: computed(() => {
      const { remarkGroupId, extras } = goodsSpu.value
      return Boolean(remarkGroupId) || Number(extras?.isCollectionDocument) === 1
    }),
    appointConfig: shallowRef<AppointSettings>({
      allowRobOrder: false,
      allowAddShareTechnician: false,
      enableShareTechnician: false,
      modes: ['normal'],
      orderOnlyToStore: false,
      orderOnlyToTechnician: false,
    }),
    /** The tenant sells through its agents: the page has a call in place of the purchase. */
    contactAgent: computed(() =>
      Boolean(
        (AppStore.all_config.mall_order as { contactAgent?: unknown } | null | undefined)?.contactAgent,
      ),
    ),
    tenantInfo: shallowRef<{ phone?: string | null } | null>(null),
    /** The agent who referred the buyer, as typed and as found. */
    mobileCode: ref(''),
    agentUpgradeInfo: shallowRef<DisMember | null>(null),

    // The group buy.
    doughId,
    groupId: ref(''),
    isFromPay: ref('0'),
    dough_obj: shallowRef<
      Partial<Omit<GrouponInfo, 'goodsSpu' | 'goodsSku' | 'shopInfo'>> & Pick<SpuRecord, 'priceDown'>
    >({}),
    goodsSku_Dough: shallowRef<SkuRecord | null>(null),
    /** Groups that can be joined. */
    openGroups: usePagedList<GrouponUser>({
      size: 5,
      followPage: false,
      load: (query) => grouponUserPageGrouponing({ grouponId: doughId.value, ...query }),
    }),
    /** The group that the user is invited to, and its members. */
    grouponUser: shallowRef<GrouponUser | null>(null),
    grouponUserDetailList: shallowRef<GrouponUser[]>([]),

    // What is open.
    modalSku: ref(false),
    showPackageSku: ref(false),
    modalSkuType: ref<ChooserIntent>(''),
    modalCoupon: ref(false),
    modalService: ref(false),
    showSpuAttribute: ref(false),
    showShare: ref(false),
    showAppShare: ref(false),
    shareParams: shallowRef<ShareParams>({}),
    groupShare_visible: ref(false),
  }
}

export type GoodsDetail = ReturnType<typeof createGoodsDetail>

const key: InjectionKey<GoodsDetail> = Symbol('goods detail')

/** Called by the page, for itself and for its parts. */
export function provideGoodsDetail(): GoodsDetail {
  const detail = createGoodsDetail()
  provide(key, detail)
  return detail
}

/** The state of the page that the calling part belongs to. */
export const useGoodsDetail = (): GoodsDetail => inject(key)!

/** Opens the chooser of what is sold here: of the variants, or of the periodic purchase's packages. */
export function showModalSku(detail: GoodsDetail, intent: ChooserIntent = '') {
  detail.modalSkuType.value = intent
  if (detail.packageId.value) detail.showPackageSku.value = true
  else detail.modalSku.value = true
}
