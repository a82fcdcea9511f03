import { keepCause } from './cause'

/** ms; a tab that fell asleep in its turn keeps the others waiting no longer. */
const patience = 20_000

/** What stands in for the browser's locks where it gives none: there the client has no second tab. */
const ends = new Map<string, Promise<void>>()
async function turnHere(name: string): Promise<() => void> {
  const former = ends.get(name)
  let end = () => {}
  ends.set(name, new Promise((resolve) => (end = resolve)))
  await former
  return end
}

const turnAmongTabs = (locks: LockManager, name: string) =>
  new Promise<() => void>((begin) => {
    const waiting = new AbortController()
    setTimeout(() => waiting.abort(), patience)
    locks
      .request(name, { signal: waiting.signal }, () => new Promise<void>((end) => begin(end)))
      .catch(() => begin(() => {}))
  })

/** Does what has one name one after the other, in all tabs. */
export async function inTurn<T>(name: string, work: () => Promise<T>): Promise<T> {
  const locks = navigator.locks as LockManager | undefined
  const end = await keepCause(() => (locks ? turnAmongTabs(locks, name) : turnHere(name)))
  try {
    return await work()
  } finally {
    end()
  }
}
