/*
 * Lists the pages of one subpackage for the route list. For some of them `guests` is a function,
 * as the same page may be open to guests or not depending on the parameters it is given.
 */
import type { SubPackage } from './types'

/**
 * toRoute hands these functions on without calling them, so the choice is made later, by whoever
 * reads the route.
 */
export const findPackage: SubPackage = {
  root: 'findPackage',
  pages: [
    { path: 'pages/themeActivity/themeActivity', style: { navigationBarTitleText: '话题活动' } },
    { path: 'pages/themeDetail/themeDetail', style: { navigationBarTitleText: '话题详情' } },
    { path: 'pages/post/postDetail', guests: 'signIn' },
    { path: 'pages/post/videoPost', guests: 'welcome' },
    { path: 'pages/topic/topicList' },
    { path: 'pages/topic/topicDetail' },
    {
      path: 'pages/publishTheme/publishTheme',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '发布帖子',
        navigationBarBackgroundColor: '#FFFFFF',
      },
    },
    {
      path: 'pages/homepage/homepage',
      // With a cuid of '7' the answer is 'welcome'; a missing or empty one gives 'signIn'.
      guests: ({ cuid }) => (cuid ? 'welcome' : 'signIn'),
      style: { navigationBarTitleText: '查看主页' },
    },
    { path: 'pages/find/find', style: { navigationBarTitleText: '社区' } },
    { path: 'pages/pageCate/pageCate' },
    { path: 'pages/findPageCate/pageCate' },
    {
      path: 'pages/postsSearch/postsSearch',
      // Only the text '1' asks for 'signIn'. The comparison is strict, so a number 1 or the text
      // 'true' would give 'welcome'.
      guests: ({ isPrivatePosts }) => (isPrivatePosts === '1' ? 'signIn' : 'welcome'),
      style: { navigationBarTitleText: '帖子搜索' },
    },
    {
      path: 'pages/userHomePage/userHomePage',
      // Any text that isn't empty counts as a user, even '0'; without one the answer is 'signIn'.
      guests: ({ user_id }) => (user_id ? 'welcome' : 'signIn'),
      style: { navigationBarTitleText: '我的主页' },
    },
    {
      path: 'pages/userHomePage/albums/albums',
      guests: 'signIn',
      style: { navigationBarTitleText: '用户相册' },
    },
    {
      path: 'pages/userHomePage/addAlbums/addAlbums',
      guests: 'signIn',
      style: { navigationBarTitleText: '用户相册' },
    },
    { path: 'pages/followUserList/followUserList', style: { navigationBarTitleText: '我的关注' } },
    { path: 'pages/earthAbout/earthFind', style: { navigationBarTitleText: '商友圈' } },
    { path: 'pages/earthAbout/ThemeSquare', style: { navigationBarTitleText: '主题广场' } },
    {
      path: 'pages/earthAbout/entrepreneurshipLog',
      guests: 'signIn',
      style: { navigationBarTitleText: '创业日志' },
    },
  ],
}
