/*
 * Gives a test a freshly created page host in an emptied document, unmounting the one before, and
 * lets a test wait for timers and redraws.
 */
import { createApp, nextTick, type App } from 'vue'
import { handleFaults } from '../faults'

let app: App | undefined

/** Draws the page host into the test's document. */
export async function mount() {
  app?.unmount()
  document.body.innerHTML = '<div id="app"></div>'
  const { default: PageHost } = await import('./PageHost.vue')
  app = createApp(PageHost)
  handleFaults(app)
  app.mount('#app')
}

export async function flushPromises() {
  await new Promise((resolve) => setTimeout(resolve))
  await nextTick()
}
