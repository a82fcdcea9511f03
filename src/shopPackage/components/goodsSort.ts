/**
 * Decides how a goods list is sorted after a tap on a field. Every field has its own run of
 * directions; a tap moves one step along it, and a tap past the end gives back the unsorted state.
 */
export interface Sort {
  field: '' | 'price_down' | 'sale_num' | 'create_time'
  direction: '' | 'asc' | 'desc'
}

export const unsorted: Sort = { field: '', direction: '' }

/** What repeated taps lead through, before the list is unsorted again. */
const steps: Record<Exclude<Sort['field'], ''>, readonly Sort['direction'][]> = {
  price_down: ['asc', 'desc'],
  sale_num: ['desc', 'asc'],
  create_time: ['desc'],
}

export function nextSort({ field, direction }: Sort, by: keyof typeof steps): Sort {
  // Another field, or a direction outside the run, gives -1, so the next step is the first. For
  // sale_num with "asc" it is 1, and the missing step 2 means unsorted.
  const taken = field === by ? steps[by].findIndex((step) => step === direction) : -1
  const next = steps[by][taken + 1]
  return next ? { field: by, direction: next } : unsorted
}
