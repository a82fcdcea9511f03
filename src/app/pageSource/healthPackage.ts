/*
 * Lists the pages of one subpackage as data for the route list, all of them for signed-in users.
 */
import type { SubPackage } from './types'

/**
 * Every page sets its own title and white bar text, since globalStyle has 'black'; a new page
 * without that style would fall back to an empty window.
 */
export const healthPackage: SubPackage = {
  root: 'healthPackage',
  pages: [
    {
      path: 'pages/file/fileDetail/index',
      style: { navigationBarTitleText: '我的档案', navigationBarTextStyle: 'white' },
      guests: 'signIn',
    },
    {
      path: 'pages/addProfile/step',
      style: { navigationBarTitleText: '步骤', navigationBarTextStyle: 'white' },
      guests: 'signIn',
    },
    {
      path: 'pages/selectTester/selectTester',
      style: { navigationBarTitleText: '选择测试人员', navigationBarTextStyle: 'white' },
      guests: 'signIn',
    },
    {
      path: 'pages/file/editReport/index',
      style: { navigationBarTitleText: '填写健康报告', navigationBarTextStyle: 'white' },
      guests: 'signIn',
    },
    {
      path: 'pages/report/reportDetail/reportDetail',
      style: { navigationBarTitleText: '报告详情', navigationBarTextStyle: 'white' },
      guests: 'signIn',
    },
  ],
}
