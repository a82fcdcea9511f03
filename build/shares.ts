/** Modules that come in one file. */
export interface Share {
  modules: string[]
  /** The pages and parts that load it, and how much each of them counts. */
  users: Map<string, number>
  /** Whose it is: home's, one package's, one page's, or everybody's. */
  owner: string | undefined
  /** Bytes of its file. */
  size: number
  /** Its styles make a second file. */
  styled: boolean
  needs: Set<Share>
  /** It needs home's file, too. */
  withHome: boolean
}

/** Bytes that a phone could have loaded in the time that one more file costs it. */
const fileCost = 9000

/** Whether one needs the other by way of a third: as one file they and the third would need each other. */
function isAround(one: Share, other: Share): boolean {
  const found = new Set([...one.needs].filter((need) => need !== other))
  for (const share of found) for (const need of share.needs) found.add(need)
  return found.has(other)
}

/** What their common users gain by one file less, after what the others load in vain. */
function gainOf(one: Share, other: Share): number {
  let common = 0
  let inVain = 0
  for (const [user, weight] of one.users)
    if (other.users.has(user)) common += weight
    else inVain += weight * other.size
  for (const [user, weight] of other.users) if (!one.users.has(user)) inVain += weight * one.size
  return common * fileCost * (one.styled && other.styled ? 2 : 1) - inVain
}

/** Joins the two shares that gain most by it, again and again, until no two do. */
export function joinShares(given: Iterable<Share>): Share[] {
  const all = [...given]
  // What is large is worth a file of its own.
  const alone = all.filter(({ size }) => size > 2 * fileCost)
  const shares = new Set(all.filter((share) => !alone.includes(share)))
  const pairsOf = (one: Share) =>
    [...shares].flatMap((other) => {
      // What one package alone uses doesn't come with everybody's, nor home's file with what does without it.
      const isApart = other.owner !== one.owner || other.withHome !== one.withHome
      const gain = other === one || isApart ? 0 : gainOf(one, other)
      return gain > 0 ? { one, other, gain } : []
    })
  let pairs = [...shares].flatMap(pairsOf)
  while (pairs.length) {
    const best = pairs.reduce((first, second) => (second.gain > first.gain ? second : first))
    const { one, other } = best
    if (isAround(one, other) || isAround(other, one)) {
      pairs = pairs.filter((pair) => pair !== best)
      continue
    }
    const joined: Share = {
      modules: [...one.modules, ...other.modules],
      users: new Map([...one.users, ...other.users]),
      owner: one.owner,
      size: one.size + other.size,
      styled: one.styled || other.styled,
      needs: new Set([...one.needs, ...other.needs]),
      withHome: one.withHome,
    }
    const old = [one, other]
    for (const share of old) shares.delete(share)
    for (const { needs } of [joined, ...alone, ...shares])
      if (old.filter((share) => needs.delete(share)).length) needs.add(joined)
    joined.needs.delete(joined)
    shares.add(joined)
    pairs = [
      ...pairs.filter((pair) => !old.includes(pair.one) && !old.includes(pair.other)),
      ...pairsOf(joined),
    ]
  }
  return [...alone, ...shares]
}
