// Health files, tests and reports.
import { request, type Params } from './request'
import { call, listBody, path, type Id } from './shared'

// Records

// Calls

export const createFile = call('/health-service/api/customerFile/createFile', 'post')
export const registerThird = call('/health-service/api/customer/register', 'post')
export const getFilesList = call('/health-service/api/customerFile/list', 'get')
export const deleteFile = <T = unknown>(ids: Id[]) =>
  request<T>('/health-service/api/customerFile/batchDelete', 'post', listBody(ids))
export const getSubjectsList = call('/health-service/api/physique/subjects', 'get')
export const commitQuestionnaire = call('/health-service/api/physique/commit', 'post')
export const reportDetail = <T = unknown>(id: Id, headers?: Record<string, string>) =>
  request<T>(`/health-service/api/inspectionReport/detail/${path(id)}`, 'get', undefined, false, headers)
export const reportList = call('/health-service/api/inspectionReport/page', 'post')
export const submitTongue = call('/health-service/api/tongue/submit', 'post', false, {}, false)
export const rportFeedback = call('/health-service/api/inspectionReport/feedback', 'post')
export const commitLabel = <T = unknown>(id: Id, body?: Params) =>
  request<T>(`/health-service/api/inspectionReport/${path(id)}/addLabels`, 'post', body, true)
export const fileSync = <T = unknown>(id: Id) =>
  request<T>(`/health-service/api/customerFile/sync/${path(id)}`, 'post', {}, true)
export const modifyFile = call('/health-service/api/customerFile/modifyFile', 'post')
export const templateList = call('/health-service/api/fileTemplate/list', 'get', true)
export const getUserFile = <T = unknown>(id: Id) =>
  request<T>(`/health-service/api/customerFile/detail/${path(id)}`, 'get', undefined, true)
export const getHealthDynamicList = call('/health-service/api/customerDynamic/page', 'get', true)
export const addCustomerDynamic = call('/health-service/api/customerDynamic/record', 'post', true)
export const customerDynamicReply = <T = unknown>(id: Id, body?: Params) =>
  request<T>(`/health-service/api/customerDynamic/${path(id)}/reply`, 'post', body, true)
export const getCollectTemplateList = call('/health-service/api/collectTemplate/list', 'get', true)
export const getHealthCalendar = call('/health-service/api/collect/healthCalendar', 'get', true)
export const editCustomerFile = call('/health-service/api/collect/submit', 'post')
export const getHealthFiles = <T = unknown>() => request<T>('/health-service/api/customerFile/list', 'get')
export const getSelfFile = <T = unknown>(id: Id) =>
  request<T>(`/health-service/api/customerFile/self/${path(id)}`, 'get')
export const newHealthFile = call('/health-service/api/customerFile/createFile', 'post', true)
export const updateHealthFile = call('/health-service/api/customerFile/modifyFile', 'post', true)
export const getFileData = <T = unknown>(id: Id) =>
  request<T>(`/health-service/api/customerFile/detail/${path(id)}`, 'get')
export const getHealthLogs = call('/health-service/api/customerDynamic/page', 'get')
export const addHealthLogs = call('/health-service/api/customerDynamic/record', 'post', true)
export const analysisHealth = call('/health-service/api/physique/explain', 'get')
export const getReportTemplate = call('/health-service/api/fileTemplate/list', 'get')
export const getDiagnose = call('/health-service/api/diagnostic/diagnose', 'post', true)
