import { phoneTime } from '@/platform/clock'
import { pageQuery } from '@/platform/pages'
import { keepForTab, keptForTab } from '@/platform/storage'

const handed = new Map<string, unknown>()
let count = 0

const tabKey = 'handedOver'
const ofTab = () => JSON.parse(keptForTab(tabKey) || '[]') as [name: string, value: unknown][]

/**
 * Hands the next page what no address may tell, since anybody can write one: gives the query that names it. It lasts for
 * the run and goes with the user, so a page has to do without it.
 */
export function handOver(value: unknown): { handed: string } {
  // No name of a former run may stand for something else in this one.
  const name = `${phoneTime().toString(36)}-${count++}`
  handed.set(name, value)
  return { handed: name }
}

/** The same for what the next page only shows or is called by: there it is again after a reload. */
export function handOverForTab(value: unknown): { handed: string } {
  const given = handOver(value)
  keepForTab(tabKey, JSON.stringify([...ofTab(), [given.handed, value]].slice(-50)))
  return given
}

/** What the page before has handed to this one. */
export function handedOver<T>(): T | undefined {
  const { handed: name = '' } = pageQuery<{ handed: string }>()
  return (handed.has(name) ? handed.get(name) : ofTab().find(([one]) => one === name)?.[1]) as T | undefined
}

export function forgetHandedOver() {
  handed.clear()
  keepForTab(tabKey, '')
}
