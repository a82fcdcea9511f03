import type { SubPackage } from './types'

export const activePackage: SubPackage = {
  root: 'activePackage',
  pages: [
    { path: 'pages/specialOffer/specialOffer' },
    { path: 'pages/specialOffer/specialOfferList' },
    { path: 'pages/turntable/turntable', style: { navigationBarTitleText: '大转盘' } },
    { path: 'pages/turntable/records', style: { navigationBarTitleText: '我的中奖记录' } },
    { path: 'pages/dunmoTurntable/turntableList' },
    { path: 'pages/dunmoTurntable/turntable' },
    { path: 'pages/dunmoTurntable/turntableRecord' },
    { path: 'pages/blind-shop/address' },
    { path: 'pages/blind-shop/index' },
    { path: 'pages/blind-shop/result' },
    { path: 'pages/blind-shop/pay' },
    { path: 'pages/blind-shop/records' },
    { path: 'pages/activity/launchActivity' },
    { path: 'pages/activity/activityManage/list' },
    { path: 'pages/activity/activityManage/signCode' },
    { path: 'pages/activity/activityManage/enrollment' },
    { path: 'pages/activity/myActivity/list' },
    { path: 'pages/activity/myActivity/detail' },
    { path: 'pages/activity/activityList/list' },
    { path: 'pages/activity/activityList/detail' },
  ],
}
