import { ref, watch } from 'vue'
import { globalData } from '@/app/globalData'
import { askHomePage, prefetchHomePage } from '@/app/launch/homePage'
import { AppStore } from '@/app/store'
import type { UserLocation } from '@/common/location'
import { authorOfHome, emptyPage, type DecoratedPage } from '@/components/diy/decoratedPage'
import { codeFor } from '@/platform/lateCode'
import { whenIdle } from '@/platform/idle'
import { getStorage, removeStorage } from '@/platform/storage'
import { attempt, getMicroPageData } from '@/utils/api'
import { getDefaultImg } from '@/utils/globalFun'
import { getModeRefresh, renewMode, type Settled } from './shopChoice'

interface HomeOptions {
  /** Finds the micro page that stands in the place of the shop's, in an edition that has one for each user. */
  findOwnPage?: () => Promise<string>
  /** The user's address was found while the shop was being settled. */
  onPlace: (place: UserLocation) => void
  /** The shop has been settled by all its rules. */
  onSettled: () => void
}

/**
 * When home asks for its page, and whose.
 *
 * - It settles the shop by all its rules when it opens and when it is pulled down.
 * - Coming back to it leaves it as it stands. Three things make it load again: another page asked for it
 *   (`needRefreshIndex`), its page never came, or its pick-up point has a new page.
 * - Another shop's page never stays under this one's name, and the page asked for last is the one that stands.
 */
export function useHomePage(host: DecoratedPage, { findOwnPage, onPlace, onSettled }: HomeOptions) {
  const { diyData, outcome, storeList, load } = host

  /** Counts the descriptions taken: each one's blocks are built anew, and never first given the next one's settings. */
  const generation = ref(0)
  watch(diyData, (page) => void (page?.value && generation.value++), { flush: 'sync' })

  /** Side requests wait until the first content, or the word that there is none, stands. */
  const stands = ref(false)
  const showNoSelfPickupStore = ref(false)
  /** The micro page that home shows in place of the shop's page. */
  let tinyId = ''
  /** Of whom that page tells, for home's header. */
  const babyStatus = ref('')
  /** A page of shops around the user needs to know where that is before the shop is settled again. */
  let needLocation = false
  /** The page, the shop, the pick-up point and the language that what is shown belongs to. */
  let shownFor = ''

  function reset() {
    removeStorage('index-location')
    tinyId = ''
    babyStatus.value = ''
  }

  async function getDiyInfo(keep = false) {
    const { page_type, shop_id, shop_mode, MicroShopInfo } = AppStore
    const point = shop_mode === 5 ? MicroShopInfo.id : ''
    const target = [tinyId || page_type, shop_id, point, getStorage<string>('lang')].join()
    if (target !== shownFor) {
      shownFor = target
      diyData.value = emptyPage()
      outcome.value = undefined
    }
    const id = tinyId
    const result = await load(
      () => (id ? getMicroPageData({ id }) : askHomePage(page_type, shop_id)),
      id ? 'tenant' : authorOfHome(page_type),
      { keep },
    )
    if (result === 'overtaken') return
    if (storeList.value) needLocation = true
    if (result === 'empty' || result === 'refused') diyData.value = null
    whenIdle(() => (stands.value = true))
  }

  /** Loads the page of the shop that the store names. With `keep` an unchanged page isn't drawn anew. */
  async function refresh({ keep = false } = {}) {
    globalData.needRefreshIndex = false
    if (findOwnPage && !tinyId) tinyId = await findOwnPage()
    if (stands.value && !keep) void getDefaultImg()
    await getDiyInfo(keep)
  }

  /** Shows what the shop decision asks for. */
  async function follow(settled: Settled, options?: { keep: boolean }) {
    showNoSelfPickupStore.value = settled === 'noPickupPoint'
    if (settled === 'reload') return refresh(options)
    globalData.needRefreshIndex = false
    stands.value = true
  }

  /** Asks for the present shop's page while the shop is being settled: mostly it stays. */
  const askAhead = () => findOwnPage ?? prefetchHomePage()

  async function settle(maxAge?: number) {
    reset()
    askAhead()
    await follow(await getModeRefresh(onPlace, maxAge))
    onSettled()
  }

  async function settleAgain() {
    reset()
    if (needLocation && AppStore.shop_mode !== 5) {
      const helpers = await attempt(codeFor(() => import('@/common/location')))
      if (helpers) await attempt(helpers.getUserLocationInterval())
    }
    askAhead()
    await follow(await renewMode())
  }

  let opened: Promise<void> | undefined
  let visited = false

  /** Home opens; `enter` takes what it was opened with. */
  function open(enter: () => Promise<void>) {
    // Start-up has just asked for the mode.
    opened = enter().then(() => settle(10_000))
    return opened
  }

  /** Home comes to the front. */
  async function visit() {
    const isBack = visited
    visited = true
    await opened
    const isBare = outcome.value === 'failed' && !diyData.value?.value
    if (globalData.needRefreshIndex || (isBack && isBare)) await settleAgain()
    else if (isBack && AppStore.shop_mode === 5) await follow(await renewMode(), { keep: true })
  }

  // Start-up found the position late: what depends on it is asked for again.
  watch(
    () => AppStore.stateApp,
    () => stands.value && void getDiyInfo(),
  )

  return {
    babyStatus,
    generation,
    stands,
    showNoSelfPickupStore,
    open,
    visit,
    settle,
    refresh,
    /** Shows a micro page in the shop's place; without an id the user's own. */
    showMicroPage(id = '') {
      reset()
      tinyId = id
      return refresh()
    },
  }
}
