import type { Params } from '@/utils/api'

/** The address of a report that another site draws. The site reads the fields as they stand, in their order. */
export const hostedAddress = (site: string, path: string, query: string, fields: Params) =>
  `${site}${path}?${query}&${Object.entries(fields)
    .map(([name, value]) => `${name}=${String(value)}`)
    .join('&')}`
