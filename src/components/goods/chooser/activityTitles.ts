import type { MarketActivity, MarketRule, OrderConfirmLine, SpuRecord } from '@/utils/api'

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

const ruleText = ({ type, condition, ruleWay }: MarketActivity, rule: MarketRule) =>
  `${ruleWay ? '每' : ''}满${rule.condition}${Number(condition) === 1 ? '元' : '件'}` +
  (Number(type) === 1 ? `减${rule.value}元` : `打${rule.value}折`)

/** As "满100元减10元；满200元减30元". A rule without figures puts the activity's name in the place of all that. */
const titleOf = (activity: MarketActivity) =>
  (activity.rules ?? []).reduce(
    (title, rule, at) =>
      says(rule) ? `${title}${at ? '；' : ''}${ruleText(activity, rule)}` : (activity.name ?? ''),
    '',
  )

/** An activity as a line refers to it: its id is the `value`, its title stands in `label` and `parentTitle`. */
export function activityChoice(activity: MarketActivity) {
  const title = titleOf(activity)
  const allowed = (activity.discountRule?.allows ?? []).map(Number)
  return {
    label: title,
    value: activity.id,
    type: activity.type,
    parentTitle: title,
    name: activity.name,
    costType: activity.costType,
    couponEnable: allowed.includes(1),
    pointEnable: allowed.includes(2),
  }
}

/** Names the shop's and the platform's activity that the goods count towards: the first of each. */
export function goodsRulesTitle(goods: SpuRecord): MarkedGoods {
  const activities = goods.marketActivities ?? []
  const [shop] = activities.filter(({ isPlatform }) => isPlatform === 'N').map(activityChoice)
  const [platform] = activities.filter(({ isPlatform }) => isPlatform !== 'N').map(activityChoice)
  return {
    ...goods,
    marketId: shop?.value || goods.marketId || null,
    marketTitle: shop?.label ?? null,
    marketPointEnable: shop?.pointEnable ?? false,
    marketCouponEnable: shop?.couponEnable ?? false,
    platformItems: platform
      ? { id: platform.value, name: platform.name, parentTitle: platform.parentTitle }
      : null,
    platformPointEnable: platform?.pointEnable ?? false,
    platformCouponEnable: platform?.couponEnable ?? false,
  }
}
