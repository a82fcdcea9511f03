// Enterprises, their staff, departments and credit.
import type { FirmInfo } from '@/app/store'
import { request, type ApiPage, type PageQuery, type Params } from './request'
import { call, path, type Id } from './shared'
import { creating } from './creating'

// Records

/** What an enterprise has registered with. Whatever was left empty is "", a list of pictures empty. */
export interface EnterpriseRecord extends FirmInfo {
  province?: string | null
  city?: string | null
  area?: string | null
  longitude?: number | string | null
  latitude?: number | string | null
  /** The `value` of an industry. */
  companyIndustry?: string | number | null
  registerPhone?: string | null
  legalPerson?: string | null
  introduction?: string | null
  transactionAmount?: string | null
  factoryArea?: string | null
  employeeCount?: string | null
  photos?: string[] | null
  qualification?: string[] | null
}

/** What an enterprise is certified with. Nobody reads it back. */
export interface EnterpriseProof {
  license: string
  licenseNo: string
  /** "1" for good, "2" until the end date; as for the identity card. */
  licenseValidityType: string
  licenseBeginDate: string
  licenseEndDate: string
  /** The administrator, as on their identity card. */
  legalPerson: string
  legalPersonCardNo: string
  legalCertValidityType: string
  legalCertBeginDate: string
  legalCertEndDate: string
  legalPersonCardFront: string
  legalPersonCardBack: string
}

export interface Industry {
  name: string
  value: string | number
}

export interface FoundEnterprise {
  id: string
  name: string
}

export interface EnterpriseAdmin {
  nickName?: string | null
  phone?: string | null
}

/** An employee who may become the administrator. */
export interface StaffChoice {
  userId: string
  userName?: string | null
}

export interface DepartmentRecord {
  id?: string
  enterpriseId?: string
  deptName?: string | null
  description?: string | null
  /** 1 to 5; forms send a text. */
  level?: number | string | null
  /** The superior department. */
  parentId?: string | null
  /** Of single permissions, never of a group. */
  permissionIds?: string[] | null
  /** In lists: how many permissions it has. */
  num?: number
}

export interface PermissionNode {
  id: string
  code?: string | null
  menuName?: string | null
  children?: PermissionNode[] | null
}

export interface StaffRecord {
  id: string
  userName?: string | null
  roleDeptName?: string | null
  userPhone?: string | null
  /** 0 waits for approval, 1 active, 2 rejected. */
  auditStatus?: number | string
}

/** An employee as their form shows them. */
export interface StaffDetail {
  nickName?: string | null
  headImgUrl?: string | null
  deptId?: string | null
  deptName?: string | null
  positionName?: string | null
}

/** A bill of the enterprise's credit. Sums in yuan. */
export interface CreditBillRecord {
  id: string
  /** Of its period. */
  name?: string | null
  beginDay?: string | null
  repaymentDay?: string | null
  billAmount?: number | string | null
  repaymentAmount?: number | string | null
  /** Of the current bill: what isn't on a bill yet, and the whole credit. */
  pendingAmount?: number | string | null
  amount?: number | string | null
  /** What has been used of it. */
  waitRepayAmount?: number | string | null
  /** 0 unpaid, 2 partly repaid, 1 settled, -1 overdue. */
  status?: number | string | null
}

/** An order that was paid on credit. */
export interface CreditOrderRecord {
  id: string
  createDay?: string | null
  orderNo?: string | null
  spuName?: string | null
  amount?: number | string | null
  refundAmount?: number | string | null
}

export interface RepaymentRequest {
  paymentType: string | number
  /** Yuan. */
  amount: number
  /** The bill. */
  durationId: string
  tradeType?: string
}

/** An employee whose account is made for them. */
export interface NewStaff {
  enterpriseId: string
  nickName: string
  headImgUrl: string
  phone: string
  password: string
  deptId: string
  deptName: string
  positionName: string
  auditStatus: number
}

// Calls

export const addfirm = creating('enterprise', call<EnterpriseRecord>('/mallapi/enterprise', 'post'))
export const tofirm = call<EnterpriseProof & { id?: string }>('/mallapi/enterprise/submitAuth', 'put', {
  mask: true,
})
export const uppfirm = call<EnterpriseRecord>('/mallapi/enterprise', 'put', { mask: true })
export const getIndustry = call<Params, Industry[] | null>('/mallapi/enterprise/industry', 'get', {
  quiet: true,
})
export const searchFirm = call<{ name: string }, FoundEnterprise[] | null>(
  '/mallapi/enterprise/search',
  'get',
  { quiet: true },
)
export const getAdmin = call<{ enterpriseId?: string }, EnterpriseAdmin | null>(
  '/mallapi/enterprise/getAdminInfo',
  'get',
  { mask: true },
)
export const uppAdmin = call<{
  enterpriseId: string
  userId: string
  smsCode: string
  phone?: string | null
}>('/mallapi/enterprise/updateAdmin', 'put')
export const getDepartmentList = (firmId: Id) =>
  request<DepartmentRecord[] | null>(
    `/mallapi/enterpriseDepartment/tree/${path(firmId)}`,
    'get',
    undefined,
    true,
  )
export const getDepartmentSelect = () =>
  request<DepartmentRecord[] | null>('/mallapi/enterpriseDepartment/list', 'get', undefined, true)
export const addDepartment = creating(
  'department',
  call<DepartmentRecord>('/mallapi/enterpriseDepartment', 'post'),
)
export const getDepartmentInfo = (id: Id) =>
  request<DepartmentRecord | null>(`/mallapi/enterpriseDepartment/${path(id)}`, 'get')
export const uppDepartmentInfo = call<DepartmentRecord>('/mallapi/enterpriseDepartment', 'put')
export const getPermission = () =>
  request<PermissionNode[] | null>('/mallapi/enterpriseDepartmentPermission/tree', 'get', undefined, true)
export const userAddfirm = creating(
  'joined enterprise',
  call<{ nickName?: string; deptName: string; positionName: string; tenantId: string; enterpriseId: string }>(
    '/mallapi/enterpriseStaff/add',
    'post',
    { mask: true },
  ),
  { by: ['enterpriseId'] },
)
export const getEmployeesList = call<
  PageQuery & { enterpriseId: string; auditStatus: string; searchValue: string },
  ApiPage<StaffRecord> | null
>('/mallapi/enterpriseStaff/page', 'get', { mask: true })
export const addEmployees = creating('employee', call<NewStaff>('/mallapi/enterpriseStaff', 'post'), {
  by: ['enterpriseId', 'phone'],
})
export const getEmployeesInfo = (id: Id) =>
  request<StaffDetail | null>(`/mallapi/enterpriseStaff/${path(id)}`, 'get', undefined, true)
export const uppEmpDepa = (staffId: Id, deptId: Id) =>
  request(`/mallapi/enterpriseStaff/updateDept/${path(staffId)}/${path(deptId)}`, 'put', {})
export const setEmpDepa = call<{ id: string; agree: boolean; deptId: string }>(
  '/mallapi/enterpriseStaff',
  'put',
)
export const getEmpSelect = call<{ enterpriseId: string }, StaffChoice[] | null>(
  '/mallapi/enterpriseStaff/list',
  'get',
  { mask: true },
)
export const getCredits = (firmId: Id) =>
  request<CreditBillRecord | null>(
    `/mallapi/enterpricecredit/duration/current/${path(firmId)}`,
    'get',
    undefined,
    true,
  )
export const getCreditsList = call<PageQuery & { enterpriseId: string }, ApiPage<CreditBillRecord> | null>(
  '/mallapi/enterpricecredit/duration/past',
  'get',
  { mask: true },
)
export const getCreditsDetail = (id: Id) =>
  request<CreditBillRecord | null>(
    `/mallapi/enterpricecredit/duration/detail/${path(id)}`,
    'get',
    undefined,
    true,
  )
export const gerCreditsDate = (firmId: Id) =>
  request<CreditBillRecord[] | null>(
    `/mallapi/enterpricecredit/duration/list/${path(firmId)}`,
    'get',
    undefined,
    true,
  )
export const getOrder = (id: Id, query?: PageQuery) =>
  request<ApiPage<CreditOrderRecord> | null>(
    `/mallapi/enterpricecredit/duration/order/${path(id)}`,
    'get',
    { ...query },
    true,
  )
export const setRepay = (id: Id) =>
  request(`/mallapi/enterpricecredit/duration/repayment/${path(id)}`, 'post', {}, true)
/** The key of the enterprise is spelled `enterpriceId`. */
export const getEnetr = call<PageQuery & { enterpriceId: string }, ApiPage<CreditOrderRecord> | null>(
  '/mallapi/creditLineOrder/noRecordedOrder',
  'get',
  { mask: true },
)
export const creditsPay = call<RepaymentRequest>('/mallapi/repaymentPayRecord/pay', 'post', { mask: true })
