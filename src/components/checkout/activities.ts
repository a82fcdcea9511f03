import { t } from '@/app/translator'
import { discountWorth } from '@/common/discountWorth'
import { listOf, type MarketActivity, type MarketRule, type OrderConfirmLine } from '@/utils/api'

/** A rule of an activity in words, as "满100元减10元", "每满2件打8折". */
export function ruleText(activity: MarketActivity, { condition, value }: MarketRule): string {
  const { amount, unit } = discountWorth(value, t('couponBag.fracture'))
  const gain =
    Number(activity.type) === 1
      ? t('activityRule.less', { value: String(value) })
      : t('activityRule.discount', { worth: amount + unit })
  const counted = Number(activity.condition) === 1 ? 'amount' : 'pieces'
  return t(`activityRule.${activity.ruleWay ? 'every.' : ''}${counted}`, { over: String(condition), gain })
}

const allRules = (activity: MarketActivity) =>
  listOf(activity.rules)
    .map((rule) => ruleText(activity, rule))
    .join('；')

export type ActivityChoice = ReturnType<typeof activityChoice>

/** An activity as a line refers to it: its id is the `value`, its title stands in `label` and `parentTitle`. */
export function activityChoice(activity: MarketActivity, title = allRules(activity)) {
  const allowed = listOf(activity.discountRule?.allows).map(Number)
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

const paidBy = (payer: number, activities: MarketActivity[]) =>
  activities.filter(({ costType }) => Number(costType) === payer).map((activity) => activityChoice(activity))

/** A line of the cart, as far as activities go. */
export type JoiningLine = Pick<
  OrderConfirmLine,
  | 'marketId'
  | 'marketTitle'
  | 'marketPointEnable'
  | 'marketCouponEnable'
  | 'platformItems'
  | 'platformPointEnable'
  | 'platformCouponEnable'
>

/** The activities of their shop that goods can count towards. */
export const shopChoices = (activities: MarketActivity[] | null | undefined) => paidBy(2, activities ?? [])

/** What a line says of the shop's activity that it counts towards, if of any. */
export const joined = (choice: ActivityChoice | undefined) => ({
  marketId: choice?.value ?? '',
  marketTitle: choice?.label ?? '',
  marketPointEnable: choice?.pointEnable ?? true,
  marketCouponEnable: choice?.couponEnable ?? true,
})

/** A line begins with the first activity of its shop and the first of the platform. */
export function firstActivities(activities: MarketActivity[] | null | undefined): JoiningLine {
  const [platform] = paidBy(1, activities ?? [])
  return {
    ...joined(shopChoices(activities)[0]),
    platformItems: platform && {
      id: platform.value,
      name: platform.name,
      parentTitle: platform.parentTitle,
    },
    platformPointEnable: platform?.pointEnable ?? false,
    platformCouponEnable: platform?.couponEnable ?? false,
  }
}

/** The lines of a shop that count towards one activity; those outside of any have a group without a `market`. */
export interface CartPromotionGroup<Line> {
  market?: { id: string; label: string; type: MarketActivity['type'] }
  list: Line[]
}

const groupOf = <Line>(line: Line, choice: ActivityChoice): CartPromotionGroup<Line> => ({
  market: { id: choice.value, label: choice.label, type: choice.type },
  list: [line],
})

/** The lines of a shop by activity, what came last first; those outside of any stand below. */
export function groupByActivity<Line extends JoiningLine>(
  lines: Line[],
  choicesOf: (line: Line) => ActivityChoice[],
): CartPromotionGroup<Line>[] {
  const groups: CartPromotionGroup<Line>[] = []
  for (const line of lines) {
    const choice = choicesOf(line).find(({ value }) => value === line.marketId)
    const known = groups.find(({ market }) => market?.id === choice?.value)
    if (known) known.list.unshift(line)
    else if (choice) groups.unshift(groupOf(line, choice))
    else groups.push({ list: [line] })
  }
  return groups
}

/** The groups after a line has gone over to another activity. */
export function moveToActivity<Line>(
  groups: CartPromotionGroup<Line>[],
  line: Line,
  choice: ActivityChoice,
): CartPromotionGroup<Line>[] {
  const left = groups.map((group) => ({ ...group, list: group.list.filter((one) => one !== line) }))
  const known = left.find(({ market }) => market?.id === choice.value)
  if (known) known.list.unshift(line)
  else left.unshift(groupOf(line, choice))
  return left.filter(({ list }) => list.length)
}
