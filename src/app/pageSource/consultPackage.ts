/*
 * Lists the pages of one subpackage as data for the route list, each with a title and a rule for
 * guests.
 */
import type { SubPackage } from './types'

/**
 * Guests may look through the list, a technician and the settlement page; whatever belongs to a
 * user's own consultation asks for 'signIn'. A new page needs its `guests` set here, as toRoute
 * fills in no default.
 */
export const consultPackage: SubPackage = {
  root: 'consultPackage',
  pages: [
    {
      path: 'pages/consultationlist/consultationlist',
      guests: 'welcome',
      style: { navigationBarTitleText: '咨询预约' },
    },
    {
      path: 'pages/techniciandetails/techniciandetails',
      guests: 'welcome',
      style: { navigationBarTitleText: '技师姓名' },
    },
    {
      path: 'pages/graphicconsultation/graphicconsultation',
      guests: 'signIn',
      style: { navigationBarTitleText: '图文咨询' },
    },
    {
      path: 'pages/orderconsult/orderconsult',
      guests: 'signIn',
      style: { navigationBarTitleText: '我的咨询' },
    },
    {
      path: 'pages/orderconsult/orderconsultdatail',
      guests: 'signIn',
      style: { navigationBarTitleText: '咨询详情' },
    },
    {
      path: 'pages/serviceevaluation/serviceevaluation',
      guests: 'signIn',
      style: { navigationBarTitleText: '咨询详情' },
    },
    {
      path: 'pages/Individualsettlement/Individualsettlement',
      guests: 'welcome',
      style: { navigationBarTitleText: '个人入驻' },
    },
  ],
}
