/*
 * Lists the pages of one subpackage, both of which ask for 'signIn'.
 */
import type { SubPackage } from './types'

export const contractPackage: SubPackage = {
  root: 'contractPackage',
  pages: [
    { path: 'pages/contractList/index', style: { navigationBarTitleText: '我的合同' }, guests: 'signIn' },
    { path: 'pages/webView/webview', guests: 'signIn' },
  ],
}
