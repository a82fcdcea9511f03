/*
 * Keeps one set of listeners per event name, separate for each createListeners call; tell runs
 * them at once, in the order they were added.
 */
import type { Listener, MessagingEvents } from './types'

/** Who hears of what, for one service. */
export function createListeners() {
  const heard = new Map<string, Set<(news: never) => void>>()
  return {
    on<E extends keyof MessagingEvents>(event: E, listener: Listener<E>) {
      const listeners = heard.get(event) ?? new Set()
      // A function added twice for one event is heard once.
      heard.set(event, listeners.add(listener))
      return () => void listeners.delete(listener)
    },
    tell<E extends keyof MessagingEvents>(event: E, news: MessagingEvents[E]) {
      heard.get(event)?.forEach((listener) => listener(news as never))
    },
  }
}
