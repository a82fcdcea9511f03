// Tests of the constitution: the questions that follow from two photos or stand in a questionnaire, results, reports.
import { request, type LegacyReply } from '@/common/util/legacy'
import { getUser } from '@/app/session'
import { urlConstants } from '../urlConstants'
import type { Figure } from './course'
import { operation } from './operation'
import { call, type Id } from './shared'
import type { ReportRow } from './skin'
import { creating } from './creating'

// Records

/** Whom a test is about. */
export interface DetectionInfo {
  /** 1 the user, 2 somebody else. */
  self?: Figure
  nick_name?: string | null
  age?: Figure
  mobile?: string | null
  /** Of their health file, if they have one. */
  files_id?: Id | null
}

/** The same with the addresses of their photos. */
export interface DetectionImages extends DetectionInfo {
  face_url?: string
  tongue_url?: string
}

/** What is asked of somebody after a look at their photos. Every question has the same answers. */
export interface Questionnaire {
  questions?: { con: string }[] | null
  options?: { con: string }[] | null
  /** These go back with the answers. */
  mainCorporeity?: unknown
  requestId?: Id | null
  temp_user_id?: Id | null
  self?: Figure
}

export interface AnsweredQuestionnaire {
  user_id?: Id
  facePicture?: string
  tonguePicture?: string
  mobile?: string | null
  mainCorporeity?: unknown
  /** The chosen texts in the order of the questions, with "|" between them. */
  answers: string
  requestId?: Id | null
  temp_user_id?: Id | null
  self?: Figure
  nick_name?: string | null
  age?: Figure
  files_id?: Id | null
}

/** How much of one constitution somebody has. */
export interface CorporeityProb {
  cor: string
  prob?: Figure
}

/** What the `str` of a report holds. */
export interface ConstitutionResult {
  facePicture?: string | null
  corporeityProbs?: CorporeityProb[] | null
}

export interface ConstitutionRow extends ReportRow {
  result?: CorporeityProb[] | null
}

export interface ConstitutionReport {
  id: Id
  nick_name?: string | null
  report_name?: string | null
  /** JSON of a `ConstitutionResult`. */
  str?: string | null
  /** JSON: its `reportV1` is JSON again, with a `moduleList`. */
  report_analysis?: string | null
  /** HTML, for a constitution without an article. */
  article?: string | null
  /** Before the paths of the modules' pictures. */
  img_prefix?: string | null
}

/** A chapter of a report. */
export interface ReportModule {
  moduleName?: string | null
  moduleDesc?: string | null
  descList?: { descName?: string | null; descText?: string | null }[] | null
  dietPlan?: {
    title?: string | null
    planList?:
      | {
          className?: string | null
          foodList?:
            | {
                foodName?: string | null
                detailsList?: { name?: string | null; desc?: string | null }[] | null
              }[]
            | null
        }[]
      | null
  } | null
  videoList?: { videoUrl: string; videoName?: string | null }[] | null
  imgUrls?: { imgPath: string; imgDesc?: string | null }[] | null
}

/** A question about how somebody feels. */
export interface Subject {
  code: string
  title: string
  itemList: { value: Id; desc?: string | null }[]
}

// Calls

/** The questions for two photos. A refusal says what is wrong with them. */
export const questionnaire = operation<
  DetectionInfo & { facePicture?: string; tonguePicture?: string },
  Questionnaire | null
>('health', 'HealthManage.Questionnaire', { ok: 'any' })

/** Makes the report. */
export const reporting = creating(
  'constitution',
  operation<AnsweredQuestionnaire, { report_id?: Id; corporeityProbs?: CorporeityProb[] | null } | null>(
    'health',
    'HealthManage.CorporeityResult',
    { ok: 'any' },
  ),
  { by: ['requestId'], question: 'constitution.mayBeMade' },
)

export const getReportDetail = operation<{ report_id: Id }, ConstitutionReport | null>(
  'health',
  'HealthManage.getReportOne',
)

/** The article on a constitution. */
export const getReportArticle = operation<
  { field_name: 'label_value_name'; field_value: string },
  { content?: string | null } | null
>('health', 'HealthManage.getProgrammeOne')

/** Gives whether the report is gone. */
export const deleteReport = (report_id: Id) =>
  new Promise<boolean>((resolve) =>
    request<LegacyReply>(
      urlConstants.DELECT_REPORT,
      { user_id: getUser().id, report_id },
      'POST',
      ({ status }) => resolve(String(status) === '0'),
      () => resolve(false),
    ),
  )

export const getSubjectsList = call<{ fileId: string; organ: number }, Subject[] | null>(
  '/health-service/api/physique/subjects',
  'get',
)

/** Makes the report of a questionnaire: `list` holds the code and the value of each answer. */
export const commitQuestionnaire = creating(
  'physique',
  call<{ fileId: string; organ: number; list: string }, { id: Id; reportType?: Figure }>(
    '/health-service/api/physique/commit',
    'post',
  ),
  { by: ['fileId'], question: 'constitution.mayBeMade' },
)
