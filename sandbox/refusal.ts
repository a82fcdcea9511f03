/** Thrown anywhere beneath a call: the server refuses, and says why. */
export class Refusal extends Error {}

/** Gives what there is, or refuses. */
export function found<T>(one: T | null | undefined | false, otherwise: string): T {
  if (one === null || one === undefined || one === false) throw new Refusal(otherwise)
  return one
}
