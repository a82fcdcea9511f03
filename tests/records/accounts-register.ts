/*
 * Records for registering, logging in and completing a profile: the pages under login are opened
 * signed out, and setPassword is also marked movesOn.
 */
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'shopPackage/pages/login/register': { query: 'register=1&sharer_user_code=U138000', signedIn: false },
  'shopPackage/pages/login/mailRegister': { signedIn: false },
  'shopPackage/pages/login/pellow-loginComponent/pellow-login': { signedIn: false },
  'shopPackage/pages/login/pellow-loginComponent/setPassword': { signedIn: false, movesOn: true },
  'shopPackage/pages/user/user-perfect-avatar-name/index': { query: 'isLogin=1' },
}
export default records
