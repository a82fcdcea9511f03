import type { SubPackage } from './types'

export const appointPackage: SubPackage = {
  root: 'appointPackage',
  pages: [
    { path: 'pages/couponBag/couponBag', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/couponBag/couponList/couponList', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/appointProject/appointProject', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/pay/appointmentPay', style: { navigationBarTextStyle: 'white' } },
    {
      path: 'pages/appointmentSparring/appointmentSparring',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '预约陪练',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/Sparring/index/index',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '陪练官列表',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/Sparring/application/application',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '申请陪练官',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/Sparring/sparringSearch/sparringSearch',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '查找陪练官',
        navigationBarBackgroundColor: '#F6CD6B',
      },
    },
    {
      path: 'pages/Sparring/sprringCenter/sprringCenter',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '陪练官中心',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/Sparring/sparringDetail/index',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '陪练官详情',
        navigationBarBackgroundColor: '#fff',
      },
    },
    { path: 'pages/order/order-confirm/index' },
    { path: 'pages/order/order-confirm/submitAppointment' },
    { path: 'pages/pay/index' },
    {
      path: 'pages/course/arrangement/index',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '课程安排',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/course/deviceDetail/deviceDetail',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '门店详情',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/comfirmOrder/comfirmOrder',
      style: { navigationBarTitleText: '预约下单模式一', navigationBarTextStyle: 'white' },
    },
    {
      path: 'pages/comfirmOrder/interComfirmOrder',
      style: { navigationBarTitleText: '预约下单模式二', navigationBarTextStyle: 'white' },
    },
    {
      path: 'pages/buyticket/buyticket',
      style: { navigationBarTitleText: '我要买票', navigationBarTextStyle: 'white' },
    },
    { path: 'pages/appointSuccess/appointSuccess', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/appointList/appointList', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/appointList/zondalappointList', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/appointDetail/appointDetail', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/mealProject/mealProject', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/mealList/mealList', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/couponBag/bagList/bagList', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/couponBag/bagDetail/bagDetail', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/serverEval/serverEval', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/storeList/storeList', style: { navigationBarTextStyle: 'white' } },
    { path: 'pages/angelList/angelList' },
    { path: 'pages/clerkLIst/clerkLIst', style: { navigationBarTitleText: '店员列表' } },
    { path: 'pages/angelDetail/angelDetail' },
    { path: 'pages/clerksDetail/clerksDetail', style: { navigationBarTitleText: '店员详情' } },
    { path: 'pages/storeDetail/storeDetail', style: { navigationBarTitleText: '商家主页' } },
  ],
}
