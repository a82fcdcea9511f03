// Health files, tests and reports.
import type { Figure } from './course'
import type { SpuRecord } from './goods'
import { request, type ApiPage, type Params } from './request'
import { call, listBody, path, type Id } from './shared'
import { creating } from './creating'

// Records

/** One person's health file, kept by an account: the holder's own, or that of somebody in the family. */
export interface HealthFile {
  id: string
  /** The account that keeps it, also for somebody else. */
  userId?: string
  /** 1: the account holder's own. An account has one at most. */
  self?: Figure
  realName?: string | null
  nickname?: string | null
  /** The file's title. */
  fileName?: string | null
  avatar?: string | null
  /** 1 male, anything else female. */
  sex?: Figure
  /** YYYY-MM-DD. */
  birthday?: string | null
  age?: Figure
  phone?: string | null
  /** Centimetres, as typed. */
  height?: Figure
  /** Kilograms, as typed. */
  weight?: Figure
  remark?: string | null
  shopId?: string | null
  /** The template that it was built from. */
  templateCode?: string | null
  fileCombos?: (FileCombo | null)[] | null
}

/** What a new or changed file is sent as. */
export type HealthFileBody = Partial<HealthFile> & {
  /** Submitted for good rather than saved for now. */
  enable?: boolean
}

/** What a tenant wants to know in a file. */
export interface FileTemplate {
  templateCode: string
  templateName?: string | null
  /** Empty entries are skipped. */
  fileCombos?: (FileCombo | null)[] | null
}

/** A section of a template or of a file. */
export interface FileCombo {
  name?: string | null
  /** Whoever makes a file fills this section. */
  customerFill?: boolean | null
  fileFields?: FileField[] | null
}

/** 7 is a file, for which there is no field here; the values of it and of all others pass through. */
export const fieldKinds = {
  text: 1,
  number: 2,
  choice: 3,
  choices: 4,
  date: 5,
  pictures: 6,
  file: 7,
  videos: 9,
} as const

/** One typed field. What `value` holds depends on its kind: `components/health/fields` reads and writes it. */
export interface FileField {
  /** Unique within its section. */
  code: string
  name?: string | null
  /** One of `fieldKinds`. */
  type: Figure
  value?: unknown
  /** The choices of a field: the JSON text of a list of `FieldOption`. */
  enums?: string | null
  necessary?: boolean | null
  /** What stands in the empty field. */
  defaultValueNull?: string | null
  /** The most pictures. */
  maxNumber?: Figure
}

export interface FieldOption {
  /** Its text, shown and stored. */
  value: string
  /** Marks of what was chosen when it was written. */
  check?: boolean
  checked?: boolean
}

/** An entry of a file's log. */
export interface CustomerDynamic {
  id: string
  fileId?: string
  title?: string | null
  content?: string | null
  images?: string[] | null
  /** As it is shown. */
  createTime?: string | null
  /** Who added it. */
  nickname?: string | null
  realName?: string | null
  replies?: DynamicReply[] | null
}

export interface DynamicReply {
  id: string
  replyUser?: string | null
  replyAvatar?: string | null
  replyTime?: string | null
  content?: string | null
  images?: string[] | null
}

/** What is to be reported of a day. */
export interface CollectTemplate extends FileTemplate {
  id: string
  /** 1 daily, 2 weekly, 3 monthly, 0 whenever there is something. */
  remindFrequency?: Figure
  enable?: boolean | null
  /** The report that has been filed for the time asked about. */
  reportId?: string | null
  /** That report is final. */
  reportEnable?: boolean | null
  reported?: boolean | null
}

/** A report of the file's owner for a day. */
export interface CollectReportBody {
  /** The template's code. */
  sourceCode?: string | null
  fileId: string
  fileCombos: FileCombo[]
  /** Of the report that it takes the place of. */
  id?: string
  /** A day and a time. */
  collectTime?: string
  /** Final. */
  enable: boolean
}

/** What an examination has found. */
export interface InspectionReport {
  id: string
  reportName?: string | null
  /** It has been evaluated. */
  inspectState?: boolean | null
  score?: Figure
  /** The state of health, in words. */
  state?: string | null
  diagnosticLabels?: { optionName?: string | null }[] | null
  reportResult?: ReportResult | null
  createTime?: string | null
  /** The file's owner. */
  realName?: string | null
  avatar?: string | null
  suggestProjects?: SuggestProject[] | null
  /** What was filled in. */
  inspectionData?: { fileCombos?: (FileCombo | null)[] | null } | null
}

export interface ReportResult {
  explain?: string | null
  symptom?: string | null
  food?: string | null
  sport?: string | null
  acupoint?: string | null
}

/** What a report advises, with goods for it. */
export interface SuggestProject {
  name?: string | null
  suggestGoods?: SpuRecord[] | null
}

interface LogAsked {
  /** From 1. */
  page: number
  limit: number
  fileId: string
  dynamicType: number
}

// Calls

export const createFile = creating(
  'health file',
  (file: HealthFileBody) =>
    request<{ id: string }>('/health-service/api/customerFile/createFile', 'post', { ...file }),
  { by: ['realName'] },
)
export const getFilesList = call<{ userId?: string }, HealthFile[] | null>(
  '/health-service/api/customerFile/list',
  'get',
)
export const deleteFile = (ids: Id[]) =>
  request('/health-service/api/customerFile/batchDelete', 'post', listBody(ids))
export const reportDetail = (id: Id, headers?: Record<string, string>) =>
  request<InspectionReport | null>(
    `/health-service/api/inspectionReport/detail/${path(id)}`,
    'get',
    undefined,
    false,
    headers,
  )
export const reportList = (asked: { fileId: string; page: number; limit: number }) =>
  request<ApiPage<InspectionReport>>('/health-service/api/inspectionReport/page', 'post', { ...asked })
export const modifyFile = (file: HealthFileBody) =>
  request('/health-service/api/customerFile/modifyFile', 'post', { ...file })
export const templateList = call<{ enable: number }, FileTemplate[] | null>(
  '/health-service/api/fileTemplate/list',
  'get',
  { mask: true },
)
export const getUserFile = (id: Id) =>
  request<HealthFile | null>(`/health-service/api/customerFile/detail/${path(id)}`, 'get', undefined, true)
export const addCustomerDynamic = creating(
  'health log',
  call<{ fileId?: string; dynamicType: number; content: string; images: string[]; title: string }>(
    '/health-service/api/customerDynamic/record',
    'post',
    { mask: true },
  ),
)
export const customerDynamicReply = creating('health log answer', (id: Id, body?: Params) =>
  request(`/health-service/api/customerDynamic/${path(id)}/reply`, 'post', body, true),
)
export const getCollectTemplateList = call<
  { reportTimeStart?: string; reportTimeEnd?: string; enable: boolean; fileId: string },
  CollectTemplate[] | null
>('/health-service/api/collectTemplate/list', 'get', { mask: true })
/** The days of a month on which something was reported. */
export const getHealthCalendar = call<{ fileId: string; month: string }, number[] | null>(
  '/health-service/api/collect/healthCalendar',
  'get',
  { mask: true },
)
export const editCustomerFile = creating(
  'health diary',
  (report: CollectReportBody) => request('/health-service/api/collect/submit', 'post', { ...report }),
  { by: ['fileId', 'sourceCode', 'collectTime'] },
)
/** The user's own file, of all that the account keeps. */
export const getSelfFile = (id: Id) =>
  request<HealthFile | null>(`/health-service/api/customerFile/self/${path(id)}`, 'get')
export const newHealthFile = creating(
  'health file',
  (file: HealthFileBody) =>
    request<{ id: string }>('/health-service/api/customerFile/createFile', 'post', { ...file }, true),
  { by: ['realName'] },
)
export const updateHealthFile = (file: HealthFileBody) =>
  request('/health-service/api/customerFile/modifyFile', 'post', { ...file }, true)
export const getFileData = (id: Id) =>
  request<HealthFile | null>(`/health-service/api/customerFile/detail/${path(id)}`, 'get')
export const getHealthLogs = (asked: LogAsked) =>
  request<ApiPage<CustomerDynamic>>('/health-service/api/customerDynamic/page', 'get', { ...asked })
export const analysisHealth = call<{ title: string }, { suggestProjects?: SuggestProject[] | null } | null>(
  '/health-service/api/physique/explain',
  'get',
)
export const getReportTemplate = call<Params, FileTemplate[] | null>(
  '/health-service/api/fileTemplate/list',
  'get',
)
