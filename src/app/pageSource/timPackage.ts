import type { SubPackage } from './types'

export const timPackage: SubPackage = {
  root: 'timPackage',
  pages: [
    { path: 'pages/TUI-Login/login', style: { navigationBarTitleText: '登录' } },
    { path: 'pages/TUI-Chat/chat' },
    { path: 'pages/TUI-Chat/chatProfile' },
    { path: 'pages/TUI-Conversation/conversation/conversation' },
    { path: 'pages/TUI-Conversation/create-conversation/create' },
    { path: 'pages/TUI-Group/create-group/create' },
    { path: 'pages/TUI-Group/join-group/join' },
    { path: 'pages/TUI-Firends/TUI-Firends-List/TUI-Firends-List' },
    {
      path: 'pages/TUI-Firends/TUI-Add-Firend/TUI-Add-Firend',
      style: { navigationBarTitleText: '添加好友' },
    },
    { path: 'pages/TUI-Firends/TUI-Share-Firend/TUI-Share-Firend' },
    { path: 'pages/TUI-Firends/TUI-User-Profile/TUI-User-Profile' },
    {
      path: 'pages/TUI-Firends/TUI-Firend-Application/TUI-Firend-Application',
      style: { navigationBarTitleText: '新的朋友' },
    },
    { path: 'pages/TUI-Firends/TUI-Firend-Profile/TUI-Firend-Profile' },
    { path: 'pages/TUI-Group/TUI-Group-Profile/TUI-Group-Profile' },
    { path: 'pages/TUI-Group/group-list/group-list' },
    { path: 'pages/TUI-Group/inviteGroup/inviteGroup', style: { navigationBarTitleText: '选择联系人' } },
    { path: 'pages/TUI-Index/index', style: { navigationBarTitleText: '首页' } },
    { path: 'pages/TUI-User-Center/about/about' },
    { path: 'pages/TUI-User-Center/cancel/cancel' },
    { path: 'pages/TUI-User-Center/mine/mine' },
    { path: 'pages/TUI-User-Center/personal/personal' },
    { path: 'pages/TUI-User-Center/webview/webview' },
  ],
}
