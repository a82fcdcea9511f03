import { getSession } from '@/app/session'
import { AppStore, type ShopId } from '@/app/store'
import { phoneTime } from '@/platform/clock'
import { getStorage } from '@/platform/storage'
import { getDiyPageData, type ApiReply, type DecoratedPageReply } from '@/utils/api'

type Answer = Promise<ApiReply<DecoratedPageReply | null | undefined>>

/** ms */
const freshFor = 10_000
/** ms; an answer that takes longer is asked for once more, and the first to come counts. */
const slow = 3000

let held: { key: string; at: number; answer: Answer; pending: boolean } | undefined

/** The server answers by shop, language and user. */
const keyOf = (pageType: string, shopId: ShopId) =>
  [pageType, shopId, getStorage<string>('lang'), getSession()].join()

const ask = (pageType: string, shopId: ShopId): Answer => getDiyPageData({ pageType, shopId })

const fits = (key: string) => held?.key === key && (held.pending || phoneTime() - held.at < freshFor)

/** Asks for the home page that the store names, so that its answer is under way while the shop is being settled. */
export function prefetchHomePage(): void {
  const { page_type, shop_id } = AppStore
  const key = keyOf(page_type, shop_id)
  const former = fits(key) ? held : undefined
  if (former && !(former.pending && phoneTime() - former.at > slow)) return
  const newer = ask(page_type, shop_id)
  const answer = former ? Promise.any([former.answer, newer]).catch(() => newer) : newer
  const asked = { key, at: phoneTime(), answer, pending: true }
  held = asked
  answer.then(
    () => (asked.pending = false),
    () => {
      if (held === asked) held = undefined
    },
  )
}

/** The home page's description: the answer asked for ahead, once, when it is the right one. */
export function askHomePage(pageType: string, shopId: ShopId): Answer {
  const ahead = fits(keyOf(pageType, shopId)) ? held!.answer : undefined
  held = undefined
  return ahead ?? ask(pageType, shopId)
}
