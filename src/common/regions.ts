/** One of the country's administrative divisions, by its name and its official code. */
export interface RegionPart {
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

/** As the UI kit's picker takes them. */
export interface RegionOption {
  text: string
  value: string
  children?: RegionOption[]
}

/**
 * The table has a line for each province ("44 广东省") and below it one for each of its cities, with the districts behind
 * the last two digits of their codes ("4401 广州市 03荔湾区"). The names are those of @vant/area-data 2.1 (MIT licence).
 */
export function readRegions(table: string): RegionOption[] {
  const provinces: RegionOption[] = []
  for (const line of table.trim().split('\n')) {
    const [code = '', name = '', ...districts] = line.split(' ')
    const children = districts.map((district) => ({
      text: district.slice(2),
      value: code + district.slice(0, 2),
    }))
    if (code.length === 2) provinces.push({ text: name, value: code, children: [] })
    else provinces.at(-1)!.children!.push({ text: name, value: code, children })
  }
  return provinces
}

let regions: Promise<RegionOption[]> | undefined

/** The table comes when it is first asked for; after a failure it is asked for again. */
export const loadRegions = () =>
  (regions ??= import('./regions.txt?raw').then(
    ({ default: table }) => readRegions(table),
    (failure: unknown) => {
      regions = undefined
      throw failure
    },
  ))
