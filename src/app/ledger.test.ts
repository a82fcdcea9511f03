/*
 * Checks the ledger against real localStorage keys, a fake clock and changing users. Most steps
 * note something under one user, switch to another and compare what each of them finds open. The
 * ledger works out whose entry it is on every call, so the order of setUser, forgetUser and the
 * calls between them is what is being tested.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { keepCause } from '@/platform/cause'
import { closeLedger, dropExpired, ledger } from './ledger'
import { forgetUser, setUser } from './session'
import { confirmClock } from '@/utils/testing'

/**
 * One kind begins with the other's name: only the dot that follows the kind in a key keeps
 * 'drawsOfOthers' out of what 'draws' lists.
 */
const draws = ledger<{ count: number }>('draws', { days: 7 })
const others = ledger<string>('drawsOfOthers', { days: 1 })
/**
 * Leaves out the time of each entry, which shows only in the order of the list.
 */
const open = () => draws.open().map(({ id, data }) => [id, data.count])

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers()
  // Expiry counts only once the server's time is known, so each test starts with a confirmed
  // clock.
  confirmClock()
  setUser({ id: '1' })
})

test('what is owed to a user waits for them alone, until it is delivered, expires or the account is closed', async () => {
  // An id may hold a dot itself; it must come back whole.
  draws.note('a.b', { count: 1 })
  // Gives the next entry a later time, which makes the order of the list certain.
  vi.advanceTimersByTime(10)
  const settle = draws.note('c', { count: 2 })
  others.note('c', 'else')
  draws.note('c', { count: 5 })
  forgetUser()
  // '12' begins with '1', so a careless comparison of keys would mix up the two users.
  setUser({ id: '12' })
  expect(open()).toEqual([])
  draws.note('c', { count: 3 })
  setUser({ id: '1' })
  expect([open(), draws.find('c'), others.find('c')]).toEqual([
    [
      ['a.b', 1],
      ['c', 5],
    ],
    { count: 5 },
    'else',
  ])
  setUser({ id: '12' })
  // An answer that comes after another user has signed in.
  settle()
  // The function from note() holds the key of user 1, so it removed their 'c' and left the 3 of
  // user 12 alone.
  expect(open()).toEqual([['c', 3]])
  closeLedger()
  expect(open()).toEqual([])
  setUser({ id: '1' })
  expect(open()).toEqual([['a.b', 1]])

  forgetUser()
  // Counts the raw keys of all users, since nobody is signed in here: 'a.b' and the 'c' of the
  // other kind, both of user 1.
  const left = () => Object.keys(localStorage).filter((key) => key.startsWith('ledger')).length
  const week = 7 * 24 * 60 * 60 * 1000
  // A phone that was set a week ahead forgets nothing before the server has told its time.
  vi.setSystemTime(Date.now() + week)
  dropExpired()
  expect(left()).toBe(2)
  confirmClock()
  dropExpired()
  expect(left()).toBe(0)
})

test('what a guest has begun is theirs who signs in next, and nobody else’s', () => {
  forgetUser()
  draws.note('a', { count: 1 })
  expect(open()).toEqual([['a', 1]])
  // The entry moves when the ledger is next used under a user, here by open(), so the guest's list
  // is empty afterwards.
  setUser({ id: '1' })
  expect(open()).toEqual([['a', 1]])
  forgetUser()
  expect(open()).toEqual([])
})

test('what is noted after an answer is theirs who have asked, whoever is there by then', async () => {
  draws.note('a', { count: 1 })
  const deliver = (answer: Promise<unknown>) =>
    draws.deliver('a', (kept) =>
      keepCause(() => answer).catch(async (failure: unknown) => {
        // Runs while user 2 is signed in, yet keepCause has brought back user 1 as the one who
        // asked: 'a' goes from 1 to 2 in their ledger.
        draws.note('a', { count: kept.count + 1 })
        draws.note('b', { count: 5 })
        // What is asked for now goes out in the next user's name.
        await keepCause(() => Promise.resolve())
        draws.note('c', { count: 7 })
        // The rejection keeps 'a' open. If it were swallowed, deliver would take the matter as
        // done and remove the entry just noted.
        throw failure
      }),
    )
  let giveUp: (reason: string) => void
  const delivered = deliver(new Promise((_, reject) => (giveUp = reject)))
  // Lets the work begin while user 1 is still there; deliver would give it up if the user had
  // changed before its turn.
  await vi.advanceTimersByTimeAsync(10)
  forgetUser()
  setUser({ id: '2' })
  giveUp!('user left')
  await expect(delivered).rejects.toBe('user left')
  await vi.advanceTimersByTimeAsync(10)
  expect(open()).toEqual([['c', 7]])
  setUser({ id: '1' })
  expect(open()).toEqual([
    ['a', 2],
    ['b', 5],
  ])
})

test('a full store loses no entry', () => {
  draws.note('a', { count: 1 })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  // Every write fails from here on, so 'a' must be read as 2 although localStorage took only the
  // 1, and 'b' although it was refused altogether.
  const full = vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  draws.note('a', { count: 2 })
  draws.note('b', { count: 3 })
  full.mockRestore()
  expect(open()).toEqual([
    ['a', 2],
    ['b', 3],
  ])
})

test('a matter is delivered once, however many are at it, and not to another user', async () => {
  draws.note('a', { count: 4 })
  const work = vi.fn(({ count }: { count: number }) => Promise.resolve(count))
  work.mockRejectedValueOnce('lost')
  await expect(draws.deliver('a', work)).rejects.toBe('lost')
  // Both calls wait for the same key: the first gets 4 and removes the entry, the second finds
  // nothing and gives undefined without calling the work. With the rejected call that makes two.
  expect(await Promise.all([draws.deliver('a', work), draws.deliver('a', work)])).toEqual([4, undefined])
  expect(work).toHaveBeenCalledTimes(2)

  draws.note('b', { count: 4 })
  const late = draws.deliver('b', work)
  // The key was made for user 1, but the user is compared only when the turn comes, so the work
  // isn't started and 'b' stays open.
  setUser({ id: '2' })
  expect(await late).toBeUndefined()
  setUser({ id: '1' })
  expect(open()).toEqual([['b', 4]])
})
