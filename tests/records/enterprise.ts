/*
 * Opens the enterprise pages signed in with the firm's phone, alone or along with a query about
 * the firm. The invitation is the exception: it names the firm but no user to sign in as.
 */
import { firm, firmPhone } from '../../sandbox/tenant/firm.ts'
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

/** Whoever belongs to an enterprise sees it. */
const own = { signedIn: firmPhone }

/**
 * Where own is spread after a query it adds only the sign-in; a query put into own would replace
 * the one written before it.
 */
const records: PageRecords = {
  'firmPackage/pages/examine/qrCode/qrCodeInvite': {
    query: `id=${firm.id}&name=${encodeURIComponent(firm.name)}`,
  },
  'firmPackage/pages/registerFirm/addFirm/index': { query: `firm=${firm.id}&set=1`, ...own },
  'firmPackage/pages/registerFirm/authFirm/index': own,
  'firmPackage/pages/registerFirm/RegistryEntry/index': own,
  'firmPackage/pages/credits/creditsSum/index': own,
  'firmPackage/pages/credits/creditsHome/index': own,
  'firmPackage/pages/credits/creditsDetail/index': { query: `creditsId=${id('other', 6501)}`, ...own },
  'firmPackage/pages/credits/creditsNo/index': { query: `firmid=${firm.id}`, ...own },
  'firmPackage/pages/credits/creditsAdd/index': own,
  'firmPackage/pages/Department/DepartmentList/index': own,
  'firmPackage/pages/employees/employessList/index': own,
  'firmPackage/pages/examine/qrCode/showQrCode': own,
  'firmPackage/pages/setFirm/setFirmList/index': own,
  'firmPackage/pages/setFirm/setAdminForm/index': { query: `firmId=${firm.id}`, ...own },
}
export default records
