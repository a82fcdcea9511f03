/** Whether a server's code, a number or its text, is one of these. */
export const isCode = (code: number | string | null | undefined, ...codes: (number | string)[]) =>
  codes.some((one) => String(one) === String(code ?? ''))
