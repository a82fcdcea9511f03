// Tests of the skin and of the constitution: the right to one, what it costs, its report.
import type { Figure } from './course'
import { operation } from './operation'
import type { Id } from './shared'

// Records

/** Whose reports and tests a call is about. */
export const testKinds = { skin: 1, constitution: 2 } as const
export type TestKind = (typeof testKinds)[keyof typeof testKinds]

/** What the next test costs, in a refusal. `id` is the number of the test that the payment opens. */
export interface TestFee {
  id: Id
  outTradeNo?: string | null
  /** Yuan. */
  amount?: Figure
  /** The server hears there that the payment is made. */
  notifyUrl?: string | null
}

/** A report in a list. */
export interface ReportRow {
  id: Id
  user_id?: Id
  report_name?: string | null
  /** The face that was analysed. */
  picture?: string | null
  /** Unix seconds. */
  add_time?: Figure
  /** JSON of what was found. */
  str?: string | null
}

/** Photo pixels. */
export interface PhotoArea {
  left: number
  top: number
  width: number
  height: number
}

/** One finding. Which fields it has depends on its `name`. */
export interface SkinReportItem extends Partial<PhotoArea> {
  name: string
  /** A flag, a class, the skin's age or the blackheads, by the finding. */
  value?: Figure
  value_txt?: string | null
  /** Marks that were found. */
  count?: Figure
  /** One for each mark. */
  rectangle?: PhotoArea[] | null
  /** 0 oily, 1 dry, 2 normal, 3 combined. */
  skin_type?: Figure
  /** 0 the lightest, to 5. */
  skintone?: Figure
  /** Up to 100. */
  sensitivity_intensity?: Figure
  /** Share of the face, up to 1. */
  sensitivity_area?: Figure
  /** HTML. */
  article?: string | null
  articleAll?: { title?: string | null; wap_description?: string | null }[] | null
  goods_info?: SkinGoods[] | null
}

/** Goods that go with a finding. */
export interface SkinGoods {
  id?: Id | null
  name: string
  /** JSON of a list. */
  pic_urls?: string | null
  sell_point?: string | null
  /** JSON of the mini program that sells them: {`appId`, `path`}. */
  goods_unit?: string | null
  category_first?: Id | null
  /** The larger, the earlier. */
  sort?: Figure
}

export interface SkinReport {
  id: Id
  tenant_id?: Id
  report_name?: string | null
  picture?: string | null
  /** Pixels. */
  picture_width?: Figure
  picture_height?: Figure
  /** `red_area`: a PNG of the photo's size in which red marks sensitive skin, as Base64 or as a data URL. */
  face_maps?: { red_area?: string | null } | null
  /** A decorated page within the report. */
  diyId?: Id | null
  detailed_report?: unknown[] | null
  oily_t_zone?: Figure
  oily_left_cheek?: Figure
  oily_right_cheek?: Figure
}

/** How the tenant has set up the tests, by kind. */
export interface TestSettings {
  share_title?: string | null
  /** Empty or "1": what is shared leads home, otherwise to the report. */
  share_web_url?: string | null
  share_img_url?: string | null
  /** Yuan for one test of the constitution. */
  tests_amount?: Figure
}

export interface ReportsAsked {
  type: TestKind
  page: number
  limit: number
  /** 1 today, 2 a week, 3 a month, 4 half a year, 5 a year. */
  day?: number
  new?: 1
}

// Calls

const asked = { user: true, mask: false } as const

/** Whether the user may test their skin: `data` is the test's number, or in a refusal what the next one costs. */
export const checkSkinTest = operation<void, Id | TestFee | null>('php', 'HealthManage.SkinCheck', {
  ...asked,
  ok: 'any',
})
/** The same for the constitution. */
export const checkConstitutionTest = operation<{ type: 2 }, TestFee | null>(
  'health',
  'HealthManage.SkinCheck',
  { ok: 'any' },
)

/** Analyses a photo. What is wrong with it stands in a refusal's `msg`, or in `error_message` of a success. */
export const analyseSkin = operation<
  { picture: string; log_id?: Id; new?: 1 },
  { id?: Id; error_message?: string | null } | null
>('php', 'HealthManage.SkinAnalyze', { ...asked, ok: 'any' })

export const getSkinReport = operation<{ report_id: string; user_id: string; new?: 1 }, SkinReport | null>(
  'php',
  'HealthManage.getReportOne',
)
/** The user's own reports, the latest first. */
export const getReports = operation<ReportsAsked, { list?: ReportRow[] | null } | null>(
  'php',
  'HealthManage.getUserReportInfo',
  asked,
)
export const getTestSettings = operation<{ get: 1 | '1'; type: TestKind | '1' }, TestSettings | null>(
  'php',
  'HealthManage.ConfigSet',
  { mask: false },
)
/** Notes that a report has been shared. */
export const unlockReport = operation<{ id: Id; tenant_id?: Id; is_unlocking: 1 }>(
  'php',
  'HealthManage.saveReport',
  { mask: false },
)
