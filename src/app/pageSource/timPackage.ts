/*
 * Describes the chat subpackage: chats, conversations, groups and friends all put the login page
 * in place of the page for a guest, while its own login, index and user centre pages carry no
 * mark.
 */
import type { SubPackage } from './types'

/**
 * The unmarked pages open for a guest and lead to the login page only when a call is refused. A
 * new page under chat, conversation, group or friends needs its own `signIn`, as nothing is
 * inherited from the folder. The `webview` page is not marked `native`, and the test of the table
 * expects no flag on it. The spelling `Firend` is part of the addresses, so links have to use it
 * as well.
 */
export const timPackage: SubPackage = {
  root: 'timPackage',
  pages: [
    { path: 'pages/TUI-Login/login', style: { navigationBarTitleText: '登录' } },
    { path: 'pages/TUI-Chat/chat', guests: 'signIn' },
    { path: 'pages/TUI-Chat/chatProfile', guests: 'signIn' },
    { path: 'pages/TUI-Conversation/conversation/conversation', guests: 'signIn' },
    { path: 'pages/TUI-Conversation/create-conversation/create', guests: 'signIn' },
    { path: 'pages/TUI-Group/create-group/create', guests: 'signIn' },
    { path: 'pages/TUI-Group/join-group/join', guests: 'signIn' },
    { path: 'pages/TUI-Firends/TUI-Firends-List/TUI-Firends-List', guests: 'signIn' },
    {
      path: 'pages/TUI-Firends/TUI-Add-Firend/TUI-Add-Firend',
      guests: 'signIn',
      style: { navigationBarTitleText: '添加好友' },
    },
    { path: 'pages/TUI-Firends/TUI-Share-Firend/TUI-Share-Firend', guests: 'signIn' },
    { path: 'pages/TUI-Firends/TUI-User-Profile/TUI-User-Profile', guests: 'signIn' },
    {
      path: 'pages/TUI-Firends/TUI-Firend-Application/TUI-Firend-Application',
      guests: 'signIn',
      style: { navigationBarTitleText: '新的朋友' },
    },
    { path: 'pages/TUI-Firends/TUI-Firend-Profile/TUI-Firend-Profile', guests: 'signIn' },
    { path: 'pages/TUI-Group/TUI-Group-Profile/TUI-Group-Profile', guests: 'signIn' },
    { path: 'pages/TUI-Group/group-list/group-list', guests: 'signIn' },
    {
      path: 'pages/TUI-Group/inviteGroup/inviteGroup',
      guests: 'signIn',
      style: { navigationBarTitleText: '选择联系人' },
    },
    { path: 'pages/TUI-Index/index', style: { navigationBarTitleText: '首页' } },
    { path: 'pages/TUI-User-Center/about/about' },
    { path: 'pages/TUI-User-Center/cancel/cancel' },
    { path: 'pages/TUI-User-Center/mine/mine' },
    { path: 'pages/TUI-User-Center/personal/personal' },
    { path: 'pages/TUI-User-Center/webview/webview' },
  ],
}
