import { phoneTime } from '@/platform/clock'
import { pageQuery } from '@/platform/pages'

const handed = new Map<string, unknown>()
let count = 0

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

/** What the page before has handed to this one. */
export const handedOver = <T>() => handed.get(pageQuery<{ handed: string }>().handed ?? '') as T | undefined

export const forgetHandedOver = () => handed.clear()
