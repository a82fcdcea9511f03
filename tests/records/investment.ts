/*
 * Opens the investment pages on one of two fixed records, depending on the parameter that the page
 * reads.
 */
import type { PageRecords } from '../pages.ts'

/**
 * The two aren't interchangeable, as they differ in the parameter's name as well as in the number.
 */
const own = { query: 'project_id=5001' }
const seen = { query: 'id=5004' }
const pages = 'projectPackage/pages/'

/**
 * The profit page writes project 5001 out again, because it needs a type and a month beside it.
 */
const records: PageRecords = {
  [`${pages}applyProject/applyProject`]: own,
  [`${pages}founders/founders`]: own,
  [`${pages}applyInvestor/applyInvestor`]: seen,
  [`${pages}investDemand/invesApply`]: own,
  [`${pages}IncomeComfirm/IncomeComfirm`]: own,
  [`${pages}IncomeComfirm/rewardSettings/rewardSettings`]: own,
  [`${pages}IncomeComfirm/issueComtion/issueComtion`]: own,
  [`${pages}IncomeComfirm/changeDetail/changeDetail`]: own,
  [`${pages}IncomeComfirm/sendInterests/sendInterests`]: own,
  [`${pages}billAnnou/billAnnou`]: own,
  [`${pages}addNewBill/addNewBill`]: own,
  [`${pages}distribution/distribution`]: seen,
  [`${pages}profitDetail/profitDetail`]: {
    query: 'type=1&project_id=5001&mon_date=2026-12',
  },
  [`${pages}myInvestList/myRight`]: seen,
  [`${pages}myInvestList/applyTransfer`]: seen,
  [`${pages}transfer/transfer`]: seen,
}
export default records
