export { appEvents, type EventChannel } from './events'
export { offerHandle } from './handle'
export { dropFromAddress, followHistory, pressBack, urlOfHash } from './history'
export { later } from './later'
export {
  bottomInSight,
  holdPlace,
  onArrive,
  onBackPress,
  onHide,
  onLoad,
  onPageScroll,
  onPullDownRefresh,
  onReachBottom,
  onShow,
  onUnanswered,
  onUnload,
  openerEvents,
  pageOverflows,
  pageQuery,
  scrollPageTo,
  setPageWindow,
  startPullDownRefresh,
  usePage,
  whileShown,
} from './lifecycle'
export { push, replace } from './open'
export {
  back,
  canGoBack,
  fetchAhead,
  firstPageStands,
  frontPage,
  installPages,
  isPage,
  onPageOpened,
  onPageReleased,
  pageBeneath,
  pageStack,
  relaunch,
  switchTab,
  turnBack,
} from './stack'
export { isComing as isPageComing, turnsTaken } from './turns'
export type { OpenedPage, Page, PageHandle, PageQuery, PageWindow, Route } from './types'
export { readQuery, readUrl, writeUrl, type QueryValues } from './url'
