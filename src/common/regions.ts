import { codeForTap } from '@/platform/lateCode'

/** One of the country's administrative divisions, by its name and its official code. */
interface RegionPart {
  label: string
  /** Two digits for a province, four for a city, six for a district. */
  value: string
}

/** What the region sheet gives. */
export interface Region {
  province: RegionPart
  city: RegionPart
  area: RegionPart
}

/** A region with those within it, as the UI kit's picker takes them. */
export interface RegionOption {
  text: string
  value: string
  children?: RegionOption[]
}

/** The table's codes have six digits at every level. */
const shortened = (options: RegionOption[], digits = 2): RegionOption[] =>
  options.map(({ text, value, children }) => ({
    text,
    value: value.slice(0, digits),
    ...(children && { children: shortened(children, digits + 2) }),
  }))

let regions: Promise<RegionOption[]> | undefined

/** Loads the table of all regions when it is first asked for, and again after a failure. */
export const loadRegions = () =>
  (regions ??= import('@vant/area-data').then(
    ({ useCascaderAreaData }) => shortened(useCascaderAreaData()),
    (failure: unknown) => {
      regions = undefined
      throw failure
    },
  ))

/** The codes of a place that is known by its names, as far as the table has them, for whoever taps to choose another. */
export async function codesOfRegion(names: (string | null | undefined)[]): Promise<string[]> {
  const codes: string[] = []
  let options: RegionOption[] | undefined = await codeForTap(loadRegions)
  for (const name of names) {
    const part: RegionOption | undefined = options?.find(({ text }) => text === name)
    if (!part) break
    codes.push(part.value)
    options = part.children
  }
  return codes
}
