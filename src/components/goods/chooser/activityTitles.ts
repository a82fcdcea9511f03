import {
  listOf,
  type MarketActivity,
  type MarketRule,
  type OrderConfirmLine,
  type SpuRecord,
} from '@/utils/api'
import { activityChoice, ruleText } from '../../checkout/activities'

/** Goods with what they count towards, as an order line names it. */
export type MarkedGoods = SpuRecord &
  Pick<
    OrderConfirmLine,
    | 'marketTitle'
    | 'marketPointEnable'
    | 'marketCouponEnable'
    | 'platformItems'
    | 'platformPointEnable'
    | 'platformCouponEnable'
  >

const says = ({ type, condition, value }: MarketRule) =>
  [1, 2].includes(Number(type)) && Boolean(Number(condition) && Number(value))

/**
 * What an activity gives, as "满100元减10元；满200元减30元". A rule without figures puts the activity's name in the place of all
 * that.
 */
const titleOf = (activity: MarketActivity) =>
  listOf(activity.rules).reduce(
    (title, rule, at) =>
      says(rule) ? `${title}${at ? '；' : ''}${ruleText(activity, rule)}` : (activity.name ?? ''),
    '',
  )

const choice = (activity: MarketActivity) => activityChoice(activity, titleOf(activity))

/**
 * Names the shop's and the platform's activity that the goods count towards: the first of each. Where the shop has no
 * reduction it is the half price.
 */
export function goodsRulesTitle(goods: SpuRecord): MarkedGoods {
  const activities = listOf(goods.marketActivities)
  const [shop] = activities.filter(({ isPlatform }) => isPlatform === 'N').map(choice)
  const [platform] = activities.filter(({ isPlatform }) => isPlatform !== 'N').map(choice)
  const [half] = listOf(goods.halfPrices)
  return {
    ...goods,
    marketId: shop?.value || half?.id || goods.marketId || null,
    marketTitle: shop?.label ?? half?.name ?? null,
    marketPointEnable: shop?.pointEnable ?? false,
    marketCouponEnable: shop?.couponEnable ?? false,
    platformItems: platform
      ? { id: platform.value, name: platform.name, parentTitle: platform.parentTitle }
      : null,
    platformPointEnable: platform?.pointEnable ?? false,
    platformCouponEnable: platform?.couponEnable ?? false,
  }
}
