/*
 * Lists the pages of one subpackage as plain data, from which index.ts builds the routes and the
 * runtime's page list.
 */
import type { SubPackage } from './types'

/**
 * The root goes before each path: 'pages/blind-shop/pay' becomes
 * '/activePackage/pages/blind-shop/pay'. A page without `guests`, such as
 * 'pages/blind-shop/result', passes undefined on to its route, which is neither 'welcome' nor
 * 'signIn'. A page without a style gets an empty window.
 */
export const activePackage: SubPackage = {
  root: 'activePackage',
  pages: [
    { path: 'pages/specialOffer/specialOffer' },
    { path: 'pages/specialOffer/specialOfferList' },
    { path: 'pages/turntable/turntable', style: { navigationBarTitleText: '大转盘' } },
    { path: 'pages/turntable/records', style: { navigationBarTitleText: '我的中奖记录' } },
    { path: 'pages/dunmoTurntable/turntableList', guests: 'welcome' },
    { path: 'pages/dunmoTurntable/turntable', guests: 'welcome' },
    { path: 'pages/dunmoTurntable/turntableRecord' },
    { path: 'pages/blind-shop/address', guests: 'signIn' },
    { path: 'pages/blind-shop/index', guests: 'welcome' },
    { path: 'pages/blind-shop/result' },
    { path: 'pages/blind-shop/pay', guests: 'signIn' },
    { path: 'pages/blind-shop/records', guests: 'signIn' },
    { path: 'pages/activity/launchActivity', guests: 'signIn' },
    { path: 'pages/activity/activityManage/list', guests: 'signIn' },
    { path: 'pages/activity/activityManage/signCode', guests: 'signIn' },
    { path: 'pages/activity/activityManage/enrollment', guests: 'signIn' },
    { path: 'pages/activity/myActivity/list', guests: 'signIn' },
    { path: 'pages/activity/myActivity/detail', guests: 'signIn' },
    { path: 'pages/activity/activityList/list', guests: 'welcome' },
    { path: 'pages/activity/activityList/detail', guests: 'welcome' },
  ],
}
