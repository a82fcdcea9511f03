/*
 * Turns the findings of a skin report into the nine modules of the sheet. Small helpers each
 * derive one part of a module: `said` the tags, `classes` the marked rows, `textsOf` the articles.
 * All nine modules are returned whatever was found, and a missing finding just leaves its parts
 * empty, unmarked or at a fallback word. Tags are finished words, whereas titles, classes and
 * marks stay keys that still have to be looked up.
 */
import { isCode } from '@/common/isCode'
import { listOf } from '@/utils/api'
import type { SkinReportItem } from '@/utils/api/skin'
import { sensitivityBand, type ReportDetail } from '../../../components/skinReport'

interface SheetText {
  title: string
  /** HTML. */
  text: string
}

/** One side of the skin: keys of texts, and what the server says in its own words. */
export interface SheetModule {
  /** Names the module, and is the key of its title. */
  key: string
  /**
   * Words ready to show: the server's own or, where it gave none, a fallback that was already
   * looked up.
   */
  tags: string[]
  /** Classes by the keys of their lines. */
  classes?: { keys: string[]; on: boolean }[]
  /** Two kinds of marks that were counted. */
  marks?: { item: Item; count: string; row: string; colour: string }[]
  texts: SheetText[]
}

type Item = SkinReportItem | undefined
/** Looks up a text of the report. */
export type Words = (key: string) => string

/**
 * A missing finding is compared as undefined. The code may come as a number or as a numeric
 * string.
 */
const is = (item: Item, value: number) => isCode(item?.value, value)

/**
 * Gives one entry per article, in the order of the items. Missing items add nothing, and absent
 * fields become empty strings.
 */
const textsOf = (...items: Item[]): SheetText[] =>
  items.flatMap((item) =>
    listOf(item?.articleAll).map(({ title, wap_description }) => ({
      title: title ?? '',
      text: wap_description ?? '',
    })),
  )

/**
 * `isOn` gets the position of a row, so the order of the rows has to match the codes or the list
 * it is checked against. A single key is wrapped: 'Crowfeet' becomes ['Crowfeet'], while
 * ['Chinpore', 'Bulky'] stays as it is.
 */
const classes = (rows: (string | string[])[], isOn: (at: number) => boolean) =>
  rows.map((row, at) => ({ keys: [row].flat(), on: isOn(at) }))

/** What stands below the scores, in the order of the sheet. */
export function sheetModules(detail: ReportDetail, words: Words): SheetModule[] {
  // No finding gives no tag. A finding without words gives the fallback, and the check of
  // `otherwise` keeps `words` from being called with an empty key.
  const said = (item: Item, otherwise = '') =>
    item ? [item.value_txt || (otherwise && words(otherwise))] : []
  const lines = [
    ['Striacapitis', detail.taitouwen],
    ['Crowfeet', detail.yuweiwen],
    ['Eyefinelines', detail.yanbuxiwen],
    ['Browfurrow', detail.meijianwen],
    ['Decreestriation', detail.falinwen],
  ] as const
  // Keeps the order of `lines`, because the classes below find their finding by the same position.
  const wrinkles = lines.map(([, item]) => item)
  // In the order of the four pore classes below: forehead, left cheek, right cheek, chin.
  const pores = [detail.qianemaokong, detail.zuolianjiamaokong, detail.youlianjiamaokong, detail.xiabamaokong]
  // An intensity of 30 falls into band 1, and (0 + 1) % 4 is 1, so the first class is marked. An
  // intensity of 10 gives band 0, which marks the last, as (3 + 1) % 4 is 0.
  const band = sensitivityBand(detail.mingandu)
  return [
    {
      key: 'Sensitivity',
      tags: [],
      // The bands begin with skin that bears everything, the row ends with it.
      classes: classes(
        ['Mildallergy', 'Moderateallergy', 'Severeallergy', 'Tolerance'],
        (at) => band !== undefined && (at + 1) % 4 === band,
      ),
      texts: textsOf(detail.mingandu),
    },
    {
      key: 'darkcircles',
      tags: said(detail.heiyanquan),
      classes: classes(['Nodarkcircles', 'Pigmenttype', 'Vasculartype', 'Shadowtype'], (at) =>
        is(detail.heiyanquan, at),
      ),
      texts: textsOf(detail.heiyanquan),
    },
    {
      key: 'wrinkle',
      tags: wrinkles.filter((item) => is(item, 1)).flatMap((item) => said(item, 'Unknowntexture')),
      classes: classes(
        lines.map(([key]) => key),
        (at) => is(wrinkles[at], 1),
      ),
      texts: [
        ...(wrinkles.some((item) => is(item, 1)) ? [] : textsOf(detail.xiwen)),
        ...textsOf(...wrinkles),
      ],
    },
    {
      key: 'speckle',
      tags: [...said(detail.bandian, 'Unknownspot'), ...said(detail.zhi, 'Unknownnevus')],
      marks: [
        { item: detail.bandian, count: 'Numberofspots', row: 'speckle', colour: '#55ff00' },
        { item: detail.zhi, count: 'Numberofmoles', row: 'nevus', colour: '#5500ff' },
      ],
      texts: textsOf(detail.bandian, detail.zhi),
    },
    {
      key: 'Acne',
      tags: [...said(detail.doudou), ...said(detail.bikou)],
      marks: [
        { item: detail.doudou, count: 'Numberacne', row: 'Acne', colour: '#ff557f' },
        { item: detail.bikou, count: 'Numberofclosures', row: 'Shutup', colour: '#55ffff' },
      ],
      texts: textsOf(detail.bikou),
    },
    {
      key: 'pore',
      tags: [pores.find((item) => is(item, 1))?.value_txt || words('Nopores')],
      classes: classes(
        [
          ['Foreheadpore', 'Bulky'],
          ['Leftcheekhair', 'Largehole'],
          ['Rightcheekhair', 'Largehole'],
          ['Chinpore', 'Bulky'],
        ],
        (at) => is(pores[at], 1),
      ),
      texts: textsOf(detail.xiabamaokong),
    },
    { key: 'Blackhead', tags: said(detail.heitou, 'UnknownBlackhead'), texts: textsOf(detail.heitou) },
    { key: 'skincolour', tags: said(detail.fuse, 'Unknownskincolor'), texts: textsOf(detail.fuse) },
    {
      key: 'Skintexture',
      tags: said(detail.fuzhi, 'Unknownskintype'),
      classes: classes(['Oilyskin', 'dryskin', 'normalskin', 'Mixedskin'], (at) =>
        isCode(detail.fuzhi?.skin_type, at),
      ),
      texts: textsOf(detail.fuzhi),
    },
  ]
}
