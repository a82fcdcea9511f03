/*
 * Describes the video subpackage, where guests are welcome on the detail and post pages.
 */
import type { SubPackage } from './types'

/**
 * `native` on `videoPost` becomes the `isNative` flag of its route, which the test of the table
 * expects.
 */
export const videoPackage: SubPackage = {
  root: 'videoPackage',
  pages: [
    { path: 'pages/index/index' },
    { path: 'pages/detail/index', guests: 'welcome' },
    { path: 'pages/list/index' },
    { path: 'pages/community/publishPost' },
    { path: 'pages/community/post/postDetail', guests: 'welcome' },
    { path: 'pages/community/post/videoPost', native: true, guests: 'welcome' },
  ],
}
