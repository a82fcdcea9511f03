import type { SubPackage } from './types'

export const consultPackage: SubPackage = {
  root: 'consultPackage',
  pages: [
    { path: 'pages/consultationlist/consultationlist', style: { navigationBarTitleText: '咨询预约' } },
    { path: 'pages/techniciandetails/techniciandetails', style: { navigationBarTitleText: '技师姓名' } },
    { path: 'pages/graphicconsultation/graphicconsultation', style: { navigationBarTitleText: '图文咨询' } },
    { path: 'pages/orderconsult/orderconsult', style: { navigationBarTitleText: '我的咨询' } },
    { path: 'pages/orderconsult/orderconsultdatail', style: { navigationBarTitleText: '咨询详情' } },
    { path: 'pages/serviceevaluation/serviceevaluation', style: { navigationBarTitleText: '咨询详情' } },
    {
      path: 'pages/Individualsettlement/Individualsettlement',
      style: { navigationBarTitleText: '个人入驻' },
    },
  ],
}
