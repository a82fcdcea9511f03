import { id } from './ids.ts'

/** Builds the fields of a custom form, numbered from `first`. */
export const formFields =
  (first: number) =>
  (n: number, type: number, name: string, more: Record<string, unknown> = {}) => ({
    id: id('other', first + n),
    type,
    name,
    sort: n,
    required: 0,
    prompt: '',
    value: null,
    ...more,
  })
