type Listener = (...args: never[]) => void

export interface EventChannel {
  on(name: string, listener: Listener): void
  once(name: string, listener: Listener): void
  off(name: string, listener?: Listener): void
  emit(name: string, ...args: unknown[]): void
}

class Emitter implements EventChannel {
  private listeners = new Map<string, Set<Listener>>()
  private waiting = new Map<string, unknown[][]>()
  /** Where this end's events go: to its own listeners, or to those of the other end. */
  target: Emitter = this
  /** Whether events that nobody hears yet wait for their first listener. */
  keep = false

  on(name: string, listener: Listener) {
    const listeners = this.listeners.get(name) ?? new Set()
    this.listeners.set(name, listeners.add(listener))
    const missed = this.waiting.get(name)
    this.waiting.delete(name)
    missed?.forEach((args) => listener(...(args as never[])))
  }

  once(name: string, listener: Listener) {
    const only: Listener = (...args) => {
      this.off(name, only)
      listener(...args)
    }
    this.on(name, only)
  }

  off(name: string, listener?: Listener) {
    if (listener) this.listeners.get(name)?.delete(listener)
    else this.listeners.delete(name)
  }

  emit(name: string, ...args: unknown[]) {
    const { listeners, waiting, keep } = this.target
    const heard = listeners.get(name)
    if (heard?.size) [...heard].forEach((listener) => listener(...(args as never[])))
    else if (keep) waiting.set(name, [...(waiting.get(name) ?? []), args])
  }
}

/**
 * The two ends of a channel between a page and the one that opened it. An event that comes before the other end
 * listens, because its code is still loading, waits for its first listener.
 */
export function eventPair(): [EventChannel, EventChannel] {
  const near = new Emitter()
  const far = new Emitter()
  near.keep = far.keep = true
  near.target = far
  far.target = near
  return [near, far]
}

/** The channel that the whole application shares. */
export const appEvents: EventChannel = new Emitter()
