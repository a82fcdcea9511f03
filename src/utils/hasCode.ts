/**
 * Whether a reply's `code` is one of the codes, as a number or as its text. A reply without a code, or with an empty
 * one, has none of them, 0 neither.
 */
export const hasCode = (reply: { code?: unknown } | null | undefined, ...codes: number[]) =>
  codes.some((code) => code === reply?.code || String(code) === reply?.code)
