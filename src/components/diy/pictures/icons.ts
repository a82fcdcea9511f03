import type { DiyLink } from '@/utils/api'

/** An entry of the graphic navigation. */
export interface NavEntry {
  imageUrl?: string
  title?: string
  /** The second line of the list layout. */
  describe?: string
  link?: DiyLink
  /** A size of the entry's own, in px or as a CSS length. */
  width?: number | string
  height?: number | string
}

/** How the icons of a grid are drawn; lengths as in CSS. */
export interface IconLook {
  iconWidth?: string
  iconHeight?: string
  iconBorderRadius?: string
  /** Also as the text "true". */
  hideText?: boolean | string
  gridTextSize?: string
  gridTextColor?: string
}

type Count = number | string | undefined

const atLeastOne = (count: Count, otherwise: number) => Math.max(1, Math.floor(Number(count)) || otherwise)

/** Icons in a row when the settings name no number. */
export const perRow = (row: Count) => atLeastOne(row, 5)

export interface IconPage<T> {
  /** The place of its first entry in the whole list. */
  first: number
  entries: T[]
}

/** Cuts a list, in its order, into pages of `col` rows of `row` entries. */
export function pagesOf<T>(list: readonly T[], row: Count, col: Count): IconPage<T>[] {
  const size = perRow(row) * atLeastOne(col, 2)
  return Array.from({ length: Math.ceil(list.length / size) }, (_, page) => ({
    first: page * size,
    entries: list.slice(page * size, (page + 1) * size),
  }))
}
