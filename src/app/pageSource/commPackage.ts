/*
 * Lists the pages of one subpackage; the shop pages welcome guests, the inquiry pages ask for
 * 'signIn', and without styles their routes get empty windows.
 */
import type { SubPackage } from './types'

export const commPackage: SubPackage = {
  root: 'commPackage',
  pages: [
    { path: 'pages/home/index', guests: 'welcome' },
    { path: 'pages/MicroShopList/index', guests: 'welcome' },
    { path: 'pages/classifyShop/index', guests: 'welcome' },
    { path: 'pages/inquiryAdmin/index', guests: 'signIn' },
    { path: 'pages/inquiryAdmin/detail', guests: 'signIn' },
    { path: 'pages/inquiryAdmin/form', guests: 'signIn' },
    { path: 'pages/inviteInquiry/index', guests: 'signIn' },
  ],
}
