declare const opaque: unique symbol

/** A code as servers send it: a number or its text. `===` doesn't compile with it, `isCode` takes either. */
export interface Code {
  readonly [opaque]: true
}

/** Whether a server's code, a number or its text, is one of these. */
export const isCode = (code: Code | number | string | null | undefined, ...codes: (number | string)[]) =>
  codes.some((one) => String(one) === String(code ?? ''))

/**
 * Whether a reply's `code` is one of the codes, as a number or as its text. A reply without a code, or with an empty
 * one, has none of them, 0 neither.
 */
export const hasCode = (reply: { code?: unknown } | null | undefined, ...codes: number[]) =>
  codes.some((code) => code === reply?.code || String(code) === reply?.code)

/** Whether a server's flag is set: a number, a boolean, or the text of either. */
export const isOn = (flag: boolean | number | string | null | undefined) =>
  !['', '0', 'false'].includes(String(flag ?? ''))
