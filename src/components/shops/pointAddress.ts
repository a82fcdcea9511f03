type Parts = Partial<Record<'province' | 'city' | 'area' | 'address', string | null>>

/** Where a pick-up point is, in one line. */
export const pointAddress = ({ province, city, area, address }: Parts) =>
  [province, city, area, address].filter(Boolean).join('')
