// Enterprises, their staff, departments and credit.
import { request } from './request'
import { call, path, type Id } from './shared'

// Records

// Calls

export const addfirm = call('/mallapi/enterprise', 'post')
export const getfirm = call('/mallapi/enterprise/info', 'get', false, {}, false)
export const tofirm = call('/mallapi/enterprise/submitAuth', 'put', true)
export const uppfirm = call('/mallapi/enterprise', 'put', true)
export const getIndustry = call('/mallapi/enterprise/industry', 'get', false, {}, false)
export const searchFirm = call('/mallapi/enterprise/search', 'get', false, {}, false)
export const getAdmin = call('/mallapi/enterprise/getAdminInfo', 'get', true)
export const uppAdmin = call('/mallapi/enterprise/updateAdmin', 'put')
export const getDepartmentList = <T = unknown>(firmId: Id) =>
  request<T>(`/mallapi/enterpriseDepartment/tree/${path(firmId)}`, 'get', undefined, true)
export const getDepartmentSelect = <T = unknown>() =>
  request<T>('/mallapi/enterpriseDepartment/list', 'get', undefined, true)
export const addDepartment = call('/mallapi/enterpriseDepartment', 'post')
export const getDepartmentInfo = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/enterpriseDepartment/${path(id)}`, 'get')
export const uppDepartmentInfo = call('/mallapi/enterpriseDepartment', 'put')
export const getPermission = <T = unknown>() =>
  request<T>('/mallapi/enterpriseDepartmentPermission/tree', 'get', undefined, true)
export const getUserCode = <T = unknown>() =>
  request<T>('/mallapi/enterpriseDepartmentPermission/getPermissionCode', 'get', undefined, true)
export const userAddfirm = call('/mallapi/enterpriseStaff/add', 'post', true)
export const getEmployeesList = call('/mallapi/enterpriseStaff/page', 'get', true)
export const addEmployees = call('/mallapi/enterpriseStaff', 'post')
export const getEmployeesInfo = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/enterpriseStaff/${path(id)}`, 'get', undefined, true)
export const uppEmpDepa = <T = unknown>(staffId: Id, deptId: Id) =>
  request<T>(`/mallapi/enterpriseStaff/updateDept/${path(staffId)}/${path(deptId)}`, 'put', {})
export const setEmpDepa = call('/mallapi/enterpriseStaff', 'put')
export const getEmpSelect = call('/mallapi/enterpriseStaff/list', 'get', true)
export const getCredits = <T = unknown>(firmId: Id) =>
  request<T>(`/mallapi/enterpricecredit/duration/current/${path(firmId)}`, 'get', undefined, true)
export const getCreditsList = call('/mallapi/enterpricecredit/duration/past', 'get', true)
export const getCreditsDetail = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/enterpricecredit/duration/detail/${path(id)}`, 'get', undefined, true)
export const gerCreditsDate = <T = unknown>(firmId: Id) =>
  request<T>(`/mallapi/enterpricecredit/duration/list/${path(firmId)}`, 'get', undefined, true)
export const getOrder = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/enterpricecredit/duration/order/${path(id)}`, 'get', undefined, true)
export const setRepay = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/enterpricecredit/duration/repayment/${path(id)}`, 'post', {}, true)
export const getEnetr = call('/mallapi/creditLineOrder/noRecordedOrder', 'get', true)
export const creditsPay = call('/mallapi/repaymentPayRecord/pay', 'post', true)
export const isPay = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/repaymentPayRecord/pay.result/${path(id)}`, 'get', undefined, true)
