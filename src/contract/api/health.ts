/*
 * Calls to the health service for customers, tongue pictures, inspection reports and diagnoses,
 * with second names for two shared calls.
 */
import { creating } from '@/utils/api/creating'
import { addCustomerDynamic, getFilesList } from '@/utils/api/health'
import { request, type Params } from '@/utils/api/request'
import { call, path, type Id } from '@/utils/api/shared'

export const registerThird = call('/health-service/api/customer/register', 'post')
export const submitTongue = call('/health-service/api/tongue/submit', 'post', { quiet: true })
/**
 * Goes through `creating` under its own name, which the other posts here don't.
 */
export const rportFeedback = creating(
  'report feedback',
  call('/health-service/api/inspectionReport/feedback', 'post'),
)
/**
 * The report's id sits in the middle of the path and the labels travel in the body, which may be
 * left out.
 */
export const commitLabel = (id: Id, body?: Params) =>
  request(`/health-service/api/inspectionReport/${path(id)}/addLabels`, 'post', body, true)
/**
 * Posts an empty object, since the id in the path is all that the caller supplies.
 */
export const fileSync = (id: Id) =>
  request(`/health-service/api/customerFile/sync/${path(id)}`, 'post', {}, true)
export const getHealthDynamicList = call('/health-service/api/customerDynamic/page', 'get', { mask: true })
export const getDiagnose = call('/health-service/api/diagnostic/diagnose', 'post', { mask: true })

// Second names of calls that pages make.
export const getHealthFiles = getFilesList
export const addHealthLogs = addCustomerDynamic
