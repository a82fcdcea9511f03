import 'virtual:uno.css'
import './look/base.css'
import './look/colors.css'
import { createApp, type Component } from 'vue'
import CuCustom from '@/components/CuCustom.vue'
import { forgetShareTitle } from '@/common/js/share'
import { followForeground, onLaunch } from '@/app/launch'
import { followTheme, installApplication } from '@/app/launch/application'
import { measureBars } from '@/app/launch/style'
import { routeList, runtimeConfig } from '@/app/pageSource'
import { loadMessages, loadStartMessages } from '@/app/translator'
import { handleFaults } from '@/platform/faults'
import { setHttpTimeout } from '@/platform/http'
import { whenIdle } from '@/platform/idle'
import { followHistory, installPages, onPageReleased, relaunch, urlOfHash } from '@/platform/pages'
import PageHost from '@/platform/pages/PageHost.vue'

/** Pages whose texts are among those of start-up; every other page waits for the whole language. */
const early = ['pages/init/index', 'pages/index/index']

async function load(route: string): Promise<Component> {
  const texts = early.includes(route) ? undefined : loadMessages()
  const { default: pages } = await import('virtual:pages')
  const page = await (pages[route] ?? (() => import('@/components/PagePlaceholder.vue')))()
  await texts
  return page.default
}

const app = createApp(PageHost)
app.component('CuCustom', CuCustom)
installApplication(app)
handleFaults(app)
setHttpTimeout(runtimeConfig.networkTimeout.request)
installPages({ routes: routeList, load, preload: runtimeConfig.preloadRule })
onPageReleased(forgetShareTitle)

// Without its texts the client still starts; they are asked for again with the next page.
await loadStartMessages().catch(() => {})
app.mount('#app')
measureBars()
followTheme()

const entry = `/${runtimeConfig.entryPagePath}`
const opened = relaunch(urlOfHash() || entry).catch(() => relaunch(entry))
void followHistory()
followForeground()
void onLaunch()
await opened
whenIdle(() => loadMessages().catch(() => {}))
