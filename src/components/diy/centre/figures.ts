import { reactive, watch } from 'vue'
import type { UserInfo } from '@/app/session'
import { sumText } from '@/common/decimal'
import { requestApiGet } from '@/common/util/distribution'
import { onShow } from '@/platform/pages'
import {
  attempt,
  countOf,
  getUserCoin,
  listOf,
  orderCountAll,
  userCollectPage,
  userFootprintPage,
} from '@/utils/api'

const everything = 10_000
/** The one type that is money. */
const commission = 6

/** How each type of figure is counted. */
const counts: Record<number, () => Promise<number | undefined>> = {
  1: () => held(userCollectPage({ size: everything, type: 1 })),
  2: () => held(userFootprintPage({ size: everything })),
  3: points,
  5: async () => {
    const orders = (await attempt(orderCountAll()))?.data
    return orders ? Number(orders['1'] ?? 0) + Number(orders['2'] ?? 0) : undefined
  },
  [commission]: () =>
    new Promise((resolve) =>
      requestApiGet<{ withdrawable?: number } | null>(
        '/reward/me/summary?assetType=2',
        (data) => resolve(data?.withdrawable),
        () => resolve(undefined),
      ),
    ),
  7: points,
}

async function held(page: Promise<{ data?: Parameters<typeof countOf>[0] }>) {
  const reply = await attempt(page)
  return reply && countOf(reply.data)
}

async function points() {
  const kinds = (await attempt(getUserCoin({ assetTypes: 3 })))?.data
  return kinds ? Number(listOf(kinds)[0]?.total ?? 0) : undefined
}

/**
 * The user's figures by their place in the list of types, counted anew each time the page is shown. A count that fails
 * leaves the former figure, or none: nobody is told that their points have gone. A guest has none to count.
 */
export function useFigures(types: () => number[], user: () => UserInfo | undefined) {
  const figures = reactive<Record<number, number>>({})

  function count() {
    if (!user()?.id) return
    types().forEach(async (type, index) => {
      const figure = await counts[type]?.()
      if (figure !== undefined) figures[index] = figure
    })
  }
  onShow(count)
  watch(() => user()?.id, count)

  return (type: number, index: number) => {
    if (type === 8) return Number(user()?.couponNum ?? 0)
    if (!(type in counts)) return undefined
    const figure = user()?.id ? (figures[index] ?? '--') : 0
    return type === commission ? sumText(figure) : figure
  }
}
