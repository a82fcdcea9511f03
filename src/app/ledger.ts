import { currentCause } from '@/platform/cause'
import { isTimeTold, serverTime } from '@/platform/clock'
import { getStorage, removeStorage, setStorage, storedKeys } from '@/platform/storage'
import { inTurn } from '@/platform/turns'
import { getUser, isOfLedger, ledgerOf } from './session'

/** One open matter of a user. */
export interface Entry<Data> {
  id: string
  /** When it was noted last, in ms. */
  at: number
  data: Data
}

interface Kept<Data> extends Omit<Entry<Data>, 'id'> {
  until: number
}

const day = 24 * 60 * 60 * 1000

function read<Data>(key: string): Kept<Data> | undefined {
  const kept = getStorage<Kept<Data>>(key)
  // Until the server has told its time, a phone's may be years off.
  return kept && (kept.until > serverTime() || !isTimeTold()) ? kept : undefined
}

/** What a guest has begun is theirs who signs in next. */
function takeOver(guests: string, own: string) {
  for (const key of storedKeys()) {
    if (!key.startsWith(guests)) continue
    const owned = own + key.slice(guests.length)
    setStorage(owned, getStorage(key))
    // A full store has no room for both.
    if (getStorage(owned)) removeStorage(key)
  }
}

/**
 * Where a user's matters are kept, each under a key of its own: tabs don't overwrite each other's. What follows an answer
 * belongs to whoever has asked, even if somebody else is signed in by then.
 */
function ownLedger(): string {
  const { id } = getUser()
  if (id) takeOver(ledgerOf(), ledgerOf(id))
  return ledgerOf(currentCause().user ?? id)
}

/** All that is open of one kind, the oldest first. */
export function openMatters<Data>(kind: string): Entry<Data>[] {
  const place = `${ownLedger()}${kind}.`
  return storedKeys()
    .filter((key) => key.startsWith(place))
    .flatMap((key) => {
      const kept = read<Data>(key)
      return kept ? [{ id: key.slice(place.length), at: kept.at, data: kept.data }] : []
    })
    .sort((one, other) => one.at - other.at)
}

/**
 * What users have paid for, given away or asked for, and haven't got yet. It is kept by user: nobody else sees it, and it
 * is there again when they sign in the next time. An entry holds what is needed to deliver it, and goes when it is
 * settled, after so many days, or with the account. `kind` names what one feature keeps here.
 */
export function ledger<Data>(kind: string, { days }: { days: number }) {
  const placeOf = (id: string) => `${ownLedger()}${kind}.${id}`

  /** Keeps a matter, in place of the former one by this id, and gives the function that settles it. */
  function note(id: string, data: Data, forDays = days): () => void {
    const key = placeOf(id)
    const at = serverTime()
    setStorage(key, { at, until: at + forDays * day, data } satisfies Kept<Data>)
    return () => removeStorage(key)
  }

  const open = () => openMatters<Data>(kind)

  const find = (id: string): Data | undefined => read<Data>(placeOf(id))?.data

  /** Forgets a matter that was delivered, refused or given up. */
  const settle = (id: string) => removeStorage(placeOf(id))

  /**
   * Has a matter delivered once, whoever else is at it, in another tab too, and gives what `work` gives; nothing when it
   * isn't open any more. It stays open when `work` rejects.
   */
  function deliver<T>(id: string, work: (data: Data) => Promise<T>): Promise<T | undefined> {
    const key = placeOf(id)
    return inTurn(key, async () => {
      // Another user's session would deliver it to them.
      const kept = key.startsWith(ledgerOf(getUser().id)) && read<Data>(key)
      if (!kept) return undefined
      const outcome = await work(kept.data)
      removeStorage(key)
      return outcome
    })
  }

  return { note, open, find, settle, deliver }
}

/** What the signed-in user has open of every kind, for whoever looks for something that was paid for. */
export function allMatters() {
  const own = ownLedger()
  return storedKeys()
    .filter((key) => key.startsWith(own))
    .map((key) => {
      const [kind = '', ...id] = key.slice(own.length).split('.')
      const { at, until, data } = getStorage<Kept<unknown>>(key) as Kept<unknown>
      // oxlint-disable-next-line no-restricted-globals -- for people to read in the console
      return { kind, id: id.join('.'), since: new Date(at), until: new Date(until), data }
    })
}

/** Whoever closes their account leaves nothing open. */
export function closeLedger() {
  const own = ownLedger()
  for (const key of storedKeys()) if (key.startsWith(own)) removeStorage(key)
}

/** Drops what has expired, of all users. */
export function dropExpired() {
  for (const key of storedKeys()) if (isOfLedger(key) && !read(key)) removeStorage(key)
}
