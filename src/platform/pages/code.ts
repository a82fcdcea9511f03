import type { Component } from 'vue'
import { whenCalm, whenIdle } from '../idle'
import { log } from '../log'
import type { Page } from './types'

type Load = (route: string) => Promise<Component>

let load: Load
const components = new Map<string, Component>()

export const loadCodeWith = (loader: Load) => void (load = loader)

export const codeOf = (route: string) => components.get(route)

export async function fetchCode(route: string): Promise<Component> {
  const known = components.get(route)
  if (known) return known
  // A single answer that gets lost is asked for again.
  const component = await load(route).catch(() => load(route))
  components.set(route, component)
  return component
}

/** ms; nobody waits longer for a page without a word. */
const patience = 10_000

/**
 * Fetches the page's code into the page. Code that doesn't arrive in time leaves the page with a word about it, and
 * still fills it when it comes later.
 */
export function fillPage(page: Page): Promise<void> {
  const fetched = fetchCode(page.route).then(
    (component) => {
      page.component.value = component
      page.failure.value = undefined
    },
    (error: unknown) => {
      page.failure.value = 'loading'
      log.warn('page not loaded', page.route, error)
    },
  )
  return new Promise((resolve) => {
    const timer = setTimeout(() => {
      page.failure.value = 'loading'
      resolve()
    }, patience)
    void fetched.then(() => {
      clearTimeout(timer)
      resolve()
    })
  })
}

let calmly = false

/** Fetches code that may be needed later, file after file, whenever the phone has a moment. */
export function fetchCalmly(routes: string[]) {
  const missing = routes.filter((route) => !components.has(route))
  if (calmly || !missing.length) return
  calmly = true
  const next = () => {
    const route = missing.shift()
    // Where one doesn't arrive, the others are left until a page needs them.
    if (route) whenIdle(() => fetchCode(route).then(next, () => (calmly = false)))
    else calmly = false
  }
  whenCalm(next)
}
