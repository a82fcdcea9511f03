/** Parts of start-up that the servers didn't answer. */
const missed = new Set<() => Promise<unknown>>()

export const missedAtLaunch = (part: () => Promise<unknown>) => void missed.add(part)

/** Asks again for what start-up went without. For pages whose own call has just come through. */
export function catchUp() {
  const parts = [...missed]
  missed.clear()
  parts.forEach((part) => void part())
}
