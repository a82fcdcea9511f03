/*
 * Describes the pages of one subpackage: where each lies, whether guests may open it and how its
 * navigation bar differs from the common one. Nothing is computed here. The index takes the list
 * in this order, puts the root before each path, hands `guests` on unchanged and turns the style
 * into the route's window. The same paths, without the leading slash, make up the page list of the
 * runtime configuration, so an entry added or removed here changes both.
 */
import type { SubPackage } from './types'

/**
 * Spelling and capitals go into the route as they stand: 'pages/clerkLIst/clerkLIst' becomes
 * '/appointPackage/pages/clerkLIst/clerkLIst', and whoever opens the page must use the same
 * letters. A style names only what departs from globalStyle, which has a 'custom' bar with 'black'
 * text. Pages that ask for the 'default' bar also give it a title and a background colour; none of
 * them sets white text. The two coupon pages at the top have no `guests`, so their routes carry
 * undefined. With the root in front no path equals a tab's, so none of these routes is marked
 * isTabBar or isQuit.
 */
export const appointPackage: SubPackage = {
  root: 'appointPackage',
  pages: [
    { path: 'pages/couponBag/couponBag', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/couponBag/couponList/couponList', style: { navigationBarTextStyle: 'white' } },
    {
      path: 'pages/appointProject/appointProject',
      guests: 'welcome',
      style: { navigationBarTextStyle: 'white' },
    },
    { path: 'pages/pay/appointmentPay', guests: 'signIn', style: { navigationBarTextStyle: 'white' } },
    {
      path: 'pages/appointmentSparring/appointmentSparring',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '预约陪练',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/Sparring/index/index',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '陪练官列表',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/Sparring/application/application',
      guests: 'signIn',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '申请陪练官',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/Sparring/sparringSearch/sparringSearch',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '查找陪练官',
        navigationBarBackgroundColor: '#F6CD6B',
      },
    },
    {
      path: 'pages/Sparring/sprringCenter/sprringCenter',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '陪练官中心',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/Sparring/sparringDetail/index',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '陪练官详情',
        navigationBarBackgroundColor: '#fff',
      },
    },
    { path: 'pages/order/order-confirm/index', guests: 'signIn' },
    { path: 'pages/order/order-confirm/submitAppointment', guests: 'signIn' },
    { path: 'pages/pay/index', guests: 'signIn' },
    {
      path: 'pages/course/arrangement/index',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '课程安排',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/course/deviceDetail/deviceDetail',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '门店详情',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/comfirmOrder/comfirmOrder',
      guests: 'signIn',
      style: { navigationBarTitleText: '预约下单模式一', navigationBarTextStyle: 'white' },
    },
    {
      path: 'pages/comfirmOrder/interComfirmOrder',
      guests: 'signIn',
      style: { navigationBarTitleText: '预约下单模式二', navigationBarTextStyle: 'white' },
    },
    {
      path: 'pages/buyticket/buyticket',
      guests: 'welcome',
      style: { navigationBarTitleText: '我要买票', navigationBarTextStyle: 'white' },
    },
    {
      path: 'pages/appointSuccess/appointSuccess',
      guests: 'signIn',
      style: { navigationBarTextStyle: 'white' },
    },
    { path: 'pages/appointList/appointList', guests: 'signIn', style: { navigationBarTextStyle: 'white' } },
    {
      path: 'pages/appointList/zondalappointList',
      guests: 'signIn',
      style: { navigationBarTextStyle: 'white' },
    },
    {
      path: 'pages/appointDetail/appointDetail',
      guests: 'signIn',
      style: { navigationBarTextStyle: 'white' },
    },
    { path: 'pages/mealProject/mealProject', guests: 'welcome', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/mealList/mealList', guests: 'welcome', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/couponBag/bagList/bagList', guests: 'signIn', style: { navigationBarTextStyle: 'white' } },
    {
      path: 'pages/couponBag/bagDetail/bagDetail',
      guests: 'signIn',
      style: { navigationBarTextStyle: 'white' },
    },
    { path: 'pages/serverEval/serverEval', guests: 'signIn', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/storeList/storeList', guests: 'welcome', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/angelList/angelList', guests: 'welcome' },
    { path: 'pages/clerkLIst/clerkLIst', guests: 'welcome', style: { navigationBarTitleText: '店员列表' } },
    { path: 'pages/angelDetail/angelDetail', guests: 'welcome' },
    {
      path: 'pages/clerksDetail/clerksDetail',
      guests: 'welcome',
      style: { navigationBarTitleText: '店员详情' },
    },
    {
      path: 'pages/storeDetail/storeDetail',
      guests: 'welcome',
      style: { navigationBarTitleText: '商家主页' },
    },
  ],
}
