import type { SubPackage } from './types'

export const commPackage: SubPackage = {
  root: 'commPackage',
  pages: [
    { path: 'pages/home/index' },
    { path: 'pages/MicroShopList/index', guests: 'welcome' },
    { path: 'pages/classifyShop/index' },
    { path: 'pages/inquiryAdmin/index' },
    { path: 'pages/inquiryAdmin/detail' },
    { path: 'pages/inquiryAdmin/form' },
    { path: 'pages/inviteInquiry/index' },
  ],
}
