import { computed, reactive, ref, shallowRef } from 'vue'
import { tenantHas } from '@/app/tenants'
import { geocoder } from '@/common/location'
import { addressText } from '@/components/address/addressText'
import { discountsOf, fullReductions, yuan } from '@/components/checkout/promotions'
import { useDraft } from '@/components/use/useDraft'
import { useRecord } from '@/components/use/useRecord'
import {
  attempt,
  computePrice,
  getCouponWithServer,
  listOf,
  packageAvailable,
  shopInfoGet,
  userAddressPage,
  withoutMask,
  type ComputePriceReply,
  type ComputePriceRequest,
  type RemarkAnswer,
  type ServiceCoupon,
  type UsableCard,
  type UserAddress,
} from '@/utils/api'
import { knownContacts, linesOfPage, type BookingQuery, type HandedBack } from './booking'

/** A coupon as the price and the order are asked with it: the platform's or the shop's. */
const couponFields = (coupon: ServiceCoupon | undefined, platformField: string) => {
  const id = coupon?.couponUserId
  if (!id) return {}
  return Number(coupon.belongFlag) === 1 ? { [platformField]: id } : { userShopCouponId: [id] }
}

/**
 * What a booking is made of, until it is placed: the service, where it takes place, for whom, and what it costs.
 * `shared`: technicians who work for several shops, whose bookings name a platform's coupon in another field.
 */
export function useBooking(query: Partial<BookingQuery>, { shared = false } = {}) {
  const lines = linesOfPage()
  const first = lines[0]
  /** The visit belongs to an order that is paid: nothing can pay for it once more. */
  const isPaidFor = query.is_skip === '1' && query.isPay === '1'
  const withCard = query.type === '1' && !isPaidFor

  const shop = useRecord(() => shopInfoGet(query.shop_id ?? ''))

  const offered = Array.isArray(first?.serviceSupport) ? first.serviceSupport.map(Number) : [1, 0]
  const choosesPlace = shared || tenantHas('choosesPlaceOfService')
  /** 1 at the shop, 2 at the user's address; 0 until one is chosen. */
  const mode = ref(!choosesPlace ? 1 : !shared ? 0 : offered[0] === 1 ? 1 : 2)

  const contact = reactive({ name: '', phone: '', remark: '', ...knownContacts().at(-1) })

  const address = shallowRef<Partial<UserAddress>>({})
  const position = shallowRef<{ latitude: number | string; longitude: number | string }>({
    latitude: '',
    longitude: '',
  })
  async function takeAddress(picked: Partial<UserAddress>) {
    address.value = picked
    position.value = { latitude: '', longitude: '' }
    if (!picked.detailInfo) return
    const found = await attempt(
      geocoder({ address: addressText(picked), region: picked.cityName ?? '' }).catch(() => undefined),
    )
    if (address.value !== picked || !found) return
    position.value = { latitude: found.location.lat, longitude: found.location.lng }
  }
  async function readAddress() {
    const reply = await attempt(userAddressPage({ searchCount: false, current: 1, size: 1, isDefault: '1' }))
    const known = reply?.data?.records?.[0]
    if (known && !address.value.id) await takeAddress(known)
  }

  // Coupons for a paid booking, package cards for the other kind.
  const coupons = shallowRef<ServiceCoupon[]>([])
  const coupon = shallowRef<ServiceCoupon>()
  const cards = shallowRef<UsableCard[]>([])
  const card = shallowRef<UsableCard>()
  async function readBenefits() {
    if (isPaidFor) return
    if (!withCard) {
      const reply = await attempt(getCouponWithServer({ spuId: first?.spuId, price: first?.salesPrice }))
      coupons.value = listOf(reply?.data)
      return
    }
    const reply = await attempt(packageAvailable({ spuId: first?.spuId, shopId: query.shop_id || null }))
    cards.value = listOf(reply?.data)
    card.value = cards.value.find(({ id }) => String(id) === query.appointIdWithpage) ?? cards.value[0]
  }

  const reductions = shared ? {} : fullReductions(lines)
  const price = shallowRef<ComputePriceReply>()
  const pricing = ref<'underWay' | 'failed' | 'done'>('underWay')
  let turn = 0
  async function readPrice() {
    if (isPaidFor) return void (pricing.value = 'done')
    const mine = ++turn
    pricing.value = 'underWay'
    const request: ComputePriceRequest = {
      skuItems: lines.map(({ skuId, spuId, quantity, marketId, newbornId, shopInfo }) => ({
        skuId,
        spuId,
        num: quantity,
        marketId: (shared ? newbornId : marketId || newbornId) ?? undefined,
        shopId: shopInfo?.id ?? '',
      })),
      ...couponFields(coupon.value, 'platformCouponId'),
      ...(!shared && couponFields(coupon.value, 'userPlatformCouponId')),
      ...reductions,
    }
    const reply = await attempt(computePrice(request))
    if (mine !== turn) return
    if (reply?.data) price.value = { ...reply.data, skuItems: listOf(reply.data.skuItems) }
    pricing.value = reply?.data ? 'done' : 'failed'
  }
  function takeCoupon(chosen: ServiceCoupon | undefined) {
    coupon.value = chosen
    void withoutMask(readPrice)
  }

  const discounts = computed(() => price.value && discountsOf(price.value, lines))
  /** What the order costs by the server's word. */
  const orderAmount = computed(() => price.value?.payAmount ?? 0)
  /** What the user still pays: a package card has been paid for. */
  const amount = computed(() => yuan(isPaidFor || (withCard && card.value) ? 0 : orderAmount.value))

  const answers = shallowRef<RemarkAnswer[]>([])

  useDraft({ contact, mode, address, position, answers })
  if (first) void withoutMask(() => Promise.all([shop.reload(), readAddress(), readBenefits(), readPrice()]))

  const handedBack: HandedBack = {
    setUserAddress: takeAddress,
    orderConfirmDo: () => {},
    setFormData: (given) => void (answers.value = given as RemarkAnswer[]),
  }

  return {
    query,
    shared,
    lines,
    isPaidFor,
    withCard,
    /** How the order names the coupon. */
    couponFields: () => couponFields(coupon.value, shared ? 'platformCouponId' : 'userPlatformCouponId'),
    reductions,
    shop,
    /** The places that the user can choose from, as `mode` has them; empty where there is no choice. */
    offered: choosesPlace ? offered : [],
    mode,
    contact,
    address,
    position,
    coupons,
    coupon,
    takeCoupon,
    cards,
    card,
    pricing,
    readPrice,
    discounts,
    orderAmount,
    amount,
    form: first?.remarkGroup,
    answers,
    handedBack,
  }
}
