/*
 * Lists the pages of one subpackage as plain data for the route list and the runtime
 * configuration.
 */
import type { SubPackage } from './types'

/**
 * The form pages about the user's own data ask for 'signIn', while 'pages/famaleSex/famaleSex' is
 * the one that names guests as welcome. The business card list and detail and both school pages
 * leave `guests` out, and their routes carry undefined. 'pages/selectUserInfo/selectUserInfo' sets
 * no title, so its route has an empty window.
 */
export const babyPackage: SubPackage = {
  root: 'babyPackage',
  pages: [
    { path: 'pages/businessCard/businessCardList', style: { navigationBarTitleText: '名片列表' } },
    { path: 'pages/businessCard/businessCardDeatil', style: { navigationBarTitleText: '名片详情' } },
    {
      path: 'pages/businessCard/businessCardInformation',
      guests: 'signIn',
      style: { navigationBarTitleText: '申请名片' },
    },
    {
      path: 'pages/datamprovement/datamprovement',
      guests: 'signIn',
      style: { navigationBarTitleText: '资料完善' },
    },
    {
      path: 'pages/datamprovement/setGender',
      guests: 'signIn',
      style: { navigationBarTitleText: '选择性别' },
    },
    { path: 'pages/babyInfo/babyInfo', guests: 'signIn', style: { navigationBarTitleText: '档案列表' } },
    {
      path: 'pages/famaleSex/famaleSex',
      guests: 'welcome',
      style: { navigationBarTitleText: '预产期和排卵日' },
    },
    {
      path: 'pages/changeUserInfo/changeUserInfo',
      guests: 'signIn',
      style: { navigationBarTitleText: '完善资料' },
    },
    {
      path: 'pages/changeUserInfo/changeUserTags',
      guests: 'signIn',
      style: { navigationBarTitleText: '编辑用户标签' },
    },
    { path: 'pages/selectUserInfo/selectUserInfo', guests: 'signIn' },
    { path: 'pages/selectSchool/selectSchool', style: { navigationBarTitleText: '选择学校' } },
    { path: 'pages/selectUserInfo/schoolConfig', style: { navigationBarTitleText: '学校列表' } },
  ],
}
