import 'virtual:uno.css'
import './look/base.css'
import './look/serverHtml.css'
import './look/colors.css'
import packages from 'virtual:pages'
import { createApp, type Component } from 'vue'
import AppIcon from '@/components/AppIcon.vue'
import CuCustom from '@/components/CuCustom.vue'
import PageBar from '@/components/PageBar.vue'
import { forgetShareTitle, saveSharerUserCode } from '@/common/js/share'
import { followForeground, onLaunch } from '@/app/launch'
import { followTheme, installApplication } from '@/app/launch/application'
import { followGuests, isPersonal, loginInstead } from '@/app/launch/guests'
import { measureBars } from '@/app/launch/style'
import { allMatters } from '@/app/ledger'
import { routeList, runtimeConfig } from '@/app/pageSource'
import { followOwner, isOfLedger } from '@/app/session'
import { loadMessages, loadStartMessages, loadTexts } from '@/app/translator'
import { handleFaults } from '@/platform/faults'
import { followKeys } from '@/platform/focus'
import { setHttpTimeout } from '@/platform/http'
import { whenCalm, whenIdle } from '@/platform/idle'
import { codeAtLast } from '@/platform/lateCode'
import {
  fetchAhead,
  firstPageStands,
  followHistory,
  installPages,
  isPage,
  offerHandle,
  onPageOpened,
  onPageReleased,
  pageStack,
  relaunch,
  urlOfHash,
} from '@/platform/pages'
import PageHost from '@/platform/pages/PageHost.vue'
import { followPictures } from '@/platform/pictures'
import { canStart } from '@/platform/renew'
import { followSounds } from '@/platform/sound'
import { storedKeys } from '@/platform/storage'

type Loader = () => Promise<{ default: Component }>

/**
 * The pages that a run begins with: they do with start-up's texts, and are found without the table of all
 * pages. Every other page waits for the whole language.
 */
const early: Record<string, Loader> = {
  'pages/init/index': () => import('@/pages/init/index.vue'),
  'pages/index/index': () => import('@/pages/index/index.vue'),
}

/** The page that most links lead to: its code comes beside the table. */
const linked: Record<string, Loader> = {
  'shopPackage/pages/goods/goods-detail/index': () =>
    import('@/shopPackage/pages/goods/goods-detail/index.vue'),
}

/** Pages for those who build the client. A production build has none. */
const workshop: Record<string, Loader> = !__SANDBOX__
  ? {}
  : { 'dev/widgets': () => import('@/dev/widgets.vue'), 'dev/plain': () => import('@/dev/plainHome.vue') }
const workshopRoutes = Object.keys(workshop).map((route) => ({ path: `/${route}`, meta: {}, window: {} }))

async function fetchPage(route: string) {
  // Whoever builds the client looks at parts of all packages.
  const asked = workshop[route] ? Object.keys(packages) : [route.split('/')[0]!]
  const tables = Promise.all(asked.map((name) => packages[name]?.()))
  const fetchFromTable = async () => {
    const load = (await tables)[0]?.pages[route] ?? workshop[route]
    return load ? load() : import('@/components/PagePlaceholder.vue')
  }
  const loadOwnTexts = async () => Promise.all((await tables).map((one) => one && loadTexts(one.texts)))
  const [page] = await Promise.all([linked[route]?.() ?? fetchFromTable(), loadOwnTexts()])
  return page
}

async function load(route: string): Promise<Component> {
  const [page] = await Promise.all(
    early[route] ? [early[route](), loadStartMessages()] : [fetchPage(route), loadMessages()],
  )
  return page.default
}

const app = createApp(PageHost)

app.component('CuCustom', CuCustom)
app.component('PageBar', PageBar)
app.component('AppIcon', AppIcon)
installApplication(app)
handleFaults(app)
setHttpTimeout(runtimeConfig.networkTimeout.request)
installPages({
  routes: [...routeList, ...workshopRoutes],
  load,
  preload: runtimeConfig.preloadRule,
  instead: loginInstead,
})
onPageOpened((query) => void saveSharerUserCode(query))
onPageReleased(forgetShareTitle)

/** A function, not the module's own course: page chunks import from this module and would wait for its end. */
async function start() {
  const addressed = urlOfHash()
  const first = isPage(addressed) ? addressed : `/${runtimeConfig.entryPagePath}`
  // Before the first calls: browsers let few requests go to one server at a time.
  fetchAhead(first)
  app.mount('#app')
  measureBars()
  followTheme()
  followGuests()

  void relaunch(first)
  void followHistory()
  followKeys()
  followPictures()
  followSounds()
  followForeground()
  followOwner(() => {
    const front = pageStack().at(-1)
    return front && isPersonal(front) ? '/pages/index/index' : undefined
  })
  void onLaunch()
  if (__SANDBOX__) offerHandle({ ledger: allMatters })
  await firstPageStands()
  whenIdle(async () => {
    await loadMessages().catch(() => {})
    if (storedKeys().some(isOfLedger))
      void codeAtLast(() => import('@/components/payment/unfinished')).then(({ finishOpen }) => finishOpen())
  })
  whenCalm(() =>
    codeAtLast(() => import('@/components/catchUp')).then(({ joinCommunity }) => joinCommunity()),
  )
}
if (canStart()) void start()
